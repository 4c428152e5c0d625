/*
 * Keeps the count of wins in a row and shows it on the lamps. `addWin` only counts; `OverFiveOff`
 * then sends the spark and `Level5s` lights the lamp. Both read the new count, so the win must be
 * added before them.
 */
#include "slot/gamble/gamble_streak.h"

#include "engine/drawing/sprite.h"
#include "engine/motion/tweens.h"

void Gamble_ParticalController::describe(ClassTable<Gamble_ParticalController>& table) {
  table.field("resetTweenAlpha", &Gamble_ParticalController::resetTweenAlpha_)
      .field("resetTweenScale", &Gamble_ParticalController::resetTweenScale_)
      .field("resetTweenPosition", &Gamble_ParticalController::resetTweenPosition_);
}

void Gamble_ParticalController::ParticalReset() {
  for (const auto* tweens : {&resetTweenAlpha_, &resetTweenScale_, &resetTweenPosition_}) {
    for (const Ref<Tween>& tween : *tweens) {
      // Rewound first, so the burst can be played again for each win.
      tween->restart();
      tween->play();
    }
  }
}

void GambleStreak::describe(ClassTable<GambleStreak>& table) {
  table.field("Level5", &GambleStreak::Level5_)
      .field("partical", &GambleStreak::partical_)
      .field("particalLevel_uisprite", &GambleStreak::particalLevel_uisprite_)
      .field("particalLevel_string", &GambleStreak::particalLevel_string_)
      .field("particalController", &GambleStreak::particalController_)
      .operation("OverFiveOff", &GambleStreak::OverFiveOff)
      .operation("Level5s", &GambleStreak::Level5s);
}

void GambleStreak::addWin() {
  if (!isFull()) ++levelup_;
}

void GambleStreak::reset() {
  levelup_ = 0;
  lightOnly(0);
  partical_->hide();
  particalController_->node().hide();
}

void GambleStreak::lightOnly(int level) {
  // Levels count from 1: level 3 shows the lamp at index 2, and level 0 shows none.
  for (int lamp = 0; lamp < std::ssize(Level5_); ++lamp) Level5_[lamp]->setShown(lamp + 1 == level);
}

void GambleStreak::OverFiveOff() {
  // Without a win there is no lamp to fly to, and the index below would be -1.
  if (levelup_ == 0) return;
  lightOnly(0);
  particalLevel_uisprite_->setPicture(particalLevel_string_.at(levelup_ - 1));
  if (auto* flight = partical_->get<TweenFlight>()) flight->to = Level5_[levelup_ - 1];
  partical_->show();
}

void GambleStreak::Level5s() {
  if (levelup_ == 0) return;
  partical_->hide();
  lightOnly(levelup_);
  // Moved to the lamp before it is shown, so the burst appears in its place.
  particalController_->node().setWorldPosition(Level5_[levelup_ - 1]->worldPosition());
  particalController_->node().show();
  particalController_->ParticalReset();
}
