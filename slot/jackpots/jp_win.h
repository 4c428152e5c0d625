// A jackpot that was won, in the money of the player's room.
#pragma once

#include "engine/text/format.h"

#include <algorithm>
#include <cstdint>

struct JpWin {
  enum Type { Lobby, Game, Power };

  int type = Lobby;
  std::int64_t JP0 = 0, JP1 = 0, JP2 = 0;  // the pots, by type
  std::int64_t bonus = 0;                  // on top of the pot
  bool isReplay = false;                   // then there are no pots, and the bonus is the whole win

  std::int64_t pot() const { return type == Lobby ? JP0 : type == Game ? JP1 : type == Power ? JP2 : 0; }
  bool hasPicks() const { return !isReplay && type != Power; }

  // What the end board counts to.
  double total() const {
    if (type == Power) return static_cast<double>(isReplay ? bonus : JP2);
    return static_cast<double>(pot()) + static_cast<double>(bonus);
  }
  // The bonus in hundredths of the pot, rounded down.
  int percent() const {
    if (pot() <= 0 || bonus <= 0) return 0;
    return toWhole<int>(static_cast<double>(bonus) * 100 / static_cast<double>(pot()));
  }
};
