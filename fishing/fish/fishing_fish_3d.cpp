/*
 * Runs a boss in one of two ways, chosen by its path's name in `Setup`. On an ordinary path
 * `fixedStep` compares the walker's seconds with the path's attacks and switches between swimming
 * and attacking. On a scripted one, scheduler jobs start `Walk` and later end the appearance.
 */
#include "fishing/fish/fishing_fish_3d.h"

#include "engine/motion/timeline.h"
#include "engine/motion/tween.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/fishing_session.h"

void FishingFish3D::describe(ClassTable<FishingFish3D>& table) {
  table.base<FishingFish>().field("ani", &FishingFish3D::ani_).field("hitAnimation", &FishingFish3D::hitAnimation_);
}

bool FishingFish3D::Setup(const FishRecord& record, std::int64_t timestamp) {
  attacking_ = false;
  nextAnimationEvent_ = 0;
  job_ = record.id + "walk" + std::to_string(record.begin);
  // The timeline is checked here once; the other methods use it unchecked.
  if (!ani_ || !FishingFish::Setup(record, timestamp)) return false;
  useAniamtionPath_ = !contains(record.type, "SL");
  if (!useAniamtionPath_) placeByScript(record.type);
  // Attacks that were made before the player came are not made again.
  const std::vector<int>& attacks = path_->animationEvent;
  // With attacks at 5, 12 and 20 and `duringTime` at 12, only the first is skipped; the one at 12
  // is still made.
  while (nextAnimationEvent_ < attacks.size() && attacks[nextAnimationEvent_] < splineWalker.duringTime) {
    ++nextAnimationEvent_;
  }
  return true;
}

void FishingFish3D::placeByScript(const std::string& pathName) {
  const bool isFirst = pathName == "SL001", isSecond = pathName == "SL002", onTop = fsm().game.iAmOnTop;
  const Vec2 place = isFirst ? Vec2{500, -1000} : isSecond ? Vec2{-747, 1038} : Vec2{};
  // A top seat sees the field turned by half: "SL001" lies at (500, -1000) below and at (-500,
  // 1000) on top, and its angle turns along.
  node().setPosition(place * (onTop ? -1 : 1));
  node().setAngle((isFirst && onTop) || (isSecond && !onTop) ? 180 : 0);
}

void FishingFish3D::StartSwim() {
  if (useAniamtionPath_) {
    FishingFish::StartSwim();
    return ani_->play("swim");
  }
  const auto delay = static_cast<double>(splineWalker.beginTime - fsm().fishingMgr->timestamp());
  // When the start was 3 seconds ago, `delay` is -3 and the walk begins 3 seconds late.
  if (delay < 1) return Walk(-delay);
  node().hide();
  fsm().scheduler.RegsterOnce(job_, [this] { Walk(0); }, delay);
}

void FishingFish3D::Walk(double lateness) {
  // Start and end share one job name, since the end is registered only once the start is due;
  // `OnSwimFinish` thus cancels whichever is waiting.
  fsm().scheduler.RegsterOnce(job_, [this] { OnLineGoOver(); }, kind.oneByOneInterval - lateness);
  node().show();
  ani_->play("walk", lateness / kind.oneByOneInterval);
}

void FishingFish3D::Hit() {
  if (isDead || !hitAnimation_) return;
  hitAnimation_->restart();
  hitAnimation_->play();
}

void FishingFish3D::OnSwimFinish() {
  fsm().scheduler.UnRegsterJob(job_);
  FishingFish::OnSwimFinish();
}

void FishingFish3D::fixedStep() {
  if (!useAniamtionPath_ || !path_) return;
  if (attacking_ && ani_->isRunning()) return;
  // The attack clip has ended: the flag is cleared and it swims on, once.
  if (std::exchange(attacking_, false)) StartSwim();
  const std::vector<int>& attacks = path_->animationEvent;
  if (nextAnimationEvent_ >= attacks.size() || splineWalker.duringTime < attacks[nextAnimationEvent_]) return;
  ++nextAnimationEvent_;
  attacking_ = true;
  splineWalker.goingForward = false;
  ani_->play("attack");
}
