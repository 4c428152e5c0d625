// The jewel of the four winds. It rises in the wheel's middle and runs through the colours until it knows the one that
// has won; then it glows, and a light travels round its border.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/time/ticker.h"

class Sprite;

class paFourWindPrefrom : public Component {
public:
  static void describe(ClassTable<paFourWindPrefrom>& table);

  void StartChange();
  void StopChangeSync(int colour) { targetColorIDX_ = colour; }
  void Clear() { node().hide(); }

  void step() override;

private:
  void show(bool isLit);

  Ref<Sprite> gem_, decoration_, decorationGlow_, decorationLight_, glowSpr_;
  Ticker changing_{1.0 / 6, Ticker::Remainder::Drop}, patrolling_{1.0 / 12, Ticker::Remainder::Drop};
  int changeIDX_ = 0, targetColorIDX_ = -1, patrolIDX_ = 0;
  bool isLit_ = false;
};
