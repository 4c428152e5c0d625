// A line game with a ring bonus that draws its spins by the rules in its "game.json".
#pragma once

#include "practice/slots/ring_rules.h"
#include "practice/slots/slot_game.h"

namespace practice {

class RingGame : public SlotGame {
public:
  RingGame(World& world, std::string id)
      : SlotGame(world, std::move(id)), settings_(contentFile("game.json")), rules_(settings_) {}

  JSON theme(int /*room*/) const override { return themeOf(settings_); }
  JSON draw(const Spin& spin) override { return {{"spinResult", rules_.draw(spin.random)}}; }
  JSON lastReels(const JSON& spinResult, int) const override { return spinResult["plate"]["reels"].json(); }

private:
  JSON settings_;
  RingRules rules_;
};

}  // namespace practice
