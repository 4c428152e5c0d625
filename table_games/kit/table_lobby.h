// The list from which the player picks a table.
//
//   <node name="lobbyManager"><TableLobby/> … <node name="list"><Grid …/>
//     <node name="item_obj" hidden="yes"><DiceLobbyItem/><Button click="item_obj.DiceLobbyItem.clickItem"/> …
//
// Its items are copies of "item_obj", which carries the game's class of item. Each is filled when the list is, and
// refreshed in place by the status push.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "shell/ui/pooled_list.h"
#include "table_games/kit/table_list.h"

class TableLobbyItem : public Component {
public:
  static void describe(ClassTable<TableLobbyItem>& table) { table.operation("clickItem", &TableLobbyItem::clickItem); }

  // Shows a table, the first time and whenever its status has changed.
  virtual void show(const TableInfo& /*table*/) {}
  void clickItem();

  std::string tableID;
};

class TableLobby : public Component {
public:
  static void describe(ClassTable<TableLobby>& table) { table.field("item_obj", &TableLobby::item_obj_); }

  // One item for each table. Its node is named after it, as "table_QUICK".
  void fill(const TableList& tables);
  void onReceiveTableStatus(const TableInfo& table);

  Hook<void(const std::string& tableID)> onClickItem;

  // Tells the player why he can't sit down: 304 with {"limitVIP", "limitGold"}, or 101.
  static void alertRefusal(int code, const JSON& limits);

private:
  Ref<Node> item_obj_;
  PooledList<TableLobbyItem> list_;
  std::vector<Ref<TableLobbyItem>> items_;
};
