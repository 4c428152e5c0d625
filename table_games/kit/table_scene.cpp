/*
 * Drives a live game's scene through the hooks of its session. They are set before the connection
 * starts, because the answers come back through them. Once connected, the game is entered, and the
 * place that the server names leads to the lobby's view or straight back to a table. A tap in the
 * list goes through entryTable and sendEntry to takeEntry, which shows the table or tells the
 * refusal. On that way isEntering_ blocks a second tap and the lobby's back button until endEntry
 * clears it.
 */
#include "table_games/kit/table_scene.h"

#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/tables/plugin_game.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/idle_watch.h"
#include "shell/windows/window_manager.h"
#include "table_games/kit/table_lobby.h"
#include "table_games/kit/table_texts.h"

using Entry = TableSession::Entry;

void TableScene::describe(ClassTable<TableScene>& table) {
  table.base<thirdPartyGameSceneManager>()
      .field("manager", &TableScene::manager)
      .field("lobbyManager", &TableScene::lobbyManager)
      .field("lobbyView", &TableScene::lobbyView_)
      .field("tableView", &TableScene::tableView_)
      .field("lobbyBGM", &TableScene::lobbyBGM_)
      .field("tableBGM", &TableScene::tableBGM_);
}

// ---- into the game

void TableScene::connectToServer(const std::string& host, int port, const std::string& token) {
  if (!manager) return global().reqWarnEvent("the scene has no session");
  common().ReleaseTargetPluginGameForValueFormat();
  adopt(*manager);
  wire();
  install();
  manager->Init(host, port, token);
  manager->startConnectGame();
}

void TableScene::wire() {
  TableSession& session = *manager;
  // What he brings along, for servers that name it only at a table. If nobody has told, it is what the lobby has shown.
  const User& purse = user();
  // The three sums come from one source together: with a mac_gold of 0 and a mac_gem of 5 the gold
  // is 0 and isn't taken from the top bar.
  const bool isTold = purse.mac_gold + purse.mac_chip + purse.mac_gem > 0;
  session.player.gold = isTold ? purse.mac_gold : topUI().gold_value();
  session.player.chip = isTold ? purse.mac_chip : topUI().chip_value();
  session.player.gem = isTold ? purse.mac_gem : topUI().gem_value();
  session.onConnectorSuccess = [this](const JSON& record) {
    // The record is copied into the call, since many frames may pass before the game is ready.
    // Returning true ends the repetition, so the game is entered once.
    every(0, [this, record] {
      const bool isReady = isReadyForEntry();
      if (isReady) enterGame(record);
      return isReady;
    });
  };
  session.onRecconectBack = [this] { manager->sync(); };
  session.onResetIdleTime = [] { global().idle.resetIdle(); };
  session.onEntryTableCallback = [this](Entry entry, int code, const JSON& data) { takeEntry(entry, code, data); };
  session.onExitTableCallback = [this](const JSON&) { leaveTable(); };
  session.onReceiveLeaveTable = [this](const JSON&) {
    if (ways.alertsWhenSentAway) WindowManager::Alert(tableTexts().message("leavePush_msg"));
    leaveTable();
  };
  session.onReceiveTableStatus = [this](const TableInfo& table) { tableStatusChanged(table); };
  session.onCheckNowStateCallBack = [this](int code, const JSON& reply) { synced(code, reply); };
  session.onVipChanged = [this](bool mayBetNow) { vipChanged(mayBetNow); };
  session.player.onAssetUpdate = [this](const JSON& money) { onAssetUpdate(money); };
  // Money told from outside the session goes into the player first, and his hook above then passes
  // it on to the scene.
  pluginGame().onUpdateGameAsset.add(session, [this](const JSON& money) { manager->player.initAssetData(money); });
  if (!lobbyManager) return;
  lobbyManager->session = session;
  lobbyManager->onClickItem = [this](const std::string& tableID) { tableTapped(tableID); };
}

void TableScene::enterGame(const JSON& session) {
  // The place is read only after the reply to the game entry, when the session has taken in the
  // tables that the lobby's list is filled from.
  manager->onEntryGameCallback = [this, session](const JSON&) { goTo(manager->readPlace(session)); };
  manager->entryGame();
}

void TableScene::goTo(const TableSession::Place& place) {
  if (place.kind == TableSession::Place::Unknown) return manager->onShowErrorMsg("the player's place is unknown");
  if (place.kind == TableSession::Place::Lobby) return showLobby();
  // `Again` skips the entry rule on this side: he holds the seat already, and a table that is full
  // with him in it must not turn him away.
  manager->entryTable(Entry::Again, place.tableID);
  showMoney();
  if (ways.loadingEndsAtGameEntry) prepareLoadingDone = true;
}

void TableScene::showLobby() {
  setPositionLobby();
  showView(false);
  if (lobbyManager) lobbyManager->fill(manager->tables);
  showMoney();
}

