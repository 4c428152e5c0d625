// The panel that unlocks the next bet for gems. While it is out, its tab buys; one request at a time.
#pragma once

#include "fishing/menus/sliding_window.h"

class JSON;
class Label;
class Sprite;

class FishingUIGunUpgrade : public FishingUISlidingWindow {
public:
  static void describe(ClassTable<FishingUIGunUpgrade>& table);

  void Toggle() override;
  void step() override;

private:
  void OnGunUpgradeCallback(const JSON& data);

  Ref<Label> betInfoLabel_, bonusLabel_, needsLabel_;
  Ref<Sprite> progress_;
  Ref<Node> okObj_, notOkObj_, offer_, allUnlocked_;
  bool isBuying_ = false;
};
