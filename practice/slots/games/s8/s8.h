// S8, "Four Sevens": four plates by the rules in content/1019/game.json.
#pragma once

#include "practice/slots/games/s8/sevens_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class S8 : public RulesGame<SevensRules> {
public:
  explicit S8(World& world) : RulesGame(world, "1019") {}

  // Mega wins, and whole plates.
  std::optional<std::pair<bool, bool>> counted(const JSON& spinResult) const override {
    constexpr int megaWin = 50, lines = 32;
    const int lineBets = spinResult["totalWin"][0].i() + spinResult["totalWin"][1].i() * lines;
    return std::pair{lineBets >= megaWin * lines, spinResult["prizes"]["all"].exist()};
  }
};

}  // namespace practice
