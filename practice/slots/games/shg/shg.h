// SHG, "Dragon Ring": a line game with a ring bonus, by the rules in content/1008/game.json.
#pragma once

#include "practice/slots/kit/ring_game.h"

namespace practice {

class SHG : public RingGame {
public:
  explicit SHG(World& world) : RingGame(world, "1008") {}
};

}  // namespace practice
