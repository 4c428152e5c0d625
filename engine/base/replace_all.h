#pragma once

#include <string>
#include <string_view>

// The text with another part in place of every occurrence of one. An empty part occurs nowhere.
inline std::string replaceAll(std::string text, std::string_view part, std::string_view other) {
  if (part.empty()) return text;
  for (auto at = text.find(part); at != text.npos; at = text.find(part, at + other.size())) {
    text.replace(at, part.size(), other);
  }
  return text;
}
