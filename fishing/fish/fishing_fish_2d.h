// A fish that is one swimming picture. A hit flushes it red; caught, it plays "die" and then "die2" twice, while the
// clip "caught" of its timeline lets it thrash, pale and shrink.
#pragma once

#include "fishing/fish/fishing_fish.h"

class AtlasChanger;
class SwimmingSprite;
class Timeline;
class Tween;
class UISpriteAnimationMKII;

class FishingFish2D : public FishingFish {
public:
  static void describe(ClassTable<FishingFish2D>& table);

  bool Setup(const FishRecord& record, std::int64_t timestamp) override;
  void StartSwim() override;
  void Hit() override;
  void ShowDie() override;

  void created() override;

protected:
  void moved(float distance, float degreesTurned) override;

  Ref<SwimmingSprite> fishSprite_;
  Ref<UISpriteAnimationMKII> ani_;
  Ref<Timeline> looks_;

private:
  void onAnimationFinish(const std::string& clipName);

  Ref<Tween> hitAnimation_;
  Ref<AtlasChanger> atlasChanger_;  // shows a hit where there is no such tween
  int die2Count_ = 0;
};
