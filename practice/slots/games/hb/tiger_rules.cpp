/*
 * Draws line-game plates on which wilds may spread over their reels. drawSpin passes on the grown
 * plate if that wins any line and otherwise the plate as drawn, so growth that wins nothing is
 * dropped.
 */
#include "practice/slots/games/hb/tiger_rules.h"

#include "practice/slots/kit/spin_by_spin.h"

namespace practice {

JSON TigerRules::draw(Random& random) const {
  return drawSpinBySpin([&](bool free) { return drawSpin(free, random); });
}

JSON TigerRules::drawSpin(bool free, Random& random) const {
  const ColumnRules::Plate plate = columns_.draw(free, random);
  const ColumnRules::Numbers withWilds = grown(plate.symbols);
  const bool wins = !columns_.lines().prizesOf(withWilds).empty();
  return spinOf(columns_, JSON{{"strips", plate.stops}}, wins ? withWilds : plate.symbols);
}

ColumnRules::Numbers TigerRules::grown(const ColumnRules::Numbers& symbols) const {
  const int reels = columns_.reels();
  ColumnRules::Numbers result = symbols;
  for (int cell = 0; cell < std::ssize(symbols); ++cell) {
    const int reel = cell % reels;
    // The outer reels never grow. With five reels and three rows, a wild in cell 7 fills cells 2,
    // 7 and 12.
    if (symbols[cell] != wild_ || reel == 0 || reel == reels - 1) continue;
    for (int row = 0; row < columns_.rows(); ++row) result[reel + row * reels] = wild_;
  }
  return result;
}

}  // namespace practice
