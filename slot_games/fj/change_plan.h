// What FJ's symbol change touches, worked out from the plate as it has stopped; and where its lion dances.
#pragma once

#include "slot/kit/reply/spin_data.h"
#include "slot/kit/settings/game_settings.h"

#include <set>

struct ChangePlan {
  static constexpr int boardReel = 2;

  int befINT = -1, aftINT = -1;  // the symbol that the board names, and the one that its reels turn into
  int boardCell = -1;            // -1 without a board on the middle reel
  std::set<int> bombs;           // the cells that are marked and bombed
  std::set<int> fading;          // those whose symbols fade meanwhile
  std::map<int, int> sources;    // for each reel that changes, the cell from which the new symbol slides out
};

// A reel changes if it shows the named symbol or the board; in free games also if it shows the new symbol already. It
// is bombed on the topmost named symbol, the middle reel on all of them. Free games bomb each low symbol besides.
ChangePlan planChange(const GameSettings& game, const SpinData& spin);

// 4 or 5 if so many reels from the left hold only lions and wilds, with a lion in the lower left corner; else 0.
int lionReels(const GameSettings& game, const std::vector<int>& symbols);
