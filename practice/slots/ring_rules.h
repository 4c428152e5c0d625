// The rules of a line game with a ring bonus, from its "game.json".
//
// A spin draws one of the "sticks" by "own.stickWeights", and each cell from it. One in "own.allPlateOneIn" is a whole
// plate of one symbol instead, which pays in place of its lines. Three, four or five wilds in a row on a line give a
// bonus with one, two or three exits.
#pragma once

#include "practice/slots/line_rules.h"

namespace practice {

class RingRules {
public:
  explicit RingRules(const JSON& game) : game_(game), lines_(game) {}

  // A "spinResult".
  JSON draw(Random& random) const;

private:
  JSON plateOf(int stick, const std::vector<int>& symbols) const;
  JSON drawAllPlate(Random& random) const;
  int exitsOf(const std::vector<int>& symbols) const;
  JSON drawRounds(int exits, Random& random) const;

  JSON game_;
  LineRules lines_;
};

}  // namespace practice
