// HTW, "Ocean Throne": a line game whose free games gather a multiplier, by the rules in content/1015/game.json.
#pragma once

#include "practice/slots/games/htw/dolphin_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class HTW : public RulesGame<DolphinRules> {
public:
  explicit HTW(World& world) : RulesGame(world, "1015") {}
};

}  // namespace practice
