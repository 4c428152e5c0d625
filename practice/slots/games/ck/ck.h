// CK, "Laughing Fortune": 50 lines from both sides by content/1006/game.json. Each free game fills some reels with one
// of the symbols "own"."replacing"; "own"."replacedReels" weighs how often these are one, two, three … reels.
#pragma once

#include "practice/slots/kit/column_game.h"

namespace practice {

class CK : public ColumnGame {
public:
  explicit CK(World& world) : ColumnGame(world, "1006") {}

  JSON draw(const Spin& spin) override;

private:
  JSON drawSpin(bool free, Random& random) const;
  std::vector<int> drawReplacement(Random& random) const;
};

}  // namespace practice
