#include "slot/kit/ring/ring_run.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/layouts/layout.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "slot/kit/ring/ring_reply.h"
#include "slot/kit/slot_sounds.h"

namespace {

using Phase = LightStep::Phase;

constexpr double runUpSeconds[] = {0.2, 0.15, 0.11, 0.07};
constexpr double lapSeconds = 0.035;
constexpr double firstSlowSeconds = 0.12, slowGrowth = 1.45;
constexpr int usualSlowCells = 5, longerOneIn = 13;
constexpr int lapTrail = 4;

}  // namespace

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
  for (int step = 0; step < slowCells; ++step) moveOn(Phase::SlowDown, firstSlowSeconds * std::pow(slowGrowth, step));
  return steps;
}

void RingRun::Install(const RingCells& cells, int sequence, SlotSounds& sounds) {
  sequence_ = sequence;
  sounds_ = &sounds;
  for (int cell = 0; cell < cells.size(); ++cell) {
    Node& copy = copyOf(*ring_cell_);
    copy.setName("ring_" + std::to_string(cell));
    copy.setPosition({cells.placeOf(cell).x * copy.size().x, cells.placeOf(cell).y * copy.size().y});
    copy.show();
    const int id = cells.idOf(cell);
    copy.find("symbol")->get<Sprite>()->setPicture(id == bonusExitIDX ? "ring_exit" : symbolPicture(id));
    objs_.emplace_back(copy);
  }
}

Routine RingRun::play(int target) {
  const int slowCells = usualSlowCells + (engine().random().whole(0, longerOneIn) == 0);
  const std::vector<LightStep> steps = planRun(static_cast<int>(objs_.size()), now_id_, target, slowCells, sequence_);
  const double started = engine().clock().gameTime();
  int slowSteps = 0;
  for (const LightStep& step : steps) {
    while (engine().clock().gameTime() - started < step.at) co_await nextFrame();
    take(step, &step == &steps.front());
    if (step.phase == Phase::SlowDown) slows(slowSteps++);
  }
}

void RingRun::take(const LightStep& step, bool isFirst) {
  now_id_ = step.cell;
  light(step.phase == Phase::Lap ? lapTrail : 1);
  if (step.phase == Phase::RunUp) sounds_->playStop(isFirst ? "ring_first" : "ring_run_up");
  else if (step.phase == Phase::SlowDown) sounds_->playStop("ring_slow");
  else if (step.cell % 2 == 0) sounds_->playStop("ring_lap");
}

// The trail fades towards its end.
void RingRun::light(int trail) {
  const int size = static_cast<int>(objs_.size());
  for (int cell = 0; cell < size; ++cell) {
    const int behind = (now_id_ - cell + size) % size;
    Node& lit = *objs_[cell]->find("light");
    lit.setShown(behind < trail);
    if (behind < trail) lit.setAlpha(1 - static_cast<float>(behind) / trail);
  }
}

void RingRun::setShining(bool shining) {
  for (int cell = 0; cell < std::ssize(objs_); ++cell) objs_[cell]->find("shine")->setShown(shining && cell == now_id_);
}

void RingRun::reset() {
  light(1);
  setShining(false);
}
