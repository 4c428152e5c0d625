// The control bar's share of a round: what it does at each state that is reported.
#include "engine/base/owned.h"
#include "engine/drawing/view.h"
#include "engine/engine.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "shell/root/idle_watch.h"
#include "shell/root/navigation.h"
#include "slot/bar/bar_bet.h"
#include "slot/bar/bar_buttons.h"
#include "slot/bar/bar_replay.h"
#include "slot/bar/bar_win.h"
#include "slot/bar/slot_button_auto.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/bar/slot_button_reconnect_ui.h"
#include "slot/bar/spin_road.h"
#include "slot/bar/win_marquee.h"

namespace {

constexpr int everyNCountsGC = 200;  // spins between two clean-ups of the memory
constexpr int overStar5 = 300;       // times the bet: the lobby hears of such a win
constexpr int interfaceLayer = 5, animationLayer = 9;

enum Message { ready = 0, goodLuck = 1, takeOrGamble = 2, takeOnly = 4 };

}  // namespace

// A report that repeats the current state is dropped. The flags are copied to reported_ before the
// work starts, because the work may notify further states from inside, and those overwrite spin_.
void SlotButtonController::Notify(const RoundReport& report) {
  if (!takeReport(report)) return;
  reported_ = spin_;
  work(report);
}

// A state that the bar sets by itself brings no flags: spin_ gets the defaults, while reported_
// keeps those of the last full report.
void SlotButtonController::Notify(BarState state) {
  const RoundReport own{.state = state, .slotType = spin_.slotType};
  if (takeReport(own)) work(own);
}

// Takes the flags from reported_, since a START_TAKE set by the bar itself has overwritten those
// in spin_. No totals are passed: onFinish works with the ones that spin_ still holds.
void SlotButtonController::NoWinSetStateFinish() {
  Notify({.state = BarState::FINISH,
          .slotType = spin_.slotType,
          .haveFree = reported_.isFree,
          .haveBonus = reported_.isBonus,
          .haveJP = reported_.isJP});
}

// Takes over state and flags. False for a report that counts for nothing.
bool SlotButtonController::takeReport(const RoundReport& report) {
  // Stands before the check for a repeat, so a report of IDLE sends it even when the bar is idle
  // already.
  if (report.state == BarState::IDLE) topUI().sendTopEventMarquee();
  if (report.state == state_) return false;
  state_ = report.state;
  spin_.slotType = report.slotType;
  spin_.isFree = report.haveFree;
  spin_.isBonus = report.haveBonus;
  spin_.isJP = report.haveJP;
  holdMarquee(state_ == BarState::START_ROLL || state_ == BarState::CAN_SKIP_ROLL || state_ == BarState::AFTER_ROLL);
  return true;
}

void SlotButtonController::work(const RoundReport& report) {
  switch (state_) {
    using enum BarState;
    case IDLE: return onIdle();
    case START_SPIN: return onStartSpin();
    case START_ROLL: return onStartRoll(report);
    case CAN_SKIP_ROLL: return onCanSkipRoll(report);
    case AFTER_ROLL: return onAfterRoll();
    case START_ANI: return onStartAni(report);
    case CAN_SKIP_ANI: return onCanSkipAni(report);
    case AFTER_ANI: return onAfterAni();
    case GAME_END: return onGameEnd(report);
    case START_TAKE: return onStartTake();
    case FINISH: return onFinish();
    // These states have no step here, but they are still taken over as state_, and clicks depend
    // on that: ClickTakeEvent looks for CAN_SKIP_TAKE.
    case NONE:
    case CAN_SKIP_TAKE:
    case GAMBLE: return;
  }
}

void SlotButtonController::readTotals(const RoundReport& report) {
  spin_.totalwin = report.totalWin;
  spin_.basewin = report.baseWin;
  spin_.totalwin_str = report.totalWinSTR;
}

// ---- from rest to the reply

void SlotButtonController::onIdle() {
  if (!spin_.isFeature()) autoSpin().addAutoCount();
  if (!global().QOR->isLogin) stopPlayingByItself();
  showLayers(false);
  setBtnState(state_);
  OnCloseEffect();
  road->showLevelUp();
  // Automatic play starts the next spin from inside this step, so the ready message and the idle
  // position are left out. The idle watch is reset because such a spin comes without a touch of
  // the player.
  if (getNowPlayType() != PlayType::NORMAL) {
    global().idle.resetIdle();
    return startSpin();
  }
  SetMsgLab(ready);
  setPosition(NOWSTATE::MAC_IDLE, User::USERSTATE::SLOT_MAC);
}

// Who watches a replay has no seat, and so no credit that the top bar could show.
void SlotButtonController::setPosition(NOWSTATE position, UserService::USERSTATE state) const {
  global().navigation.SetNowPosition(position);
  if (!isReplay) user().setUserState(state, game.game_id);
}

