// The result is known before the reels move, so the whole roll is planned first: which reel stops when, in what way,
// and with what sound. A reel that stands still has no stop in the plan.
#pragma once

#include "slot/kit/reply/spin_data.h"
#include "slot/kit/settings/game_settings.h"

#include <span>

struct ReelStop {
  int cell;   // a column goes by its top cell, which is the number of its reel
  double at;  // seconds from the start, or from the end of the last wait
  std::string sound;
  StopKind kind = StopKind::Plain;
  bool waits = false;      // for the reel before it to land; then the reels that it concerns slow down
  double seconds = 0;      // of a suspense
  std::string earlySound;  // stands for all that are left, if the player stops the reels before this one has landed
};

// Whether a cell that shows this symbol keeps it through the free spin of that number.
bool isHeld(const GameSettings& game, int symbol, int freeSpin);

// The stops in order of time: reel by reel from the left, each from the top. `shown` is the plate before the spin, and
// `rareReels` are those whose suspense would be the long one. Revealed reels come first, at once and in silence.
std::vector<ReelStop> planRoll(const GameSettings& game, const SpinData& spin, const std::vector<int>& shown,
                               const std::vector<int>& rareReels = {});

// Replaces the rest of a plan: all stop at once and in silence. Gives the one sound that stands for them.
std::string planEarlyStop(std::span<ReelStop> rest);
