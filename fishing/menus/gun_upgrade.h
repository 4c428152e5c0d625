// The panel that unlocks the next bet for gems; one request at a time.
//
// What that costs is known only from the last unlock. Before the first one it is offered without a price.
#pragma once

#include "fishing/menus/sliding_window.h"

class JSON;
class Label;
class Sprite;

class FishingUIGunUpgrade : public FishingUISlidingWindow {
public:
  static void describe(ClassTable<FishingUIGunUpgrade>& table);

  void Unlock();  // whatever the gems: the server decides
  void step() override;

private:
  void OnGunUpgradeCallback(const JSON& data);  // maybe long after he has left the table

  Ref<Label> betInfoLabel_, bonusLabel_, needsLabel_, unlockLabel_;
  Ref<Sprite> progress_;
  Ref<Node> okObj_, notOkObj_;  // the button, golden when the gems suffice
  Ref<Node> priced_, unpriced_, allUnlocked_;
  bool isBuying_ = false;
};
