// Base64, as servers pack large replies.
#pragma once

#include <string>

#include <openssl/evp.h>

inline std::string base64(const std::string& bytes) {
  // Room for the closing zero too, which the resize then cuts off: 5 bytes take 9 characters, of
  // which 8 stay.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  text.resize(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                              reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size())));
  return text;
}
