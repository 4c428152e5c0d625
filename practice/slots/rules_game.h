// A slot game whose `Rules`, made from its "game.json", draw the whole "spinResult" of a round with `draw`, and
// whose replies list their symbols.
#pragma once

#include "practice/slots/slot_game.h"

namespace practice {

template <class Rules> class RulesGame : public SlotGame {
public:
  RulesGame(World& world, std::string id)
      : SlotGame(world, std::move(id)), settings_(contentFile("game.json")), rules_(settings_) {}

  JSON theme(int /*room*/) const override { return themeOf(settings_); }
  JSON draw(const Spin& spin) override { return {{"spinResult", rules_.draw(spin.random)}}; }
  JSON lastReels(const JSON& spinResult, int) const override { return spinResult["plate"]["reels"].json(); }

private:
  JSON settings_;
  Rules rules_;
};

}  // namespace practice
