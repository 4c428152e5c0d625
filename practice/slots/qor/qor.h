// QOR_, "Harvest Ring": a line game with a ring bonus, by the rules in content/1002/game.json.
#pragma once

#include "practice/slots/ring_rules.h"
#include "practice/slots/slot_game.h"

namespace practice {

class QOR_ : public SlotGame {
public:
  explicit QOR_(World& world) : SlotGame(world, "1002"), settings_(contentFile("game.json")), rules_(settings_) {}

  JSON theme(int /*room*/) const override { return themeOf(settings_); }
  JSON draw(const Spin& spin) override { return {{"spinResult", rules_.draw(spin.random)}}; }
  JSON lastReels(const JSON& spinResult, int) const override { return spinResult["plate"]["reels"].json(); }

private:
  JSON settings_;
  RingRules rules_;
};

}  // namespace practice
