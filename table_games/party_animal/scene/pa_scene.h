// The scene of party animal: the kit's roads, with a list of rooms before the list of tables.
#pragma once

#include "table_games/kit/table_scene.h"
#include "table_games/party_animal/session/pa_session.h"

class TableWindows;
class paLobbyRoomUI;
class paLobbyTableUI;
class partyAnimalTableManager;

class partyAnimalSceneManager : public TableScene {
public:
  static void describe(ClassTable<partyAnimalSceneManager>& table);

  PartyAnimal& session() const { return static_cast<PartyAnimal&>(*manager); }
  TableWindows& windows() const { return *uiManager_; }

protected:
  void install() override;
  void enterGame(const JSON& record) override;
  void showLobby() override;
  void tableStatusChanged(const TableInfo& table) override;
  void tableEntered(TableSession::Entry entry, const JSON& reply) override;
  void tableLeft() override;
  void synced(int code, const JSON& reply) override;
  void vipChanged(bool mayBetNow) override;

  int returnUiOpenCount() const override;
  void onLobbyClickBackEvent(const Leave& next) override;

private:
  // With the table at which the server holds the player, if there is one.
  void entryRoom(int room, bool isKickedTable, const std::string& targetTable = "");
  void showList(bool ofTables);
  void RandomMac();
  void OnKickedTableAct();

  Ref<paLobbyRoomUI> lobbyUI_;
  Ref<paLobbyTableUI> tableUI_;
  Ref<partyAnimalTableManager> tableManager_;
  Ref<TableWindows> uiManager_;
};
