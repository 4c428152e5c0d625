// The door of the vault, which is the emblem of the bonus round, and below it the count of collected bonus items. They
// are the lives of that round: when a dead bomb takes some, the door turns and the old count floats away in fire.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class Tween;

class BSFK_BonusRotation : public Component {
public:
  static void describe(ClassTable<BSFK_BonusRotation>& table);

  void ResetCollect();
  void ShowCollect() { collectBar_->show(); }
  void HideCollect();
  void AddCollect(int items);

  void turnDoor();
  // Ends when the door has turned and `change` has joined the count, which stays above -1.
  Routine StartRotation(int change);

private:
  Ref<Tween> bonus_;
  Ref<Node> collectBar_, collectAni_, collectFireAni_;
  Ref<Label> collect_, floatCollect_;
  double fireSeconds_ = 0.7;
  int mBonusNum_ = 0;
};
