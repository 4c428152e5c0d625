// Any bytes as the text of a document. What the client makes of them and writes must be the same for every reader, and
// where another reader accepts the bytes themselves, they must hold the same values.
#include <cstdlib>

#include "tests/support/same_json.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
  const std::string_view text(reinterpret_cast<const char*>(bytes), size);
  const JSON document = JSON::Parse(text);
  if (document) {
    const std::string written = document.ToString();
    if (JSON::Parse(written).ToString() != written) std::abort();
    const bool isAscii = std::ranges::all_of(text, [](char c) { return (c & 0x80) == 0; });
    try {
      if (isAscii && !same(document, nlohmann::json::parse(written))) std::abort();
    } catch (const nlohmann::json::out_of_range&) {
      return 0;  // a number beyond all bounds, which the client merely hands on
    }
  }
  const auto expected = nlohmann::json::parse(text, nullptr, false);
  const bool starts = text.find_first_of("{[") == text.find_first_not_of(" \t\r\n");
  if (starts && !expected.is_discarded() && std::ranges::count(text, '[') + std::ranges::count(text, '{') <= 256 &&
      !same(document, expected)) {
    std::abort();
  }
  return 0;
}
