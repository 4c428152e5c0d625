// The rules of a line game with a ring bonus, from its "game.json".
//
// A spin draws one of the "sticks" by "own.stickWeights", and each cell from it. One in "own.allPlateOneIn" is a whole
// plate of one symbol instead, which pays in place of its lines. Three, four or five wilds in a row on a line give a
// bonus with one, two or three exits.
//
// In a ring with further runs, the cell "own.dragon" gives one for each kind of symbol on the inner reels. An
// "allPlate" entry beyond the symbols is for a plate mixed of "own.mixedPlate".
#pragma once

#include "practice/slots/kit/line_rules.h"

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
  JSON drawRounds(int exits, Random& random, int& win) const;
  int payOfMatches(int id, const std::vector<int>& inner) const;
  int payOfEqual(const std::vector<int>& inner) const;
  JSON furtherRuns(const std::vector<int>& inner, int& win) const;

  JSON game_;
  LineRules lines_;
};

}  // namespace practice
