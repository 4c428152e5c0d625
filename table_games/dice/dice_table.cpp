/*
 * Turns the records of a round into what the player sees on the table. Records from an entry, a
 * sync or a push all go through `onReceiveRoundInfo` into the round machine, whose hooks lead back
 * here for betting, countdown, reveal and wait. A reveal then passes from step to step through
 * `result`: `onPayShow`, `onAfterPayShow`, and, after a win, `onWinBoardAnimationFinish`.
 * `onStateGetWait` ends the round on every one of these paths and reports to the session.
 * `install` has to run before anything else, since it sets the scene and session and creates the
 * machine.
 */
#include "table_games/dice/dice_table.h"

#include "engine/base/log.h"
#include "engine/text/label.h"
#include "lobby/top_bar/top_ui.h"
#include "table_games/dice/chip_payout.h"
#include "table_games/dice/dice_controls.h"
#include "table_games/dice/dice_shaker.h"
#include "table_games/dice/pay_board.h"
#include "table_games/kit/countdown.h"
#include "table_games/kit/state_labels.h"
#include "table_games/kit/table_scene.h"
#include "table_games/kit/table_texts.h"

void DiceTable::describe(ClassTable<DiceTable>& table) {
  table.field("btnManager", &DiceTable::btnManager_)
      .field("payCoinManager", &DiceTable::payCoinManager_)
      .field("modelManager", &DiceTable::modelManager)
      .field("counter", &DiceTable::counter_)
      .field("betHint_obj", &DiceTable::betHint_obj_)
      .field("winBoardUI", &DiceTable::winBoardUI_)
      .field("winValue_lab", &DiceTable::winValue_lab_)
      .field("bottomWinStateBg_obj", &DiceTable::bottomWinStateBg_obj_)
      .field("bottomWinState_lab", &DiceTable::bottomWinState_lab_)
      .field("stopBetOS_audio", &DiceTable::stopBetOS_audio_)
      .field("winSound", &DiceTable::winSound_)
      .field("chipRun_audio", &DiceTable::chipRun_audio_)
      .field("chipEnd_audio", &DiceTable::chipEnd_audio_)
      .field("assetRunTime", &DiceTable::assetRunTime_)
      .field("payShowWait", &DiceTable::payShowWait_)
      .field("waitNextTime", &DiceTable::waitNextTime_)
      .field("endDelayTime", &DiceTable::endDelayTime_)
      .operation("clickHistoryBtn", &DiceTable::clickHistoryBtn);
}

void DiceTable::install(TableScene& ownScene, DiceSession& ownSession) {
  scene = ownScene;
  session = ownSession;
  session->onReceiveRoundInfo = [this](const JSON& record) { onReceiveRoundInfo(Source::Push, record); };
  session->onReceiveBetInfo = [this](const JSON& push) { onReceiveBetInfo(push); };
  payCoinManager_->install(ownSession);
  controls().install(ownScene, ownSession, *payCoinManager_);
  wireMachine();

  const auto playSE = [this](const SoundPtr& sound) { scene->playSE(sound); };
  payCoinManager_->playSE = modelManager->playSE = counter_->playSE = playSE;
  // The betting hint is out of the way while the shaker is zoomed. After the shake it returns only
  // if the slip holds no accepted bet, and `onBetStands` hides it again.
  modelManager->onShakeZoomStartEvent = [this] { betHint_obj_->hide(); };
  modelManager->onShakeAniDoneEvent = [this] { betHint_obj_->setShown(session->slip.acceptedTotal() == 0); };
  modelManager->onOpenAniDone = [this] { onOpenAniDone(); };
  counter_->onCounterStartEvent = [this](int seconds) {
    if (seconds > 0) controls().openBetting();
  };
  controls().onBetStands = [this] {
    betHint_obj_->hide();
    showTableBets();
  };
  controls().stateUI().GetWaitTime = [this] { return machine_->returnCountDown(); };
  controls().stateUI().cleanWinState = [this] { bottomWinStateBg_obj_->hide(); };
}

