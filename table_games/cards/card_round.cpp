/*
 * Takes the server's records and turns each one that counts into a state of the table.
 * `setBaccaratState` is the gate: it drops repeats, puts off stale betting, keeps an early result,
 * and otherwise stops what moves and branches by phase. From there the hooks set in `install` and
 * the operations registered in `describe` carry the round on, step by step. They read `record_`,
 * so it is stored before a step starts. `state_` follows the round, while `betState_` follows what
 * the player may do in it.
 */
#include "table_games/cards/card_round.h"

#include "engine/motion/timeline.h"
#include "lobby/top_bar/top_ui.h"
#include "shell/windows/window_manager.h"
#include "table_games/cards/auto_bet.h"
#include "table_games/cards/card_bet_bar.h"
#include "table_games/cards/card_controls.h"
#include "table_games/cards/card_counter.h"
#include "table_games/cards/card_record_panel.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_show.h"
#include "table_games/cards/card_table.h"
#include "table_games/cards/card_texts.h"

using LabelState = CardTable::LabelState;
using Phase = CardRecord::Phase;

void CardRound::describe(ClassTable<CardRound>& table) {
  table.field("animator", &CardRound::animator_)
      .field("dealSound", &CardRound::dealSound_)
      .field("openSound", &CardRound::openSound_)
      .field("closeSound", &CardRound::closeSound_)
      .field("waitSound", &CardRound::waitSound_)
      .field("takeLoop_clip", &CardRound::takeLoop_clip_)
      .field("takeDone_clip", &CardRound::takeDone_clip_)
      .operation("afterMoveTableToBet", &CardRound::afterMoveTableToBet)
      .operation("afterMoveToCheck", &CardRound::afterMoveToCheck)
      .operation("checkNowStateIsAtCheck", &CardRound::checkNowStateIsAtCheck);
}

CardScene& CardRound::scene() const { return CardScene::of(node()); }

// After a result the hooks run in this order: board closed, chips moved, then, for a win only, the
// pay board's two calls. The counter's two events frame the betting.
void CardRound::install() {
  CardShow& show = scene().show();
  show.onlicensingDone = [this] { afterLicensing(); };
  show.onWinBoardClose = [this] { afterBoardPerformance(); };
  show.onGoldPerformanceDone = [this] { afterGoldPerformance(); };
  show.onStartRunTotalWin = [this] { startRunPayBoardTotalWin(); };
  show.onPayBoardClose = [this] { afterPayBoardPerformance(); };
  CardCounter& counter = scene().table().counter();
  counter.counterStartEvent = [this] { counterStartEvent(); };
  counter.counterStopEvent = [this] { counterStopEvent(); };
}

void CardRound::reset() {
  stopMotion();
  scene().session().watch.stop();
  scene().show().cleanTable(false);
  scene().show().resetTableGold();
  scene().table().cleanTopBetInfo();
  // Set before `setBetState`, which leaves the label alone while the state is still CHECK or
  // SHUFFLE.
  state_ = State::NONE;
  nowRound_ = lastRound_ = -1;
  setBetState(BetState::LICENSING);
}

// ---- any record

void CardRound::setBaccaratState(const CardRecord& record, Source source) {
  // The checks come before `rest`, so a dropped repeat leaves a running wait as it is.
  if (repeats(record, source)) return;
  if (source == Source::Sync && isOver(record)) return askLater();
  scene().session().watch.rest();
  const bool isBeforeResult = state_ == State::BET || state_ == State::WAIT_CHECK || state_ == State::GET_CHECK;
  const bool isHeld = state_ == State::BET || state_ == State::GET_CHECK;
  if (record.phase == Phase::Result && source == Source::Push && isHeld) {
    // The table is still closing its betting, so the result is kept and nothing is stopped.
    // `afterMoveToCheck` takes it up. A second pushed result replaces the kept one, since
    // GET_CHECK doesn't count as a repeat of CHECK.
    state_ = State::GET_CHECK;
    keepCheckData_ = record;
    return;
  }

  // True when a sync reopens betting on a round that has already begun to close here. The chips
  // then stay. It must be worked out before the branches below change `state_` and `nowRound_`.
  const bool isSameRound = source == Source::Sync && isBeforeResult && record.results() == nowRound_;
  record_ = record;
  stopMotion();
  switch (record_.phase) {
    case Phase::Betting: return setStateBet(source, isSameRound);
    case Phase::Result: return setStateCheck(source);
    case Phase::Shuffle: return setStateShuffle(source);
  }
}

