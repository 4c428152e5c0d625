/*
 * Lets the wilds fall one by one before the free spins and remembers which cells they hold. Over
 * each cell lies a mark, and whether that mark is shown is the only record of a held wild:
 * isWildNoRoll() reads it, the wobble spares its cell, and Init() hides it again. Install() has to
 * run once before all else, since it appends the marks that the other methods index by cell.
 */
#include "slot_games/bcgm/falling_wilds.h"

#include "engine/engine.h"
#include "engine/layouts/layout.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/comet.h"
#include "slot/kit/show/show_clips.h"

#include <cmath>

void BCGM_WildController::describe(ClassTable<BCGM_WildController>& table) {
  table.field("slotani", &BCGM_WildController::slotani_)
      .field("star", &BCGM_WildController::star_)
      .field("held", &BCGM_WildController::held_)
      .field("fromPos", &BCGM_WildController::fromPos_);
}

void BCGM_WildController::Install(SlotScene& scene) {
  scene_ = &scene;
  const CellGrid grid{node().size(), scene.settings().reels, scene.settings().rows};
  for (int cell = 0; cell < scene.settings().cells(); ++cell) {
    Node& mark = copyOf(*held_);
    mark.setName("held_" + std::to_string(cell));
    mark.setPosition(grid.centreOf(cell));
    marks_.emplace_back(mark);
  }
}

void BCGM_WildController::Init() {
  StopRotation();
  star_->clear();
  for (const auto& mark : marks_) mark->hide();
}

Routine BCGM_WildController::StartShowWildDown(std::vector<int> cells) {
  if (cells.empty()) co_return;
  // The wobble never ends by itself, so it is started alongside and not awaited. StopRotation()
  // ends it after the last wild.
  run(wobble());
  co_await scene_->clips().play("wildsCome");
  for (const int cell : cells) co_await WildDown(cell);
  StopRotation();
  co_await scene_->clips().play("wildsFallen");
}

Routine BCGM_WildController::WildDown(int cell) {
  const Vec2 place{marks_[cell]->x(), marks_[cell]->y()};
  scene_->sounds().playStop("wild_falls");
  co_await star_->fly(place + fromPos_, place);

  std::vector<int> symbols = slotani_->symbols();
  // The whole plate is shown again from a copy with one symbol replaced, so the other cells keep
  // theirs.
  symbols[cell] = scene_->settings().wild;
  slotani_->show(symbols);
  // From here on the cell counts as held: the wobble sets it upright in its next frame, and it no
  // longer rolls.
  marks_[cell]->show();
  scene_->sounds().playEffect("wild_down");
  co_await scene_->clips().play("wildDown");
}

// Each cell has a width and a pace of its own.
Routine BCGM_WildController::wobble() {
  struct Swing {
    double degrees, pace;
  };
  Random& random = engine().random();
  std::vector<Swing> swings(marks_.size());
  // Each cell swings 2 to 5 degrees to either side, starting in a random direction. A pace of 18
  // to 30 radians a second makes about 3 to 5 full swings a second.
  for (Swing& swing : swings) swing = {random.real(2, 5) * (random.whole(0, 2) == 0 ? 1 : -1), random.real(18, 30)};

  for (double passed = 0;; passed += engine().clock().frameTime()) {
    for (int cell = 0; cell < std::ssize(swings); ++cell) {
      const double degrees = swings[cell].degrees * std::sin(passed * swings[cell].pace);
      slotani_->tilt(cell, isWildNoRoll(cell) ? 0 : static_cast<float>(degrees));
    }
    co_await nextFrame();
  }
}

void BCGM_WildController::StopRotation() {
  // The routine is stopped before the cells are set upright, or its next frame would tilt them
  // again.
  stopRoutines();
  for (int cell = 0; cell < std::ssize(marks_); ++cell) slotani_->tilt(cell, 0);
}
