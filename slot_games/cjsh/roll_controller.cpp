/*
 * Runs the reels together with the gold wheels that sit on the last of them. start() hands each
 * wheel its strip and result before the reels move; reelLanded() then settles the gold reel by
 * reel and, in free games, locks a reel that is all gold. setFreeLook() keeps the gold of the
 * plate before the free games and brings it back after them.
 */
#include "slot_games/cjsh/roll_controller.h"

#include "slot/kit/reels/drops.h"
#include "slot/kit/reels/scatter_sounds.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/cjsh/game_data.h"
#include "slot_games/cjsh/gold_wheel.h"

#include <algorithm>

namespace {

constexpr double scatterJumpDelayTime = 0.2;

}  // namespace

void CJSH_RollController::describe(ClassTable<CJSH_RollController>& table) {
  table.base<ReelSet>().field("wheels", &CJSH_RollController::wheels_);
}

const CJSH_GameData& CJSH_RollController::data() const { return dynamic_cast<CJSH_GameData&>(slotScene_->data()); }

void CJSH_RollController::Install(SlotScene& scene) {
  ReelSet::Install(scene);
  slotScene_ = &scene;
  // The wheels belong to the last reels: with 5 reels and 3 wheels, numbering starts at 5 - 3 = 2.
  int number = scene.settings().reels - static_cast<int>(wheels_.size());
  for (const auto& wheel : wheels_) {
    wheel->Install(reel(number), number);
    ++number;
  }
}

void CJSH_RollController::show(const std::vector<int>& symbols) {
  ReelSet::show(symbols);
  // Until Install() has set the scene, the wheels have no reel to dress.
  if (!slotScene_) return;
  // The symbols are new but the gold stays, so each wheel dresses its rows again.
  for (const auto& wheel : wheels_) wheel->show(wheel->rows());
}

void CJSH_RollController::GoldCallBack(const JSON& gStrip) {
  for (const auto& wheel : wheels_) {
    // An unknown strip falls back to the default run, which has no gold.
    wheel->show(data().goldRunOf(gStrip[wheel->rollNo()]).value_or(GoldStrip::Run()).rowsAtStop());
  }
}

void CJSH_RollController::showAnyGold() {
  for (const auto& wheel : wheels_) wheel->show(data().anyGoldRun().rowsAtStop());
}

void CJSH_RollController::start(const SpinData& spin) {
  for (const auto& wheel : wheels_) {
    // value() can rely on CJSH_GameData::readOwn(), which refuses replies with an unknown strip.
    wheel->roll(data().goldRunOf(spin.plate["gStrip"][wheel->rollNo()]).value(), goldOf(spin, wheel->rollNo()));
  }
  // Comes last, because incoming symbols are dressed from the strips set above.
  ReelSet::start(spin);
}

void CJSH_RollController::reelLanded(int reel) {
  if (!isHurried() && isInScatterRun(slotScene_->settings(), slotScene_->spin().slotdata, reel)) run(jumpLater(reel));
  goldLanded(reel);
}

Routine CJSH_RollController::jumpLater(int reel) {
  co_await seconds(scatterJumpDelayTime);
  const GameSettings& game = slotScene_->settings();
  Drops& drops = *node().get<Drops>();
  // Steps down one reel: reel 2 of 5 has the cells 2, 7, 12 and 17.
  for (int cell = reel; cell < game.cells(); cell += game.reels) {
    if (drops.has(cell)) drops.drop(cell, game.scatter);
  }
}

void CJSH_RollController::goldLanded(int reel) {
  for (const auto& wheel : wheels_) {
    if (wheel->rollNo() != reel) continue;
    // Must precede the count, as rows() still has the previous plate until the wheel lands.
    wheel->land();
    const bool isAllGold = std::ranges::count(wheel->rows(), false) == 0;
    if (slotScene_->spin().now_times == 0 || !isAllGold || wheel->isLocked()) continue;
    wheel->setLocked(true);
    slotScene_->sounds().playStop("lock_gold");
  }
}

void CJSH_RollController::setFreeLook(bool free) {
  ReelSet::setFreeLook(free);
  for (std::size_t place = 0; place < savedGoldWheelReel_.size(); ++place) {
    // Unlocks first, since show() leaves out tiles and most gold pictures on a locked reel.
    wheels_[place]->setLocked(false);
    wheels_[place]->show(savedGoldWheelReel_[place]);
  }
  // The saved rows serve once. On entering free games the list is filled anew below, by place in
  // wheels_.
  savedGoldWheelReel_.clear();
  if (!free) return;
  for (const auto& wheel : wheels_) savedGoldWheelReel_.push_back(wheel->rows());
}
