// A line game with a ring bonus that draws its spins by the rules in its "game.json".
#pragma once

#include "practice/slots/kit/ring_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

using RingGame = RulesGame<RingRules>;

}  // namespace practice
