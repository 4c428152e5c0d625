/*
 * Turns taps on areas, chips and buttons into calls on the slip and the session, and sets buttons,
 * labels and board to match. Two flags steer it: beginRound sets takesBets_, openBetting copies it
 * to isOpen_, and closeBetting and endRound clear both. Chips are laid through take, a bet goes
 * out through sendBet, and its answer comes back through onBetCallback, which either shows it as
 * placed or frees the buttons again. install has to come first, since the rest uses the references
 * it stores.
 */
#include "table_games/dice/dice_controls.h"

#include "engine/text/label.h"
#include "engine/text/roll_number.h"
#include "shell/common/common_manager.h"
#include "shell/windows/window_manager.h"
#include "table_games/dice/chip_payout.h"
#include "table_games/dice/dice_texts.h"
#include "table_games/dice/pay_board.h"
#include "table_games/kit/button_bar.h"
#include "table_games/kit/chip_bar.h"
#include "table_games/kit/state_labels.h"
#include "table_games/kit/table_scene.h"
#include "table_games/kit/table_texts.h"

using enum ButtonBar::State;
using Refusal = BetSlip::Refusal;

namespace {

std::string orTableFormat(const std::string& format) {
  return format.empty() ? common().getPluginGameValueFormat() : format;
}

}  // namespace

void DiceControls::describe(ClassTable<DiceControls>& table) {
  table.field("bottomBtnUI", &DiceControls::bottomBtnUI_)
      .field("betCoinUI", &DiceControls::betCoinUI_)
      .field("stateUI", &DiceControls::stateUI_)
      .field("confirmPulse", &DiceControls::confirmPulse_)
      .field("totalBet_lab", &DiceControls::totalBet_lab_)
      .field("totalWin_lab", &DiceControls::totalWin_lab_)
      .field("playerCount_lab", &DiceControls::playerCount_lab_)
      .field("totalBetFormat", &DiceControls::totalBetFormat_)
      .field("runningWinFormat", &DiceControls::runningWinFormat_)
      .field("betSound", &DiceControls::betSound_);
}

void DiceControls::install(TableScene& scene, DiceSession& session, ChipPayout& chips) {
  scene_ = scene;
  session_ = session;
  chips_ = chips;
  chips.board().clickPayAreaEvent = [this](int area) { clickPayAreaEvent(area); };
  betCoinUI_->onClickBetCoin = [this](int index) { slip().chooseChip(index); };
  bar().on("start_btn", [this] {
    // After a sent bet onBetCallback releases the bar; when nothing was sent, that has to happen
    // here.
    if (!sendBet()) bar().release();
  });
  bar().on("clean_btn", [this] { onCleanTable(); });
  bar().on("lastBet_btn", [this] {
    const bool hasLast = slip().lastTotal() > 0;
    // Without a last bet the verdict is made up here, so that the player is shown the bet_305
    // message and repeat isn't called.
    take(hasLast ? slip().repeat(session_->player.gold) : BetSlip::Verdict{Refusal::BelowTotal});
  });
  bar().on("double_btn", [this] { take(slip().doubleUp(session_->player.gold)); });
  bar().on("auto_btn", [this] { onOpenAuto(); });
  bar().on("stopAuto_btn", [this] { onStopAuto(); });
  session.onBetCallback = [this](int code, const JSON& reply) { onBetCallback(code, reply); };
  session.onBetRefused = [this](BetSlip::Verdict verdict) { onBetRefused(verdict); };
  session.onPlayerCount = [this](int count) { setPlayerCount(count); };
}

// ---- the course of a round

void DiceControls::enterTable() {
  endRound();
  if (session_->checkPlayerCanBet()) offerChips();
}

void DiceControls::offerChips() {
  if (!betCoinUI_->Init(slip().limits().chips, slip().chosenChip())) session_->onShowErrorMsg("the chips don't fit");
}

