// Packed replies: any text instead of Base64, any bytes instead of gzip, any text instead of a document.
#include <cstdlib>

#include "session/gzip.h"
#include "session/json/unpack.h"
#include "tests/support/base64.h"

namespace {

JSON unpacked(const std::string& packed) {
  const JSON answer{{"data", JSON{{"__base64__", packed}}}};
  return unpackData(answer) ? answer["data"].json() : nullptr;
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
  const std::string input(reinterpret_cast<const char*>(bytes), size);
  unpacked(input);
  unpacked(base64(input));
  if (unpacked(base64(gzip(input))).ToString() != JSON::Parse(input).ToString()) std::abort();
  return 0;
}
