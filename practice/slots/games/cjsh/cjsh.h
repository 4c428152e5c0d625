// CJSH, "Gold Reels": 50 lines by content/1012/game.json. Each reel also stops on one of the gold strips
// "own"."gReels", and each gold cell of a line doubles it. In free games a reel that lands all gold takes the
// "lockedStrip" from then on.
#pragma once

#include "practice/slots/kit/column_game.h"

namespace practice {

class CJSH : public ColumnGame {
public:
  explicit CJSH(World& world);

  JSON theme(int room) const override;
  JSON draw(const Spin& spin) override;
  void completeLastInfo(const JSON& lastInfo, const JSON& spinResult) const override;

private:
  JSON spinOf(const ColumnRules::Plate& plate, const ColumnRules::Plate& gold) const;
  JSON linesOf(const Numbers& symbols, const Numbers& gold) const;
  std::string mapOf(const Numbers& gold) const;

  std::vector<Numbers> goldStrips_;
};

}  // namespace practice
