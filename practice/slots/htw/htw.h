// HTW, "Ocean Throne": a line game whose free games gather a multiplier, by the rules in content/1015/game.json.
#pragma once

#include "practice/slots/htw/dolphin_rules.h"
#include "practice/slots/rules_game.h"

namespace practice {

class HTW : public RulesGame<DolphinRules> {
public:
  explicit HTW(World& world) : RulesGame(world, "1015") {}
};

}  // namespace practice
