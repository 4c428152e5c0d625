#include "slot/kit/roll_plan.h"

#include <algorithm>

namespace {

std::string scatterSound(int count) { return "scatter_" + std::to_string(count); }

// A landing scatter sounds if, with the cells still open, the needed number can be reached.
void addScatterSounds(std::vector<ReelStop>& plan, const GameSettings& game, const SlotData& result) {
  auto open = std::ranges::count_if(plan, [&](const ReelStop& stop) { return game.countsScatterAt(stop.cell); });
  int landed = 0;
  for (ReelStop& stop : plan) {
    if (game.countsScatterAt(stop.cell)) --open;
    if (result.scatter_pos[stop.cell] < 0) continue;
    ++landed;
    stop.ringsScatter = landed + open >= game.scattersNeeded;
    if (stop.ringsScatter) stop.sound = scatterSound(landed);
  }
}

}  // namespace

bool isHeld(const GameSettings& game, int symbol, int freeSpin) {
  return symbol == game.wild && game.holdWildsFrom > 0 && freeSpin >= game.holdWildsFrom;
}

std::vector<ReelStop> planRoll(const GameSettings& game, const SpinData& spin, const std::vector<int>& shown) {
  const double reelToReel = (game.rows - 1) * game.roll.cellGap + game.roll.reelGap;
  std::vector<ReelStop> plan;
  for (int reel = 0; reel < game.reels; ++reel) {
    for (int row = 0; row < game.rows; ++row) {
      const int cell = row * game.reels + reel;
      if (isHeld(game, shown[cell], spin.now_times)) continue;
      plan.push_back({cell, game.roll.firstStop + reel * reelToReel + row * game.roll.cellGap, "reel_stop"});
    }
  }
  addScatterSounds(plan, game, spin.slotdata);
  return plan;
}

std::string planEarlyStop(std::span<ReelStop> rest, const SlotData& result) {
  const bool rings = std::ranges::any_of(rest, &ReelStop::ringsScatter);
  for (ReelStop& stop : rest) stop = {stop.cell, 0, ""};
  return rings ? scatterSound(result.scatter_count) : "all_stop";
}
