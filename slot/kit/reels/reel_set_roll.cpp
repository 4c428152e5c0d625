// The roll of a `ReelSet`: it plays the plan, stop by stop.
#include "slot/kit/reels/reel_set.h"

#include "engine/engine.h"
#include "engine/motion/tweens.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/reels/scatter_sounds.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"

#include <algorithm>

namespace {

// Seconds that the listen frame takes to fade in or out.
constexpr double frameFade = 0.2;

double now() { return engine().clock().gameTime(); }

}  // namespace

// Keeps only a pointer to the spin, so the spin must outlive the roll. The plan is made from
// `symbols()` before anything moves, as wilds that are held are found by what the plate still
// shows.
void ReelSet::start(const SpinData& spin) {
  spin_ = &spin;
  plan_ = planRoll(game(), spin, symbols(), drawRareReels());
  scene_->effects().changePlan(plan_, spin);
  chained_ = false;
  run(play());
}

std::vector<int> ReelSet::drawRareReels() const {
  const int oneIn = game().roll.suspense.rareOneIn;
  std::vector<int> rare;
  // With `rareOneIn` at 0 the loop ends before any draw and the list stays empty. A drawn reel
  // matters only if the plan also holds it in suspense.
  for (int reel = 0; oneIn > 0 && reel < game().reels; ++reel) {
    if (engine().random().whole(0, oneIn) == 0) rare.push_back(reel);
  }
  return rare;
}

Routine ReelSet::play() {
  co_await scene_->effects().beforeRoll();
  clearDrops();
  for (const ReelStop& planned : plan_) roll(planned.cell);
  if (spin_->now_times == 0) scene_->sounds().playSpin();
  if (spin_->now_times == 0) scene_->sounds().lowerMusic(game().sound.rollMusicVolume);
  co_await scene_->effects().beforeStops();

  const double started = now();
  const std::string clip = spin_->revealedReels.empty() ? game().roll.clipOf(spin_->hook) : "wildReveal";
  if (!clip.empty()) co_await scene_->effects().whileRolling(clip);
  // `skipFrom` counts from the start of the roll, so the time of a clip is part of it.
  co_await until([&] { return now() - started >= game().roll.skipFrom; });
  if (mayBeStopped()) canStop();
  // After a clip the start is set back so that a stop planned at `firstStop` is due at once. If
  // `firstStop` is 1 and the clip ends at 3, the start becomes 2, and 2 + 1 is now. Later stops
  // keep their gaps.
  co_await playStops(clip.empty() ? started : now() - game().roll.firstStop);
  const auto rests = [](const Window& window) { return window.reel->isAtRest(); };
  // The last `stop()` has been given by now, but reels may still roll, so an early stop in a chain
  // can also come in here.
  co_await until([&] { return chained_ || std::ranges::all_of(windows_, rests); });
  if (chained_) co_await stopInChain();
  co_await until([&] { return std::ranges::all_of(windows_, rests); });
  fadeListenFrame();
  scene_->sounds().lowerMusic(1);
  atRest();
}

bool ReelSet::mayBeStopped() const {
  // A negative `hook` means that the spin has none. In free games, where `now_times` is above 0,
  // the settings must allow it too.
  return spin_->hook < 0 && spin_->revealedReels.empty() && (spin_->now_times == 0 || game().roll.earlyStopInFreeGames);
}

// An early stop may change the plan during any of these waits.
Routine ReelSet::playStops(double started) {
  // Each wait reads `plan_` anew in every frame. When `stopEarly()` rewrites the plan, `waits` is
  // false and `at` is 0, so the loop runs through all that is left without another pause.
  for (std::size_t place = 0; place < plan_.size(); ++place) {
    while (plan_[place].waits && place > 0 && windows_[plan_[place - 1].cell].rolls) co_await nextFrame();
    if (plan_[place].waits) {
      // The `at` of this stop and of those behind it counts from this landing, until another stop
      // waits.
      started = now();
      slowDown(place);
    }
    while (!chained_ && now() - started < plan_[place].at) co_await nextFrame();
    // The reels that still roll are left to `stopInChain()`.
    if (chained_) co_return;
    stop(place);
  }
}