// A pushed record repeats the state by its phase alone, but a sync must also have the same count
// of results. In BET with `nowRound_` 11, a sync with 12 results is a new round and is applied. An
// entry is always applied.
bool CardRound::repeats(const CardRecord& record, Source source) const {
  constexpr State stateOf[] = {State::BET, State::CHECK, State::SHUFFLE};  // by phase
  if (stateOf[static_cast<int>(record.phase)] != state_ || source == Source::Entry) return false;
  return source == Source::Push || record.results() == nowRound_;
}

// The betting that has just closed here, told once more: the server has no result yet.
bool CardRound::isOver(const CardRecord& record) const {
  const bool isKnown = state_ == State::WAIT_CHECK && record.results() == nowRound_;
  return isKnown && record.phase == Phase::Betting && record.expire <= scene().session().timestamp();
}

// Counts from now and not from the record's end, which has passed already when `isOver` holds.
void CardRound::askLater() {
  RoundWatch& watch = scene().session().watch;
  watch.expect(scene().session().timestamp() + stateExpireDelay);
}

// Leaves the table at rest where it shows the cards, with the bar closed.
void CardRound::stopMotion() {
  keepCheckData_.reset();
  animator_->play("showType");
  scene().show().stop();
  scene().table().counter().closeCounter();
  scene().bar().closeView();
  // The flag is up only while the win rolls into the player's gold. A roll that is cut off here
  // won't reach its own ending, so its loop is silenced and the final amount shown at once.
  if (!std::exchange(isTakingWin_, false)) return;
  topUI().stopGoldTweenRun();
  scene().stopSE();
  scene().showMoney();
}

// Takes all chips of a round away, and the numbers that tell of them.
void CardRound::clearTable() {
  // Comes first, because `showOwnBet` draws what the slip holds.
  scene().session().slip.newRound();
  scene().table().cleanTopBetInfo();
  scene().show().resetTableGold();
  scene().showOwnBet();
  scene().bar().setTotalWin(0);
  scene().bar().switchDoubleToReBet();
}

// No bet is played any more, whether its show has ended, was cut off or was never seen.
void CardRound::endPlay() {
  scene().restAtTable();
  scene().showMoney();
}

void CardRound::showHistory(bool blinks) {
  // Betting belongs to the round after the counted results: with 7 results in the shoe it is round
  // 8. In the other phases the count stands as it is.
  const int round = record_.results() + (record_.phase == Phase::Betting ? 1 : 0);
  scene().table().record().showHistory(round, record_.history, blinks);
  if (CardTableInfo* own = scene().session().cardTable()) own->history = record_.history;
}

// Whether the player has missed a part of the game. If so, he is told.
bool CardRound::showRecconectMsg(Source source) {
  // Compares with the last count heard, so callers must call this before they update `nowRound_`.
  // From 5, a record with 6 results follows on, but one with 7 means that a round was missed.
  const bool followsOn = nowRound_ >= record_.results() - 1;
  const bool isInTime = record_.timestamp + record_.stateTotalTime < record_.expire;
  // A result without a deal can't be played. It counts as missed from any source, which keeps
  // `setStateCheck` from handing an empty deal to the show.
  const bool isBroken = record_.phase == Phase::Result && !record_.deal;
  if (!isBroken && (source != Source::Sync || (followsOn && isInTime))) return false;

  if (closeMessage_) closeMessage_();  // one that nobody has read yet says the same
  closeMessage_ = WindowManager::Alert(cardTexts().message("reconnect_msg"));
  const auto& last = record_.lastInfo;
  if (last && (last->roundNO != record_.roundNO || record_.phase == Phase::Result)) scene().showLastInfo(*last);
  return true;
}

