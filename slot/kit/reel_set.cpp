/*
 * Fills the plate with one reel for each cell and rolls them to the result of a spin. The start
 * makes a plan, sets the planned reels rolling and runs the routine that works through the stops
 * by game time. The position in the plan is shared with the early stop, which hastens what is
 * left. Only the address of the spin is kept, so it must stay alive until the last reel has
 * landed.
 */
#include "slot/kit/reel_set.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "slot/kit/reel.h"
#include "slot/kit/slot_scene.h"
#include "slot/kit/slot_sounds.h"
#include "slot/kit/spin_parser.h"

#include <algorithm>

namespace {

constexpr int backDepth = -2;  // the win show lays its underlays between backs and reels

}  // namespace

void ReelSet::Install(SlotScene& scene) {
  scene_ = &scene;
  const GameSettings& game = scene.settings();
  const CellGrid grid{node().size(), game.reels, game.rows};
  const auto addNode = [&](const std::string& name, int cell) -> Node& {
    Node& added = node().add(name + std::to_string(cell));
    added.setPosition(grid.centreOf(cell));
    added.setSize(grid.cellSize());
    return added;
  };
  for (int cell = 0; cell < game.cells(); ++cell) {
    Sprite& back = addNode("back_", cell).add<Sprite>();
    back.node().setDepth(backDepth);
    cells_.push_back({back, addNode("reel_", cell).add<Reel>()});
  }
  show({});
}

std::vector<int> ReelSet::symbols() const {
  std::vector<int> shown;
  for (const Cell& cell : cells_) shown.push_back(cell.reel->symbolAt(0));
  return shown;
}

// Breaks off a roll that is under way. Cells beyond the given list get random symbols, so an empty
// list fills the whole plate at random.
void ReelSet::show(const std::vector<int>& symbols) {
  stopRoutines();
  // Counts the plan as used up, so that an early stop does nothing until the next start.
  next_ = plan_.size();
  for (std::size_t place = 0; place < cells_.size(); ++place) {
    cells_[place].reel->show({place < symbols.size() ? symbols[place] : randomSymbol()}, randomSymbol());
    markHeld(cells_[place], 0);
  }
}

int ReelSet::randomSymbol() const {
  const auto& strips = scene_->data().ribbon_data;
  if (strips.empty() || strips.front().empty()) return 0;
  return strips.front()[engine().random().whole(0, static_cast<int>(strips.front().size()))];
}

// ---- the roll

void ReelSet::start(const SpinData& spin) {
  const GameSettings& game = scene_->settings();
  const SlotData& result = spin.slotdata;
  spin_ = &spin;
  // Planned from the symbols that still stand. A reel without a stop in the plan does not roll.
  plan_ = planRoll(game, spin, symbols());
  next_ = 0;
  for (const ReelStop& planned : plan_) {
    const Reel::Strip& strip = scene_->data().strips()[result.ribbon_idx[planned.cell]];
    cells_[planned.cell].reel->roll(strip, result.ribbon_start[planned.cell], game.roll.speed);
  }
  if (spin.now_times == 0) scene_->sounds().playSpin();
  run(play());
}

Routine ReelSet::play() {
  const double started = engine().clock().gameTime();
  const auto passed = [started] { return engine().clock().gameTime() - started; };
  co_await until([&] { return passed() >= scene_->settings().roll.skipFrom; });
  canStop();
  // Stops that are due together go in the same frame: with stops at 1.0, 1.0 and 1.2 seconds, a
  // frame at 1.05 sends two and then waits for the third.
  while (next_ < plan_.size()) {
    if (passed() >= plan_[next_].at) stop(plan_[next_++]);
    else co_await nextFrame();
  }
  co_await until([this] { return std::ranges::all_of(cells_, [](const Cell& one) { return one.reel->isAtRest(); }); });
  atRest();
}

void ReelSet::stop(const ReelStop& planned) {
  const GameSettings::Roll& roll = scene_->settings().roll;
  Reel& reel = *cells_[planned.cell].reel;
  // Holds its own copy of the stop, because it runs later, at the landing, when the reel already
  // shows the new symbol.
  reel.landed = [this, planned] {
    scene_->sounds().playStop(planned.sound);
    markHeld(cells_[planned.cell], spin_->now_times + 1);
  };
  reel.stop({spin_->slotdata.reels[planned.cell]}, {roll.bounceHeight, roll.bounceSeconds});
}

void ReelSet::stopEarly() {
  // With no stop outstanding there is nothing to hasten; the last reels land at the speed they
  // have.
  if (next_ == plan_.size()) return;
  scene_->sounds().playEffect(planEarlyStop(std::span(plan_).subspan(next_), spin_->slotdata));
  for (const Cell& cell : cells_) cell.reel->setSpeed(scene_->settings().roll.fastSpeed);
}

// ---- looks

void ReelSet::markHeld(Cell& cell, int freeSpin) {
  cell.held = freeLook_ && isHeld(scene_->settings(), cell.reel->symbolAt(0), freeSpin);
  paintBack(cell);
}

void ReelSet::paintBack(const Cell& cell) const {
  cell.back->setPicture(cell.held ? "cell_held" : freeLook_ ? "cell_free" : "cell");
}

void ReelSet::setFreeLook(bool free) {
  freeLook_ = free;
  for (Cell& cell : cells_) markHeld(cell, 0);
}

void ReelSet::setCovered(int cell, bool covered) { cells_[cell].reel->setCovered(0, covered); }
