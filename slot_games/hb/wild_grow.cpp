/*
 * Derives the growth from the final plate and applies it to the landed one. findWildReels must run
 * first, since the other functions rely on its flags and count.
 */
#include "slot_games/hb/wild_grow.h"

#include <algorithm>

namespace {

constexpr int reelsOfLargeGrow = 3;

}  // namespace

void findWildReels(const GameSettings& game, SlotData& plate) {
  plate.wild_flag.assign(game.reels, 0);
  for (int cell = 0; cell < game.cells(); ++cell) {
    const int reel = cell % game.reels;
    // One wild is enough to flag a reel, and further ones in it change nothing.
    if (reel < game.reels - 1 && plate.reels[cell] == game.wild) plate.wild_flag[reel] = 1;
  }
  plate.wild_count = static_cast<int>(std::ranges::count(plate.wild_flag, 1));
}

WildGrow wildGrowOf(const SlotData& plate) {
  if (plate.wild_count >= reelsOfLargeGrow) return WildGrow::Large;
  const bool lineHasWon = std::ranges::any_of(plate.prize_list, [](const auto& prize) { return prize.line >= 0; });
  return plate.wild_count > 0 && lineHasWon ? WildGrow::Small : WildGrow::None;
}

std::vector<int> growingReels(const SlotData& plate) {
  std::vector<int> reels;
  // Starts at 1, as the first reel counts but does not grow: flags 1, 0, 1, 0, 0 count two reels,
  // and just reel 2 turns wild.
  for (int reel = 1; reel < std::ssize(plate.wild_flag); ++reel) {
    if (plate.wild_flag[reel] > 0) reels.push_back(reel);
  }
  return reels;
}

std::vector<int> grownPlate(const GameSettings& game, const SlotData& plate) {
  std::vector<int> symbols = plate.first_reels;
  for (const int reel : growingReels(plate)) {
    // Steps down one reel: with five reels and three rows, reel 2 has cells 2, 7 and 12.
    for (int cell = reel; cell < game.cells(); cell += game.reels) symbols[cell] = game.wild;
  }
  return symbols;
}