void TableScene::showView(bool isTable) {
  if (lobbyView_) lobbyView_->setShown(!isTable);
  if (tableView_) tableView_->setShown(isTable);
  const SoundPtr& music = isTable ? tableBGM_ : lobbyBGM_;
  // Music that is already playing is left alone, so showing the same view again doesn't start it
  // over.
  if (!BGMIsPlaying(music)) playBGM(music);
  prepareLoadingDone = true;
}

void TableScene::showMoney() { setTopValue(manager->player.gold, manager->player.chip, manager->player.gem); }

void TableScene::tableStatusChanged(const TableInfo& table) {
  if (lobbyManager) lobbyManager->onReceiveTableStatus(table);
}

// ---- to a table

void TableScene::entryTable(const std::string& tableID) {
  if (isEntering_ || isLeaving() || manager->player.isAtTable()) return;
  isEntering_ = true;
  if (!ways.waitsAtEntry) return sendEntry(tableID);
  showEntryBox();
  after(0.3, [this, tableID] { sendEntry(tableID); });
}

void TableScene::sendEntry(const std::string& tableID) {
  // Read before the sending, which may itself set the state to Loading. If it is true, the request
  // will have to wait behind another, and the box is shown unless one is open already.
  const bool hasToWait = manager->state == TableSession::State::Loading && !entryLoadingAction_;
  // False means that no request is on its way, so no answer would end the entry. After a refusal
  // takeEntry has ended it already, and the second call finds nothing to close.
  if (!manager->entryTable(Entry::FromLobby, tableID)) endEntry();
  else if (hasToWait) showEntryBox();
}

void TableScene::showEntryBox() {
  entryLoadingAction_ = WindowManager::Loading(tableTexts().message("entryTableLoading_msg"));
}

void TableScene::endEntry() {
  isEntering_ = false;
  if (const auto close = std::exchange(entryLoadingAction_, {})) close();
}

void TableScene::takeEntry(Entry entry, int code, const JSON& data) {
  endEntry();
  if (code != 0) {
    if (entry == Entry::Again) showLobby();  // the server has given his seat away
    return TableLobby::alertRefusal(code, data);
  }
  if (ways.tableIsRoomType) pluginGame().local_room_type = manager->player.tableID;
  common().SetTargetPluginGameForValueFormat();
  // The session has loaded the slip before this hook, so an accepted total above 0 is a bet that
  // still runs from before he came back.
  setPlayerState(manager->slip.acceptedTotal() > 0 ? Playing : AtTable);
  showView(true);
  showMoney();
  tableEntered(entry, data);
}

void TableScene::vipChanged(bool /*mayBetNow*/) {
  if (lobbyManager) lobbyManager->fill(manager->tables);
}

// Asks until it goes out. It leaves the round's own deadline alone.
void TableScene::focusChanged(bool hasFocus) {
  // Every change of focus ends the attempt before, so quick switches don't leave several of them
  // asking.
  returning_.cancel();
  if (!hasFocus || !manager) return;
  // A closed session or a player at no table also ends the asking, as there is nothing left to
  // sync.
  returning_ = every(0, [this] { return manager->isClosed() || !manager->player.isAtTable() || manager->sync(); });
}

void TableScene::showStakePaid(const JSON& betReply) {
  // Taken from the reply and not from the session's player, whose gold may already hold the win.
  const JSON::Value& gold = betReply["player"]["gold"];
  if (gold.exist()) setTopValue(gold.d());
}

// ---- away from it, and out of the game

bool TableScene::exitTable() { return manager->player.isAtTable() && manager->exitTable(); }

void TableScene::leaveTable() {
  // The session has already stood up by now. The game ends its show first, and then showLobby
  // fills the list from the tables as the exit's reply left them.
  tableLeft();
  stopSE();
  common().ReleaseTargetPluginGameForValueFormat();
  showLobby();
}

// The player stays in the game either way. While the exit is on its way the session's flag holds off further presses.
void TableScene::onTableClickBackEvent(const Leave& next) {
  stay(next);
  if (returnUiOpenCount() == 0) exitTable();
}

void TableScene::onTableClickHomeEvent(const Leave& next) {
  // Named with its class, so a game's own override of the back button is not run from here.
  if (!manager->player.isAtTable()) return TableScene::onLobbyClickBackEvent(next);  // he has been sent away
  // The exit by the home button doesn't queue, so it may be refused while another answer is
  // awaited. The press is then handed on with the condition that the session is idle; for a closed
  // session it is not.
  if (!manager->exitTableByHomeBTN()) {
    stay(next);
    if (!manager->isClosed()) pressHomeWhen([this] { return manager->state == TableSession::State::Idle; });
    return;
  }
  beginLeaving(next);
  // Stopped at once and not with the server's answer, so neither a deadline nor a delayed step
  // acts on a table that he is leaving.
  manager->watch.stop();
  tableLeft();
}

void TableScene::onLobbyClickBackEvent(const Leave& next) {
  if (isEntering_ || manager->isClosed()) return stay(next);
  beginLeaving(next);
  manager->startDisconnectGame();
}