void DiceTable::wireMachine() {
  // `machine_` is empty until this line, and other methods dereference it unchecked. It shares the
  // session's watch with `afterInRound`, so its phases and the delayed steps here belong to the
  // same round.
  RoundMachine& machine = machine_.emplace(session->clock, session->watch);
  machine.onReceiveRoundInfo = [this](const JSON& record) {
    if (record["state"].i() == 1) session->takeResultMoney(readResult(record).money);
  };
  machine.onWaitBet = [this](Source source, const JSON& record) { onWaitBet(source, record); };
  machine.onSetCounterLab = [this](int seconds) {
    counter_->setCounterLab(seconds);
    controls().remind(seconds);
  };
  machine.onCounterTimesUp = [this] { onCounterTimesUp(); };
  machine.onBetCounterDone = [this](bool fromRecconect) { onBetCounterDone(fromRecconect); };
  machine.onSetStartShow = [this](const JSON& record) { onSetStartShow(record); };
  // No result has been revealed on this path, so the label will say that the player waits for the
  // next round rather than that this one is finished.
  machine.onStateGetWait = [this](Source) { onStateGetWait(false); };
  machine.onStateShowLastInfo = [this] { onStateShowLastInfo(); };
}

// ---- what comes from the server

void DiceTable::initTableData(const JSON& status) {
  // The machine and the table are reset first, so that the status is judged as a fresh start and
  // nothing of a former table stays visible.
  machine_->Init();
  cleanTable();
  controls().enterTable();
  controls().setPlayerCount(status["curPlayer"].i());
  onReceiveRoundInfo(Source::Entry, status);
}

void DiceTable::onReceiveRoundInfo(Source source, const JSON& record) {
  // Once the scene is leaving, a record changes nothing, not even `keepData`, which the history
  // button hands on.
  if (scene->isLeaving()) return;
  keepData = record;
  keepRecord(source, record);
  machine_->InitState(source, record);
}

void DiceTable::onReceiveBetInfo(const JSON& push) {
  // The bets come under "betInfo" or else under the session's own key. A push with neither leaves
  // the last known bets standing.
  const JSON::Value& bets = push["betInfo"].exist() ? push["betInfo"] : push[session->wire.tableBetKey];
  if (!bets.exist()) return;
  tableBets_ = bets.json();
  showTableBets();
}

// They hold the player's own bet, which is told apart only once the session knows it.
void DiceTable::showTableBets() {
  // Once the show has begun, late bets are still kept in `tableBets_` but no longer put chips on
  // the board, where the payout is running.
  if (machine_->isBeforeShow()) payCoinManager_->initBetData(tableBets_);
}

void DiceTable::leaveTable() {
  machine_->Init();
  cleanTable();
  controls().leaveTable();
}

void DiceTable::cleanTable() {
  // The flag is read and reset in one step, so sounds and the gold count are stopped only if a win
  // was running, and just once.
  if (std::exchange(isWinRunning_, false)) {
    scene->stopSE();
    topUI().stopGoldTweenRun();
  }
  cleanReveal();
  winBoardUI_->hide();
  bottomWinStateBg_obj_->hide();
  payCoinManager_->cleanTableCoin();
  modelManager->cleanDice();
  // This blanks the state label, so a caller that wants a text there must set it after
  // `cleanTable`, as `onStateGetWait` does.
  controls().stateUI().setGameState(StateLabels::Game::Blank);
  onCounterTimesUp();
}

// ---- betting

void DiceTable::onWaitBet(Source source, const JSON& record) {
  // The reply to an entry or a sync has brought the player's bet of this very round, if there is one.
  const bool hasBet = source != Source::Push && session->slip.acceptedTotal() > 0;
  // Without a bet of this round, whatever the slip holds belongs to an earlier one. It goes before
  // `showTableBets`, so that old amounts are not taken for the player's own share.
  if (!hasBet) session->slip.newRound();
  cleanTable();
  scene->showMoney();
  showHistory(false);
  tableBets_ = record[session->wire.tableBetKey].json();
  controls().beginRound();
  showTableBets();
  counter_->setCounterMaxValue(record["countdownTime"].i());

  if (source == Source::Push) {
    onBettingBegins(record);
    // Only a push shows the shake from its beginning. Someone who enters or syncs in the middle of
    // betting gets the still view below.
    return modelManager->playShakeAni();
  }
  modelManager->setDiceToCountView();
  // With less than a second left and no bet to wait for, the betting phase is ended at once
  // instead of starting a countdown.
  if (!hasBet && machine_->returnCountDown() < 1) machine_->counterTimeIsUp(true);
}

