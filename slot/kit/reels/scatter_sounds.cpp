#include "slot/kit/reels/scatter_sounds.h"

#include <algorithm>

namespace {

using Plan = std::vector<ReelStop>;

std::string scatterSound(int count) { return "scatter_" + std::to_string(count); }

// How many of the reels where scatters count show one in a row, from the first of them.
int scatterRun(const GameSettings& game, const SlotData& result) {
  const auto gap = std::ranges::find_if(game.scatterReels, [&](int reel) { return result.scatter_flag[reel] == 0; });
  return static_cast<int>(gap - game.scatterReels.begin());
}

// A landing scatter sounds if, with the stops still to come, the needed number can be reached.
void ringWhileEnoughCanCome(Plan& plan, const GameSettings& game, const SlotData& result) {
  auto open = std::ranges::count_if(plan, [&](const ReelStop& stop) { return game.countsScatterAt(stop.cell); });
  int landed = 0;
  for (ReelStop& stop : plan) {
    if (game.countsScatterAt(stop.cell)) --open;
    const bool brings = game.hasColumns() ? result.scatter_flag[stop.cell] > 0 : result.scatter_pos[stop.cell] >= 0;
    if (!brings || ++landed + open < game.scattersNeeded) continue;
    stop.sound = scatterSound(landed);
    stop.earlySound = scatterSound(result.scatter_count);
  }
}

// As that, but one is expected on each open reel, and a silent one is not counted. Cells in suspense land together,
// with the one sound of their last.
void ringWhileReelsCanBringEnough(Plan& plan, const GameSettings& game, const SlotData& result) {
  const int stopsOnReel = game.rows / game.rowsOfReel();
  int open = static_cast<int>(plan.size()), counted = 0;
  std::vector<ReelStop*> heard;
  for (ReelStop& stop : plan) {
    --open;
    int landing = 0;
    for (int row = 0; row < game.rowsOfReel(); ++row) landing += result.scatter_pos[stop.cell + row * game.reels] >= 0;
    if (landing == 0 || counted + landing + open / stopsOnReel < game.scattersNeeded) continue;
    counted += landing;
    heard.push_back(stop.kind == StopKind::Suspense ? &stop + open % stopsOnReel : &stop);
    heard.back()->sound = scatterSound(std::min(counted, game.reels));
  }
  for (ReelStop* stop : heard) stop->earlySound = heard.back()->sound;
}

// An early stop in free games is a plain one.
void ringWhileInARow(Plan& plan, const GameSettings& game, const SpinData& spin) {
  const int run = scatterRun(game, spin.slotdata);
  for (ReelStop& stop : plan) {
    const auto place = std::ranges::find(game.scatterReels, stop.cell) - game.scatterReels.begin();
    if (place >= run) continue;
    stop.sound = scatterSound(static_cast<int>(place) + 1);
    if (spin.now_times == 0) stop.earlySound = scatterSound(run);
  }
}

// A column with a scatter beyond those listed lands in silence.
void ringUpToReels(Plan& plan, const std::vector<int>& lastReels, const SlotData& result) {
  std::vector<ReelStop*> heard;
  int landed = 0;
  for (ReelStop& stop : plan) {
    if (result.scatter_flag[stop.cell] == 0) continue;
    if (++landed > std::ssize(lastReels)) stop.sound.clear();
    else if (stop.cell <= lastReels[landed - 1]) heard.emplace_back(&stop)->sound = scatterSound(landed);
  }
  for (ReelStop* stop : heard) stop->earlySound = heard.back()->sound;
}

}  // namespace

bool isInScatterRun(const GameSettings& game, const SlotData& result, int reel) {
  return std::ranges::find(game.scatterReels, reel) - game.scatterReels.begin() < scatterRun(game, result);
}

void addScatterSounds(Plan& plan, const GameSettings& game, const SpinData& spin) {
  if (!game.roll.scattersHeardUpTo.empty()) return ringUpToReels(plan, game.roll.scattersHeardUpTo, spin.slotdata);
  switch (game.scatterRule) {
    case GameSettings::ScatterRule::Counted: return ringWhileEnoughCanCome(plan, game, spin.slotdata);
    case GameSettings::ScatterRule::InARow: return ringWhileInARow(plan, game, spin);
    case GameSettings::ScatterRule::ByReel: return ringWhileReelsCanBringEnough(plan, game, spin.slotdata);
  }
}
