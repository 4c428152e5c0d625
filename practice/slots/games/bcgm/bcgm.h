// BCGM, "Falling Stars": a line game with wilds that stay through free games, by the rules in content/1013/game.json.
#pragma once

#include "practice/slots/games/bcgm/star_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class BCGM : public RulesGame<StarRules> {
public:
  explicit BCGM(World& world) : RulesGame(world, "1013") {}
};

}  // namespace practice
