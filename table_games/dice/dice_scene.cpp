/*
 * Connects session, table and windows in install, and passes the server's replies on to them. On
 * entry the windows are closed, the last-round window gets its summary, and then the table gets
 * the status. A sync first brings slip, player state and money up to date, and only then hands the
 * round record to the table.
 */
#include "table_games/dice/dice_scene.h"

#include "table_games/dice/dice_controls.h"
#include "table_games/dice/dice_table.h"
#include "table_games/dice/dice_windows.h"
#include "table_games/kit/button_bar.h"

void DiceScene::describe(ClassTable<DiceScene>& table) {
  table.base<TableScene>()
      .field("tableManager", &DiceScene::tableManager)
      .field("uiManager", &DiceScene::uiManager)
      .field("tableInfoUI", &DiceScene::tableInfoUI_);
}

void DiceScene::install() {
  tableManager->install(*this, session());
  tableManager->onStateShowLastInfo = [this] { uiManager->window<LastRoundWindow>()->showIfNew(session().betsTaken); };
  tableManager->onBettingBegins = [this](const JSON& record) {
    uiManager->window<LastRoundWindow>()->phaseBegins(record, session().betsTaken);
  };
  tableManager->onClickHistoryBtn = [this](const JSON& record) { uiManager->window<HistoryWindow>()->open(record); };
  ButtonBar& bar = tableManager->controls().bar();
  bar.on("info_btn", [this] { tableInfoUI_->Open(); });
  bar.on("history_btn", [this] { onClickHistory(); });
}

void DiceScene::vipChanged(bool mayBetNow) {
  TableScene::vipChanged(mayBetNow);
  if (mayBetNow) tableManager->controls().admit();
}

int DiceScene::returnUiOpenCount() const { return uiManager->returnTableUiOpenCount(); }

void DiceScene::onClickHistory() {
  ButtonBar& bar = tableManager->controls().bar();
  session().getHistory([this, &bar](const JSON& reply) {
    uiManager->window<HistoryWindow>()->open(reply);
    bar.release();
  });
}

void DiceScene::setLastInfo(const JSON& reply, const JSON& record) {
  auto& lastRound = *uiManager->window<LastRoundWindow>();
  // While the next result is on show a server may still repeat the summary before.
  if (record["state"].i() == 0) lastRound.phaseBegins(record, session().betsTaken);
  // An empty "lastInfo" leaves the window with the data it had.
  if (!reply["lastInfo"].empty()) lastRound.InitData(reply["lastInfo"].json());
}

void DiceScene::tableEntered(TableSession::Entry, const JSON& reply) {
  uiManager->closeAllWindow();
  const JSON& status = reply["status"].json();
  setLastInfo(reply, status);
  tableManager->initTableData(status);
}

void DiceScene::tableLeft() {
  tableManager->leaveTable();
  uiManager->closeAllWindow();
}

void DiceScene::synced(int, const JSON& reply) {
  const JSON& record = reply["roundInfo"].json();
  if (!record) return;
  if (session().checkPlayerCanBet()) {
    BetSlip& slip = session().slip;
    const Bet running = session().readRunningBet(reply);
    const bool hasBet = BetSlip::sum(running) + slip.acceptedTotal() > 0;
    // If the server reports a bet or the slip holds an accepted one, the server's record is
    // loaded, even where it is empty: accepted 500 and running 0 still loads.
    if (hasBet) slip.load(running);  // else he may be laying chips
    // Worked out after the load, which may change the accepted total. A bet that is sent but not
    // yet answered counts as playing too.
    setPlayerState(slip.acceptedTotal() + slip.sentTotal() > 0 ? Playing : AtTable);
    const JSON& money = record["opt"]["player"].json();
    if (record["state"].i() == 1) session().takeResultMoney(money);
    else session().player.initAssetData(money);
    if (takesLastInfo()) setLastInfo(reply, record);
  }
  tableManager->onReceiveRoundInfo(DiceTable::Source::Sync, record);
  // showLoadedBet returns at once unless a round has begun, so the table has to take the record
  // first.
  if (record["state"].i() == 0) tableManager->controls().showLoadedBet();
}
