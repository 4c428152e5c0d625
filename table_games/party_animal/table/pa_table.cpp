/*
 * Leads the table through its rounds. The server's records come in through onReceiveInfo: state 0
 * begins a round, state 1 brings its result. A new round waits in keepData_ while the colours
 * change and the pay table slides up, and only then goes to the round machine, which keeps phase
 * and countdown. A result may wait in turn until the "no more bets" card has been seen. The hooks
 * set in install pass control between machine, counter, betting, show and win board, and reset
 * clears what an earlier phase left pending.
 */
#include "table_games/party_animal/table/pa_table.h"

#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "table_games/kit/button_bar.h"
#include "table_games/kit/countdown.h"
#include "table_games/kit/state_labels.h"
#include "table_games/kit/table_texts.h"
#include "table_games/party_animal/scene/pa_lobby.h"
#include "table_games/party_animal/scene/pa_scene.h"
#include "table_games/party_animal/table/pa_betting.h"
#include "table_games/party_animal/table/pa_show.h"
#include "table_games/party_animal/table/pa_tickets.h"
#include "table_games/party_animal/ui/pa_history_window.h"
#include "table_games/party_animal/ui/pa_pay_table.h"
#include "table_games/party_animal/ui/pa_results.h"
#include "table_games/party_animal/ui/pa_seats.h"
#include "table_games/party_animal/ui/pa_stake_row.h"
#include "table_games/party_animal/ui/pa_win_board.h"
#include "table_games/party_animal/ui/pa_windows.h"

using Table = partyAnimalTableManager;
using Source = RoundMachine::Source;

namespace {

constexpr double stopBetCardDelayTime = 0.8;  // the least that "no more bets" is seen
constexpr double startCardDelayTime = 0.2;    // between the new colours and the pay table

const RoundRules roundRules{.timeKey = "time",
                            .roundKey = "expire",
                            .sortsOutRecords = false,
                            .bettingClockLead = 1,
                            .syncPatience = 3,
                            .holdsEarlyResult = false,
                            .lateCountsFromStart = true,
                            .lastInfoComesFirst = true};

const JSON::Value& wheelOf(const JSON& record) { return record["opt"]["rouletteWheel"]; }

}  // namespace

void Table::describe(ClassTable<Table>& table) {
  table.field("betting", &Table::betting_)
      .field("modelManager", &Table::modelManager_)
      .field("colorController", &Table::colorController_)
      .field("payTableUI", &Table::payTableUI_)
      .field("winBoardUI", &Table::winBoardUI_)
      .field("stakeRow", &Table::stakeRow_)
      .field("playerUI", &Table::playerUI_)
      .field("history", &Table::history_)
      .field("stateUI", &Table::stateUI_)
      .field("counter", &Table::counter_)
      .field("bottomBtnUI", &Table::bottomBtnUI_)
      .field("stopBettingCard", &Table::stopBettingCard_)
      .field("MacTitleLab", &Table::MacTitleLab_)
      .field("totalWin_lab", &Table::totalWin_lab_)
      .field("stopBetOS_audio", &Table::stopBetOS_audio_)
      .field("tableBGM_audio", &Table::tableBGM_audio_)
      .field("openBet_audio", &Table::openBet_audio_);
}

PartyAnimal& Table::session() const { return scene_->session(); }

// ---- wiring

void Table::install(partyAnimalSceneManager& scene) {
  // Comes first, since session() goes through scene_. The machine is then built before the views
  // get hooks that ask it for its state.
  scene_ = &scene;
  betting_->install(scene);
  modelManager_->Install(scene);
  wireMachine();
  wireViews();
  session().onPartyState = [this](const JSON& record) { onReceiveInfo(record); };
  session().onReceiveUpdateSeat = [this](const JSON& seats) { playerUI_->initPlayerData(seats, session().player.gid); };
  session().onPlayersBetting = [this](const JSON& data) {
    payTableUI_->SyncOtherBetting(pa::readGrid(data["tableBetted"]["gold"]));
    playerUI_->OnOtherAssetChange(data["players"].json());
  };
}

