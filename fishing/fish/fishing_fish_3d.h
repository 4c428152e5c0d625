// A boss: a fish built of parts that a timeline moves.
//
// On an ordinary path it plays the clip "swim", and stops for "attack" at the seconds that the path names. On a
// scripted path ("SL…") it is only placed, and the clip "walk" leads it for `oneByOneInterval` seconds; who comes late
// sees the rest of that.
#pragma once

#include "fishing/fish/fishing_fish.h"

class Timeline;
class Tween;

class FishingFish3D : public FishingFish {
public:
  static void describe(ClassTable<FishingFish3D>& table);

  bool Setup(const FishRecord& record, std::int64_t timestamp) override;
  void StartSwim() override;
  void Hit() override;
  void OnSwimFinish() override;

  void fixedStep() override;

private:
  void placeByScript(const std::string& pathName);
  void Walk(double lateness);

  Ref<Timeline> ani_;
  Ref<Tween> hitAnimation_;
  bool attacking_ = false;
  std::size_t nextAnimationEvent_ = 0;
  std::string job_;  // the start or the end of a scripted appearance
};
