/*
 * Splits a text such as "0:0 0.6:1.1 1:1" into times and values; the values stay text for the
 * caller to read.
 */
#include "engine/motion/keys.h"

#include "engine/layouts/data.h"

std::optional<std::vector<KeyText>> parseKeys(std::string_view text) {
  std::vector<KeyText> keys;
  for (const std::string& word : splitWords(text)) {
    const auto colon = word.find(':');
    const auto time = parseNumber(std::string_view(word).substr(0, colon));
    // Equal times pass, but a single bad word refuses the whole text.
    if (colon == std::string::npos || !time || (!keys.empty() && *time < keys.back().time)) return std::nullopt;
    keys.push_back({*time, word.substr(colon + 1)});
  }
  if (keys.empty()) return std::nullopt;
  return keys;
}