void DiceTable::onCounterTimesUp() {
  counter_->cleanCounter();
  betHint_obj_->hide();
  controls().stateUI().setBetState(StateLabels::Bet::Blank);
}

void DiceTable::onBetCounterDone(bool fromRecconect) {
  controls().closeBetting();
  if (!fromRecconect) scene->playSE(stopBetOS_audio_);
  // The wait lasts as long as the announcement even when that is not played, so the machine moves
  // on after the same time in both cases.
  afterInRound(stopBetOS_audio_->seconds, [this] { machine_->setStateWaitShow(); });
}

// ---- the show

void DiceTable::onSetStartShow(const JSON& record) {
  // The result is kept in the member because the later steps read it there. The check below is
  // what lets `setBottomWinLab` dereference the dice without asking.
  result = readResult(record);
  if (!result.dice) {
    logError("a result has no three dice");
    return onStateGetWait(false);
  }
  onCounterTimesUp();
  modelManager->playOpenAni(*result.dice, result.showType);
}

void DiceTable::showWinArea(bool blinks) { payCoinManager_->board().showWinArea(result.winAreas, blinks); }

void DiceTable::setBottomWinLab(const std::string& gap, const std::string& rest) {
  std::string line;
  // Faces 5, 2 and 4 with a gap of one space give "d2 d4 d5 ", and `rest` follows directly.
  for (const int face : result.dice->ascending()) line += "d" + std::to_string(face) + gap;
  bottomWinState_lab_->setText(line + rest);
  bottomWinStateBg_obj_->show();
}

void DiceTable::onPayShow() {
  afterInRound(payShowWait_, [this] {
    payCoinManager_->playPayAnimation(result.winAreas, [this] { onAfterPayShow(); });
  });
}

void DiceTable::onAfterPayShow() {
  bottomWinStateBg_obj_->hide();
  // Without a win there is no board and no gold to count up, so the round ends here.
  if (result.totalWin <= 0) return onStateGetWait(true);
  winValue_lab_->setText(tableMoney(result.totalWin));
  winBoardUI_->show();
  controls().showTotalWin(result.totalWin);
  scene->playSE(winSound_);
  // The board stays for the length of its sound plus `endDelayTime_`: a sound of 2 seconds and the
  // default 0.3 make 2.3 seconds.
  afterInRound(winSound_->seconds + endDelayTime_, [this] { onWinBoardAnimationFinish(); });
}

void DiceTable::onWinBoardAnimationFinish() {
  winBoardUI_->hide();
  isWinRunning_ = true;
  scene->setRunTopGold(session->player.gold, assetRunTime_);
  controls().runTotalWinToZero(result.totalWin, assetRunTime_);
  scene->playSE(chipRun_audio_, true);
  afterInRound(assetRunTime_, [this] {
    // This has to come first. It reaches `cleanTable`, which finds `isWinRunning_` set and stops
    // the sounds, so an end sound played earlier would be cut off.
    onStateGetWait(true);
    scene->showMoney();
    scene->playSE(chipEnd_audio_);
  });
}

void DiceTable::onStateGetWait(bool hasShownResult) {
  // The slip is closed before the table is cleaned and the history shown. The session hears that
  // the performance is finished only after `waitNextTime_`, when the money display has been
  // refreshed.
  session->slip.newRound();
  cleanTable();
  controls().endRound();
  controls().stateUI().setGameState(hasShownResult ? StateLabels::Game::Finished : StateLabels::Game::WaitNext);
  showHistory(true);
  afterInRound(waitNextTime_, [this] {
    scene->showMoney();
    session->performanceFinish();
  });
}
