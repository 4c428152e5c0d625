/*
 * Decides in each `step` where the own gun points and whether it fires. Either `aimLocked` or
 * `aimFreely` sets the angle and the state that `fireInterval` then reads, and `Bet` is called
 * once enough time has built up. Changes of target go through `lockOn`, which keeps gun, server
 * queue, icon and chain in agreement.
 */
#include "fishing/guns/gun_controller.h"

#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/widgets/touch_area.h"
#include "engine/widgets/touches.h"
#include "fishing/fish/aquarium.h"
#include "fishing/guns/chain_object.h"
#include "fishing/guns/fishing_gun.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/guns/lock_icon.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/fishing_session.h"

void FishingGunController::describe(ClassTable<FishingGunController>& table) {
  table.field("player", &FishingGunController::player_).field("chain", &FishingGunController::chain_);
}

void FishingGunController::reset() {
  SetIsLock(false);
  isShooting_ = false;
  newPos_.reset();
  player_->fishingGun->SetRotation(0, false);
}

void FishingGunController::SetIsLock(bool active) {
  isLock_ = active;
  isShooting_ = false;
  if (active) {
    player_->lockIcon->SetFish(-1, nullptr);
    if (player_->myPlayer.isMe) fsm().SetAuto(false);
    return;
  }
  lockFishType_ = -1;
  // `lockOn` may put the question mark on the icon, so `SetToDefault` has to come after it. The
  // kind is cleared first because `lockOn` reports it.
  lockOn(nullptr);
  player_->lockIcon->SetToDefault();
}

void FishingGunController::step() {
  if (!player_->myPlayer.isMe) return;
  if (!fsm().fishingMgr->isConnected() || !fsm().game.gamePlaying) return;
  // Grows while the gun holds its fire as well, so the first shot after a pause leaves at once.
  shootingCharge_ += engine().clock().frameTime();
  if (isLock_) aimLocked();
  else aimFreely();
  const std::optional<double> interval = fireInterval();
  if (!interval || shootingCharge_ < *interval) return;
  // Set to zero, not reduced by the interval: a long frame gives one shot, not several. It is also
  // spent when `Bet` refuses.
  shootingCharge_ = 0;
  player_->Bet();
}

// The first finger, unless it lies on something else than the sea.
std::optional<FishingGunController::Click> FishingGunController::ClickValid() const {
  const Touches& touches = engine().touches();
  if (touches.count() == 0) return std::nullopt;
  const Touch& touch = touches.all().front();
  const TouchArea* area = touches.areaAt(touch.at);
  FishingFish* fish = area ? FishingFish::owning(area->node()) : nullptr;
  // A touch counts on no area at all, on a fish, or on "InScreen".
  if (area && !fish && area->node().name() != "InScreen") return std::nullopt;
  const bool isNew = touch.since == engine().clock().realTime();
  if (isNew) fsm().game.shownNoMoney = false;
  return Click{touch.at, fish, isNew};
}

void FishingGunController::aimFreely() {
  if (const auto click = ClickValid()) {
    // Kept after the finger is lifted, so the gun goes on pointing there, as in automatic fire.
    newPos_ = click->at;
    if (click->isNew) isShooting_ = true;
  }
  // While a finger is down the state stays, so sliding onto a button does not stop the fire.
  if (engine().touches().count() == 0) isShooting_ = fsm().game.isAuto;
  if (newPos_) player_->fishingGun->SetRotation(player_->fishingGun->angleTowards(*newPos_), false);
}

void FishingGunController::aimLocked() {
  FishingGun& gun = *player_->fishingGun;
  if (const auto click = ClickValid(); click && click->isNew) {
    if (gun.lockTarget.empty()) newPos_ = click->at;
    if (click->fish && canLock(*click->fish)) {
      // Set before `lockOn`, which passes the kind to the queue and the icon.
      lockFishType_ = click->fish->kind.index;
      lockOn(click->fish);
    }
  }
  const FishingFish* target = fsm().aquarium->find(gun.lockTarget);
  // `ScanFish` may find nothing; `lockOn` then clears the target, and the gun can turn to
  // `newPos_` but does not fire.
  if (!target || !target->inScreen()) lockOn(target = ScanFish());
  if (target) chain_->SetTargetPosition(target->CenterPosition());
  const std::optional<Vec2> aim = target ? target->CenterPosition() : newPos_;
  if (aim) gun.SetRotation(gun.angleTowards(*aim), false);
}

bool FishingGunController::canLock(const FishingFish& fish) const {
  constexpr int smallestPayout = 8;
  const FishPayoutInfo* row = fsm().game.payoutOf(fish.kind.name);
  // A payout of 8 can be locked, 7 cannot; a fish without a row only if it is an `ITEM`.
  return fish.fishType() == FishType::ITEM || (row && row->payout >= smallestPayout);
}

// Of the locked kind on the screen, the one that has started first.
FishingFish* FishingGunController::ScanFish() const {
  FishingFish* first = nullptr;
  for (FishingFish* fish : fsm().aquarium->curFishes()) {
    if (fish->kind.index != lockFishType_ || !fish->inScreen()) continue;
    if (!first || fish->splineWalker.beginTime < first->splineWalker.beginTime) first = fish;
  }
  return first;
}

void FishingGunController::lockOn(const FishingFish* fish) {
  const std::string id = fish ? fish->id : "";
  // Returns if the target is the same, so the calls made in every frame without a fish queue
  // nothing.
  if (std::exchange(player_->fishingGun->lockTarget, id) == id) return;
  if (player_->myPlayer.isMe) fsm().fishingMgr->queues.SetLockTarget(lockFishType_, id);
  player_->lockIcon->SetFish(lockFishType_, fish);
  chain_->node().setShown(fish != nullptr);
}

// None while the gun holds its fire.
std::optional<double> FishingGunController::fireInterval() const {
  const FishingGlobal& game = fsm().game;
  if (isLock_) return player_->fishingGun->lockTarget.empty() ? std::nullopt : std::optional(game.bulletSpeedLocked);
  if (!isShooting_) return std::nullopt;
  // A finger on the screen brings back the normal pace even with automatic fire on.
  return game.isAuto && engine().touches().count() == 0 ? game.bulletSpeedAuto : game.bulletSpeed;
}