// Goes by the number of the window, not by the order of the plan, and lets each reel land before
// it hurries the next. The plan is not rewritten here, so each landing still plays the sound
// planned for it.
Routine ReelSet::stopInChain() {
  const auto [height, seconds] = game().roll.bounceOf(StopKind::Early);
  for (int number = 0; number < std::ssize(windows_); ++number) {
    if (!windows_[number].rolls) continue;
    windows_[number].reel->hurry(game().roll.fastSpeed, {height, seconds});
    // Only `roll()` sets `rolls`, and only for cells of the plan, so the search finds a stop.
    stop(static_cast<std::size_t>(std::ranges::find(plan_, number, &ReelStop::cell) - plan_.begin()));
    while (windows_[number].rolls) co_await nextFrame();
  }
  scene_->sounds().playEffect("all_stop");
}

// Sets up the strip and the fillers that `walkInto()` goes on with later, so it must run before
// any stop of this window.
void ReelSet::roll(int number) {
  const SlotData& result = spin_->slotdata;
  const RollSettings& roll = game().roll;
  Window& window = windows_[number];
  window.rolls = true;
  std::vector<int> strip = scene_->data().strips()[result.ribbon_idx[number]];
  // The effects may change this copy, so it comes before `stripOf()`; the shared strips stay as
  // they are.
  scene_->effects().changeStrip(number % game().reels, strip);
  window.strip = stripOf(number, strip);
  const bool sharesStrip = game().theme == GameSettings::Theme::Sticks;  // and the reply names no place on it
  const int length = static_cast<int>(window.strip->symbols().size());
  const int position = sharesStrip ? engine().random().whole(0, length) : result.ribbon_start[number];
  const int start = window.strip->placeOf(position);
  window.reel->roll(window.strip->symbols(), start, roll.speed);

  window.fillers.emplace(roll.fillerKinds, engine().random(), roll.hidden);
  // Two more than are covered: the symbols that follow the fillers, which no filler may repeat.
  // With 3 fillers and a start at 10, places 6 to 10 are read; 8 to 10 are covered, 6 and 7 are
  // only compared.
  const int ahead = roll.fillers == 0 ? 0 : roll.fillers + 2;
  std::vector<int> first = window.strip->read(start - ahead + 1, ahead);
  window.fillers->cover(first, roll.fillers, {});
  window.reel->lay(std::move(first));
}

// A suspense slows its own reel, slow play all that are left.
void ReelSet::slowDown(std::size_t place) {
  const RollSettings& roll = game().roll;
  if (plan_[place].kind == StopKind::Slow) {
    for (const ReelStop& later : std::span(plan_).subspan(place)) {
      windows_[later.cell].reel->easeSpeed(roll.slow.speed, roll.slowDownSeconds);
    }
    return;
  }
  // Any stop that waits ends the frame of the suspense before it, even if it has none of its own.
  fadeListenFrame();
  if (plan_[place].kind != StopKind::Suspense) return;
  const int reel = plan_[place].cell % game().reels;
  // All windows of the reel, one for a column or one for each cell. Held wilds do not roll and are
  // passed over.
  for (int number = reel; number < std::ssize(windows_); number += game().reels) {
    Window& window = windows_[number];
    if (!window.rolls) continue;
    window.reel->easeSpeed(roll.suspense.speed, roll.slowDownSeconds);
    window.inSuspense = true;
    paintBack(window);
  }
  frameReel(reel);
  scene_->sounds().lowerMusic(roll.suspense.music);
  scene_->sounds().playEffect("suspense");
}

void ReelSet::frameReel(int reel) {
  if (!listenFrame_) return;
  listenFrame_->setPosition(CellGrid{node().size(), game().reels, 1}.centreOf(reel));
  listenFrame_->setAlpha(0);
  listenFrame_->show();
  // Clears the callback because `fadeListenFrame()` may have run just before on the same node, and
  // its `hide()` must not end this fade-in.
  TweenAlpha::begin(*listenFrame_, 1, frameFade).end.code = nullptr;
}

void ReelSet::fadeListenFrame() {
  if (!listenFrame_ || !listenFrame_->isShown()) return;
  TweenAlpha::begin(*listenFrame_, 0, frameFade).end.code = [this] { listenFrame_->hide(); };
}

// Hides the frame without a fade, so `fadeListenFrame()` at the end of `play()` finds nothing to
// do.
void ReelSet::endSuspense() {
  if (listenFrame_) listenFrame_->hide();
  scene_->sounds().lowerMusic(1);
}

