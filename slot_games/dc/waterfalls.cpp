/*
 * Sorts the full wild reels of a plate into counted and revealed ones, and times the stops of a
 * cascade.
 */
#include "slot_games/dc/waterfalls.h"

#include <algorithm>

namespace {

constexpr int reelsOfCascade = 3;
constexpr double cascadeGap = 0.5;  // seconds from one outer cell to the next

bool isOuter(const GameSettings& game, int reel) { return reel == 0 || reel == game.reels - 1; }

bool isAllWild(const GameSettings& game, const SlotData& plate, int reel) {
  // Cells run row by row, so with 5 reels reel 1 is cells 1, 6 and 11.
  for (int cell = reel; cell < game.cells(); cell += game.reels) {
    if (plate.reels[cell] != game.wild) return false;
  }
  return true;
}

}  // namespace

void findWaterfalls(const GameSettings& game, SpinData& spin) {
  std::vector<int>& reels = spin.revealedReels;
  reels.clear();
  for (int reel = 0; reel < game.reels; ++reel) {
    if (isAllWild(game, spin.slotdata, reel)) reels.push_back(reel);
  }
  // Must come before isCascade, which reads it. It still counts outer reels that are then dropped:
  // full reels 0, 1 and 2 give 3, but reveal 1 and 2.
  spin.slotdata.wild_count = static_cast<int>(reels.size());
  if (isCascade(spin)) std::erase_if(reels, [&](int reel) { return isOuter(game, reel); });
  else if (spin.now_times == 0) reels.clear();
}

bool isCascade(const SpinData& spin) { return spin.slotdata.wild_count >= reelsOfCascade; }

void planCascade(std::vector<ReelStop>& plan, const GameSettings& game) {
  int outerCells = 0;
  for (ReelStop& stop : plan) {
    stop = {stop.cell, 0};
    if (!isOuter(game, stop.cell % game.reels)) continue;
    stop.sound = "cascade_stop_" + std::to_string(outerCells);
    // The first outer cell stops 0.5 seconds after firstStop, the second 1.0.
    stop.at = game.roll.firstStop + ++outerCells * cascadeGap;
  }
  std::ranges::stable_sort(plan, {}, &ReelStop::at);
}
