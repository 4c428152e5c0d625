// The ring bonus: plate and bar give way to the ring, the rounds that came with the reply are played one by one, and a
// board tells the total. A tap on the ring is the bar's stop button.
//
// The clips "bonusIn" and "bonusOut" give the pace of the way in and out, and "bonusAll", "bonusSome", "bonusFour",
// "bonusThree", "bonusMiss" and "bonusExit" that of a round's show. The step "wildRun" of the win show comes from
// here.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/ring/ring_cells.h"
#include "slot/kit/round/feature.h"

class InnerReels;
class Label;
class RingRun;
class TweenRunNum;
struct MaryData;

class RingBonus : public Feature {
public:
  static void describe(ClassTable<RingBonus>& table);

  void Install(SlotScene& scene) override;
  bool RoundReport::*flag() const override { return &RoundReport::haveBonus; }
  bool isWon() const override;
  bool goesOn() const override;
  Routine goOn() override;
  void skipCount() override { showEnd_ = false; }
  void reset() override;

protected:
  SlotScene& scene() const { return *scene_; }
  const RingCells& cells() const { return cells_; }
  RingRun& light() const { return *ring_light_; }
  // Tells the bar of the run, and ends when the light and the inner reels rest.
  virtual Routine runLight(const MaryData& round, int target);
  virtual void closeShow();

private:
  void addTopPictures();
  Routine wildRun();
  Routine enter();
  Routine playRound(const MaryData& round);
  Routine showResult(const MaryData& round);
  Routine showThree(const MaryData& round, int first);
  Routine showExit(const MaryData& round);
  Routine RunTotalWinValue(const MaryData& round);
  Routine leave();

  void InitFG();
  void showMatch(int id);
  void showEqual(int first, int count);
  void show_youwin();
  void setOpen(bool open);
  void ClickStop();

  Ref<Node> ring_screen_, ring_cover_, tap_area_, bonus_board_, youwin_tab_, top_picture_, four_glow_;
  Ref<Label> win_lab_, bet_lab_, time_lab_, youwin_lab_;
  Ref<TweenRunNum> totalwin_TRN_;
  Ref<RingRun> ring_light_;
  Ref<InnerReels> fg_rollcontrol_;
  std::vector<Ref<Node>> mainLook_;  // what gives way to the ring

  SlotScene* scene_ = nullptr;
  RingCells cells_;
  std::vector<Ref<Node>> topLights_;  // by symbol
  int lastTarget_id_ = 0;
  bool played_ = false;     // in this round of the machine
  bool exitShown_ = false;  // of this run
  bool showEnd_ = false;    // a count runs
};
