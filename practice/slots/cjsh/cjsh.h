// CJSH, "Gold Reels": 50 lines by content/1012/game.json. Each reel also stops on one of the gold strips
// "own"."gReels", and each gold cell of a line doubles it. In free games a reel that lands all gold takes the
// "lockedStrip" from then on.
#pragma once

#include "practice/slots/column_rules.h"
#include "practice/slots/slot_game.h"

namespace practice {

class CJSH : public SlotGame {
public:
  explicit CJSH(World& world);

  JSON theme(int room) const override;
  JSON draw(const Spin& spin) override;
  JSON lastReels(const JSON& spinResult, int betLevel) const override;
  void completeLastInfo(const JSON& lastInfo, const JSON& spinResult) const override;

private:
  using Numbers = ColumnRules::Numbers;
  JSON spinOf(const ColumnRules::Plate& plate, const ColumnRules::Plate& gold) const;
  JSON linesOf(const Numbers& symbols, const Numbers& gold) const;
  std::string mapOf(const Numbers& gold) const;

  JSON settings_;
  ColumnRules rules_;
  std::vector<Numbers> goldStrips_;
};

}  // namespace practice
