// The show of a run: its tiles and items light up, and labels tell its win and its number while the bar counts. As a
// feature it goes on to the next run: new marks burst, the winning tiles turn away, and the others fall.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/bar/bar_state.h"
#include "slot/kit/round/feature.h"

class EBWL_SSManager;
class Label;

class EBWL_Main_CheckWin : public Feature {
public:
  static void describe(ClassTable<EBWL_Main_CheckWin>& table);

  void Install(SlotScene& scene) override;
  bool RoundReport::*flag() const override { return &RoundReport::haveFree; }
  bool isWon() const override { return false; }
  bool goesOn() const override;
  Routine goOn() override;
  void reset() override;

private:
  void hear(BarState state);
  void DoubleMove();
  Routine ShowWinAni();
  void WaitNextSpinClose();

  Ref<Node> labels_;
  Ref<Label> totalWinLabel_, comboLabel_;
  int splitSounds_ = 1;  // "SPLIT_0" and so on; the last one repeats

  EBWL_SSManager* scene_ = nullptr;
  int bursts_ = 0;         // of this spin
  bool godSpeed_ = false;  // fast play has skipped a show of this spin: its tiles shine no more
};
