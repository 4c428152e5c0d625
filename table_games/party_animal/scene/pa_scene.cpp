/*
 * Steers the player between the room list, the table list and a table, and passes what the session
 * reports on to the views. install ties the hooks; enterGame reads where the server holds the
 * player and picks the road. A room click, a return to a running game and the way back after a
 * kick share entryRoom, whose reply sets the session's roomNO before goTo. showLobby then chooses
 * between the two lists by that number.
 */
#include "table_games/party_animal/scene/pa_scene.h"

#include "engine/engine.h"
#include "engine/time/random.h"
#include "models/tables/plugin_game.h"
#include "session/facade/location.h"
#include "shell/common/common_manager.h"
#include "shell/windows/window_manager.h"
#include "table_games/kit/table_texts.h"
#include "table_games/party_animal/scene/pa_lobby.h"
#include "table_games/party_animal/table/pa_table.h"
#include "table_games/party_animal/ui/pa_windows.h"

using Scene = partyAnimalSceneManager;

void Scene::describe(ClassTable<Scene>& table) {
  table.base<TableScene>()
      .field("lobbyUI", &Scene::lobbyUI_)
      .field("tableUI", &Scene::tableUI_)
      .field("tableManager", &Scene::tableManager_)
      .field("uiManager", &Scene::uiManager_);
}

void Scene::install() {
  ways.tableIsRoomType = false;
  tableManager_->install(*this);
  session().KickedTableAct = [this] { OnKickedTableAct(); };
  lobbyUI_->onClickRoomEvent = [this](int room) { entryRoom(room, false); };
  tableUI_->OnRandomMac = [this] { RandomMac(); };
  tableUI_->onClickItem = [this](const std::string& tableID) { entryTable(tableID); };
  tableUI_->onClickHistory = [this](const std::string& tableID) {
    windows().window<paUiLobbyTableInfoUI>()->Init(*this, tableID);
  };
}

int Scene::returnUiOpenCount() const { return uiManager_->returnTableUiOpenCount(); }

// ---- rooms

// "id" is the room's number, or at a table "GAME_ROOM_TABLE".
void Scene::enterGame(const JSON& record) {
  session().getRoomRules([this] {
    lobbyUI_->InitRooms(session().roomIDs_list, session().player.vip);
    showMoney();
  });
  // With locate 2 an id of "7_1_12" gives room 1 and table 12; with locate 1 the first part is the
  // room itself.
  const auto [locate, parts] = Location::read(record);
  if (locate == 0) showLobby();
  else if (locate == 1 && !parts.empty()) entryRoom(std::atoi(parts[0].c_str()), false);
  else if (locate == 2 && parts.size() >= 3) entryRoom(std::atoi(parts[1].c_str()), false, parts[2]);
  else goTo({});
}

void Scene::entryRoom(int room, bool isKickedTable, const std::string& targetTable) {
  if (isLeaving()) return;
  session().entryRoom(room, isKickedTable, [=, this](const JSON& reply) {
    pluginGame().InitTargetRoom(session().roomNO);
    // The record alone does not seat the player: the reply must say locate 2 as well, otherwise he
    // lands in the list of tables.
    const bool sits = reply["player"]["location"]["locate"].i() == 2 && !targetTable.empty();
    goTo({sits ? TableSession::Place::Table : TableSession::Place::Lobby, targetTable});
  });
}

void Scene::showLobby() {
  const bool isInRoom = session().roomNO != PartyAnimal::noRoom;
  if (isInRoom) common().SetTargetPluginGameForValueFormat();
  TableScene::showLobby();
  showList(isInRoom);
}

void Scene::showList(bool ofTables) {
  lobbyUI_->node().setShown(!ofTables);
  tableUI_->node().setShown(ofTables);
  if (ofTables) tableUI_->initLobbyTable(session());
}

void Scene::onLobbyClickBackEvent(const Leave& next) {
  if (!tableUI_->node().isShown()) return TableScene::onLobbyClickBackEvent(next);
  stay(next);
  // exitRoom comes last in the test, so nothing is sent while a window is open. The list changes
  // once the request is out; roomNO changes only with the reply.
  if (returnUiOpenCount() > 0 || WindowManager::count() > 0 || !session().exitRoom()) return;
  common().ReleaseTargetPluginGameForValueFormat();
  showMoney();
  showList(false);
}

// ---- tables

void Scene::tableStatusChanged(const TableInfo& table) { tableUI_->onReceiveTableStatus(table); }

void Scene::RandomMac() {
  // Starts at a random table and goes round once: with 5 tables and a start at 3 the order is 3,
  // 4, 0, 1, 2. If the rule refuses them all, the player stays in the list.
  const int count = session().tablesInRoom, first = engine().random().whole(0, count);
  for (int turn = 0; turn < count; ++turn) {
    const std::string tableID = std::to_string((first + turn) % count);
    if (session().checkEntryTableRule(tableID) == 0) return entryTable(tableID);
  }
}

void Scene::tableEntered(TableSession::Entry, const JSON& reply) {
  windows().closeAllWindow();
  tableManager_->initTableData(reply);
}

void Scene::synced(int code, const JSON& reply) {
  if (!reply.has("status")) return;
  // The session must hold the reply before the table manager draws the table; for a code other
  // than 0 it is loaded here.
  if (code != 0) session().reload(reply);
  tableManager_->initTableData(reply);
}

void Scene::vipChanged(bool) { lobbyUI_->InitRooms(session().roomIDs_list, session().player.vip); }

void Scene::tableLeft() {
  tableManager_->leave();
  windows().closeAllWindow();
}

void Scene::OnKickedTableAct() {
  tableLeft();
  stopSE();
  // The session has already stood the player up. Confirming asks for the same room again, with a
  // request that is marked not to wait.
  WindowManager::Alert(*this, tableTexts().message("leavePush_msg"), [this] { entryRoom(session().roomNO, true); });
}
