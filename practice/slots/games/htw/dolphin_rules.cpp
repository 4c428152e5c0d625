/*
 * Draws rounds whose gold symbols raise a line multiplier. draw keeps the multiplier for one round
 * and lends it to each drawSpin, so it starts at 1 again with the next.
 */
#include "practice/slots/games/htw/dolphin_rules.h"

#include <algorithm>

#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/spin_by_spin.h"

namespace practice {

JSON DolphinRules::draw(Random& random) const {
  int multiplier = 1;
  return drawSpinBySpin([&](bool free) { return drawSpin(free, multiplier, random); });
}

JSON DolphinRules::drawSpin(bool free, int& multiplier, Random& random) const {
  auto [stops, symbols] = columns_.draw(free, random);
  const JSON prizes, spin{{"plate", JSON{{"strips", stops}, {"reels", columns_.reelsOf(symbols)}}}, {"prizes", prizes}};
  multiplier += static_cast<int>(std::ranges::count(symbols, gold_));
  if (free) spin.Add("gd", multiplier);

  // Must follow the count and the listing of the reels, which need the golds. Two golds raise a
  // multiplier of 1 to 3 before the lines of their own spin are paid.
  std::ranges::replace(symbols, gold_, wild_);
  if (const JSON line = leftLinesOf(columns_, symbols, multiplier)) prizes.Add("line", line);
  addScatters(spin, columns_, symbols);
  return spin;
}

}  // namespace practice
