// A slot game on column reels. It derives from this and draws its rounds, mostly spin by spin (spin_by_spin.h).
#pragma once

#include "practice/slots/kit/column_rules.h"
#include "practice/slots/kit/rules_game.h"

namespace practice {

class ColumnGame : public FileGame<ColumnRules> {
public:
  using FileGame::FileGame;

  // Those that the reply lists, or else those at its stops.
  JSON lastReels(const JSON& spinResult, int /*betLevel*/) const override {
    const JSON::Value& plate = spinResult["plate"];
    return plate.has("reels") ? plate["reels"].json() : rules().reelsOf(rules().symbolsAt(plate["strips"].json()));
  }

protected:
  using Numbers = ColumnRules::Numbers;
};

}  // namespace practice
