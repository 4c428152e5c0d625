// What CJSH adds to the win show: the step "gold", in which the gold begins to shine, the marks on the gold cells of a
// prize with its multiplier beside the amount, and its texts. Every second reel stops with a sound of its own.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/bar/bar_state.h"
#include "slot/kit/game_effects.h"

class CJSH_RollController;
class Label;

class CJSH_Effects : public GameEffects {
public:
  static void describe(ClassTable<CJSH_Effects>& table);

  void Install(SlotScene& scene) override;
  void changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const override;
  bool dropMoves(int cell) const override;
  void reelLanded(int reel) override;
  std::string prizeText(const SlotData::Prize& prize) const override;
  void anchorStep() override;  // the amount has its size by then

private:
  bool CanOpenGoldWheel() const;
  Routine openGold();
  void setShining(bool shines);
  void hear(BarState state);
  void mark(const SlotData::Prize& prize);
  void clearMarks();

  Ref<CJSH_RollController> reels_;
  Ref<Node> ScatterIcon_, times_, plaque_;
  Ref<Label> timesLabel_;
  int marked_ = 0;  // prizes that are lit together
};
