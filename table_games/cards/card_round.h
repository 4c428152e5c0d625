// Leads a card table through the server's rounds.
//
//   BET ── time is up, the table slides down ── WAIT_CHECK ── the result ── CHECK ── [SHUFFLE] ── BET
//
// A result that is pushed while betting is still being closed waits in GET_CHECK. A record that repeats the present
// state is ignored; any other ends all that still moves. One that stays away for 5 s beyond its time brings a sync.
//
// It starts the steps of `CardShow` and goes on when each has answered; the two clips of its timeline, "betStart" and
// "checkStartMove", answer likewise.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/sound/sound_source.h"
#include "table_games/cards/card_record.h"

class CardScene;
class Timeline;

class CardRound : public Component {
public:
  enum class State { NONE, BET, WAIT_CHECK, GET_CHECK, CHECK, SHUFFLE };
  enum class BetState {
    LICENSING,       // the cards are being dealt
    WAIT_LICENSING,  // the player has come before betting opens
    WAIT_CHECK,      // it has closed without a bet of his
    IDLE,            // he may bet
    HAVEBET,         // the server has taken his bet
  };
  enum class Source { Push, Entry, Sync };

  static void describe(ClassTable<CardRound>& table);

  void install();
  // At a table entry and on leaving: no round is taken up, and nothing moves or waits.
  void reset();
  // Takes up a record.
  void setBaccaratState(const CardRecord& record, Source source);
  void setBetState(BetState betState);

  State getBaccaratState() const { return state_; }
  BetState getBetState() const { return betState_; }
  bool checkNowCanBet() const { return state_ == State::BET && betState_ == BetState::IDLE; }
  bool isNewShoe() const { return nowRound_ == 0; }
  // The keys for betting work while the player may bet, and auto-bet doesn't.
  void refreshBar();

private:
  static constexpr int stateExpireDelay = 5;

  CardScene& scene() const;
  bool repeats(const CardRecord& record, Source source) const;
  bool isOver(const CardRecord& record) const;
  void askLater();
  void stopMotion();
  void clearTable();
  void endPlay();
  void showHistory(bool blinks);
  bool showRecconectMsg(Source source);

  // ---- betting
  void setStateBet(Source source, bool isSameRound);
  void dealCards();
  void joinBetting(bool isSameRound);
  void afterLicensing();
  void afterMoveTableToBet();
  void counterStartEvent();
  void counterStopEvent();
  void afterMoveToCheck();
  void checkNowStateIsAtCheck();
  void endBetting(State next);

  // ---- the result and the shuffle
  void setStateCheck(Source source);
  void afterBoardPerformance();
  void afterGoldPerformance();
  void startRunPayBoardTotalWin();
  void afterPayBoardPerformance();
  void afterTotalWinTweenDone();
  void onRoundFinish();
  void setStateShuffle(Source source);

  Ref<Timeline> animator_;
  SoundPtr dealSound_, openSound_, closeSound_, waitSound_, takeLoop_clip_, takeDone_clip_;

  State state_ = State::NONE;
  BetState betState_ = BetState::LICENSING;
  CardRecord record_;                       // the last that was applied
  std::optional<CardRecord> keepCheckData_;  // in GET_CHECK
  int nowRound_ = -1;   // the results in the shoe, as last heard
  int lastRound_ = -1;  // `nowRound_` when betting last closed
  bool isTakingWin_ = false;
  std::function<void()> closeMessage_;  // that of a missed part
};
