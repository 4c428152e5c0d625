/*
 * Carries a bullet from the muzzle to its net and back into the depot. `SetUp` arms a pooled
 * bullet, `fixedStep` moves it, and `touch` turns it at a wall or passes a fish to `hit`, which
 * opens the net; the end of the net's animation calls `Recycle`. `mActive_` is true only in flight
 * and keeps a spent bullet from moving or hitting again.
 */
#include "fishing/guns/bullet.h"

#include "engine/engine.h"
#include "engine/motion/frame_animation.h"
#include "engine/motion/overlap.h"
#include "engine/motion/tweens.h"
#include "engine/time/clock.h"
#include "fishing/fish/aquarium.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/fishing_session.h"

namespace {

constexpr float freeSpeed = 2.5f, lockedSpeed = 4;  // world units a second
constexpr float lockedReach = 423;                  // pixels that a unit counts for in a locked bullet's flight time

}  // namespace

void FishingBullet::describe(ClassTable<FishingBullet>& table) {
  table.field("bullet", &FishingBullet::bullet_).field("net", &FishingBullet::net_);
}

void FishingBullet::created() {
  if (Area* area = node().get<Area>()) area->entered.add(*this, [this](Node& other) { touch(other); });
  net_->end.code = [this] { Recycle(); };
}

void FishingBullet::SetUp(FishingPlayer& player, Vec2 position, float angle, const std::string& lockTarget) {
  const FishingFish* target = fsm().aquarium->find(lockTarget);
  player_ = player;
  isMine_ = player.myPlayer.isMe;
  betLevel_ = player.myPlayer.curBetLevel;
  // A dead target makes this a free bullet. The flight time below may still be set then, but is
  // read only while `lockTarget_` is filled.
  lockTarget_ = target && !target->isDead ? lockTarget : "";
  mActive_ = true;
  node().setPosition(position);
  turnTo(angle);
  if (target) {
    const float distance = Vec3(target->CenterPosition() - position).length();
    // 1692 pixels at 4 times 423 pixels a second give one second of flight.
    destoryTime_ = engine().clock().gameTime() + distance / (lockedSpeed * lockedReach);
  }
  bullet_->setY(0);
  bullet_->setAlpha(lockTarget_.empty() ? 1 : 0);
  bullet_->show();
  // Only a locked bullet fades in; a free one already starts at full alpha.
  TweenAlpha::begin(*bullet_, 1, 0.15);
  net_->node().hide();
  node().show();
  if (isMine_) book();
  // Balanced by the -1 in `Recycle`; `Bet` checks this count against its limit.
  player.countBullets(1);
}

void FishingBullet::book() {
  Fishing& session = *fsm().fishingMgr;
  const double cost = std::max(player_->barbetteBet(), 0.0);
  session.shots.enter(cost);
  player_->BorrowMoney(cost, true, true);
  session.queues.addBullet(angle_, session.clock.milliseconds());
}

void FishingBullet::turnTo(float angle) {
  // Brings any angle into 0 to 360: -30 becomes 330.
  angle_ = angle - 360 * std::floor(angle / 360);
  node().setAngle(angle_);
}

float FishingBullet::pixelsPerSecond() const {
  return (lockTarget_.empty() ? freeSpeed : lockedSpeed) * Node::pixelsPerUnit;
}

void FishingBullet::fixedStep() {
  if (!mActive_) return;
  if (!lockTarget_.empty()) {
    FishingFish* target = fsm().aquarium->find(lockTarget_);
    // The target is gone, so the bullet vanishes without a net.
    if (!target || target->isDead) return Recycle();
    if (engine().clock().fixedTime() >= destoryTime_) {
      node().setPosition(target->CenterPosition());
      return hit(*target);
    }
  }
  const auto distance = static_cast<float>(pixelsPerSecond() * Clock::fixedStep);
  node().setPosition(node().position() + node().rotation().turn({0, distance}));
}

// The picture moves on between two fixed steps, or it would stutter.
void FishingBullet::step() {
  const Clock& clock = engine().clock();
  // With game time a quarter step past fixed time, the picture trails its node by three quarters
  // of a step's travel.
  bullet_->setY(static_cast<float>(pixelsPerSecond() * (clock.gameTime() - clock.fixedTime() - Clock::fixedStep)));
}

void FishingBullet::touch(const Node& other) {
  if (!mActive_) return;
  if (FishingFish* fish = FishingFish::owning(other)) {
    if (!fish->isDead && (lockTarget_.empty() || fish->id == lockTarget_)) hit(*fish);
  } else if (other.parent()->name() == "Wall" && lockTarget_.empty()) {
    // From 30, the top wall gives -210, stored as 150; a side wall gives -30, stored as 330.
    turnTo(other.name() == "WALL_Top" || other.name() == "WALL_Bottom" ? -180 - angle_ : -angle_);
  }
}

void FishingBullet::hit(FishingFish& fish) {
  mActive_ = false;
  bullet_->hide();
  net_->node().show();
  net_->restart();
  net_->play();
  if (!isMine_) return;
  fish.Hit();
  Fishing& session = *fsm().fishingMgr;
  // The level is the one at firing, whatever the seat has chosen since.
  session.queues.addBet({fish.groupID, fish.kind.name, fish.groupIndex}, betLevel_, session.shots.bulletID());
}

void FishingBullet::Recycle() {
  mActive_ = false;
  fsm().depot->Recycle(*this);
  player_->countBullets(-1);
}
