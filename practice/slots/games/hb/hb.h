// HB, "Tiger Jungle": a line game with growing wilds, by the rules in content/1014/game.json.
#pragma once

#include "practice/slots/games/hb/tiger_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class HB : public RulesGame<TigerRules> {
public:
  explicit HB(World& world) : RulesGame(world, "1014") {}
};

}  // namespace practice
