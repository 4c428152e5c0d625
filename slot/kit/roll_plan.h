// The result is known before the reels move, so the whole roll is planned first: which reel stops when, and with what
// sound. A reel that stands still has no stop in the plan.
#pragma once

#include "slot/kit/spin_reply.h"

#include <span>

struct ReelStop {
  int cell;
  double at;  // seconds from the start
  std::string sound;
  bool ringsScatter = false;
};

// Whether a cell that shows this symbol keeps it through the free spin of that number.
bool isHeld(const GameSettings& game, int symbol, int freeSpin);

// The stops in order of time: reel by reel from the left, each from the top. `shown` is the plate before the spin.
std::vector<ReelStop> planRoll(const GameSettings& game, const SpinData& spin, const std::vector<int>& shown);

// Replaces the rest of a plan: all stop at once and in silence. Gives the one sound that stands for them.
std::string planEarlyStop(std::span<ReelStop> rest, const SlotData& result);
