/*
 * Stages a win by driving pay board, state bar, card frame and sounds together. A round goes from
 * onDeal, which marks the pay row, through one of the two present methods to onTake, and `clear`
 * puts all of it back to idle. The type of the hand decides how long the show is and which tune it
 * ends with.
 */
#include "slot_games/att/check_win.h"

#include "engine/engine.h"
#include "engine/sound/sound_source.h"
#include "engine/text/label.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/poker/poker_table.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/show_clips.h"
#include "slot_games/att/pay_board.h"
#include "slot_games/att/scene.h"
#include "slot_games/att/state_bar.h"

using State = ATT_StateBarController;

void ATT_Main_CheckWin::describe(ClassTable<ATT_Main_CheckWin>& table) {
  using Self = ATT_Main_CheckWin;
  table.base<PokerShow>()
      .field("startLogo", &Self::startLogo_)
      .field("winFrame", &Self::winFrame_)
      .field("bigHand", &Self::bigHand_)
      .field("bigHandName", &Self::bigHandName_)
      .field("winMusic", &Self::winMusic_)
      .field("normalFrame", &Self::normalFrame_)
      .field("specialFrame", &Self::specialFrame_);
}

// The cast throws if this component is used in a scene of another type.
ATT_SSManager& ATT_Main_CheckWin::machine() const { return dynamic_cast<ATT_SSManager&>(scene()); }

void ATT_Main_CheckWin::reset() {
  clear();
  startLogo_->show();
}

void ATT_Main_CheckWin::betChanged(int) { machine().holdCard->ChangeBetLevel(scene().bar().totalbet()); }

void ATT_Main_CheckWin::onDeal() {
  startLogo_->hide();
  // The deal's reply must have been read by now: the jackpots come from it, and so does the row
  // that markRow lights.
  machine().holdCard->SetMJP(machine().reply().mJP);
  machine().holdCard->markRow();
  machine().stateBar->SetState(State::Dealt);
}

// The tune and the result wait for the wave of the cards and, with a big hand, for its clip too.
// Hence the fanfare and the tune don't overlap the other way round.
Routine ATT_Main_CheckWin::present() {
  const bool isBig = poker::isBigPrize(handType());
  machine().stateBar->SetState(State::Won);
  machine().holdCard->showWin(handType());
  game().table().frameHand(isBig ? specialFrame_ : normalFrame_, false);
  winFrame_->show();
  co_await game().table().wave();
  if (isBig) {
    bigHandName_->setText(game().cards().nameOf(handType()));
    bigHand_->show();
    scene().sounds().playEffect("celebrate");
    co_await scene().clips().play("bigHand");
    bigHand_->hide();
  }
  playTune(isBig ? "big_tune" : "win_tune");
  showResult();
}

void ATT_Main_CheckWin::presentWithoutHand() {
  const bool isJackpotAlone = scene().data().haveJpPrize;
  // A jackpot without a winning hand sets all prizes of the board to 0. Any other win without a
  // hand leaves the board as it is.
  machine().stateBar->SetState(isJackpotAlone ? State::Nothing : State::Won);
  if (isJackpotAlone) machine().holdCard->showWin(poker::NoHand);
}

void ATT_Main_CheckWin::playTune(const std::string& name) {
  winMusic_->setClip(engine().sounds().find(name, node().bundle()));
  winMusic_->play();
}

void ATT_Main_CheckWin::onTake() {
  machine().stateBar->SetState(State::Taking);
  // The tune of a big hand is left running here; leaveForOtherGame ends it, at the latest by way
  // of `clear`.
  if (!poker::isBigPrize(handType())) winMusic_->stop();
}

// Board and state bar keep what they show, since only `clear` resets them.
void ATT_Main_CheckWin::leaveForOtherGame() {
  winMusic_->stop();
  winFrame_->hide();
  hideResult();
}

void ATT_Main_CheckWin::clear() {
  leaveForOtherGame();
  bigHand_->hide();
  machine().holdCard->clear();
  machine().stateBar->SetState(State::Idle);
}
