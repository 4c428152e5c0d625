// The lucky round: the bonus symbols ring and move, a wheel turns to the value that the server has chosen, and a panel
// multiplies it by the total bet. It is the step "luckyRound" of the win show, so the round is over when that is.
//
// Under "own" in game.json, "wheel" lists the values clockwise from the top. A value that the
// wheel lacks is written on one of its segments first.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/round/feature.h"

class BL_GameData;
class Label;
class WheelPointer;

class BL_RoundControl : public Feature {
public:
  static void describe(ClassTable<BL_RoundControl>& table);

  void Install(SlotScene& scene) override;
  bool RoundReport::*flag() const override { return &RoundReport::haveBonus; }
  bool isWon() const override;  // and not yet played
  bool goesOn() const override { return false; }
  Routine goOn() override { co_return; }
  void reset() override;

private:
  const BL_GameData& data() const;
  float angleOf(int segment) const;

  Routine BonusWinPerform();
  Routine showSymbols();
  Routine LuckyRoundOpen();
  int segmentWith(int value);
  Routine turnTo(int segment);
  Routine showScore();
  void LuckyRoundScorePlane();
  void LuckyRoundOpenPrize(int line, const std::string& text);
  Routine fadeMusic();
  void LuckyRoundClose();

  Ref<Node> luckyRoundParent_, wheel_, round_obj_, segment_, winShine_, LuckyRoundScorePlane_obj_;
  Ref<WheelPointer> arrow_obj_;
  std::vector<Ref<Label>> luckyRoundNum_uil_;  // value, total bet, win
  std::vector<Colour> segmentColours_;         // in turn

  SlotScene* scene_ = nullptr;
  std::vector<int> values_;
  std::vector<Ref<Label>> valueLabels_;
  bool played_ = false;
};
