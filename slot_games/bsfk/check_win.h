// The show of a run: its blast, then a card with its win and its place in the chain. As a feature it goes on to the
// next run for as long as that grows out of the last.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/round/feature.h"

class BSFK_SSManager;
class Label;

class BSFK_Main_CheckWin : public Feature {
public:
  static void describe(ClassTable<BSFK_Main_CheckWin>& table);

  void Install(SlotScene& scene) override;
  bool RoundReport::*flag() const override { return nullptr; }
  bool isWon() const override { return false; }
  bool goesOn() const override;
  Routine goOn() override;
  void reset() override;

  void ResetComboTime() { comboTime_ = 0; }

private:
  Routine WinLinePerform();
  void OnShowCombo();
  void OnHideCombo();

  Ref<Node> comboCard_, plateWin_;
  Ref<Label> comboTimeLabel_, plateWinLabel_, mTotalWinLabel_;
  double comboSeconds_ = 0.7, comboOverSeconds_ = 0.1;
  int cardSounds_ = 1;  // "Card_0" and so on; the last one repeats

  BSFK_SSManager* scene_ = nullptr;
  int comboTime_ = 0;
};
