// Khmer is written without spaces, and Pango does not know its words.
#pragma once

#include <string>
#include <string_view>

bool hasKhmer(std::string_view text);

// Puts an invisible place for a line break (U+200B) between the Khmer words of a text.
std::string separateKhmerWords(const std::string& text);