void ReelSet::stop(std::size_t place) {
  const ReelStop& planned = plan_[place];
  Reel& reel = *windows_[planned.cell].reel;
  // Captures the place, not the stop: if the plan is rewritten while this reel is still landing,
  // `landed()` gets the new entry, which is silent.
  reel.landed = [this, place] { landed(plan_[place]); };
  const auto [height, seconds] = game().roll.bounceOf(planned.kind);
  reel.stop(walkInto(planned), {height, seconds});
}

// All that still comes in, from the top. A column jumps on its strip to some way below the result and walks into it.
std::vector<int> ReelSet::walkInto(const ReelStop& planned) {
  std::vector<int> rows = rowsOf(planned.cell, spin_->slotdata.reels);
  if (!game().hasColumns()) return rows;

  const RollSettings& roll = game().roll;
  Window& window = windows_[planned.cell];
  const int withNeighbours = game().rows + 2;
  // An early stop has no walk, so the result comes in directly and no filler is used.
  int walk = planned.kind == StopKind::Early ? 0 : roll.walk;
  if (planned.kind == StopKind::Suspense) {
    // The way a reel covers beyond its suspense speed while it eases down evenly. From speed 20 to
    // 10 in 1 second that is 5; with 2 seconds of suspense `way` is 10 * 2 + 5 = 25. With 3 rows,
    // 5 of these are the result and its neighbours, so `walk` is 20, or `roll.walk` if that is
    // more.
    const double whileSlowing = (roll.speed - roll.suspense.speed) * roll.slowDownSeconds / 2;
    const int way = static_cast<int>(roll.suspense.speed * planned.seconds + whileSlowing);
    walk = std::max(way - withNeighbours, walk);
  }
  const int top = window.strip->placeOf(spin_->slotdata.ribbon_pos[planned.cell]);
  // From the top: the neighbour above, the rows of the result, the neighbour below, then the walk,
  // whose last symbol comes in first.
  std::vector<int> coming = window.strip->read(top - 1, withNeighbours + walk);
  // Where the strip need not match the result, the rows are written over it, behind the neighbour
  // above.
  if (!roll.landsOnStrip) std::ranges::copy(rows, coming.begin() + 1);
  if (game().tall.empty()) coming.erase(coming.begin());  // such a reel takes the one above from its strip
  // No more fillers than the walk is long, or they would cover the result or its neighbours. They
  // are the same `Fillers` as in `roll()`, so none from the start of the roll comes again.
  window.fillers->cover(coming, std::min(roll.fillers, walk), window.reel->newest(2));
  return coming;
}

void ReelSet::landed(const ReelStop& planned) {
  Window& window = windows_[planned.cell];
  // `playStops()` and `stopInChain()` wait for `rolls` to become false before they go on to the
  // next reel.
  window.rolls = window.inSuspense = false;
  if (planned.kind == StopKind::Suspense) scene_->sounds().stopEffect();
  scene_->sounds().playStop(planned.sound);
  // The number of the next free spin, as a wild is marked for staying through that one.
  markHeld(window, spin_->now_times + 1);
  // With `dropsInARow`, only reels of the unbroken scatter run move their drops; the others begin
  // at `restoredFrame`.
  const bool moves = !game().roll.dropsInARow || isInScatterRun(game(), spin_->slotdata, planned.cell % game().reels);
  dropSymbols(planned.cell, moves && scene_->effects().dropMoves(planned.cell) ? 0 : restoredFrame);
  scene_->effects().reelLanded(planned.cell % game().reels);
}

void ReelSet::stopEarly() {
  // A reel that has its stop but has not landed still counts as rolling, so it is part of the
  // rest.
  const auto first = std::ranges::find_if(plan_, [this](const ReelStop& one) { return windows_[one.cell].rolls; });
  if (first == plan_.end()) return;
  // In a chain this flag is all that changes here; `playStops()` leaves off when it sees it, and
  // `play()` starts the chain.
  chained_ = game().roll.earlyStop == RollSettings::EarlyStop::Chain;
  if (chained_) return;
  endSuspense();
  scene_->sounds().playEffect(planEarlyStop(std::span(first, plan_.end())));
  const auto [height, seconds] = game().roll.bounceOf(StopKind::Early);
  for (const Window& window : windows_) window.reel->hurry(game().roll.fastSpeed, {height, seconds});
}

// The rewritten part reaches to the end of the plan, so its last stop tells. A chain leaves the
// plan alone and gives false.
bool ReelSet::isHurried() const { return !plan_.empty() && plan_.back().kind == StopKind::Early; }