void DiceControls::admit() {
  offerChips();
  // He may be admitted in the middle of a round. If betting is closed, lockAreas still has to run,
  // because it chooses between WAIT_START and LOCK by whether he may bet.
  if (isOpen_) setTableBetState();
  else lockAreas();
}

void DiceControls::beginRound() {
  // endRound clears takesBets_, so the flag can only be set after it.
  endRound();
  takesBets_ = true;
  showSlip();
  if (slip().acceptedTotal() > 0) onBetDone();
  else if (!bar().isAuto()) scene_->setPositionTable();
}

void DiceControls::openBetting() {
  // Copying the flag keeps betting shut if no round has begun or if its betting has been closed
  // already.
  isOpen_ = takesBets_;
  if (isOpen_) setTableBetState();
}

void DiceControls::setTableBetState() {
  if (!session_->checkPlayerCanBet()) return;
  // The order of the cases matters. An accepted bet settles the round, as there is only one, and
  // auto-bet has to act before the board is opened for taps.
  if (slip().acceptedTotal() > 0) {
    scene_->showMoney();
    return onBetDone();
  }
  if (bar().isAuto()) return onOpenAuto();
  chips_->board().resetArea(true);
  stateUI().setBetState(StateLabels::Bet::Open);
  betCoinUI_->openBetCoin();
  bar().setState(slip().total() > 0 ? IDLE_HAVEBET : IDLE);
}

// Chips that were never sent leave the board, so that nobody takes them for a bet.
void DiceControls::closeBetting() {
  takesBets_ = isOpen_ = false;
  session_->lapseBet();
  slip().clear();
  showSlip();
  lockAreas();
}

void DiceControls::lockAreas() {
  chips_->board().resetArea(false);
  betCoinUI_->closeBetCoin();
  confirmPulse_->hide();
  bar().setState(session_->checkPlayerCanBet() ? WAIT_START : LOCK);
  onAreasLocked();
}

void DiceControls::endRound() {
  takesBets_ = isOpen_ = false;
  lockAreas();
  // lockAreas has just set WAIT_START for a player who may bet, so CLOSE must come after it. One
  // who may not bet keeps LOCK.
  if (session_->checkPlayerCanBet()) bar().setState(CLOSE);
  totalBet_lab_->setText(formatNumber(0, orTableFormat(totalBetFormat_)));
  showTotalWin(0);
}

void DiceControls::leaveTable() {
  endRound();
  bar().setAuto(false);
  bar().release();
}

void DiceControls::showLoadedBet() {
  if (!takesBets_) return;
  showSlip();
  // Before betting opens, only an accepted bet changes the state. Without one, that is left to
  // openBetting.
  if (isOpen_ || slip().acceptedTotal() > 0) setTableBetState();
}

// ---- placing chips

void DiceControls::showSlip() {
  chips_->showOwnBet();
  totalBet_lab_->setText(formatNumber(slip().total(), orTableFormat(totalBetFormat_)));
}

void DiceControls::clickPayAreaEvent(int area) {
  if (!bar().isAuto()) take(slip().add(area, session_->player.gold));
}

std::string DiceControls::reasonOf(BetSlip::Verdict verdict) const {
  const BetLimits::Range range = slip().range(verdict.area);
  switch (verdict.refusal) {
    case Refusal::BelowTotal: return diceTexts().format("bet_305", slip().range(0).min);
    case Refusal::AboveArea:
    case Refusal::BelowArea: return diceTexts().format("bet_306", range.min, range.max);
    case Refusal::AboveTotal: return diceTexts().format("bet_309", slip().limits().maxTotal);
    case Refusal::NoGold: return diceTexts().message("bet_307");
    case Refusal::Excluded: return diceTexts().message("bet_310");
    default: return "";
  }
}

