// The length of a text as rules for passwords mean it: in signs, not in bytes. An accent of its own counts as one.
#pragma once

#include <algorithm>
#include <string_view>

inline int signsIn(std::string_view text) {
  return static_cast<int>(std::ranges::count_if(text, [](char byte) { return (byte & 0xc0) != 0x80; }));
}
