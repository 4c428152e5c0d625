// All fish of the table: those in the water, by their ids, and those that are parked until they are needed again.
//
// The hidden children of "fishes" are the templates, each named like its kind in the chart.
#pragma once

#include "fishing/common/fishing_pool.h"
#include "fishing/fish/fishing_fish.h"

class Area;
class Tween;

class FishingAquarium : public FishingPart {
public:
  static void describe(ClassTable<FishingAquarium>& table);

  SeaChart chart;

  // In the order in which they came. A copy, since fish may leave while it is walked.
  std::vector<FishingFish*> curFishes() const { return curFishes_; }
  FishingFish* find(const std::string& id) const;
  bool hasLiving() const;  // something that a bullet could hit, now or later

  // Puts a fish into the water. One whose path is over is reported as escaped instead; an unknown kind is left out.
  void Deliver(const FishRecord& record, std::int64_t timestamp);
  void reportEscape(const std::string& groupID);
  void OnFishSwimFinish(FishingFish& fish);
  void RecycleAll();  // also ends a flash

  // ---- for item fish
  // The fish on the screen around a point, items left out. Each is told `SetRed`.
  std::vector<FishingFish*> ScanFishes(const FishingFish& target, Vec2 origin, float radius) const;
  std::vector<FishingFish*> FishesInScreen(const FishingFish& target) const;  // all but the target
  void ShowShine();                                                           // the table flashes

  void created() override;
  void suspendedChanged(bool suspended) override;

private:
  Ref<Node> fishes_;
  Ref<Area> InScreen_;
  Ref<Tween> tweenShine_;
  FishingPool<FishingFish> pool_;
  std::vector<FishingFish*> curFishes_;
};
