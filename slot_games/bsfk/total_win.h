// The end of a round that has won: the bar counts the whole win, and a card over the board counts along. The card stays
// until the win is taken, and the music is low meanwhile. A jackpot has its own show in place of this one.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/round/feature.h"

class Label;

class BSFK_TotalWin : public Feature {
public:
  static void describe(ClassTable<BSFK_TotalWin>& table);

  void Install(SlotScene& scene) override;
  bool RoundReport::*flag() const override { return nullptr; }
  bool isWon() const override { return false; }
  bool goesOn() const override;
  Routine goOn() override;
  void skipCount() override;
  void reset() override;

private:
  enum class Phase { Ahead, Counting, Counted };
  void leave();

  Ref<Node> totalWinPlate_;
  Ref<Label> totalWinLabel_;
  double audioLessVolume_ = 0.4;

  SlotScene* scene_ = nullptr;
  Phase phase_ = Phase::Ahead;
  bool isStopped_ = false;  // the bar has ended its count
};
