// The player's side of a dice table: chips, buttons, auto-bet and the two sums. It keeps no amounts; the slip does.
//
// There is one bet a round. The table says when a round begins, when its betting opens and closes, and when it is over.
#pragma once

#include "engine/sound/sound_source.h"
#include "table_games/dice/dice_session.h"

class ButtonBar;
class ChipBar;
class ChipPayout;
class Label;
class RollNumber;
class StateLabels;
class TableScene;

class DiceControls : public Component {
public:
  static void describe(ClassTable<DiceControls>& table);

  void install(TableScene& scene, DiceSession& session, ChipPayout& chips);
  ButtonBar& bar() const { return *bottomBtnUI_; }
  StateLabels& stateUI() const { return *stateUI_; }

  // ---- the course of a visit and of a round
  void enterTable();
  void admit();       // he may bet from now on
  void beginRound();  // with the slip as it stands
  void openBetting();
  void closeBetting();
  void endRound();
  void leaveTable();

  // The slip has the server's record of the bet. Shows that, if it is still the time to bet.
  void showLoadedBet();

  void showTotalWin(double win);
  void runTotalWinToZero(double win, double seconds);
  void setPlayerCount(int count);

  // The last seconds of the countdown: "Confirm" pulses while chips lie there that nobody has sent.
  void remind(int secondsLeft);

  Hook<void()> onAreasLocked;  // the player has no more to do on the board
  Hook<void()> onBetStands;    // the server has his bet of this round

private:
  BetSlip& slip() const { return session_->slip; }
  bool hasBet() const { return slip().acceptedTotal() + slip().sentTotal() > 0; }
  void offerChips();
  void setTableBetState();
  void lockAreas();
  void showSlip();
  void clickPayAreaEvent(int area);
  // What the player is told; empty where there is nothing to tell.
  std::string reasonOf(BetSlip::Verdict verdict) const;
  bool take(BetSlip::Verdict verdict);
  void onCleanTable();
  bool sendBet();
  void forgetBet();
  void onBetCallback(int code, const JSON& reply);
  void onBetRefused(BetSlip::Verdict verdict);
  void onBetDone();
  void onOpenAuto();
  void onStopAuto();

  Ref<ButtonBar> bottomBtnUI_;
  Ref<ChipBar> betCoinUI_;
  Ref<StateLabels> stateUI_;
  Ref<Node> confirmPulse_;
  Ref<Label> totalBet_lab_, playerCount_lab_;
  Ref<RollNumber> totalWin_lab_;
  std::string totalBetFormat_, runningWinFormat_;  // empty: the table's format of money
  SoundPtr betSound_;

  Ref<TableScene> scene_;
  Ref<DiceSession> session_;
  Ref<ChipPayout> chips_;
  bool takesBets_ = false;  // from the beginning of a round until its betting is closed
  bool isOpen_ = false;     // the part of that in which the countdown shows
};
