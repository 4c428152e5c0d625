/*
 * Fills a pooled list with one item per table and keeps the items current in two ways: a status
 * push redraws those of its table, while step asks the session's entry rule anew for each door. A
 * tap travels from the item to its lobby, whose hook gets the table's id.
 */
#include "table_games/kit/table_lobby.h"

#include "shell/common/common_manager.h"
#include "shell/windows/window_manager.h"
#include "table_games/kit/table_door.h"
#include "table_games/kit/table_texts.h"

void TableLobbyItem::describe(ClassTable<TableLobbyItem>& table) {
  table.field("door", &TableLobbyItem::door).operation("clickItem", &TableLobbyItem::clickItem);
}

const TableList& TableLobbyItem::tables() const { return node().getInParents<TableLobby>()->session->tables; }

void TableLobbyItem::clickItem() {
  if (auto* lobby = node().getInParents<TableLobby>()) lobby->onClickItem(tableID);
}

void TableLobby::fill(const TableList& tables) {
  // Cleared even if there is no template, so no item of an earlier list is refreshed later.
  items_.clear();
  if (!item_obj_) return;
  list_.fill(*item_obj_, static_cast<std::size_t>(tables.getTablesCount()), [&](TableLobbyItem& item, int position) {
    // The id goes in before show(), as taps and status pushes find the item's table by it.
    item.tableID = tables[position].id;
    item.node().setName("table_" + item.tableID);
    item.show(tables[position]);
    items_.push_back(item);
  });
}

void TableLobby::onReceiveTableStatus(const TableInfo& table) {
  for (const auto& item : items_) {
    if (item && item->tableID == table.id) item->show(table);
  }
}

void TableLobby::step() {
  for (const auto& item : items_) {
    // An item without a door or with an unknown table is passed over. The session must be set
    // before items with doors exist.
    const TableInfo* table = item && item->door ? session->tables.getTableInfo(item->tableID) : nullptr;
    if (table) item->door->show(session->checkEntryTableRule(table->id), *table);
  }
}

void TableLobby::alertRefusal(int code, const JSON& limits) {
  const TextTable texts = tableTexts();
  if (code == TableSession::TableFull) WindowManager::Alert(texts.message("entryTable_101"));
  if (code != TableSession::BelowEntryLimits) return;
  const std::string vip = common().returnVipName(limits["limitVIP"].i(), false);
  WindowManager::Alert(texts.format("entryTable_304", vip, limits["limitGold"].l()));
}
