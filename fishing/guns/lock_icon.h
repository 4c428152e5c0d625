// Shows what a seat is locked on: the fish and what it pays, or a question mark while none is chosen.
#pragma once

#include "fishing/common/fishing_part.h"

class FishingFish;
class FrameAnimation;
class Label;
class Sprite;
class Tween;

class FishingLockIcon : public FishingPart {
public:
  static void describe(ClassTable<FishingLockIcon>& table);

  // Without a fish, kind -1 asks for one; any other greys the last one out until the next of its kind comes.
  void SetFish(int kind, const FishingFish* fish);
  void SetToDefault();  // lock-on is off

private:
  void showPicture(const std::string& name, const std::string& rate);
  std::string payoutText(const FishingFish& fish) const;

  Ref<Sprite> outlineIcon_, fishIcon_;
  Ref<FrameAnimation> outlineAni_;
  Ref<Tween> activeAni_;
  Ref<Label> rateLabel_;
  Ref<Node> idleLook_;
};