void Table::wireMachine() {
  RoundMachine& machine = stateManager_.emplace(session().clock, session().watch, roundRules);
  machine.onWaitBet = [this](Source source, const JSON&) { onWaitBet(source); };
  machine.onSetCounterLab = [this](int seconds) { counter_->setCounterLab(seconds); };
  machine.onCounterTimesUp = [this] { counter_->cleanCounter(); };
  machine.onBetCounterDone = [this](bool) {
    betting_->close();
    // Betting is closed at once, but the wait for the show begins 0.8 seconds later, as long as
    // the stop card is due to be seen.
    session().watch.after(stopBetCardDelayTime, [this] { stateManager_->setStateWaitShow(); });
  };
  machine.onWaitNext = [this] { onWaitNext(); };
  machine.onStateShowLastInfo = [this] { scene_->windows().window<LastRoundWindow>()->showIfNew(session().betsTaken); };
}

void Table::wireViews() {
  counter_->playSE = [this](const SoundPtr& sound) { scene_->playSE(sound); };
  counter_->onCounterStartEvent = [this](int seconds) {
    // A counter that starts in another phase, or with no second left, must not open the betting.
    if (seconds > 0 && stateManager_->state() == RoundMachine::State::BET) betting_->open();
  };
  counter_->onCounterZero = [this] { OnStopBetting(); };
  stateUI_->GetWaitTime = [this] { return stateManager_->returnCountDown(); };
  playerUI_->clickSeatEvent = [this](int seat) { session().changeSeat(seat); };
  bottomBtnUI_->on("info_btn", [this] { scene_->windows().window<paUiTableInfoUI>()->Open(); });
  history_->onClickHistory = [this] { scene_->windows().window<paUiTableHistoryUI>()->Init(*scene_); };
  modelManager_->onOpenAniDone = [this] { stateUI_->setGameState(StateLabels::Game::Blank); };
  modelManager_->onAllLanded = [this] { stakeRow_->lightWinners(modelManager_->gameData()); };
  modelManager_->PlayWinAudio = [this] { winBoardUI_->PlayWinAudio(*scene_); };
  modelManager_->showWin = [this] { ShowWin(); };
  winBoardUI_->SetPlayerWinInfo = [this] { playerUI_->SetPlayerWinInfo(result_["players"].json()); };
  winBoardUI_->GetHistory = [this] { GetHistory(); };
  winBoardUI_->ShowOver = [this] { session().ShowOver(); };
}

// ---- coming and going

void Table::reset(bool keepsWheel) {
  // A pending step belongs to the phase that ends here: it would slide up the pay table or present
  // a result on a table already cleared. With keepData_ empty, a slide that still finishes does
  // nothing in OnSetBetting.
  waiting_.cancel();
  keepData_ = nullptr;
  stopCardUntil_ = 0;
  stopBettingCard_->hide();
  counter_->cleanCounter();
  stateUI_->setGameState(StateLabels::Game::Blank);
  scene_->stopSE();
  modelManager_->ResetModel(keepsWheel);
  winBoardUI_->CloseWinBoard();
  stakeRow_->node().hide();
  playerUI_->ClearWin();
  payTableUI_->ClearAll();
  totalWin_lab_->setText(tableMoney(0));
  // Music that is already playing goes on and does not start over.
  if (!scene_->BGMIsPlaying(tableBGM_audio_)) scene_->playBGM(tableBGM_audio_);
}

