// The cards of the gamble. The server tells only the side that came out; a card that agrees with it is found here.
#pragma once

#include "engine/time/random.h"
#include "slot/kit/poker/hand.h"

#include <algorithm>

struct GambleCards {
  static constexpr int none = -1;
  std::array<int, 6> history{none, none, none, none, none, none};  // the newest first

  // One that the history does not have, which it then joins. Ace to 6 are small, 8 to king big; a 7 never loses.
  int draw(Random& random, bool isBig, bool isWon) {
    constexpr int middle = 6, suits = 4;
    const int from = isBig ? middle + !isWon : 0, end = isBig ? poker::ranks : middle + isWon;
    int card = none;
    do {
      const int rank = random.whole(from, end);
      card = rank + poker::ranks * random.whole(0, suits);
    } while (std::ranges::count(history, card) > 0);
    std::shift_right(history.begin(), history.end(), 1);
    return history.front() = card;
  }
};
