/*
 * Builds the timetable of a roll from the known result. Reels get evenly spaced stops, then
 * suspense or slow play shifts them into times counted from a landing, then scatters get their
 * sounds, and revealed reels go in front. The order matters, since the sounds depend on the kind
 * of each stop.
 */
#include "slot/kit/reels/roll_plan.h"

#include "slot/kit/reels/scatter_sounds.h"

#include <algorithm>
#include <set>
#include <utility>

namespace {

using Plan = std::vector<ReelStop>;

bool isHeard(const RollSettings& roll, bool isLastOfReel) {
  using enum RollSettings::StopSounds;
  return roll.stopSounds == EachStop || (roll.stopSounds == EachReel && isLastOfReel);
}

// A negative symbol stands for scatters, which count only if the reel's `scatter_flag` is set.
int countOnReel(const GameSettings& game, const SlotData& result, int reel, int symbol) {
  if (symbol < 0 && result.scatter_flag[reel] == 0) return 0;
  int count = 0;
  for (int cell = reel; cell < game.cells(); cell += game.reels) {
    count += symbol < 0 ? game.isScatter(result.reels[cell]) : result.reels[cell] == symbol;
  }
  return count;
}

std::set<int> reelsInSuspense(const GameSettings& game, const SpinData& spin) {
  const auto names = [](const std::vector<int>& reels, int reel) {
    return reels.empty() || std::ranges::count(reels, reel) > 0;
  };
  std::set<int> held;
  for (const RollSettings::Trigger& trigger : game.roll.suspense.triggers) {
    if (spin.now_times > 0 && !trigger.inFreeGames) continue;
    // A reel is judged by what landed before it, then adds its own. With a count of 2 and hits on
    // reels 0 and 1 only, reels 2, 3 and 4 of five are held; with `whileLanding`, only reel 2, as
    // it brings nothing.
    for (int reel = 0, landed = 0; reel < game.reels; ++reel) {
      const bool holds = landed >= trigger.count && names(trigger.holds, reel);
      const int shown = countOnReel(game, spin.slotdata, reel, trigger.symbol);
      if (holds) held.insert(reel);
      if (holds && shown == 0 && trigger.whileLanding) break;
      if (names(trigger.on, reel)) landed += trigger.countsCells ? shown : std::min(shown, 1);
    }
  }
  return held;
}

// The stops behind a held one keep their gaps, counted from its landing. A column takes the seconds of its suspense on
// the way into its result; the cells of a reel roll on for them, and stop together.
void addSuspense(Plan& plan, const GameSettings& game, const std::set<int>& held, const std::vector<int>& rareReels) {
  const RollSettings::Suspense& suspense = game.roll.suspense;
  bool followsHeld = false;
  int lastWaiting = -1;
  double countedFrom = 0;
  for (ReelStop& stop : plan) {
    const int reel = stop.cell % game.reels;
    const bool isHeld = held.contains(reel);
    // Only the first stop of a reel waits; `lastWaiting` keeps its other cells from waiting again.
    // The reel right behind a held one waits too, as it must not stop before that has landed.
    stop.waits = (isHeld || followsHeld) && std::exchange(lastWaiting, reel) != reel;
    // Stops at 1.4, 1.6 and 1.8 with the first held become 0, 0 and 0.2: the second waits as well,
    // and the third counts from the same landing as the second.
    if (stop.waits) countedFrom = stop.at;
    stop.at -= countedFrom;
    followsHeld = isHeld;
    if (!isHeld) continue;
    stop.kind = StopKind::Suspense;
    stop.seconds = std::ranges::count(rareReels, reel) > 0 ? suspense.rareSeconds : suspense.seconds;
    if (!game.hasColumns()) stop.at = stop.seconds;
  }
}

void addSlowPlay(Plan& plan, const RollSettings::SlowPlay& slow) {
  for (ReelStop& stop : plan) {
    if (stop.cell <= slow.afterReel) continue;
    stop.kind = StopKind::Slow;
    // Only the first slow reel waits. With `afterReel` 1 and a gap of 0.5, reel 2 stops at 0 after
    // the wait, reel 3 at 0.5 and reel 4 at 1.
    stop.waits = stop.cell == slow.afterReel + 1;
    stop.at = (stop.cell - slow.afterReel - 1) * slow.reelGap;
  }
}

// Runs last, so that neither suspense nor scatter sounds take these stops into account.
Plan withRevealedFirst(Plan plan, const GameSettings& game, const SpinData& spin) {
  Plan revealed;
  for (const int reel : spin.revealedReels) {
    for (int cell = reel; cell < game.cells() / game.rowsOfReel(); cell += game.reels) revealed.push_back({cell, 0});
  }
  plan.insert(plan.begin(), revealed.begin(), revealed.end());
  return plan;
}

}  // namespace

bool isHeld(const GameSettings& game, int symbol, int freeSpin) {
  // A `holdWildsFrom` of 0 turns holding off. As it must be above 0, spin number 0 never holds a
  // wild.
  return symbol == game.wild && game.holdWildsFrom > 0 && freeSpin >= game.holdWildsFrom;
}

std::vector<ReelStop> planRoll(const GameSettings& game, const SpinData& spin, const std::vector<int>& shown,
                               const std::vector<int>& rareReels) {
  const RollSettings& roll = game.roll;
  const int stopsOnReel = game.rows / game.rowsOfReel();
  // From the first stop of one reel to that of the next. Three cells with a `cellGap` of 0.1 and a
  // `reelGap` of 0.3 give 0.5; a column has one stop, so only the `reelGap` is left.
  const double reelToReel = (stopsOnReel - 1) * roll.cellGap + roll.reelGap;
  Plan plan;
  for (int reel = 0, turn = 0; reel < game.reels; ++reel) {
    if (std::ranges::count(spin.revealedReels, reel) + std::ranges::count(spin.standingReels, reel) > 0) continue;
    // `turn` counts only reels that get this far, so revealed and standing ones leave no pause. A
    // held cell does leave its gap, as `row` goes on counting.
    const double first = roll.firstStop + turn++ * reelToReel;
    for (int row = 0; row < stopsOnReel; ++row) {
      const int cell = row * game.reels + reel;
      if (isHeld(game, shown[cell], spin.now_times)) continue;
      plan.push_back({cell, first + row * roll.cellGap, isHeard(roll, row == stopsOnReel - 1) ? "reel_stop" : ""});
    }
  }
  if (spin.hook < 0) addSuspense(plan, game, reelsInSuspense(game, spin), rareReels);
  else if (spin.hook == roll.slow.hook) addSlowPlay(plan, roll.slow);

  addScatterSounds(plan, game, spin);
  return withRevealedFirst(std::move(plan), game, spin);
}

std::string planEarlyStop(std::span<ReelStop> rest) {
  std::string sound;
  for (ReelStop& stop : rest) {
    // Must be read before the stop is replaced, which empties it. The first one found stands for
    // all.
    if (sound.empty()) sound = stop.earlySound;
    stop = {stop.cell, 0, "", StopKind::Early};
  }
  return sound.empty() ? "all_stop" : sound;
}
