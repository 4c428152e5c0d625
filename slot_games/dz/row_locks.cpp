/*
 * Keeps the locks in step with closed_, the number of rows still shut, which are always rows 0 to
 * closed_ - 1 from the top. OpenLock sets up a round of free games, jumpBalls lowers the counts
 * after a spin, and unlockRow takes away the lowest lock. A count that reaches 0 opens nothing by
 * itself.
 */
#include "slot_games/dz/row_locks.h"

#include "engine/motion/tweens.h"
#include "engine/text/format.h"
#include "engine/text/roll_number.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/show_clips.h"
#include "slot_games/dz/plates.h"

#include <cmath>

namespace {

constexpr double flightSeconds = 0.4, climbSeconds = 0.8, fallSeconds = 0.35;

}  // namespace

void DZ_UnLockController::describe(ClassTable<DZ_UnLockController>& table) {
  table.field("rollLock", &DZ_UnLockController::rollLock_)
      .field("balls", &DZ_UnLockController::balls_)
      .field("ways", &DZ_UnLockController::ways_);
}

// Every reel shows the same number of open rows: 3 closed of 6 give 3 to the 5th power, 243 ways;
// none closed give 7776.
double DZ_UnLockController::ways() const { return std::pow(dz::rows - closed_, dz::reels); }

void DZ_UnLockController::OpenLock(std::vector<int> unlockNum) {
  nowLockNum_ = std::move(unlockNum);
  // One count for each lock, as the loops index both alike; missing ones become 0.
  nowLockNum_.resize(rollLock_.size());
  closed_ = static_cast<int>(rollLock_.size());
  for (int row = 0; row < closed_; ++row) {
    // Brings back at once a shutter that unlockRow faded out in earlier free games.
    TweenAlpha::begin(partOf(row, "shutter"), 1, 0);
    partOf(row, "count").get<Label>()->setText(std::to_string(nowLockNum_[row]));
    for (const char* effect : {"collect", "shine", "broken"}) partOf(row, effect).hide();
  }
  for (const auto& ball : balls_) ball->hide();
  // A climb still running could write over the new number.
  ways_->stop();
  ways_->write(formatNumber(ways(), "N0"));
  node().show();
}

void DZ_UnLockController::CloseAllLock() {
  closed_ = 0;
  node().hide();
}

Routine DZ_UnLockController::jumpBalls(SlotScene& scene, std::vector<Vec2> places) {
  scene.sounds().playStop("jump_ball");
  // If there are more places than ball nodes, the surplus does not fly, but SetBallNum still
  // counts it.
  for (std::size_t place = 0; place < std::min(places.size(), balls_.size()); ++place) {
    balls_[place]->setPosition(places[place]);
    balls_[place]->show();
    // Needs at least one closed row, which the condition of the step "jumpBall" ensures.
    TweenPosition::begin(*balls_[place], rollLock_[closed_ - 1]->position(), flightSeconds);
  }
  co_await seconds(flightSeconds);
  for (const auto& ball : balls_) ball->hide();
  scene.sounds().playStop("collect");
  SetBallNum(static_cast<int>(places.size()));
  co_await scene.clips().play("ballsCounted");
}

void DZ_UnLockController::SetBallNum(int balls) {
  // Balls count for all closed locks at once: 2 balls turn 5, 3 and 2 into 3, 1 and 0.
  for (int row = 0; row < closed_; ++row) {
    int& left = nowLockNum_[row];
    // A lock already at 0 is left alone, so its effects do not start again.
    if (left == 0) continue;
    left = std::max(left - balls, 0);
    Node& count = partOf(row, "count");
    count.get<Label>()->setText(std::to_string(left));
    count.get<TweenScale>()->restart();
    count.get<TweenScale>()->play();
    if (left == 0) partOf(row, "collect").show();
  }
}

Routine DZ_UnLockController::unlockRow(SlotScene& scene) {
  const int row = closed_ - 1;
  scene.sounds().playEffect("unlock_start");
  partOf(row, "shine").show();
  const auto burst = [this, row, &scene] {
    scene.sounds().playStop("unlock_bomb");
    partOf(row, "broken").show();
    TweenAlpha::begin(partOf(row, "shutter"), 0, fallSeconds);
    const double before = ways();
    // ways() depends on closed_, hence one call before this line and one after. The loop in
    // DZ_Effects::beforeStops also waits for this change, so the clip must fire "burst".
    closed_ = row;
    ways_->start({.from = before, .to = ways(), .seconds = climbSeconds});
  };
  std::vector<ShowClips::Cue> cues{{"burst", burst}, {"showAddNum", [this] { bursts(); }}};
  co_await scene.clips().play("unlock", std::move(cues));
}
