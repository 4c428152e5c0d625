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
  tableManager->onStateShowLastInfo = [this] { uiManager->window<LastRoundWindow>()->showIfNew(); };
  tableManager->onClickHistoryBtn = [this](const JSON& record) { uiManager->window<HistoryWindow>()->open(record); };
  ButtonBar& bar = tableManager->controls().bar();
  bar.on("info_btn", [this] { tableInfoUI_->Open(); });
  bar.on("history_btn", [this] { onClickHistory(); });
}

int DiceScene::returnUiOpenCount() const { return uiManager->returnTableUiOpenCount(); }

void DiceScene::onClickHistory() {
  ButtonBar& bar = tableManager->controls().bar();
  const bool isSent = session().getHistory([this, &bar](const JSON& reply) {
    uiManager->window<HistoryWindow>()->open(reply);
    bar.release();
  });
  if (!isSent) bar.release();
}

void DiceScene::setLastInfo(const JSON& reply) {
  if (!reply["lastInfo"].empty()) uiManager->window<LastRoundWindow>()->InitData(reply["lastInfo"].json());
}

void DiceScene::tableEntered(TableSession::Entry, const JSON& reply) {
  uiManager->closeAllWindow();
  setLastInfo(reply);
  tableManager->initTableData(reply["status"].json());
}

void DiceScene::tableLeft() {
  tableManager->leaveTable();
  uiManager->closeAllWindow();
}

void DiceScene::synced(int, const JSON& reply) {
  const JSON& record = reply["roundInfo"].json();
  if (!record) return;
  if (session().checkPlayerCanBet()) {
    tableManager->controls().loadBet(session().readRunningBet(reply));
    setPlayerState(session().slip.acceptedTotal() > 0 ? Playing : AtTable);
    session().player.initAssetData(record["opt"]["player"].json());
    if (takesLastInfo()) setLastInfo(reply);
  }
  tableManager->onReceiveRoundInfo(DiceTable::Source::Sync, record);
  if (record["state"].i() == 0) tableManager->controls().showLoadedBet();
}
