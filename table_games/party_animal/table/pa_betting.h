// The player's bets. A chip counts at once; what has been placed goes to the server once a second, without a confirm.
// Auto-bet repeats the last round's bets at each opening until it is stopped.
#pragma once

#include "engine/sound/sounds.h"
#include "engine/time/ticker.h"
#include "table_games/party_animal/session/pa_session.h"

class ButtonBar;
class ChipBar;
class Label;
class StateLabels;
class paPlayerUi;
class paTablePayTableUI;
class partyAnimalSceneManager;

class paBetting : public Component {
public:
  static void describe(ClassTable<paBetting>& table);

  void install(partyAnimalSceneManager& scene);
  // The table has been loaded: its chips, and the bets that stand. Betting is closed.
  void initTable();
  void newRound();
  void open();
  // Time is up: what is placed goes out now.
  void TimeUpBetting();
  void close();
  // The result has come: what is unsent leaves the table.
  void dropUnsent();
  void leave();

  bool isOpen() const { return isOpen_; }
  bool isAuto() const { return isAuto_; }
  // Amounts, gold and position, as the slip has them.
  void showBets();

  void step() override;

private:
  PartyAnimal& session() const;
  void clickPayAreaEvent(int area);
  void onCleanTable();
  void onLastBet();
  bool repeatLastBet();
  bool take(BetSlip::Verdict verdict, bool ofChip);
  void onOpenAuto();
  void setAuto(bool on);
  void send();
  void tell(BetSlip::Verdict verdict, bool ofChip);
  void moneyNoEnough();
  void showStakes();
  void showControls();

  Ref<partyAnimalSceneManager> scene_;
  Ref<paTablePayTableUI> payTableUI_;
  Ref<paPlayerUi> playerUI_;
  Ref<ChipBar> betCoinUI_;
  Ref<ButtonBar> bottomBtnUI_;
  Ref<StateLabels> stateUI_;
  Ref<Label> totalBet_lab_;
  SoundPtr betSound_;

  Ticker sending_{1, Ticker::Remainder::Drop};
  bool needUpdateBet_ = false, isOpen_ = false, isAuto_ = false;
};
