/*
 * Builds the timed list of stops for a spin and gives them their sounds. `planRoll` lays out even
 * times, lets suspense or slow play shift them, adds the scatter sounds and puts the revealed
 * reels in front. The order matters: one scatter rule reads the stop kinds that suspense has set,
 * and the revealed stops come last so that no rule counts them as still to come. `planEarlyStop`
 * later uses the `earlySound` that those rules leave on the stops.
 */
#include "slot/kit/roll_plan.h"

#include <algorithm>
#include <set>
#include <utility>

namespace {

using Plan = std::vector<ReelStop>;

std::string scatterSound(int count) { return "scatter_" + std::to_string(count); }

// How many of the reels where scatters count show one in a row, from the first of them.
int scatterRun(const GameSettings& game, const SlotData& result) {
  // With scatterReels 0, 2, 4 and scatters on 0 and 2 only, the gap is at index 2, so the run is
  // 2. Without a gap it is the whole list.
  const auto gap = std::ranges::find_if(game.scatterReels, [&](int reel) { return result.scatter_flag[reel] == 0; });
  return static_cast<int>(gap - game.scatterReels.begin());
}

// A landing scatter sounds if, with the stops still to come, the needed number can be reached.
void ringWhileEnoughCanCome(Plan& plan, const GameSettings& game, const SlotData& result) {
  auto open = std::ranges::count_if(plan, [&](const ReelStop& stop) { return game.countsScatterAt(stop.cell); });
  int landed = 0;
  for (ReelStop& stop : plan) {
    // Taken off first, so that `open` holds only the stops after this one.
    if (game.countsScatterAt(stop.cell)) --open;
    const bool brings = game.hasColumns() ? result.scatter_flag[stop.cell] > 0 : result.scatter_pos[stop.cell] >= 0;
    // A silent scatter still counts as landed. With five columns and three needed, a first scatter
    // on reel 3 gives 1 + 1 and stays silent; had one landed on reel 0, it would give 2 + 1 and
    // sound.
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
    // The division leaves whole reels: with three stops a reel and 10 stops to come, 3 reels can
    // still bring one each.
    if (landing == 0 || counted + landing + open / stopsOnReel < game.scattersNeeded) continue;
    counted += landing;
    // The remainder is the way to the reel's last stop: with 10 stops to come and three a reel,
    // that is one further on. The pointers hold because the plan does not grow here. Two scatters
    // on one reel give the same stop twice, and the later, higher count stays.
    heard.push_back(stop.kind == StopKind::Suspense ? &stop + open % stopsOnReel : &stop);
    heard.back()->sound = scatterSound(std::min(counted, game.reels));
  }
  // `back` is reached only when something was heard, so an empty list does no harm.
  for (ReelStop* stop : heard) stop->earlySound = heard.back()->sound;
}

// An early stop in free games is a plain one.
void ringWhileInARow(Plan& plan, const GameSettings& game, const SpinData& spin) {
  const int run = scatterRun(game, spin.slotdata);
  for (ReelStop& stop : plan) {
    const auto place = std::ranges::find(game.scatterReels, stop.cell) - game.scatterReels.begin();
    // A reel that is not in the list gets the list's size as its place, which is never below
    // `run`.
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
    // `lastReels` gives, for each scatter in turn, the last reel where it may still ring. With 2,
    // 3, 4, a first scatter on reel 3 comes too late and keeps its plain stop sound, but it
    // counts, so the next is the second.
    if (++landed > std::ssize(lastReels)) stop.sound.clear();
    else if (stop.cell <= lastReels[landed - 1]) heard.emplace_back(&stop)->sound = scatterSound(landed);
  }
  for (ReelStop* stop : heard) stop->earlySound = heard.back()->sound;
}

// A negative `symbol` asks for scatters, and then the reel's flag decides first: without it the
// cells are not looked at. With 5 reels, reel 2 is read from cells 2, 7, 12 and so on.
int countOnReel(const GameSettings& game, const SlotData& result, int reel, int symbol) {
  if (symbol < 0 && result.scatter_flag[reel] == 0) return 0;
  int count = 0;
  for (int cell = reel; cell < game.cells(); cell += game.reels) {
    count += symbol < 0 ? game.isScatter(result.reels[cell]) : result.reels[cell] == symbol;
  }
  return count;
}

std::set<int> reelsInSuspense(const GameSettings& game, const SpinData& spin) {
  // An empty list names every reel.
  const auto names = [](const std::vector<int>& reels, int reel) {
    return reels.empty() || std::ranges::count(reels, reel) > 0;
  };
  std::set<int> held;
  for (const GameSettings::Trigger& trigger : game.roll.suspense.triggers) {
    if (spin.now_times > 0 && !trigger.inFreeGames) continue;
    for (int reel = 0, landed = 0; reel < game.reels; ++reel) {
      // Decided before this reel's own symbols are added: only what landed to its left can hold
      // it.
      const bool holds = landed >= trigger.count && names(trigger.holds, reel);
      const int shown = countOnReel(game, spin.slotdata, reel, trigger.symbol);
      if (holds) held.insert(reel);
      // The reel that breaks the chain is held itself. With a count of 2, symbols on reels 0 and 1
      // and none on 2, only reel 2 is held; without `whileLanding`, 3 and 4 are too.
      if (holds && shown == 0 && trigger.whileLanding) break;
      if (names(trigger.on, reel)) landed += trigger.countsCells ? shown : std::min(shown, 1);
    }
  }
  return held;
}

// The stops behind a held one keep their gaps, counted from its landing. A column takes the seconds of its suspense on
// the way into its result; the cells of a reel roll on for them, and stop together.
void addSuspense(Plan& plan, const GameSettings& game, const std::set<int>& held, const std::vector<int>& rareReels) {
  const GameSettings::Suspense& suspense = game.roll.suspense;
  bool followsHeld = false;
  int lastWaiting = -1;
  double countedFrom = 0;
  for (ReelStop& stop : plan) {
    const int reel = stop.cell % game.reels;
    const bool isHeld = held.contains(reel);
    // Only the first stop of a reel waits. `lastWaiting` changes just for held reels and the one
    // behind them, thanks to the short circuit.
    stop.waits = (isHeld || followsHeld) && std::exchange(lastWaiting, reel) != reel;
    // With columns at 0.5, 0.7, 0.9, 1.1 and 1.3 and reel 2 held, reels 2 and 3 both wait and
    // start again from 0, and reel 4 follows 0.2 after reel 3.
    if (stop.waits) countedFrom = stop.at;
    stop.at -= countedFrom;
    followsHeld = isHeld;
    if (!isHeld) continue;
    stop.kind = StopKind::Suspense;
    stop.seconds = std::ranges::count(rareReels, reel) > 0 ? suspense.rareSeconds : suspense.seconds;
    if (!game.hasColumns()) stop.at = stop.seconds;
  }
}

void addSlowPlay(Plan& plan, const GameSettings::SlowPlay& slow) {
  for (ReelStop& stop : plan) {
    if (stop.cell <= slow.afterReel) continue;
    stop.kind = StopKind::Slow;
    stop.waits = stop.cell == slow.afterReel + 1;
    // With `afterReel` 1 and a gap of 0.5, reels 2, 3 and 4 stop at 0, 0.5 and 1, counted from the
    // wait of reel 2.
    stop.at = (stop.cell - slow.afterReel - 1) * slow.reelGap;
  }
}

Plan withRevealedFirst(Plan plan, const GameSettings& game, const SpinData& spin) {
  Plan revealed;
  for (const int reel : spin.revealedReels) {
    // The bound leaves one entry per stop, not per row: a reel that stops as a whole gets one, a
    // reel of single cells one for each.
    for (int cell = reel; cell < game.cells() / game.rowsOfReel(); cell += game.reels) revealed.push_back({cell, 0});
  }
  plan.insert(plan.begin(), revealed.begin(), revealed.end());
  return plan;
}

}  // namespace