void CardRound::refreshBar() {
  const CardSession& session = scene().session();
  // The bar also closes while a bet is on its way or auto-bet runs. The areas in `setBetState`
  // stay lit in both cases.
  const bool mayBet = betState_ == BetState::IDLE && session.checkPlayerCanBet() && session.slip.sentTotal() == 0;
  scene().bar().setUsable(mayBet && !scene().autoBet().isStart());
}

void CardRound::setBetState(BetState betState) {
  betState_ = betState;
  CardTable& table = scene().table();
  const bool mayBet = betState == BetState::IDLE && scene().session().checkPlayerCanBet();
  refreshBar();
  table.setAreasLit(mayBet);
  if (state_ == State::CHECK || state_ == State::SHUFFLE) return;  // a bet's reply may be that late
  switch (betState) {
    case BetState::LICENSING:
    case BetState::WAIT_CHECK: return table.setStateLabelSprite(LabelState::EMPTY);
    case BetState::HAVEBET: return table.setStateLabelSprite(LabelState::BET_DONE);
    case BetState::WAIT_LICENSING:
      scene().playSE(waitSound_);
      return table.setStateLabelSprite(LabelState::WAIT_NEXT_ROUND);
    case BetState::IDLE:
      scene().playSE(openSound_);
      return table.setStateLabelSprite(LabelState::BET);
  }
}

// ---- betting

void CardRound::setStateBet(Source source, bool isSameRound) {
  state_ = State::BET;
  scene().session().watch.closing = record_.expire;
  // For the same round the player's chips are still valid, so nothing is cleared or reported.
  if (!isSameRound) {
    endPlay();
    if (scene().session().game.reportsAtBetting) onRoundFinish();
    clearTable();
  }
  // `lastRound_` equals the count if this betting has already closed here once. Being sent back to
  // it is no missed part.
  if (lastRound_ != record_.results()) showRecconectMsg(source);
  nowRound_ = record_.results();
  showHistory(false);
  if (source == Source::Push) dealCards();
  else joinBetting(isSameRound);
}

void CardRound::dealCards() {
  // LICENSING lasts through the deal and the "betStart" clip, until the counter's start event sets
  // IDLE.
  setBetState(BetState::LICENSING);
  scene().stopSE();
  scene().playSE(dealSound_);
  scene().show().playLicensing(nowRound_);
}

void CardRound::afterLicensing() {
  if (scene().autoBet().isStart()) scene().bar().openView();
  scene().show().setBoxPokerCount(record_.remaining);
  animator_->play("betStart");
}

void CardRound::joinBetting(bool isSameRound) {
  animator_->play("betType");
  scene().show().cleanTable(true);
  scene().show().setBoxPokerCount(record_.remaining);
  // Betting opens `roundMaxCount` seconds before it ends. With an end at 1000 and 15 seconds of
  // betting, a player who joins at 980 waits, and one who joins at 985 may bet.
  const bool isOpen = scene().session().timestamp() >= record_.expire - record_.roundMaxCount;
  // A bet that the server has taken in this same round stays taken. Setting IDLE would let the
  // player bet again.
  if (!isSameRound || betState_ != BetState::HAVEBET) setBetState(isOpen ? BetState::IDLE : BetState::WAIT_LICENSING);
  scene().bar().openView();
  // Called directly, since "betStart" isn't played on this path.
  afterMoveTableToBet();
}

void CardRound::afterMoveTableToBet() { scene().table().counter().startCounter(record_.expire, record_.roundMaxCount); }

void CardRound::counterStartEvent() {
  // HAVEBET must survive the start of the counter. IDLE is skipped so that its sound doesn't play
  // twice after `joinBetting`.
  if (betState_ != BetState::HAVEBET && betState_ != BetState::IDLE) setBetState(BetState::IDLE);
  scene().bar().openView();
  if (checkNowCanBet()) scene().autoBet().onBettingOpens();
}

