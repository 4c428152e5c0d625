// A shot in flight. It bounces off the walls until it touches a fish, and opens its net there.
//
// A locked bullet is faster, passes walls and other fish, and hits its target at the latest when it should have reached
// it. Only the own seat's bullets cost money and are reported; those of the others are just shown.
#pragma once

#include "fishing/common/fishing_part.h"
#include "fishing/common/fishing_pool.h"

class FishingFish;
class FishingPlayer;
class FrameAnimation;

class FishingBullet : public FishingPart {
public:
  static void describe(ClassTable<FishingBullet>& table);

  // Fires it. `lockTarget` is the id of a fish, or empty.
  void SetUp(FishingPlayer& player, Vec2 position, float angle, const std::string& lockTarget);
  void Recycle();

  void created() override;
  void fixedStep() override;
  void step() override;

private:
  float pixelsPerSecond() const;
  void turnTo(float angle);
  void book();
  void touch(const Node& other);
  void hit(FishingFish& fish);

  Ref<Node> bullet_;  // the picture
  Ref<FrameAnimation> net_;
  Ref<FishingPlayer> player_;
  std::string lockTarget_;
  bool isMine_ = false, mActive_ = false;
  int betLevel_ = 0;
  float angle_ = 0;
  double destoryTime_ = 0;  // game time at which a locked bullet hits
};

// The hidden children of its node are the templates: "bullet_0" for the first skin, and so on.
class FishingAmmunitionDepot : public Component {
public:
  static void describe(ClassTable<FishingAmmunitionDepot>&) {}

  FishingBullet* Get(int kind) { return pool_.Get("bullet_" + std::to_string(kind)); }
  void Recycle(FishingBullet& bullet) { pool_.Recycle(bullet); }
  void recycleAll() { pool_.PushAll(&FishingBullet::Recycle); }

  void started() override { pool_.fill(node(), 30); }

private:
  FishingPool<FishingBullet> pool_;
};
