// SHG's win show, the step "lineByLine". The bar counts nothing: each line adds its own win to the total. Then all wins
// are lit together, or the whole plate has its show.
//
//   by hand, below 30 times the bet   the round ends with the first line; the show goes on until the take
//   in normal auto-spin               it ends after all wins
//   in faster play                    there are no single lines
//   from 30 times the bet             it can't be stopped, and ends with the `BigWinBanner`
//   before a bonus                    it is shown whole
//
// The clips "line", "allWins", "showFrame" and "allPlateCaption" give the pace.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"

class BigWinBanner;
class TweenRunNum;

class SHG_LineShow : public GameEffects {
public:
  static void describe(ClassTable<SHG_LineShow>& table);

  void Install(SlotScene& scene) override;
  void reset() override;

private:
  const SlotData& result() const;
  bool isRoundOver() const;
  Routine WinLinePerform();
  Routine LineAniShow(bool mayStop);
  Routine showLinesUntilTaken();
  void showLine(const SlotData::Prize& prize);
  Routine PlayWinAni();
  Routine APPerform();
  void Over8CheckWinType(double win);
  void closeWinValue();

  Ref<BigWinBanner> bigWin_;
  Ref<TweenRunNum> winValueOver8_;  // the win of the whole plate, running down
};
