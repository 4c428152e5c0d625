// FJ, "Lion Dance": 50 lines by content/1007/game.json. When a board lands, one of the symbols "own"."bef" is drawn and
// one of "own"."aft"; free games have "freeBef" and "freeAft". Each reel with the first or the board becomes the
// second, in free games also each that shows the second already. Then the lines pay again.
#pragma once

#include "practice/slots/column_rules.h"
#include "practice/slots/slot_game.h"

namespace practice {

class FJ : public SlotGame {
public:
  explicit FJ(World& world);

  JSON theme(int /*room*/) const override { return themeOf(settings_); }
  JSON draw(const Spin& spin) override;
  JSON lastReels(const JSON& spinResult, int) const override { return spinResult["plate"]["reels"].json(); }

private:
  using Numbers = ColumnRules::Numbers;
  JSON drawSpin(bool free, Random& random) const;
  Numbers changed(Numbers symbols, int bef, int aft, bool free) const;
  void addLines(const JSON& prizes, const char* key, const Numbers& symbols) const;

  JSON settings_;
  ColumnRules rules_;
  int board_;
};

}  // namespace practice
