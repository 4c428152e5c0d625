#include "slot/kit/roll_plan.h"

#include <algorithm>

namespace {

using Plan = std::vector<ReelStop>;

std::string scatterSound(int count) { return "scatter_" + std::to_string(count); }

// How many reels in a row from the left show a scatter.
int scatterRun(const SlotData& result) {
  return static_cast<int>(std::ranges::find(result.scatter_flag, 0) - result.scatter_flag.begin());
}

// A landing scatter sounds if, with the cells still open, the needed number can be reached.
void ringWhileEnoughCanCome(Plan& plan, const GameSettings& game, const SlotData& result) {
  auto open = std::ranges::count_if(plan, [&](const ReelStop& stop) { return game.countsScatterAt(stop.cell); });
  int landed = 0;
  for (ReelStop& stop : plan) {
    if (game.countsScatterAt(stop.cell)) --open;
    if (result.scatter_pos[stop.cell] < 0 || ++landed + open < game.scattersNeeded) continue;
    stop.sound = scatterSound(landed);
    stop.earlySound = scatterSound(result.scatter_count);
  }
}

// An early stop in free games is a plain one.
void ringWhileInARow(Plan& plan, const SpinData& spin) {
  const int run = scatterRun(spin.slotdata);
  for (ReelStop& stop : plan) {
    if (stop.cell >= run) continue;
    stop.sound = scatterSound(stop.cell + 1);
    if (spin.now_times == 0) stop.earlySound = scatterSound(run);
  }
}

void addSuspense(Plan& plan, const GameSettings::Suspense& suspense, const std::vector<int>& rareReels) {
  for (ReelStop& stop : plan) {
    if (stop.cell < suspense.afterScatters) continue;
    stop.kind = StopKind::Suspense;
    stop.waits = true;
    stop.at = 0;
    stop.seconds = std::ranges::count(rareReels, stop.cell) > 0 ? suspense.rareSeconds : suspense.seconds;
  }
}

void addSlowPlay(Plan& plan, const GameSettings::SlowPlay& slow) {
  for (ReelStop& stop : plan) {
    if (stop.cell <= slow.afterReel) continue;
    stop.kind = StopKind::Slow;
    stop.waits = stop.cell == slow.afterReel + 1;
    stop.at = (stop.cell - slow.afterReel - 1) * slow.reelGap;
  }
}

}  // namespace

bool isHeld(const GameSettings& game, int symbol, int freeSpin) {
  return symbol == game.wild && game.holdWildsFrom > 0 && freeSpin >= game.holdWildsFrom;
}

std::vector<ReelStop> planRoll(const GameSettings& game, const SpinData& spin, const std::vector<int>& shown,
                               const std::vector<int>& rareReels) {
  const GameSettings::Roll& roll = game.roll;
  const int stopsOnReel = game.rows / game.rowsOfReel();
  const double reelToReel = (stopsOnReel - 1) * roll.cellGap + roll.reelGap;
  const std::string sound = roll.stopSounds ? "reel_stop" : "";
  Plan plan;
  for (int reel = 0; reel < game.reels; ++reel) {
    for (int row = 0; row < stopsOnReel; ++row) {
      const int cell = row * game.reels + reel;
      if (isHeld(game, shown[cell], spin.now_times)) continue;
      plan.push_back({cell, roll.firstStop + reel * reelToReel + row * roll.cellGap, sound});
    }
  }
  if (game.scatterRule == GameSettings::ScatterRule::InARow) ringWhileInARow(plan, spin);
  else ringWhileEnoughCanCome(plan, game, spin.slotdata);

  if (spin.hook >= 0) {
    if (spin.hook == roll.slow.hook) addSlowPlay(plan, roll.slow);
  } else if (roll.suspense.afterScatters > 0 && scatterRun(spin.slotdata) >= roll.suspense.afterScatters) {
    addSuspense(plan, roll.suspense, rareReels);
  }
  return plan;
}

std::string planEarlyStop(std::span<ReelStop> rest) {
  std::string sound = "all_stop";
  for (ReelStop& stop : rest) {
    if (!stop.earlySound.empty()) sound = stop.earlySound;
    stop = {stop.cell, 0, "", StopKind::Early};
  }
  return sound;
}
