// The lists before a table: the game's rooms, and the tables of one room in pages of four.
#pragma once

#include "shell/ui/pooled_list.h"
#include "table_games/party_animal/session/pa_session.h"

class Centring;
class Label;
class PageBtnManager;
class TableDoor;

class paLobbyRoomUI : public Component {
public:
  static void describe(ClassTable<paLobbyRoomUI>& table);

  // Rooms beyond its slots are not shown.
  void InitRooms(const std::vector<PartyAnimal::roomInfo>& rooms, int playerVIP);
  void clickRoom(int index);
  Hook<void(int index)> onClickRoomEvent;

private:
  std::vector<Ref<Node>> items_;
  std::vector<PartyAnimal::roomInfo> rooms_;
  int playerVIP_ = 0;
};

// "Meadow 03": a table's name on every screen.
std::string paTableName(int room, const std::string& tableID);

class paLobbyTableItemUI : public Component {
public:
  static void describe(ClassTable<paLobbyTableItemUI>& table);

  void initTableData(int room, const TableInfo& table);
  void updateTableInfo(const TableInfo& table);  // if it is this one
  void clickItem();
  void ClickHistory();

private:
  Ref<Label> tableName_lab_, player_lab_;
  std::vector<Ref<Node>> guests_;  // one is lit for each player
  Ref<TableDoor> door_;
  std::string macNo_;
};

// A page.
class paMacManager : public Component {
public:
  static void describe(ClassTable<paMacManager>& table) { table.field("tableItemUI", &paMacManager::tableItemUI); }
  std::vector<Ref<paLobbyTableItemUI>> tableItemUI;
};

class paLobbyTableUI : public Component {
public:
  static void describe(ClassTable<paLobbyTableUI>& table);

  void initLobbyTable(const PartyAnimal& session);
  void onReceiveTableStatus(const TableInfo& table);
  void RandomMac() { OnRandomMac(); }

  Hook<void()> OnRandomMac;
  Hook<void(const std::string& tableID)> onClickItem, onClickHistory;

private:
  Ref<Node> item_obj_;
  Ref<Centring> center_;
  Ref<PageBtnManager> centerManager_;
  PooledList<paMacManager> pool_;
  std::vector<Ref<paMacManager>> pages_;
};
