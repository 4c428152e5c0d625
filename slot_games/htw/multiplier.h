// The multiplier of HTW's free games, as a number in a pearl. It is only shown: the wins of a reply have it already.
//
// The trident behind it has a look for each level of its power, which rises when the number passes a threshold.
#pragma once

#include "engine/layouts/component_class.h"

class Label;

class HTW_MultipleController : public Component {
public:
  static void describe(ClassTable<HTW_MultipleController>& table);

  int oldFreeMultiple() const { return oldFreeMultiple_; }  // the number that is shown
  bool isCounting() const { return counting_; }

  // At rest on 1.
  void InitMultiple();
  // The pearl swells, takes the number at its largest, and settles.
  void countTo(int multiple);

private:
  Routine swell(int multiple);
  void SetMultipleNum(int multiple);
  void CheckNowEffectIsLevelUp();

  Ref<Node> multiple_, particle_;
  Ref<Label> multipleNum_;
  std::vector<Ref<Node>> levels_;
  std::vector<int> thresholds_;  // above which the second level begins, the third, and so on

  int oldFreeMultiple_ = 1;
  bool counting_ = false;
};
