// Works the own gun: aims by the finger or at the locked fish, and fires at the pace that the table allows.
//
// A finger that comes down on water or on a fish fires until it is lifted; one that comes down on a button fires
// nothing. With lock-on a touch chooses a fish instead, and when that is gone the next one of its kind takes its place.
// Lock-on and automatic fire exclude each other. Of another seat it only knows whether lock-on is on.
#pragma once

#include <optional>

#include "fishing/common/fishing_part.h"

class ChainObject;
class FishingFish;
class FishingPlayer;

class FishingGunController : public FishingPart {
public:
  static void describe(ClassTable<FishingGunController>& table);

  bool isLock() const { return isLock_; }
  void SetIsLock(bool active);
  void lockOn(const FishingFish* fish);  // null: until the next of its kind comes
  void reset();

  void step() override;

private:
  struct Click {
    Vec2 at;
    FishingFish* fish;  // null on open water
    bool isNew;
  };

  std::optional<Click> ClickValid() const;
  void aimFreely();
  void aimLocked();
  bool canLock(const FishingFish& fish) const;
  FishingFish* ScanFish() const;
  std::optional<double> fireInterval() const;

  Ref<FishingPlayer> player_;
  Ref<ChainObject> chain_;
  std::optional<Vec2> newPos_;  // of the last touch
  bool isShooting_ = false, isLock_ = false;
  int lockFishType_ = -1;
  double shootingCharge_ = 0;  // seconds since the last shot
};