void SlotButtonController::startSpin() {
  if (!global().QOR->isLogin) return stopPlayingByItself();
  // The state must leave IDLE before the request goes out. A refusal ends in Notify(IDLE), which
  // would be dropped as a repeat if the bar were still idle.
  Notify(BarState::START_SPIN);
  if (!isAuto()) SetMsgLab(goodLuck);
  if (isReplay) replay_->spin();
  else road->spin();
}

void SlotButtonController::onStartSpin() {
  setPosition(NOWSTATE::MAC_PLAY, User::USERSTATE::SLOT_MAC_PLAYING);
  win->beginSpin();
  reconnectUI->Close();
  game.beforeStartBtnMoveOut();
  setBtnState(state_);
  if (spin_.isFeature()) return;
  if (autoSpin().maxCount() > 0) SetMsgLab(Counted::AutoSpins, autoSpin().nowCount(), autoSpin().maxCount());
  else SetMsgLab(getNowPlayType() == PlayType::NORMAL ? "" : msg_json.message("autoType_msg"));
}

// ---- the roll

void SlotButtonController::onStartRoll(const RoundReport& report) {
  ++cleanUpCount_;
  // The totals are taken as the reels start: onAfterRoll must tell a loss from a win, and it does
  // not read its own report.
  readTotals(report);
  win->stop();
  OnCloseEffect();
  showLayers(true);
}

void SlotButtonController::onCanSkipRoll(const RoundReport& report) {
  const bool maySkip = !spin_.isFeature() && !report.isTP && !report.dontSkipMe;
  if (maySkip && GodSpeed()) ClickStopEvent(StopType::SKIP);
}

void SlotButtonController::onAfterRoll() {
  spin_.isCustomStop = game.CustomAutoStopEvent();
  // A loss has no show and no take, so its closing work is done here. A win has the same work done
  // in onAfterAni, onGameEnd and onFinish, and onFinish returns early for a loss.
  if (!spin_.isLoss()) return;
  checkCleanUp();
  checkAutoState();
  road->writeHistory();
  if (infoIsOpen) game.OnInfo(InfoRequest::RefreshOpen, state_, {});
}

// ---- the win show

void SlotButtonController::onStartAni(const RoundReport& report) {
  global().idle.resetIdle();
  readTotals(report);
  startRunTotalWinTween(spin_.basewin, spin_.totalwin, [this] { ClickStopEvent(StopType::NORMAL); });
}

void SlotButtonController::onCanSkipAni(const RoundReport& report) {
  const bool isByHand = getNowPlayType() == PlayType::NORMAL;
  if (!spin_.isFeature()) {
    if (!isByHand) readTotals(report);
    // dontSkipMe binds automatic play only: by hand, a small win is still skipped at a fast speed.
    const bool isForbidden = !isByHand && report.dontSkipMe;
    const bool skipsSmallWins = GodSpeed() || FastSpeed() || game.under8Skip;
    if (skipsSmallWins && !isForbidden && !CheckWinOver8()) return ClickStopEvent(StopType::SKIP);
  }
  if (!win->skipsBigWin()) return;
  win->wait(autoSkipBigWinWaitTime_, [this] {
    ClickStopEvent(StopType::PLAYER);
    CleanEquationLab();
  });
}

void SlotButtonController::onAfterAni() {
  checkCleanUp();
  StopSE();
}

void SlotButtonController::ClickStopEvent(StopType type) {
  if (state_ == BarState::AFTER_ROLL) return game.OnStopAfterRoll();
  if (state_ != BarState::CAN_SKIP_ROLL && state_ != BarState::CAN_SKIP_ANI) return;
  const StopRequest stop{state_, type, CheckWinOver8()};
  if (state_ == BarState::CAN_SKIP_ANI) win->skipCountUp();
  game.OnStop(stop);
}

// ---- the take

void SlotButtonController::onGameEnd(const RoundReport& report) {
  spin_.isCustomStop = game.CustomAutoStopEvent();
  if (!spin_.isLoss()) checkAutoState();
  waitTakeEvent(true, report);
}

// Runs twice for a jackpot that the game shows itself: first with checkJP true, which hands over
// and returns, then from the exit with false, which goes on to the take. haveJP stays set both
// times, so no gamble is offered.
void SlotButtonController::waitTakeEvent(bool checkJP, const RoundReport& report) {
  const bool canGamble = !report.haveJP;
  readTotals(report);
  road->hadJackpot = report.haveJP;
  checkCleanUp();
  if (report.haveJP && checkJP && game.OnJpInit) return handOverJackpot(report);

  SetTotalWin(spin_.totalwin_str);
  if (isReplay) return game.onReplayDone();
  if (spin_.isFeature()) return;
  if (getNowPlayType() != PlayType::NORMAL) return Notify(BarState::START_TAKE);

  const double limit = global().QOR->rooms.returnNowRatio(slot().gambleMaxBet, user().room, 2);
  // The win is multiplied by the unit value before it is compared. With a unit value of 0.1 and a
  // limit of 100, a win of 999 gives 99.9 and may be gambled; 1000 gives 100 and may not.
  const bool isBelowLimit = spin_.totalwin > 0 && spin_.totalwin * bet->unitValue() < limit;
  const bool offersGamble = canGamble && game.OnGamble && isBelowLimit;
  SetMsgLab(offersGamble ? takeOrGamble : takeOnly);
  setBtnState(state_);
  if (offersGamble) ShowGambleBtn();
}

