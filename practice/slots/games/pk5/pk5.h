// Five Card Draw (1023): jacks or better, with the joker in every deck. Each bet level has its row of the pay table.
#pragma once

#include "practice/slots/kit/poker_game.h"

namespace practice {

class PK5 : public PokerGame {
public:
  explicit PK5(World& world) : PokerGame(world, "1023", {}) {}
};

}  // namespace practice
