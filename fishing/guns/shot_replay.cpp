/*
 * Queues a batch of shots and fires them one at a time, through one scheduler job that books the
 * next shot once it has run. A new batch clears the queue and the job but keeps the time of the
 * last shot, so the pace carries over from batch to batch. The angle stored with a shot is a
 * fallback: if the gun's target is on the screen, the gun is aimed at it afresh as the shot goes
 * off.
 */
#include "fishing/guns/shot_replay.h"

#include <algorithm>

#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "fishing/fish/aquarium.h"
#include "fishing/guns/fishing_gun.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/session/fishing_session.h"

std::string FishingShotReplay::playerID() const { return "P" + std::to_string(seat_.seatIndex); }

void FishingShotReplay::clear() {
  bulletQueue_.clear();
  seat_.fsm().scheduler.UnRegsterJob(playerID());
}

void FishingShotReplay::SyncShooting(const JSON& bullets, const std::string& lockName) {
  if (seat_.myPlayer.isMe) return;
  clear();
  // One shot without "a" makes the whole batch a locked one, and all its shots then take the
  // common angle.
  const bool isFree = std::all_of(bullets.begin(), bullets.end(), [](const auto& shot) { return shot.value.has("a"); });
  const float commonAngle = isFree ? 0 : lockedAngle(lockName);
  for (const auto& [_, shot] : bullets) {
    const double interval = std::max(shot["t"].d() / 1000, seat_.fsm().game.bulletSpeed);
    bulletQueue_.push_back({isFree ? shot["a"].f() : commonAngle, interval});
  }
  awaitNext();
}

float FishingShotReplay::lockedAngle(const std::string& lockName) {
  constexpr int randomTime = 10;  // seconds for which a drawn angle holds
  const FishingFish* fish = seat_.fsm().aquarium->find(FishingGun::fishOf(lockName));
  if (!fish) return robotRange_;
  if (fish->inScreen()) return seat_.fishingGun->angleTowards(fish->CenterPosition());
  // An angle drawn at second 100 holds through second 110 and is drawn anew from 111 on.
  if (const std::int64_t now = seat_.fsm().fishingMgr->timestamp(); now - saveTime_ > randomTime) {
    robotRange_ = static_cast<float>(engine().random().real(-90, 90));
    saveTime_ = now;
  }
  return robotRange_;
}

void FishingShotReplay::awaitNext() {
  if (bulletQueue_.empty()) return;
  // With the last shot at 20.0, an interval of 0.5 and the clock at 20.2, the delay is 0.3. Before
  // the first shot it comes out far below zero.
  const double delay = lastShot_ + bulletQueue_.front().interval - engine().clock().fixedTime();
  seat_.fsm().scheduler.RegsterOnce(playerID(), [this] { ShowShoot(); }, delay);
}

void FishingShotReplay::ShowShoot() {
  FishingGun& gun = *seat_.fishingGun;
  const FishingFish* target = seat_.fsm().aquarium->find(gun.lockTarget);
  const bool follows = target && target->inScreen();
  gun.SetRotation(follows ? gun.angleTowards(target->CenterPosition()) : bulletQueue_.front().angle, true);
  if (seat_.myPlayer.inSeat) seat_.Bet();
  bulletQueue_.pop_front();
  // Taken when the shot really fires, so a late one pushes back those behind it.
  lastShot_ = engine().clock().fixedTime();
  awaitNext();
}
