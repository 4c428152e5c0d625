/*
 * Shows the card with the whole win at the end of a round and holds the round open until the count
 * is over. goOn() raises the card, asks the round to announce the total and waits for skipCount().
 * The phase guards this: goesOn() needs Ahead, the label follows the bar while Counting, and
 * Counted fixes the amount. leave() brings back Ahead, so the card can come again in a later
 * round.
 */
#include "slot_games/bsfk/total_win.h"

#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "shell/numbers/tween_run_num.h"
#include "slot/bar/bar_win.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/show_clips.h"
#include "slot/kit/show/win_show.h"

void BSFK_TotalWin::describe(ClassTable<BSFK_TotalWin>& table) {
  table.field("totalWinPlate", &BSFK_TotalWin::totalWinPlate_)
      .field("totalWinLabel", &BSFK_TotalWin::totalWinLabel_)
      .field("audioLessVolume", &BSFK_TotalWin::audioLessVolume_);
}

void BSFK_TotalWin::Install(SlotScene& scene) {
  scene_ = &scene;
  scene.bar().win->runningTotal().onValueChange.add(*this, [this](const std::string& text) {
    // Once the phase is Counted, later changes of the bar's total no longer overwrite the final
    // amount.
    if (phase_ == Phase::Counting) totalWinLabel_->setText(text);
  });
  scene.round().reports.add(*this, [this](const RoundReport& report) {
    if (report.state == BarState::CAN_SKIP_TAKE) scene_->sounds().lowerMusic(1);
    if (report.state == BarState::IDLE) leave();
  });
  scene.show().closes.add(*this, [this] {
    // A gamble takes the card away at once, without the fade of leave().
    if (scene_->bar().state() == BarState::GAMBLE) totalWinPlate_->hide();
  });
}

void BSFK_TotalWin::leave() {
  constexpr double fadeSeconds = 0.25;
  phase_ = Phase::Ahead;
  scene_->sounds().lowerMusic(1);
  // The node is hidden only when the fade has ended, or it would vanish at the first frame.
  TweenAlpha::begin(*totalWinPlate_, 0, fadeSeconds).end.code = [this] { totalWinPlate_->hide(); };
}

void BSFK_TotalWin::reset() {
  leave();
  // leave() alone would keep the card in view for the quarter second of its fade.
  totalWinPlate_->hide();
}

bool BSFK_TotalWin::goesOn() const {
  return phase_ == Phase::Ahead && !scene_->data().haveJpPrize && scene_->spin().slotdata.totalWin > 0;
}

// Fast play asks for the skip before the announcement returns. The card is then given a moment to be seen.
Routine BSFK_TotalWin::goOn() {
  const SlotData& result = scene_->spin().slotdata;
  // At god speed the card starts with the final amount; otherwise it starts at 0 and follows the
  // bar.
  phase_ = scene_->bar().GodSpeed() ? Phase::Counted : Phase::Counting;
  totalWinLabel_->setText(BarPart::money(phase_ == Phase::Counted ? result.addWin : 0));
  // Clears the hiding step that leave() hangs on its fade, which could otherwise hide the card
  // just raised.
  TweenAlpha::begin(*totalWinPlate_, 1, 0).end.code = nullptr;
  totalWinPlate_->show();
  scene_->sounds().lowerMusic(audioLessVolume_);
  // Must come before the announcement: skipCount() may run inside that call, and clearing the flag
  // afterwards would leave the wait below without an end.
  isStopped_ = false;
  scene_->round().announceTotal(result.totalWin);
  if (isStopped_) co_await scene_->clips().play("skipTotal");
  else co_await until([this] { return isStopped_; });
  scene_->round().featureOver();
}

void BSFK_TotalWin::skipCount() {
  isStopped_ = true;
  phase_ = Phase::Counted;
  totalWinLabel_->setText(BarPart::money(scene_->spin().slotdata.addWin));
}
