// SBHZ, "Monkey Mischief": five lines on three reels, by content/1022/game.json. Each part of the monkey is wild.
//
// A whole one locks his reel and wins free games; of the paid stops that would show him, only one in "wholeOneIn"
// stays. Their number comes from "freeCount" and their fruit from one of the "itemStrips". The free strips have only
// monkeys, empty cells and that fruit; a locked reel is sent as wilds, and each new lock adds a game.
#pragma once

#include "practice/slots/kit/column_game.h"

namespace practice {

class SBHZ : public ColumnGame {
public:
  explicit SBHZ(World& world) : ColumnGame(world, "1022") {}

  JSON theme(int room) const override;
  JSON draw(const Spin& spin) override;

private:
  ColumnRules::Plate drawPaid(Random& random) const;
  std::vector<JSON> drawFree(int games, int item, Numbers locked, Random& random) const;
  Numbers wholeMonkeys(const Numbers& symbols) const;  // their reels
  JSON spinOf(const ColumnRules::Plate& plate) const;
};

}  // namespace practice
