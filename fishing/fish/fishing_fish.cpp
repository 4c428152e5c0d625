/*
 * Carries one fish along its path, from `Setup` to its return to the pool. `Setup` clears what the
 * last use left and places the fish by the clock, `StartSwim` lets it go, and `step` moves it
 * until the walker is over. A fish that reaches the end of its line is reported as escaped, while
 * other endings go straight to `OnSwimFinish`. Two flags are kept apart: `isDead` takes the fish
 * out of play, and `walks_` says whether it still moves.
 */
#include "fishing/fish/fishing_fish.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/motion/tweens.h"
#include "engine/time/clock.h"
#include "fishing/fish/aquarium.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/fishing_session.h"

void FishingFish::describe(ClassTable<FishingFish>& table) {
  table.field("positionZero", &FishingFish::positionZero_)
      .field("subColliders", &FishingFish::subColliders_)
      .field("lookForward", &FishingFish::lookForward_);
}

FishingFish* FishingFish::owning(const Node& collider) {
  // Only colliders named "FISH" count, even if others stand below a fish.
  return collider.name() == "FISH" ? collider.getInParents<FishingFish>() : nullptr;
}

Vec2 FishingFish::CenterPosition() const { return fieldPosition(positionZero_ ? *positionZero_ : node()); }

bool FishingFish::inScreen() const {
  if (isDead) return false;
  // The bounds reach 10 beyond half of the 1280 x 720 field on each side.
  if (useAniamtionPath_) return touchesScreen_ || (std::abs(node().x()) <= 650 && std::abs(node().y()) <= 370);
  return std::ranges::any_of(subColliders_, [](const auto& part) { return part->isInScreen; });
}

void FishingFish::crossScreenEdge(const Node& collider, bool enters) {
  if (auto* part = collider.get<FishingFishSubCollider>()) part->isInScreen = enters;
  if (isDead || !useAniamtionPath_) return;
  // When one part leaves, the fish still touches the screen as long as another part is inside.
  touchesScreen_ = enters || std::ranges::any_of(subColliders_, [](const auto& part) { return part->isInScreen; });
}

bool FishingFish::Setup(const FishRecord& record, std::int64_t timestamp) {
  const SeaChart& chart = fsm().aquarium->chart;
  for (const auto& part : subColliders_) part->isInScreen = false;
  groupID = record.groupID;
  groupIndex = record.groupIndex;
  isDead = killByMe = touchesScreen_ = false;
  // A fish can be recycled in the middle of `FadeOut`; its old fade must not run on into the new
  // life, where its end would take the fish out of the water.
  if (auto* fade = node().get<TweenAlpha>()) fade->stop();
  node().setAlpha(1);
  path_ = chart.path(record.type);
  if (!path_) {
    logError("can't find the line : ", record.type);
    return false;
  }
  // Scripted paths last for the kind's own interval, whatever speed the record gives.
  const bool isScripted = contains(record.type, "SL");
  const int duration = isScripted ? kind.oneByOneInterval : chart.Speed2Duration(record.type, record.speed);
  splineWalker = {.spline = &path_->spline,
                  .offset = record.offset,
                  .isMirror = fsm().game.iAmOnTop,
                  .reverse = record.reverse,
                  .beginTime = record.begin,
                  .endTime = record.begin + duration};
  // `walks_` is still unset here, so a refused fish doesn't move; `Deliver` puts it back.
  if (duration <= 0 || timestamp >= splineWalker.endTime) return false;
  walks_ = true;
  splineWalker.setToClock(timestamp);
  // Places the fish before `Deliver` shows it, so it isn't seen where its last swim ended.
  standOnPath();
  return true;
}

void FishingFish::StartSwim() { splineWalker.goingForward = true; }

void FishingFish::Sync(std::int64_t timestamp, bool isSetup) {
  if (!walks_) return;
  // The end is checked on every call, but the position is only set anew when `isSetup` is true.
  if (timestamp >= splineWalker.endTime) return OnLineGoOver();
  if (isSetup) splineWalker.setToClock(timestamp);
}

void FishingFish::step() {
  if (!walks_ || !splineWalker.goingForward) return;
  if (splineWalker.isOver()) return OnLineGoOver();
  const Vec3 from = node().position();
  const float oldHeading = heading_;
  splineWalker.advance(engine().clock().frameTime(), fsm().fishingMgr->timestamp());
  standOnPath();
  // The remainder takes the short way round: from 179 to -179 degrees the difference of -358
  // becomes a turn of 2.
  moved((node().position() - from).length(), std::remainder(heading_ - oldHeading, 360.0f));
}

void FishingFish::standOnPath() {
  // Kept up to date even if the node isn't turned, since `step` reports the turn from it.
  heading_ = headingOf(splineWalker.direction());
  node().setPosition(splineWalker.position());
  if (lookForward_) node().setAngle(heading_);
}

// Stops the fish but leaves it in the aquarium's list until `OnSwimFinish`.
void FishingFish::Die() {
  isDead = true;
  walks_ = false;
}

void FishingFish::FadeOut() {
  isDead = true;
  // `walks_` stays set, so the fish hurries on along its path while it fades. If the path ends
  // first, `OnLineGoOver` recycles it before the fade is over.
  splineWalker.goFast = true;
  if (!fsm().game.isWaving) fsm().OnShowErrorMsg(fsm().texts().message("sys_msg_errTimeCloseFish") + id);
  if (!node().isShown()) return OnSwimFinish();  // a boss that has not set out
  TweenAlpha::begin(node(), 0, 2).end.code = [this] { OnSwimFinish(); };
}

void FishingFish::OnLineGoOver() {
  fsm().aquarium->reportEscape(groupID);
  OnSwimFinish();
}

// May come twice for one swim: the second time there is nothing to erase, and recycling again is
// harmless.
void FishingFish::OnSwimFinish() {
  isDead = true;
  walks_ = false;
  fsm().aquarium->OnFishSwimFinish(*this);
}