void SlotButtonController::handOverJackpot(const RoundReport& report) {
  win->stop();
  SetTotalWin(spin_.basewin);
  // A copy, because the exit may run when the caller's report is gone. It also does nothing once
  // the bar has left GAME_END, so a late exit cannot start a second take.
  RoundReport shown = report;
  shown.totalWin = shown.baseWin = report.finalJPwin;
  shown.totalWinSTR = report.finalJPwinSTR;
  const auto exit = [this, shown] {
    if (state_ == BarState::GAME_END) waitTakeEvent(false, shown);
  };
  game.OnJpInit(report.jpInitData, owned(seat(), exit));
}

void SlotButtonController::ClickTakeEvent() {
  if (state_ == BarState::CAN_SKIP_TAKE) OnCanSkipTake();
  else if (waitsForTake()) Notify(BarState::START_TAKE);
}

bool SlotButtonController::waitsForTake() const {
  return state_ == BarState::GAME_END && buttons->phase() == BarButtons::Phase::Take && !isReplay;
}

void SlotButtonController::onStartTake() {
  setBtnState(state_);
  game.OnTake();
  // OnTake may itself move the round on, for instance to FINISH. Then the amounts must not start
  // to run after it.
  if (state_ != BarState::START_TAKE && state_ != BarState::CAN_SKIP_TAKE) return;
  win->take(spin_.basewin, spin_.totalwin, [this] { game.SetStateFinish(); });
}

void SlotButtonController::OnCanSkipTake() {
  win->cutTake();
  game.SetStateFinish();
}

// ---- the end

void SlotButtonController::onFinish() {
  spin_.isCustomStop = game.CustomAutoStopEvent();
  if (spin_.isLoss()) return;
  const EgoData& best = user().egoData;
  const bool isAmongBest = !best.strategy.empty() && reaches(spin_.totalwin, nowSpinTotalBet(), best.minMultiple);
  // writeHistory has to stand first: behind isAmongBest, the short circuit would skip the history
  // line of an ordinary win. It gives false once the line is written, so the prompt does not
  // repeat.
  if (road->writeHistory() && isAmongBest) BarPart::prompt(msg_json.message("ego_msg"));
  checkAutoState();

  const bool changesFigures = infoIsOpen || FinalWinOnOver50() || spin_.isFree || spin_.isBonus;
  // Both ways lead to OnFinishCall: at once when no figure needs a refresh, else when the game
  // reports that its information is up to date.
  if (!game.OnInfo || !(changesFigures || game.CustomInfoUpdate())) return OnFinishCall();
  const InfoRequest refresh = infoIsOpen ? InfoRequest::RefreshOpen : InfoRequest::Refresh;
  game.OnInfo(refresh, state_, owned(seat(), [this] { OnFinishCall(); }));
}

void SlotButtonController::OnFinishCall() {
  win->stop();
  topUI().refreshMoney();
  SetTotalWin(0);
  // Fractions do not help a win over a threshold: with a bet of 10, a win of 2999.6 becomes 2999
  // and stays below the 3000 that overStar5 asks for.
  const double finalWin = std::floor(spin_.totalwin);
  if (reaches(finalWin, nowSpinTotalBet(), overStar5)) global().navigation.over300 = true;
  // Must come before announce, which reads the highest level from win.
  win->raise(game.levels.of(finalWin, nowSpinTotalBet()));
  road->announce();
  game.OnFinish();
}

// ---- along the way

void SlotButtonController::checkAutoState() {
  const bool wasAuto = isAuto();
  autoSpin().CheckAutoState(
      {spin_.totalwin, nowSpinTotalBet(), spin_.isFree, spin_.isBonus, spin_.isJP, spin_.isCustomStop}, state_);
  if (wasAuto && !isAuto()) buttons->refresh();
}

void SlotButtonController::checkCleanUp() {
  // The count grows with each roll, but the clean-up waits for one of the pauses that call this:
  // after the 200th roll it comes at the next such pause, not while the reels turn.
  if (cleanUpCount_ < everyNCountsGC) return;
  cleanUpCount_ = 0;
  engine().dropUnused();
}

void SlotButtonController::showLayers(bool withAnimations) {
  if (!game.camera) return;
  game.camera->setLayers(withAnimations ? std::vector{interfaceLayer, animationLayer} : std::vector{interfaceLayer});
}
