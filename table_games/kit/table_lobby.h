// The list from which the player picks a table.
//
//   <node name="lobbyManager"><TableLobby/> … <node name="list"><Grid …/>
//     <node name="item_obj" hidden="yes"><DiceLobbyItem/><Button click="item_obj.DiceLobbyItem.clickItem"/> …
//
// Its items are copies of "item_obj", which carries the game's class of item. Each is filled when the list is, and
// refreshed in place by the status push. The `TableDoor` of an item follows the player's gold and level by itself.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "shell/ui/pooled_list.h"
#include "table_games/kit/table_session.h"

class TableDoor;

class TableLobbyItem : public Component {
public:
  static void describe(ClassTable<TableLobbyItem>& table);

  // Shows a table, the first time and whenever its status has changed.
  virtual void show(const TableInfo& /*table*/) {}
  void clickItem();

  std::string tableID;
  Ref<TableDoor> door;

protected:
  const TableList& tables() const;
};

class TableLobby : public Component {
public:
  static void describe(ClassTable<TableLobby>& table) { table.field("item_obj", &TableLobby::item_obj_); }

  // One item for each table. Its node is named after it, as "table_QUICK".
  void fill(const TableList& tables);
  void onReceiveTableStatus(const TableInfo& table);

  Ref<TableSession> session;
  Hook<void(const std::string& tableID)> onClickItem;

  void step() override;

  // Tells the player why he can't sit down: 304 with {"limitVIP", "limitGold"}, or 101.
  static void alertRefusal(int code, const JSON& limits);

private:
  Ref<Node> item_obj_;
  PooledList<TableLobbyItem> list_;
  std::vector<Ref<TableLobbyItem>> items_;
};