bool isHeld(const GameSettings& game, int symbol, int freeSpin) {
  // A `holdWildsFrom` of 0 turns holding off, and a paid spin, number 0, never holds.
  return symbol == game.wild && game.holdWildsFrom > 0 && freeSpin >= game.holdWildsFrom;
}

bool isInScatterRun(const GameSettings& game, const SlotData& result, int reel) {
  return std::ranges::find(game.scatterReels, reel) - game.scatterReels.begin() < scatterRun(game, result);
}

std::vector<ReelStop> planRoll(const GameSettings& game, const SpinData& spin, const std::vector<int>& shown,
                               const std::vector<int>& rareReels) {
  const GameSettings::Roll& roll = game.roll;
  const int stopsOnReel = game.rows / game.rowsOfReel();
  // From the first stop of a reel to the first of the next. With 3 stops, cell gap 0.1 and reel
  // gap 0.2 it is 0.4: cells at 0, 0.1, 0.2, then 0.4.
  const double reelToReel = (stopsOnReel - 1) * roll.cellGap + roll.reelGap;
  const std::string sound = roll.stopSounds ? "reel_stop" : "";
  Plan plan;
  for (int reel = 0, turn = 0; reel < game.reels; ++reel) {
    if (std::ranges::count(spin.revealedReels, reel) + std::ranges::count(spin.standingReels, reel) > 0) continue;
    // `turn` counts only the reels that roll, so standing and revealed ones leave no pause.
    const double first = roll.firstStop + turn++ * reelToReel;
    for (int row = 0; row < stopsOnReel; ++row) {
      const int cell = row * game.reels + reel;
      // A held cell has no stop, but those below it keep their times.
      if (isHeld(game, shown[cell], spin.now_times)) continue;
      plan.push_back({cell, first + row * roll.cellGap, roll.oneSoundAReel && row < stopsOnReel - 1 ? "" : sound});
    }
  }
  // A hook other than the slow play's leaves the even times as they are.
  if (spin.hook < 0) addSuspense(plan, game, reelsInSuspense(game, spin), rareReels);
  else if (spin.hook == roll.slow.hook) addSlowPlay(plan, roll.slow);

  addScatterSounds(plan, game, spin);
  return withRevealedFirst(std::move(plan), game, spin);
}

void addScatterSounds(Plan& plan, const GameSettings& game, const SpinData& spin) {
  // This list, if there is one, goes before the scatter rule.
  if (!game.roll.scattersHeardUpTo.empty()) return ringUpToReels(plan, game.roll.scattersHeardUpTo, spin.slotdata);
  switch (game.scatterRule) {
    case GameSettings::ScatterRule::Counted: return ringWhileEnoughCanCome(plan, game, spin.slotdata);
    case GameSettings::ScatterRule::InARow: return ringWhileInARow(plan, game, spin);
    case GameSettings::ScatterRule::ByReel: return ringWhileReelsCanBringEnough(plan, game, spin.slotdata);
  }
}

std::string planEarlyStop(std::span<ReelStop> rest) {
  std::string sound;
  for (ReelStop& stop : rest) {
    // Read before the stop is overwritten, which clears it. The first one found stands for all; if
    // no scatter is left to ring, "all_stop" does.
    if (sound.empty()) sound = stop.earlySound;
    stop = {stop.cell, 0, "", StopKind::Early};
  }
  return sound.empty() ? "all_stop" : sound;
}
