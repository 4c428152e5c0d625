/*
 * Makes random texts, digests and password marks with OpenSSL, written as hex digits. A mark
 * carries its own salt, so that a password can be checked by making the mark again.
 */
#include "practice/secrets.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <array>
#include <stdexcept>

namespace practice {
namespace {

using Digest = std::array<unsigned char, 32>;

const unsigned char* bytesOf(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }

}  // namespace

std::string hexDigits(std::span<const unsigned char> bytes) {
  static const char digits[] = "0123456789ABCDEF";
  std::string text;
  for (const unsigned char byte : bytes) {
    // 175 gives 10 and 15, thus "AF".
    text += digits[byte / 16];
    text += digits[byte % 16];
  }
  return text;
}

std::string randomText() {
  std::array<unsigned char, 16> bytes;
  // Without this test a failure would hand out bytes that nobody has filled.
  if (RAND_bytes(bytes.data(), int(bytes.size())) != 1) throw std::runtime_error("no random numbers");
  return hexDigits(bytes);
}

std::string digestOf(const std::string& text) {
  Digest digest;
  EVP_Digest(text.data(), text.size(), digest.data(), nullptr, EVP_sha256(), nullptr);
  return hexDigits(digest);
}

std::string derived(const std::string& key, const std::string& words) {
  Digest digest;
  HMAC(EVP_sha256(), key.data(), int(key.size()), bytesOf(words), words.size(), digest.data(), nullptr);
  // The first 12 of 32 bytes make 24 digits.
  return hexDigits(std::span(digest).first(12));
}

std::string passwordMark(const std::string& password, const std::string& salt) {
  // Marks don't record this number: changing it makes the stored ones fail.
  constexpr int rounds = 20000;
  Digest digest;
  PKCS5_PBKDF2_HMAC(password.data(), int(password.size()), bytesOf(salt), int(salt.size()), rounds, EVP_sha256(),
                    int(digest.size()), digest.data());
  return salt + ":" + hexDigits(digest);
}

bool passwordFits(const std::string& password, const std::string& mark) {
  // A mark without a colon can't fit, as the new one is longer.
  return passwordMark(password, mark.substr(0, mark.find(':'))) == mark;
}

}  // namespace practice
