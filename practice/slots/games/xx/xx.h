// XX, "Golden Dynasty": a line game by the rules in content/1000/game.json, but with a pay table of its own.
#pragma once

#include "practice/slots/kit/line_game.h"

namespace practice {

class XX : public LineGame {
public:
  explicit XX(World& world) : LineGame(world, "1000") {}
};

}  // namespace practice
