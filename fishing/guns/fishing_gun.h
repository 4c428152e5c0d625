// The gun of a seat: it turns, changes its skin, recoils and puts bullets into flight.
//
// Its angle counts from straight ahead as its player sees it; the parent of a top seat's gun is turned by half.
#pragma once

#include "fishing/common/fishing_part.h"

class FishingPlayer;

class FishingGun : public FishingPart {
public:
  static void describe(ClassTable<FishingGun>& table);

  // The id in a "lockedTarget", which is "KIND:ID", "null" or empty.
  static std::string fishOf(const std::string& lockedTarget);

  std::string lockTarget;  // the id of the fish that its bullets are meant for, if any

  float angleTowards(Vec2 fieldPoint) const;
  // Unless forced, it turns no further than to either side.
  void SetRotation(float angle, bool force);
  void SetSkin(int skin);
  void Shoot(FishingPlayer& player);

private:
  Ref<Node> positionZero_;          // the muzzle
  std::vector<Ref<Node>> gunsObj_;  // one for each skin
};
