/*
 * Runs the win show as one step of the scene's show. `WinLinePerform` decides from the kind of win
 * and the bar's mode which parts follow each other: single lines, all wins or the whole plate, and
 * then the banner, the end of the round or an endless round of lines. The parts read the same spin
 * through `result`, and light the same `Highlights`, which they close before they light anew.
 */
#include "slot_games/shg/line_show.h"

#include "shell/effects/effect_manager.h"
#include "shell/numbers/tween_run_num.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/ring/big_win_banner.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"

#include <algorithm>

namespace {

// The effect, the number and the wait share this time, so that they end together.
constexpr float ap_run_time = 10;

}  // namespace

void SHG_LineShow::describe(ClassTable<SHG_LineShow>& table) {
  table.field("bigWin", &SHG_LineShow::bigWin_).field("winValueOver8", &SHG_LineShow::winValueOver8_);
}

void SHG_LineShow::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  bigWin_->Install(scene);
  // Without prizes the step is left out. `PlayWinAni` takes the last prize and
  // `showLinesUntilTaken` divides by their number, so both need at least one.
  const auto hasPrizes = [this] { return !result().prize_list.empty(); };
  scene.show().addStep("lineByLine", {hasPrizes, [this] { return WinLinePerform(); }});
  // If the show is closed during the wait in `APPerform`, that routine doesn't reach its own
  // clean-up.
  scene.show().closes.add(*this, [this] { closeWinValue(); });
}

// The bar's fanfares are silent in this game.
void SHG_LineShow::reset() { std::ranges::fill(scene().bar().game.take_clip, nullptr); }

const SlotData& SHG_LineShow::result() const { return scene().spin().slotdata; }

bool SHG_LineShow::isRoundOver() const { return scene().bar().state() != BarState::CAN_SKIP_ANI; }

// A report or a stop may end this routine, but only at its next wait. So one follows each of them.
Routine SHG_LineShow::WinLinePerform() {
  SlotButtonController& bar = scene().bar();
  SlotRound& round = scene().round();
  // These are read once, before the first wait, so the later choices rest on the same win.
  // Auto-spin is asked for again each time, as the player may change it meanwhile.
  const bool haveBonus = round.hasWonFeature(), isAllPlate = !result().ap_list.empty(), isBig = bar.CheckWinOver30();
  const bool onlyLines = !haveBonus && !isAllPlate;
  bar.ResetHaveSkipRunTotalWinTween();
  round.setSkippable(onlyLines && !isBig && !bar.isAuto());
  round.offerStop(haveBonus);
  co_await nextFrame();

  // Single lines are left out just for plain line wins in faster auto-spin. A big win there skips
  // `GodSpeedAniShow` as well and goes straight to `PlayWinAni`.
  if (!onlyLines || !bar.isAuto() || bar.IsNormalAuto()) {
    co_await LineAniShow(!haveBonus && !isBig);
  } else if (!isBig) {
    scene().show().GodSpeedAniShow();
    co_await nextFrame();
  }
  if (isAllPlate) co_await APPerform();
  else co_await PlayWinAni();

  // With a bonus to come the step ends here, even for a big win.
  if (haveBonus) co_return;
  if (isBig) co_await bigWin_->BigWinShow();
  else if (isAllPlate && !isRoundOver()) round.endUnreportedShow();
  else if (isRoundOver()) co_await showLinesUntilTaken();
}

Routine SHG_LineShow::LineAniShow(bool mayStop) {
  SlotButtonController& bar = scene().bar();
  const bool isAllPlate = !result().ap_list.empty();
  double newWinValue = 0;
  for (const SlotData::Prize& prize : result().prize_list) {
    // The whole plate's own prize has no line, so it ends the single lines, as does the end of the
    // round on a whole plate.
    if (prize.type == allPlatePrize || (isAllPlate && isRoundOver())) co_return;
    showLine(prize);
    scene().sounds().playEffect("line");
    // In auto-spin the show may be skipped from the first line on; by hand the stop is reported
    // instead.
    if (mayStop && bar.isAuto()) scene().round().setSkippable(true);
    else if (mayStop && !isAllPlate) bar.ClickStopEvent(StopType::NORMAL);
    // Wins of 10, 5 and 20 show 10, 15 and 35. The part that follows sets the total to `addWin`,
    // which also covers lines that were not shown.
    bar.SetTotalWin(newWinValue += prize.final_win);
    co_await nextFrame();
    co_await scene().clips().play("line");
  }
}

