// The treasure bowl. Its number whirls and settles on what each staked unit gets; then, for every stake in turn, the
// lamps sweep five times and the count rolls on.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class SML_SSManager;
class TweenRunNum;

class SML_TreasureBowlLabelController : public Component {
public:
  static void describe(ClassTable<SML_TreasureBowlLabelController>& table);

  void Init();  // it shows 0
  Routine pay(SML_SSManager& game);

private:
  Routine drawNumber(SML_SSManager& game);
  static Routine sweep(SML_SSManager& game);

  Ref<Label> TreasureBowlLab_;
  Ref<TweenRunNum> treasureBowlTweenRunNum_;
  Ref<Node> coins_;  // they fly while it pays
  double rate_ = 0.05, totalTimeRate_ = 1.5, bowlWaitTime_ = 1;
};
