/*
 * Checks on short texts that Decrypt gives the expected order of bytes and that it undoes Encrypt.
 */
#include "shell/bundles/scrambling.h"

#include <gtest/gtest.h>

namespace {

std::string decrypted(std::string text, int step) {
  Decrypt(text, step);
  return text;
}

TEST(Scrambling, MovesEveryStepthByteThenSwapsPairs) {
  // Bytes 0, 3 and 6 move round first, giving 6120453789A; then the pairs are swapped, and the odd
  // last byte stays.
  EXPECT_EQ(decrypted("0123456789A", 3), "1602547398A");
  EXPECT_EQ(decrypted("01234", 3), "10324");  // too short for anything to move
  EXPECT_EQ(decrypted("0", 3), "0");
  EXPECT_EQ(decrypted("", 3), "");
}

TEST(Scrambling, IsUndoneForEveryLength) {
  for (std::size_t length = 0; length < 100; ++length) {
    std::string text(length, ' ');
    for (std::size_t i = 0; i < length; ++i) text[i] = static_cast<char>(i);
    std::string scrambled = text;
    Encrypt(scrambled, 7);
    EXPECT_TRUE(length < 2 || scrambled != text) << length;
    EXPECT_EQ(decrypted(scrambled, 7), text) << length;
  }
}

}  // namespace