void Table::initTableData(const JSON& reply) {
  const JSON status = reply["status"].json();
  const bool isBetting = status["state"].i() == 0;
  stateManager_->Init();
  // The flag is read and cleared in one step, so only the first load after entry keeps the wheel
  // as it stands.
  reset(std::exchange(justFromEntry_, false));
  auto& lastRound = *scene_->windows().window<LastRoundWindow>();
  lastRound.phaseBegins(status, session().betsTaken);
  // A player who had no stake in the last round gets no data for that window.
  if (reply["lastInfo"]["totalBet"].d() != 0) lastRound.InitData(reply["lastInfo"].json());
  MacTitleLab_->setText(paTableName(session().roomNO, session().player.tableID));
  counter_->setCounterMaxValue(status["expire"].i());
  playerUI_->initPlayerData(reply["seatPlayers"].json(), session().player.gid);
  colorController_->JustSetColor(wheelOf(status)["color"].str());
  payTableUI_->SetPayOutLabel(pa::readGrid(wheelOf(status)["payout"]));
  payTableUI_->SyncOtherBetting(pa::readGrid(status["tableBet"]["gold"]));
  payTableUI_->setSwitch(isBetting);
  payTableUI_->slide(isBetting, true);
  betting_->initTable();
  history_->showKinds(status);
  GetHistory();
  // Comes after all the rest: it may start the countdown, whose first second opens the betting. An
  // initTable after it would close the betting again.
  stateManager_->InitState(Source::Entry, status);
  if (isBetting) return;
  scene_->setPlayerState(TableScene::AtTable);
  // Outside betting no show runs here whose win board would report its end, so that is reported
  // now.
  session().ShowOver();
}

void Table::leave() {
  stateManager_->Init();
  betting_->leave();
  reset(true);
  colorController_->JustSetColor("");
}

void Table::GetHistory() {
  session().getHistories("strip", session().player.tableID, [this](const JSON& reply) { history_->InitHistory(reply); });
}

// ---- betting

void Table::onReceiveInfo(const JSON& record) {
  if (scene_->isLeaving()) return;
  history_->showKinds(record);
  if (record["state"].i() == 1) takeResult(record);
  else if (record["state"].i() == 0 && !isUnderWay(record)) beginRound(record);
}

// A server may tell the same betting again: the chips that lie there stay.
bool Table::isUnderWay(const JSON& betting) const {
  const std::int64_t round = betting["expire"].l();
  // While the opening runs, the machine does not know the round yet, so keepData_ is asked. If it
  // holds 40, another 40 is a repeat and is ignored, while 41 begins a new round and replaces it.
  if (keepData_) return keepData_["expire"].l() == round;
  return stateManager_->isBeforeShow() && session().watch.round() == round;
}

void Table::beginRound(const JSON& record) {
  justFromEntry_ = false;
  scene_->windows().window<LastRoundWindow>()->phaseBegins(record, session().betsTaken);
  reset(true);
  // Only after reset, which empties keepData_.
  keepData_ = record;
  GetHistory();
  betting_->newRound();
  scene_->reCheckTopEvent();
  scene_->playSE(openBet_audio_);
  payTableUI_->SetPayOutLabel(pa::readGrid(wheelOf(record)["payout"]));
  payTableUI_->setSwitch(true);
  payTableUI_->slide(false, true);
  // Three steps in a row: the colours change, 0.2 seconds pass, the pay table slides up. Its end
  // calls OnSetBetting. The timer is kept in waiting_ so that reset or an early result can cancel
  // it.
  colorController_->OnStartChangeColor(wheelOf(record)["color"].str(), [this] {
    waiting_ = after(startCardDelayTime, [this] { payTableUI_->slide(true, false, [this] { OnSetBetting(); }); });
  });
}

void Table::OnSetBetting() {
  // Both the end of the slide and takeResult come here. Whichever is first hands the round over;
  // the other finds nothing and leaves.
  if (!keepData_) return;
  history_->flashNewest();
  // keepData_ is already empty when the machine starts to call its hooks.
  stateManager_->InitState(Source::Push, std::exchange(keepData_, nullptr));
}

