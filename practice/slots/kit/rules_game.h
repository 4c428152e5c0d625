// Slot games that are played by their "game.json" in content/, from which their `Rules` are made.
#pragma once

#include "practice/slots/slot_game.h"

namespace practice {

// A game derives from it and draws its outcomes with the help of its rules.
template <class Rules> class FileGame : public SlotGame {
public:
  FileGame(World& world, std::string id)
      : SlotGame(world, std::move(id)), settings_(settingsFile()), rules_(settings_) {}

  JSON theme(int /*room*/) const override { return themeOf(settings_); }

protected:
  const JSON& settings() const { return settings_; }
  const JSON::Value& own() const { return settings_["own"]; }
  const Rules& rules() const { return rules_; }

private:
  JSON settings_;
  Rules rules_;
};

// One whose rules draw the whole "spinResult" of a round with `draw`, and whose replies list their symbols.
template <class Rules> class RulesGame : public FileGame<Rules> {
public:
  using FileGame<Rules>::FileGame;

  JSON draw(const Spin& spin) override { return {{"spinResult", this->rules().draw(spin.random)}}; }
  JSON lastReels(const JSON& spinResult, int) const override { return spinResult["plate"]["reels"].json(); }
};

}  // namespace practice
