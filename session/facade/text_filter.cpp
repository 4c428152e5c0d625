#include "session/facade/text_filter.h"

#include "engine/base/replace_all.h"
#include "session/facade/qor.h"

namespace {

constexpr const char* quote = "@myBigJsonString";

std::string starred(std::string text, const JSON::Value& words) {
  for (const auto& [name, entry] : words) {
    const std::string& word = entry.str();
    // As many as the word has signs; those beyond U+FFFF count as two.
    const auto signs = std::ranges::count_if(word, [](char c) { return (c & 0xC0) != 0x80; }) +
                       std::ranges::count_if(word, [](char c) { return (c & 0xF8) == 0xF0; });
    text = replaceAll(text, word, std::string(signs, '*'));
  }
  return text;
}

}  // namespace

std::string TextFilter::toServerStringEncode(std::string data, bool containNameFilter, bool containDirtyFilter) const {
  // First the words, so that none of them is found inside the sign for a quote.
  if (containDirtyFilter) data = starred(data, qor_.dirty_json["word"]);
  if (containNameFilter) data = starred(data, qor_.dirty_json["name"]);
  return replaceAll(data, "\"", quote);
}

std::string TextFilter::toServerStringDecode(const std::string& data) { return replaceAll(data, quote, "\""); }

std::string TextFilter::checkNameEnable(const std::string& nickname) const {
  if (nickname.find('"') != nickname.npos) return "\"";
  for (const auto& [name, word] : qor_.dirty_json["name"]) {
    if (!word.str().empty() && nickname.find(word.str()) != nickname.npos) return word.str();
  }
  return "";
}
