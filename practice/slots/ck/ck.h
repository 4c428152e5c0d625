// CK, "Laughing Fortune": 50 lines from both sides by content/1006/game.json. Each free game fills some reels with one
// of the symbols "own"."replacing"; "own"."replacedReels" weighs how often these are one, two, three … reels.
#pragma once

#include "practice/slots/column_rules.h"
#include "practice/slots/slot_game.h"

namespace practice {

class CK : public SlotGame {
public:
  explicit CK(World& world) : SlotGame(world, "1006"), settings_(contentFile("game.json")), rules_(settings_) {}

  JSON theme(int /*room*/) const override { return themeOf(settings_); }
  JSON draw(const Spin& spin) override;
  JSON lastReels(const JSON& spinResult, int) const override;

private:
  JSON drawSpin(bool free, Random& random) const;
  std::vector<int> drawReplacement(Random& random) const;

  JSON settings_;
  ColumnRules rules_;
};

}  // namespace practice
