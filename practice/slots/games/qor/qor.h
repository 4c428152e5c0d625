// QOR_, "Harvest Ring": a line game with a ring bonus, by the rules in content/1002/game.json.
#pragma once

#include "practice/slots/kit/ring_game.h"

namespace practice {

class QOR_ : public RingGame {
public:
  explicit QOR_(World& world) : RingGame(world, "1002") {}
};

}  // namespace practice