bool DiceControls::take(BetSlip::Verdict verdict) {
  // The text and the verdict are tested apart: a refusal for which reasonOf has no text still ends
  // below, only without a prompt.
  if (const std::string reason = reasonOf(verdict); !reason.empty()) WindowManager::Prompt(reason);
  if (!verdict) return false;
  scene_->playSE(betSound_);
  showSlip();
  if (!bar().isAuto()) bar().setState(IDLE_HAVEBET);
  return true;
}

void DiceControls::onCleanTable() {
  slip().clear();
  showSlip();
  bar().setState(IDLE);
}

// ---- sending them

bool DiceControls::sendBet() {
  const bool isSent = session_->betTable();
  if (isSent) scene_->setPositionPlaying();
  return isSent;
}

// Its round is over, or it has never gone out. There may be a new one already.
void DiceControls::forgetBet() {
  // When the answer to an old bet arrives, a newer one may be under way or accepted, and its
  // buttons must not be released by that answer.
  if (hasBet()) return;
  bar().release();
  if (bar().isAuto()) return;
  scene_->setPositionTable();
  if (isOpen_ && slip().placedTotal() == 0) bar().setState(IDLE);
}

// It may come when the dice are open already, or later.
void DiceControls::onBetCallback(int code, const JSON& reply) {
  if (code == DiceSession::TooLate) tellTooLate();
  if (code != 0) {
    showSlip();
    return forgetBet();
  }
  session_->readAcceptedBet(reply);
  bar().release();
  showSlip();
  scene_->showStakePaid(reply);
  // If betting is over by now, the areas have been locked already, so a late answer only raises
  // the hook.
  if (takesBets_) onBetDone();
  else onBetStands();
}

void DiceControls::onBetRefused(BetSlip::Verdict verdict) {
  if (const std::string reason = reasonOf(verdict); !reason.empty()) WindowManager::Alert(reason);
  // With auto left on, setTableBetState could run into the same refusal each time betting opens.
  if (bar().isAuto()) onStopAuto();
}

void DiceControls::onBetDone() {
  scene_->setPositionPlaying();
  stateUI().setBetState(StateLabels::Bet::Placed);
  lockAreas();
  onBetStands();
}

void DiceControls::remind(int secondsLeft) {
  constexpr int lastSeconds = 5;
  // So 5 down to 0 are urgent, while 6 and any negative count are not.
  const bool isUrgent = secondsLeft >= 0 && secondsLeft <= lastSeconds;
  confirmPulse_->setShown(isUrgent && isOpen_ && !bar().isAuto() && slip().placedTotal() > 0);
}

// ---- auto-bet: what lies on the board, or else the last bet

void DiceControls::onOpenAuto() {
  // Set before the checks, so that auto stays on even if this round takes no bet any more;
  // setTableBetState calls this method again when the next betting opens.
  bar().setAuto(true);
  if (!takesBets_ || hasBet()) return;
  if (slip().placedTotal() == 0) {
    // onBetRefused switches auto off as well, so this way out needs no onStopAuto of its own.
    if (slip().lastTotal() == 0) return onBetRefused({Refusal::BelowTotal});
    if (!take(slip().repeat(session_->player.gold))) return onStopAuto();
  }
  stateUI().setBetState(StateLabels::Bet::Placed);
  sendBet();
}

void DiceControls::onStopAuto() {
  // This has to precede setTableBetState, which would otherwise go straight back to onOpenAuto.
  bar().setAuto(false);
  session_->recallBet();
  if (!takesBets_ || hasBet()) return;
  scene_->setPositionTable();
  setTableBetState();
}

// ---- the sums

void DiceControls::showTotalWin(double win) {
  // A count down to zero may still be running and would overwrite the sum written next.
  totalWin_lab_->stop();
  totalWin_lab_->write(tableMoney(win));
}

void DiceControls::runTotalWinToZero(double win, double seconds) {
  totalWin_lab_->start({.from = win, .to = 0, .seconds = seconds, .format = orTableFormat(runningWinFormat_)});
}

void DiceControls::setPlayerCount(int count) { playerCount_lab_->setText(std::to_string(count)); }