// Betting itself opens with the countdown's first second.
void Table::onWaitBet(Source source) {
  counter_->cleanCounter();
  // On entering with less than a second left, no countdown would run to its end, so time is
  // declared up here.
  if (source == Source::Entry && stateManager_->returnCountDown() < 1) stateManager_->counterTimeIsUp(true);
}

void Table::OnStopBetting() {
  // The counter can reach zero in other phases too, and then nothing is to be sent or announced.
  if (stateManager_->state() != RoundMachine::State::BET) return;
  betting_->TimeUpBetting();
  scene_->playSE(stopBetOS_audio_);
  stopBettingCard_->show();
  stopCardUntil_ = engine().clock().realTime() + stopBetCardDelayTime;
}

// ---- the result

JSON Table::ownPartOf(const JSON& record) const {
  // The search goes by gid, not by place; a player who is not in the list gets null.
  for (const auto& [place, player] : record["opt"]["players"]) {
    if (player["gid"].str() == session().player.gid) return player.json();
  }
  return nullptr;
}

// The money is taken at once. While a bet is down the top bar waits for the win board.
void Table::takeResult(const JSON& record) {
  // In SHOW with no round waiting, the record repeats a result already on show, and its money
  // would be taken twice. If a round is waiting, the machine is merely behind and the result
  // belongs to that round.
  if (stateManager_->state() == RoundMachine::State::SHOW && !keepData_) return;
  // A result may overtake the opening; the machine then gets the waiting round first and the
  // result after it.
  OnSetBetting();
  // Stake row and win board read the slip later, so chips that were not sent have to be gone
  // before.
  betting_->dropUnsent();
  session().takeResultMoney(record["opt"]["player"].json());
  session().takeResultMoney(ownPartOf(record));
  waiting_.cancel();
  // The flag still stands only if neither the table's data nor a new round has come since entry.
  // The table is not set up for a show then, so just the money is updated.
  if (justFromEntry_) return scene_->showMoney();
  const double cardStays = stopCardUntil_ - engine().clock().realTime();
  // If the card is due until 100.8 and it is now 100.5, the result waits 0.3 seconds. The record
  // is copied into the callback, as the reference would not outlive this call.
  if (cardStays > 0) waiting_ = after(cardStays, [=, this] { presentResult(record); });
  else presentResult(record);
}

void Table::presentResult(const JSON& record) {
  // Kept for the win board, whose hook reads the players from it long after the record is gone.
  result_ = record["opt"].json();
  stopBettingCard_->hide();
  payTableUI_->SetPayOutLabel(pa::readGrid(wheelOf(record)["payout"]));
  // Set again from the record, because an early result may have cut the change of colours short.
  colorController_->JustSetColor(wheelOf(record)["color"].str());
  stateManager_->InitState(Source::Push, record);
  counter_->cleanCounter();
  payTableUI_->slide(false, false);
  stakeRow_->show(session().slip);
  // Takes the odds from the pay table, so it has to follow SetPayOutLabel above.
  winBoardUI_->InitWinData(ownPartOf(record)["winInfo"]["totalWin"].d(), result_, payTableUI_->payOutAry(),
                           session().slip);
  // Must be last: without prizes the show calls ShowWin before it returns, and the win board needs
  // its data by then.
  modelManager_->showRouRoll(result_);
}

void Table::ShowWin() {
  // The top bar catches up here with the money that takeResult has already booked.
  scene_->showMoney();
  totalWin_lab_->setText(tableMoney(winBoardUI_->winValue()));
  stakeRow_->node().hide();
  playerUI_->HideWaitPlayer();
  winBoardUI_->ShowWinBoard(*scene_);
}

// The next beginRound undoes this: its reset blanks the label, and it switches the pay table on
// and slides it up again.
void Table::onWaitNext() {
  betting_->close();
  payTableUI_->setSwitch(false);
  payTableUI_->slide(false, false);
  stateUI_->setGameState(StateLabels::Game::WaitNext);
}
