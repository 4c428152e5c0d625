// DC, "Wild Falls": a line game with full wild reels, by the rules in content/1010/game.json.
#pragma once

#include "practice/slots/games/dc/falls_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class DC : public RulesGame<FallsRules> {
public:
  explicit DC(World& world) : RulesGame(world, "1010") {}
};

}  // namespace practice
