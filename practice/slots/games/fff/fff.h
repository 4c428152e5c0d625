// FFF, "Golden Eights": three cards from a fair deck, paid by the table in content/1004/game.json.
#pragma once

#include "practice/slots/games/fff/eights_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class FFF : public FileGame<EightsRules> {
public:
  explicit FFF(World& world) : FileGame(world, "1004") {}

  JSON theme(int /*room*/) const override {
    return {{"version", themeOf(settings())["version"]}, {"payout", own()["payout"]}};
  }
  JSON draw(const Spin& spin) override { return {{"spinResult", rules().resultOf(EightsRules::deal(spin.random))}}; }

  // Mega wins, and wins of nine bets or more.
  std::optional<std::pair<bool, bool>> counted(const JSON& spinResult) const override {
    constexpr int megaWin = 50, ninefold = 9;
    return std::pair{spinResult["totalWin"][0].i() >= megaWin, spinResult["totalWin"][0].i() >= ninefold};
  }
};

}  // namespace practice
