// How DC draws its plates. Each cell takes a symbol by the counts of a stick, the second in free games; a reel has one
// scatter at most, and only the middle ones have wilds. Then waterfalls turn some of those wild: "own" in game.json has
// the weights of none, one, two and three, in "waterfalls" and "freeWaterfalls".
#pragma once

#include "practice/slots/kit/column_rules.h"

namespace practice {

class FallsRules {
public:
  explicit FallsRules(const JSON& game) : game_(game), pays_(game) {}

  JSON drawSpin(bool free, Random& random) const;
  JSON draw(Random& random) const;  // its "spinResult"

private:
  using Numbers = ColumnRules::Numbers;
  Numbers drawCells(int stick, Random& random) const;
  void pourWaterfalls(Numbers& symbols, int count, Random& random) const;

  JSON game_;
  ColumnRules pays_;
};

}  // namespace practice
