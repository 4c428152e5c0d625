// FJ, "Lion Dance": 50 lines by content/1007/game.json. When a board lands, one of the symbols "own"."bef" is drawn and
// one of "own"."aft"; free games have "freeBef" and "freeAft". Each reel with the first or the board becomes the
// second, in free games also each that shows the second already. Then the lines pay again.
#pragma once

#include "practice/slots/kit/column_game.h"

namespace practice {

class FJ : public ColumnGame {
public:
  explicit FJ(World& world);

  JSON draw(const Spin& spin) override;

private:
  JSON drawSpin(bool free, Random& random) const;
  Numbers changed(Numbers symbols, int bef, int aft, bool free) const;
  void addLines(const JSON& prizes, const char* key, const Numbers& symbols) const;

  int board_;
};

}  // namespace practice
