#include "session/json/unpack.h"

#include <algorithm>

#include <openssl/evp.h>

#include "session/gzip.h"

namespace {

// Empty when it is no Base64.
std::string fromBase64(const std::string& text) {
  std::string bytes(text.size() / 4 * 3 + 3, '\0');
  auto* const to = reinterpret_cast<unsigned char*>(bytes.data());
  const int length = EVP_DecodeBlock(to, reinterpret_cast<const unsigned char*>(text.data()), std::ssize(text));
  // The signs that fill up the last group count as bytes too.
  const auto filling = std::count(text.end() - std::min<std::ptrdiff_t>(2, std::ssize(text)), text.end(), '=');
  bytes.resize(std::max<std::ptrdiff_t>(0, length - filling));
  return bytes;
}

}  // namespace

bool unpackData(const JSON& answer) {
  JSON::Value& data = answer["data"];
  if (!data.has("__base64__")) return true;
  const auto text = gunzip(fromBase64(data["__base64__"].str()));
  const JSON document = text ? JSON::Parse(*text) : nullptr;
  data = document;
  return static_cast<bool>(document);
}
