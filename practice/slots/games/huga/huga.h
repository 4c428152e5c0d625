// HUGA, "Stone Age Drums": a line game with a ring bonus, by the rules in content/1502/game.json.
#pragma once

#include "practice/slots/kit/ring_game.h"

namespace practice {

class HUGA : public RingGame {
public:
  explicit HUGA(World& world) : RingGame(world, "1502") {}
};

}  // namespace practice
