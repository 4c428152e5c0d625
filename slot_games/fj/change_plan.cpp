/*
 * Sorts the cells of a plate into those that are bombed, those that fade and those from which a
 * new symbol slides, going down one reel at a time. The lion's count is separate and needs no
 * plan.
 */
#include "slot_games/fj/change_plan.h"

#include <algorithm>
#include <utility>

namespace {

constexpr int lowSymbols = 5;
constexpr int fewestLionReels = 4;

void planReel(const GameSettings& game, const SpinData& spin, int reel, ChangePlan& plan) {
  const int board = game.own["boardIDX"].i();
  const bool isFree = spin.now_times > 0, isMiddle = reel == ChangePlan::boardReel;
  bool isBombed = false;
  // Cells are numbered row by row, so a step of one row's width stays on the reel.
  for (int cell = reel; cell < game.cells(); cell += game.reels) {
    const int symbol = spin.slotdata.reels[cell];
    const bool isNamed = symbol == plan.befINT;
    const bool changes = isNamed || symbol == board || (isFree && symbol == plan.aftINT);
    // `emplace` keeps an earlier entry, so the topmost changing cell is the source.
    if (changes) plan.sources.emplace(reel, cell);
    // The topmost board replaces a source found above it.
    if (isMiddle && symbol == board && plan.boardCell < 0) plan.sources[reel] = plan.boardCell = cell;
    if (isNamed && (isMiddle || !std::exchange(isBombed, true))) plan.bombs.insert(cell);
    if (isFree && (isNamed || symbol < lowSymbols)) plan.bombs.insert(cell);
    if (isNamed || symbol == board || (isFree && symbol < lowSymbols)) plan.fading.insert(cell);
  }
}

}  // namespace

ChangePlan planChange(const GameSettings& game, const SpinData& spin) {
  ChangePlan plan{.befINT = spin.plate["bef"].exist() ? spin.plate["bef"].i() : -1, .aftINT = spin.plate["aft"].i()};
  for (int reel = 0; reel < game.reels; ++reel) planReel(game, spin, reel, plan);
  return plan;
}

int lionReels(const GameSettings& game, const std::vector<int>& symbols) {
  const int lion = game.own["lionIDX"].i();
  int reels = game.reels;
  for (int cell = 0; cell < game.cells(); ++cell) {
    // With 5 reels, a foreign symbol in cell 8 lies on reel 3. That leaves 3 reels, too few, so
    // the result is 0.
    if (symbols[cell] != lion && symbols[cell] != game.wild) reels = std::min(reels, cell % game.reels);
  }
  return reels >= fewestLionReels && symbols[game.cells() - game.reels] == lion ? reels : 0;
}