// This loop has no end of its own; it runs until the routine is ended from outside.
Routine SHG_LineShow::showLinesUntilTaken() {
  const std::vector<SlotData::Prize>& prizes = result().prize_list;
  for (std::size_t turn = 0;; ++turn) {
    // Several prizes take turns, three of them as 0, 1, 2, 0. A single one is lit once and kept
    // playing, not closed and lit again.
    if (turn == 0 || prizes.size() > 1) showLine(prizes[turn % prizes.size()]);
    if (prizes.size() == 1) scene().highlights().playOn();
    co_await scene().clips().play("line");
  }
}

void SHG_LineShow::showLine(const SlotData::Prize& prize) {
  Highlights& highlights = scene().highlights();
  highlights.close();
  highlights.showLine(prize);
  highlights.showCells(prize);
  highlights.showAmountOf(prize);
}

Routine SHG_LineShow::PlayWinAni() {
  Highlights& highlights = scene().highlights();
  highlights.close();
  for (const SlotData::Prize& prize : result().prize_list) {
    // Before a bonus just the cells are lit, without their lines.
    if (!scene().round().hasWonFeature()) highlights.showLine(prize);
    highlights.showCells(prize);
  }
  scene().bar().SetTotalWin(result().addWin);
  // The last prize chooses the sound: a `count` of 2 plays "win_3".
  scene().sounds().playEffect("win_" + std::to_string(result().prize_list.back().count + 1));
  co_await scene().clips().play("allWins");
}

// ---- the whole plate

Routine SHG_LineShow::APPerform() {
  Highlights& highlights = scene().highlights();
  // The caller has checked that `ap_list` is not empty.
  const SlotData::Prize& prize = result().ap_list.front();
  const double ap_nowWin = result().addWin;
  scene().bar().SetTotalWin(ap_nowWin);
  scene().sounds().playEffect("win_5");
  highlights.close();
  highlights.showCells(prize);
  co_await scene().clips().play("showFrame");

  scene().round().setSkippable(false);
  scene().sounds().playEffect("all_plate");
  highlights.showWholePlate(prize.item);
  co_await scene().clips().play("allPlateCaption");

  Over8CheckWinType(ap_nowWin);
  winValueOver8_->node().show();
  // The number runs from the win down to zero.
  winValueOver8_->StartValue(ap_nowWin, 0.0, ap_run_time, "N0", {});
  // A stop may cut this wait short; the clean-up below follows in either case.
  co_await scene().round().waitUnlessStopped(ap_run_time);
  closeWinValue();
  highlights.fadeWholePlate();
  scene().OnCloseEffect();
}

// As in a replay, it offers no picture to share.
void SHG_LineShow::Over8CheckWinType(double win) {
  const SlotButtonController& bar = scene().bar();
  EffectManager& effect = *scene().effect;
  // The highest step is asked first, since a larger win passes the lower tests too. A win of 60
  // times the bet gets the mega win; one that passes no test gets no effect.
  if (bar.CheckWinOver100()) effect.StartSuperWin(win, ap_run_time, true);
  else if (bar.CheckWinOver50()) effect.StartMegaWin(win, ap_run_time, true);
  else if (bar.CheckWinOver15()) effect.StartBigWin(win, ap_run_time, true);
  else if (bar.CheckWinOver8()) effect.StartMediWin(win, ap_run_time, true);
}

// Called at the end of `APPerform` and whenever the show closes, so also when no number is
// running.
void SHG_LineShow::closeWinValue() {
  winValueOver8_->StopValue();
  winValueOver8_->node().hide();
}
