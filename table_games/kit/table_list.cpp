/*
 * Holds the table records that the game's factory makes and finds them by id, so a repeated list
 * refreshes them in place and pointers to them stay valid as the list grows.
 */
#include "table_games/kit/table_list.h"

#include <algorithm>

void TableInfo::update(const JSON& data) {
  if (data["curPlayer"].exist()) curPlayer = data["curPlayer"].i();
}

const BetLimits* TableInfo::limitsFor(int vip) const {
  // The limits are indexed by VIP level. With a limitBetVIP of 2 and four entries, levels 2 and 3
  // get past this, while 1 and 4 give null.
  if (vip < std::max(limitBetVIP, 0) || vip >= std::ssize(limits)) return nullptr;
  const BetLimits& own = limits[static_cast<std::size_t>(vip)];
  return own.chips.empty() || own.areas.empty() ? nullptr : &own;
}

void TableList::initTableData(int level, const JSON& tableList) {
  for (int position = 0; position < tableList.count(); ++position) {
    const JSON& record = tableList[position].json();
    if (!record) continue;
    // A table without an id is matched by its place in the list alone.
    const std::string id = record["tableID"].exist() ? record["tableID"].str() : std::to_string(position);
    TableInfo* table = find(id);
    if (!table) table = tables_.emplace_back(make_()).get();
    table->id = id;
    table->read(record, level);
  }
}

TableInfo* TableList::update(const std::string& tableID, const JSON& data) {
  TableInfo* table = find(tableID);
  if (table) table->update(data);
  return table;
}

TableInfo* TableList::find(const std::string& tableID) const {
  const auto found = std::ranges::find_if(tables_, [&](const auto& table) { return table->id == tableID; });
  return found == tables_.end() ? nullptr : found->get();
}
