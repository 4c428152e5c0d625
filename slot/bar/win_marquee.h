// The record with which a player's own big win goes into the marquee, and the marquee's rest while reels roll.
#pragma once

#include "session/json/json.h"
#include "slot/bar/win_levels.h"

struct AnnouncedWin {
  WinLevel level = WinLevel::Big;
  std::optional<int> jackpotType;
  std::string nickname, gameID, score;
  int machine = 0, room = 0;
  int now = 0;  // the server's time
};

// {"priority", "style", "frequency", "expire", "key", "value"}. No document below a big win, and in room 3.
JSON winMarquee(const AnnouncedWin& win);

// While it is held, the server's news are not fetched; what was missed is fetched when it is let go.
void holdMarquee(bool isHeld);
