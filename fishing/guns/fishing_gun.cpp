/*
 * Turns a field point into a gun angle, shows the skin, and fires by taking a bullet from the
 * depot and aiming it along the gun.
 */
#include "fishing/guns/fishing_gun.h"

#include <algorithm>

#include "engine/motion/timeline.h"
#include "fishing/guns/bullet.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/scene/fishing_scene_manager.h"

void FishingGun::describe(ClassTable<FishingGun>& table) {
  table.field("positionZero", &FishingGun::positionZero_).field("gunsObj", &FishingGun::gunsObj_);
}

std::string FishingGun::fishOf(const std::string& lockedTarget) {
  // "KIND:12" gives "12". Without a colon, `rfind` returns `npos`, which plus 1 wraps to 0, so the
  // whole text is kept.
  return lockedTarget == "null" ? "" : lockedTarget.substr(lockedTarget.rfind(':') + 1);
}

float FishingGun::angleTowards(Vec2 fieldPoint) const {
  // Measured in the parent's space, so the gun's present angle doesn't matter and a top seat's
  // half turn is allowed for.
  return headingOf(node().parent()->directionToLocal(fieldPoint - fieldPosition(node())).flat());
}

void FishingGun::SetRotation(float angle, bool force) {
  node().setAngle(force ? angle : std::clamp(angle, -90.0f, 90.0f));
}

void FishingGun::SetSkin(int skin) {
  for (int each = 0; const auto& gun : gunsObj_) gun->setShown(each++ == skin);
}

void FishingGun::Shoot(FishingPlayer& player) {
  if (auto* recoil = node().get<Timeline>()) recoil->play("fire");
  FishingBullet* bullet = fsm().depot->Get(FishingPlayer::ReturnGunSkin(player.myPlayer.curBetLevel));
  // The recoil has played by now, but there is no sound.
  if (!bullet) return;
  bullet->SetUp(player, fieldPosition(*positionZero_), headingOf(node().worldUp().flat()), lockTarget);
  fsm().playSE(player.myPlayer.isMe ? fsm().seShelling : fsm().seShellingFar);
}
