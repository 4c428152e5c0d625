// Carries a round at a dice table: the shake, the countdown, the reveal, the payout, the win and the wait.
//
// The round machine says when each phase begins. Every wait in between is a step of the round's watch, so a new round
// cuts the old one's show off, wherever that stands. A game reads its results and reveals them in its own way, from
// `onOpenAniDone` to `onPayShow`.
#pragma once

#include "engine/sound/sound_source.h"
#include "table_games/dice/dice_session.h"
#include "table_games/dice/dice_throw.h"
#include "table_games/kit/round_machine.h"

class ChipPayout;
class Countdown;
class DiceControls;
class DiceShaker;
class Label;
class TableScene;

class DiceTable : public Component {
public:
  using Source = RoundMachine::Source;
  static void describe(ClassTable<DiceTable>& table);

  virtual void install(TableScene& ownScene, DiceSession& ownSession);
  DiceControls& controls() const { return *btnManager_; }

  void initTableData(const JSON& status);
  void onReceiveRoundInfo(Source source, const JSON& record);
  void leaveTable();

  Hook<void()> onStateShowLastInfo;
  Hook<void(const JSON& record)> onBettingBegins;    // a push has opened a round
  Hook<void(const JSON& record)> onClickHistoryBtn;  // with the latest round record

protected:
  virtual DiceResult readResult(const JSON& record) const = 0;
  // Any record, before the machine has judged it.
  virtual void keepRecord(Source /*source*/, const JSON& /*record*/) {}
  virtual void onOpenAniDone() = 0;
  // Takes away all that the reveal has shown.
  virtual void cleanReveal() = 0;
  // A round begins, or is over and may join the history.
  virtual void showHistory(bool isRoundOver) = 0;

  void onPayShow();
  void showWinArea(bool blinks);
  // The result line: each face as a token of its font, with `gap` behind it, and then `rest`.
  void setBottomWinLab(const std::string& gap, const std::string& rest);
  void afterInRound(double seconds, std::function<void()> step) { session->watch.after(seconds, std::move(step)); }

  Ref<TableScene> scene;
  Ref<DiceSession> session;
  Ref<DiceShaker> modelManager;
  DiceResult result;        // that is being shown; it has dice
  JSON keepData = nullptr;  // the latest record

private:
  void clickHistoryBtn() { onClickHistoryBtn(keepData); }
  void wireMachine();
  void onReceiveBetInfo(const JSON& push);
  void showTableBets();
  void cleanTable();
  void onWaitBet(Source source, const JSON& record);
  void onCounterTimesUp();
  void onBetCounterDone(bool fromRecconect);
  void onSetStartShow(const JSON& record);
  void onAfterPayShow();
  void onWinBoardAnimationFinish();
  void onStateGetWait(bool hasShownResult);

  Ref<DiceControls> btnManager_;
  Ref<ChipPayout> payCoinManager_;
  Ref<Countdown> counter_;
  Ref<Node> betHint_obj_, winBoardUI_, bottomWinStateBg_obj_;
  Ref<Label> winValue_lab_, bottomWinState_lab_;
  SoundPtr stopBetOS_audio_, winSound_, chipRun_audio_, chipEnd_audio_;
  double assetRunTime_ = 1, payShowWait_ = 0.5, waitNextTime_ = 1.5, endDelayTime_ = 0.3;
  std::optional<RoundMachine> machine_;
  JSON tableBets_ = nullptr;  // everybody's, as last told
  bool isWinRunning_ = false;
};
