// KSJ, "Three Treasures": 25 lines by content/1009/game.json. Before each paid spin the scatters of the last reel are
// coloured by "own"."colourWeights". The one that lands names the entry of "own"."multiplierSteps" by which the
// multiplier of the free games rises after each of them that wins a line.
#pragma once

#include "practice/slots/kit/column_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class TreasureRules {
public:
  explicit TreasureRules(const JSON& game) : game_(game), columns_(game) {}

  JSON draw(Random& random) const;

private:
  struct Multiplier {
    int value = 1, step = 1;
  };
  JSON drawSpin(bool free, Multiplier& multiplier, Random& random) const;
  int drawColours(ColumnRules::Plate& drawn, const JSON& plate, Random& random) const;

  JSON game_;
  ColumnRules columns_;
};

class KSJ : public RulesGame<TreasureRules> {
public:
  explicit KSJ(World& world) : RulesGame(world, "1009") {}
};

}  // namespace practice
