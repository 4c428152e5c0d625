// Rounds of line games whose free spins are drawn and paid like the first, and may win more of them.
#pragma once

#include <functional>

#include "practice/slots/kit/column_rules.h"

namespace practice {

// {"plate", "prizes"} for these symbols: lines from both sides, the whole plate and the scatters; "free" if it wins
// free games. `plate` gets their "reels".
JSON spinOf(const ColumnRules& rules, const JSON& plate, const ColumnRules::Numbers& symbols);

// Adds what the scatters among these symbols pay to the "prizes" of a spin, and "free" if they win games.
void addScatters(const JSON& spin, const ColumnRules& rules, const ColumnRules::Numbers& symbols);

// {"win", "prizes"} of the lines that pay from the left only, each so many times; no document if none has won.
JSON leftLinesOf(const ColumnRules& rules, const ColumnRules::Numbers& symbols, int times = 1);

// The "spinResult" of a paid spin and all the free ones that follow it.
JSON drawSpinBySpin(const std::function<JSON(bool free)>& drawSpin);

}  // namespace practice
