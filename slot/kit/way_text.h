// The pieces of which games with ways make the equation of a prize.
#pragma once

#include "engine/text/format.h"
#include "slot/kit/slot_game_data.h"
#include "slot/kit/slot_scene.h"

// What stands for a symbol in a text: the format gives the key of a message from its two digits.
inline std::string signOf(int symbol, const TextTable& texts, const char* format = "line_format") {
  return texts.message(texts.format(format, formatNumber(symbol, "00")));
}

inline std::string winText(double amount) { return formatNumber(amount, SlotGameData::totalwinFormat()); }