void CardRound::counterStopEvent() {
  lastRound_ = nowRound_;
  // With a bet taken, HAVEBET stays. `state_` remains BET until the clip below has ended, so a
  // result pushed meanwhile is held.
  if (betState_ == BetState::IDLE) {
    setBetState(BetState::WAIT_CHECK);
    scene().controls().closeBetting();
  }
  scene().bar().closeView();
  scene().table().setStateLabelSprite(LabelState::EMPTY);
  scene().playSE(closeSound_);
  animator_->play("checkStartMove");
}

void CardRound::afterMoveToCheck() {
  state_ = State::WAIT_CHECK;
  // `state_` has left BET and GET_CHECK by now, or the result would be held again. It is moved out
  // first because `stopMotion` empties `keepCheckData_`. With none kept and an end at 1000, the
  // wait runs to 1005.
  if (const auto held = std::exchange(keepCheckData_, std::nullopt)) setBaccaratState(*held, Source::Push);
  else scene().session().watch.expect(record_.expire + stateExpireDelay);
}

void CardRound::checkNowStateIsAtCheck() {
  if (state_ == State::WAIT_CHECK) scene().session().sync();
}

void CardRound::endBetting(State next) {
  // Done before `state_` changes, so that the label is still emptied.
  if (betState_ == BetState::IDLE) setBetState(BetState::WAIT_CHECK);
  state_ = next;
  scene().session().watch.expect(record_.expire + stateExpireDelay);
}

// ---- the result

void CardRound::setStateCheck(Source source) {
  endBetting(State::CHECK);
  // An entry is never played and brings no message, as `showRecconectMsg` isn't even called.
  // `nowRound_` is updated after it, since it compares with the old count.
  const bool isMissed = source == Source::Entry || showRecconectMsg(source);
  nowRound_ = record_.results();
  if (!isMissed) {
    scene().controls().closeBetting();
    scene().table().setStateLabelSprite(LabelState::EMPTY);
    return scene().show().performanceCheckCard(record_);
  }

  endPlay();
  clearTable();
  scene().show().cleanTable(false);
  scene().show().setBoxPokerCount(record_.remaining);
  scene().playSE(waitSound_);
  scene().table().setStateLabelSprite(LabelState::WAIT_NEXT_ROUND);
  showHistory(false);
}

void CardRound::afterBoardPerformance() {
  // The played result enters the history only here, after the cards and the board have shown it.
  showHistory(true);
  scene().show().startGoldPerformance();
}

void CardRound::afterGoldPerformance() {
  // A win goes on through the pay board, which ends in `afterPayBoardPerformance`. Without one the
  // round is closed here and the money shown without a roll.
  if (record_.totalWin > 0) return scene().show().showPayData();
  afterTotalWinTweenDone();
  scene().showMoney();
}

void CardRound::startRunPayBoardTotalWin() { scene().bar().setTotalWin(record_.totalWin); }

void CardRound::afterPayBoardPerformance() {
  constexpr double rollTime = 0.5;
  afterTotalWinTweenDone();
  // Raised after the table is cleared and before the roll starts, so `stopMotion` can end the roll
  // if a new record arrives.
  isTakingWin_ = true;
  scene().playSE(takeLoop_clip_, true);
  scene().setRunTopGold(scene().session().player.gold, rollTime, [this] {
    isTakingWin_ = false;
    scene().showMoney();
    // The loop is stopped before the closing sound starts, so that the stop can't cut that sound
    // off.
    scene().stopSE();
    scene().playSE(takeDone_clip_);
  });
}

void CardRound::afterTotalWinTweenDone() {
  scene().table().setStateLabelSprite(LabelState::WAIT_END);
  onRoundFinish();
  clearTable();
}

void CardRound::onRoundFinish() {
  scene().restAtTable();
  scene().reCheckTopEvent();
  scene().session().betFinish();
}

// ---- the shuffle

void CardRound::setStateShuffle(Source source) {
  endBetting(State::SHUFFLE);
  // The answer isn't needed, as the table comes to the same rest whether or not something was
  // missed.
  showRecconectMsg(source);
  nowRound_ = record_.results();
  endPlay();
  clearTable();
  scene().show().cleanTable(false);
  scene().show().setBoxPokerCount(-1);
  scene().table().setStateLabelSprite(LabelState::WAIT_SHUFFLE);
  showHistory(false);
}
