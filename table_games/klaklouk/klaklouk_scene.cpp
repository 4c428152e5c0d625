/*
 * Adds chip thresholds, a live history window and the memory of an absence to the common dice
 * scene. The thresholds are loaded at install and handed to the chips on each table entry.
 */
#include "table_games/klaklouk/klaklouk_scene.h"

#include "engine/base/owned.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "table_games/dice/dice_windows.h"
#include "table_games/klaklouk/klaklouk_chips.h"
#include "table_games/klaklouk/klaklouk_table.h"

void KlaKloukScene::install() {
  DiceScene::install();
  const auto keep = [this](const JSON& document) { gameParameterJson_ = document; };
  global().config.getClientDefaultConfig("games/" + gameID + "/valuePerCoin.json", owned(*this, keep));
  static_cast<KlaKloukTable&>(*tableManager).windowHistorySync = [this](const JSON& record) {
    if (auto* history = uiManager->window<HistoryWindow>(); history->isShowing()) history->Init(record);
  };
}

void KlaKloukScene::tableEntered(TableSession::Entry entry, const JSON& reply) {
  // Set before the base handles the reply, so that chips drawn from it use this table's
  // thresholds.
  node().getInDescendants<KlaKloukChips>()->setValuePerCoin(gameParameterJson_[session().player.tableID].json());
  DiceScene::tableEntered(entry, reply);
}

void KlaKloukScene::focusChanged(bool hasFocus) {
  // Stays true after the focus returns, until takesLastInfo reads and clears it.
  wasAway_ = wasAway_ || !hasFocus;
  DiceScene::focusChanged(hasFocus);
}
