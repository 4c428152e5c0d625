// BL, "Opera of Masks": 1,024 ways by the rules in content/1001/game.json.
//
// Under its "own", "wheelWeights" says how often the wheel stops on each of its values. In a free game whose masks
// reach a prize, they change in one case of "changeOneIn", into any one of them.
#pragma once

#include "practice/slots/kit/ways_game.h"

namespace practice {

class BL : public WaysGame {
public:
  explicit BL(World& world) : WaysGame(world, "1001") {}

  JSON draw(const Spin& spin) override;

private:
  JSON drawFreeGame(Random& random) const;
};

}  // namespace practice
