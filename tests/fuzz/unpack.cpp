// Packed replies: any text instead of Base64, any bytes instead of gzip, any text instead of a document.
#include <cstdlib>

#include <openssl/evp.h>

#include "session/gzip.h"
#include "session/json/unpack.h"

namespace {

JSON unpacked(const std::string& packed) {
  const JSON answer{{"data", JSON{{"__base64__", packed}}}};
  return unpackData(answer) ? answer["data"].json() : nullptr;
}

std::string base64(const std::string& bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                              reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size())));
  return text;
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
  const std::string input(reinterpret_cast<const char*>(bytes), size);
  unpacked(input);
  unpacked(base64(input));
  if (unpacked(base64(gzip(input))).ToString() != JSON::Parse(input).ToString()) std::abort();
  return 0;
}
