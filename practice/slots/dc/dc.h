// DC, "Wild Falls": a line game with full wild reels, by the rules in content/1010/game.json.
#pragma once

#include "practice/slots/dc/falls_rules.h"
#include "practice/slots/slot_game.h"

namespace practice {

class DC : public SlotGame {
public:
  explicit DC(World& world) : SlotGame(world, "1010"), settings_(contentFile("game.json")), rules_(settings_) {}

  JSON theme(int /*room*/) const override { return themeOf(settings_); }
  JSON draw(const Spin& spin) override { return {{"spinResult", rules_.drawRound(spin.random)}}; }
  JSON lastReels(const JSON& spinResult, int) const override { return spinResult["plate"]["reels"].json(); }

private:
  JSON settings_;
  FallsRules rules_;
};

}  // namespace practice
