// Random texts, digests and passwords for the practice service's accounts.
#pragma once

#include <span>
#include <string>

namespace practice {

std::string hexDigits(std::span<const unsigned char> bytes);

// 128 random bits as 32 hex digits.
std::string randomText();

// SHA-256 as hex digits.
std::string digestOf(const std::string& text);

// A text that only who knows the key can make from the words, always the same one.
std::string derived(const std::string& key, const std::string& words);

// What is stored in place of a password, and the check of a password against it.
std::string passwordMark(const std::string& password, const std::string& salt = randomText());
bool passwordFits(const std::string& password, const std::string& mark);

}  // namespace practice
