#include "slot/kit/roll_plan.h"

#include <algorithm>
#include <set>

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

bool reelShows(const GameSettings& game, const SlotData& result, int reel, int symbol) {
  if (symbol < 0) return result.scatter_flag[reel] > 0;
  for (int cell = reel; cell < game.cells(); cell += game.reels) {
    if (result.reels[cell] == symbol) return true;
  }
  return false;
}

std::set<int> reelsInSuspense(const GameSettings& game, const SpinData& spin) {
  const auto names = [](const std::vector<int>& reels, int reel) {
    return reels.empty() || std::ranges::count(reels, reel) > 0;
  };
  std::set<int> held;
  for (const GameSettings::Trigger& trigger : game.roll.suspense.triggers) {
    if (spin.now_times > 0 && !trigger.inFreeGames) continue;
    for (int reel = 0, landed = 0; reel < game.reels; ++reel) {
      const bool holds = landed >= trigger.count && names(trigger.holds, reel);
      const bool shows = reelShows(game, spin.slotdata, reel, trigger.symbol);
      if (holds) held.insert(reel);
      if (holds && !shows && trigger.whileLanding) break;
      if (shows && names(trigger.on, reel)) ++landed;
    }
  }
  return held;
}

// The stops behind a held one keep their gaps, counted from its landing.
void addSuspense(Plan& plan, const GameSettings& game, const std::set<int>& held, const std::vector<int>& rareReels) {
  const GameSettings::Suspense& suspense = game.roll.suspense;
  bool followsHeld = false;
  double countedFrom = 0;
  for (ReelStop& stop : plan) {
    const int reel = stop.cell % game.reels;
    const bool isHeld = held.contains(reel);
    stop.waits = isHeld || followsHeld;
    if (stop.waits) countedFrom = stop.at;
    stop.at -= countedFrom;
    followsHeld = isHeld;
    if (!isHeld) continue;
    stop.kind = StopKind::Suspense;
    stop.seconds = std::ranges::count(rareReels, reel) > 0 ? suspense.rareSeconds : suspense.seconds;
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
  if (game.scatterRule == GameSettings::ScatterRule::InARow) ringWhileInARow(plan, game, spin);
  else ringWhileEnoughCanCome(plan, game, spin.slotdata);

  if (spin.hook < 0) addSuspense(plan, game, reelsInSuspense(game, spin), rareReels);
  else if (spin.hook == roll.slow.hook) addSlowPlay(plan, roll.slow);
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
