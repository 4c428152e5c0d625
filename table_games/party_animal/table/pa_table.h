// The hub of the table: it turns the server's round records into what the player sees.
//
//   betting push ── new tickets, the pay table slides in ── bets ── "no more bets" ── result push ── show ── board
//
// The betting push is kept until the pay table is in; only then does the round machine get it. A betting push in the
// middle of a show ends that at once.
#pragma once

#include "engine/sound/sounds.h"
#include "table_games/kit/round_machine.h"
#include "table_games/party_animal/session/pa_session.h"

class ButtonBar;
class Countdown;
class Label;
class StateLabels;
class paBetting;
class paBettingUIHistory;
class paPlayerUi;
class paStakeRow;
class paTableModelManager;
class paTablePayTableUI;
class paTableWinBoardUI;
class paTicketColorController;
class partyAnimalSceneManager;

class partyAnimalTableManager : public Component {
public:
  static void describe(ClassTable<partyAnimalTableManager>& table);

  void install(partyAnimalSceneManager& scene);
  // Sets the whole table up from the reply to an entry or a sync.
  void initTableData(const JSON& reply);
  void leave();

  void focusChanged(bool hasFocus) override { justFromEntry_ = justFromEntry_ || !hasFocus; }

private:
  PartyAnimal& session() const;
  void wireMachine();
  void wireViews();
  void reset(bool keepsWheel);
  void GetHistory();

  void onReceiveInfo(const JSON& record);
  bool isUnderWay(const JSON& betting) const;
  void beginRound(const JSON& record);
  void OnSetBetting();
  void onWaitBet(RoundMachine::Source source);
  void OnStopBetting();
  void takeResult(const JSON& record);
  void presentResult(const JSON& record);
  JSON ownPartOf(const JSON& record) const;
  void ShowWin();
  void onWaitNext();

  Ref<partyAnimalSceneManager> scene_;
  std::optional<RoundMachine> stateManager_;

  Ref<paBetting> betting_;
  Ref<paTableModelManager> modelManager_;
  Ref<paTicketColorController> colorController_;
  Ref<paTablePayTableUI> payTableUI_;
  Ref<paTableWinBoardUI> winBoardUI_;
  Ref<paStakeRow> stakeRow_;
  Ref<paPlayerUi> playerUI_;
  Ref<paBettingUIHistory> history_;
  Ref<StateLabels> stateUI_;
  Ref<Countdown> counter_;
  Ref<ButtonBar> bottomBtnUI_;
  Ref<Node> stopBettingCard_;
  Ref<Label> MacTitleLab_, totalWin_lab_;
  SoundPtr stopBetOS_audio_, tableBGM_audio_, openBet_audio_;

  JSON keepData_ = nullptr;  // the betting push
  JSON result_ = nullptr;    // "opt" of the one that is shown
  Call waiting_;
  double stopCardUntil_ = 0;    // real time
  bool justFromEntry_ = false;  // the window has lost its focus: results are not shown
};
