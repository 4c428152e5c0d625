/*
 * Plans a run as a list of timed moves of one cell each, then plays it against the game clock.
 * `planRun` is plain arithmetic; `playSteps` walks its list and writes `now_id_`, from which the
 * light, the shine and the start of the next run are taken. `Install` comes first, because the
 * size of the ring is read from `objs_`, where the index is the cell number.
 */
#include "slot/kit/ring/ring_run.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/layouts/layout.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "slot/kit/ring/ring_reply.h"
#include "slot/kit/scene/slot_sounds.h"

namespace {

using Phase = LightStep::Phase;

// Waits before a step, not times: the run-up's steps fall at 0.2, 0.35, 0.46 and 0.53 seconds.
constexpr double runUpSeconds[] = {0.2, 0.15, 0.11, 0.07};
constexpr double lapSeconds = 0.035;
constexpr double firstSlowSeconds = 0.12, slowGrowth = 1.45;
constexpr int usualSlowCells = 5, longerOneIn = 13;
constexpr int lapTrail = 4;

}  // namespace

// `target` must lie from 0 to size - 1, or the laps find no end. With size 20, from 0, target 7, 5
// slow cells and sequence 1, the run-up ends on cell 4, the laps reach 0 twice and end on cell 2,
// since 2 + 5 = 7, and the slow-down takes cells 3 to 7.
std::vector<LightStep> planRun(int size, int from, int target, int slowCells, int sequence) {
  std::vector<LightStep> steps;
  int cell = from, laps = 0;
  double at = 0;
  const auto moveOn = [&](Phase phase, double seconds) {
    cell = (cell + 1) % size;
    laps += cell == 0;
    steps.push_back({phase, cell, at += seconds});
  };
  for (const double seconds : runUpSeconds) moveOn(Phase::RunUp, seconds);
  while (laps <= sequence || (cell + slowCells) % size != target) moveOn(Phase::Lap, lapSeconds);
  // The waits grow by a constant factor: 0.12, 0.174, then about 0.25 seconds.
  for (int step = 0; step < slowCells; ++step) moveOn(Phase::SlowDown, firstSlowSeconds * std::pow(slowGrowth, step));
  return steps;
}

void RingRun::describe(ClassTable<RingRun>& table) {
  table.field("ring_cell", &RingRun::ring_cell_).field("rider", &RingRun::rider_).field("track", &RingRun::track_);
}

void RingRun::Install(const RingCells& cells, const GameSettings::Ring& settings, SlotSounds& sounds) {
  settings_ = settings;
  sounds_ = &sounds;
  for (int cell = 0; cell < cells.size(); ++cell) {
    Node& copy = copyOf(*ring_cell_);
    copy.setName("ring_" + std::to_string(cell));
    const Vec2 sideBySide{cells.placeOf(cell).x * copy.size().x, cells.placeOf(cell).y * copy.size().y};
    copy.setPosition(track_.y > 0 ? cells.placeOnTrack(cell, track_) : sideBySide);
    copy.show();
    const int id = cells.idOf(cell);
    copy.find("symbol")->get<Sprite>()->setPicture(id == bonusExitIDX ? "ring_exit" : symbolPicture(id));
    objs_.emplace_back(copy);
  }
}

Routine RingRun::play(int target) {
  // With a sixth slow step the laps end one cell sooner, so the target stays the same.
  return playSteps(target, usualSlowCells + (engine().random().whole(0, longerOneIn) == 0), true);
}

Routine RingRun::dash(int target) { return playSteps(target, 1, false); }

Routine RingRun::playSteps(int target, int slowCells, bool lapsSound) {
  const int size = static_cast<int>(objs_.size());
  const std::vector<LightStep> steps = planRun(size, now_id_, target, slowCells, settings_.sequence);
  const double started = engine().clock().gameTime();
  std::map<Phase, int> taken;
  // Steps that are already due follow without a wait: if the first frame comes at 0.58 seconds,
  // the run-up and one lap step are taken in it.
  for (const LightStep& step : steps) {
    while (engine().clock().gameTime() - started < step.at) co_await nextFrame();
    const int number = taken[step.phase]++;
    // Set before light, sound and hook, which go by the new cell. If the run is broken off, the
    // next one starts from here.
    now_id_ = step.cell;
    light(step.phase == Phase::Lap ? lapTrail : 1);
    if (lapsSound || step.phase != Phase::Lap) sounds_->playStop(soundOf(step, number));
    if (step.phase == Phase::SlowDown) slows(number);
  }
}

// `number` counts the steps of its phase.
std::string RingRun::soundOf(const LightStep& step, int number) const {
  if (step.phase == Phase::Lap) return step.cell % 2 == 0 ? "ring_lap" : "";
  if (step.phase == Phase::RunUp && number == 0) return "ring_first";
  // The first run-up step has a name of its own, so numbered names begin with "ring_run_up_1" but
  // "ring_slow_0".
  const std::string name = step.phase == Phase::RunUp ? "ring_run_up" : "ring_slow";
  return settings_.soundForEachStep ? name + "_" + std::to_string(number) : name;
}

// The trail fades towards its end.
void RingRun::light(int trail) {
  const int size = static_cast<int>(objs_.size());
  for (int cell = 0; cell < size; ++cell) {
    // Adding `size` keeps this from going negative past cell 0: with size 20 and the light on 1,
    // cell 19 is 2 behind and gets alpha 0.5 in a trail of 4.
    const int behind = (now_id_ - cell + size) % size;
    Node& lit = *objs_[cell]->find("light");
    lit.setShown(behind < trail);
    if (behind < trail) lit.setAlpha(1 - static_cast<float>(behind) / trail);
  }
  if (rider_ && size > 0) rider_->setPosition(objs_[now_id_]->position());
}

void RingRun::putOn(int cell) {
  now_id_ = cell;
  light(1);
}

void RingRun::lightAlso(const std::vector<int>& cells) {
  for (const int cell : cells) {
    Node& lit = *objs_[cell]->find("light");
    // A trail may have left this cell faded.
    lit.setAlpha(1);
    lit.show();
  }
}

void RingRun::shineAlso(int cell) { objs_[cell]->find("shine")->show(); }

void RingRun::setShining(bool shining) {
  if (shining) return shineAlso(now_id_);
  // Goes over the whole ring, since `shineAlso` may have lit cells other than the current one.
  for (const auto& cell : objs_) cell->find("shine")->hide();
}

void RingRun::reset() {
  light(1);
  setShining(false);
}
