// A piece of which games make the text of a prize.
#pragma once

#include "engine/text/format.h"
#include "shell/root/text_table.h"

// What stands for a symbol in a text: the name of its picture in the game's pay_symbols.pictures.xml.
inline std::string signOf(int symbol, const TextTable& texts, const char* format = "line_format") {
  return texts.format(format, formatNumber(symbol, "00"));
}
