// The tables of a live game, in the order in which they first arrived. None is ever removed.
//
// A game derives its record from `TableInfo`, with the reader for its wire format and whatever else it shows:
//
//   struct DiceTableInfo : TableInfo {
//     int jp = 0;
//     void read(const JSON& record, int level) override;
//   };
//   tables = TableList([] { return std::make_unique<DiceTableInfo>(); });
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "session/json/json.h"
#include "table_games/kit/bet.h"

struct TableInfo {
  virtual ~TableInfo() = default;

  // Takes an element of a table list, for a player of that level. What no level band gives stays as it was.
  virtual void read(const JSON& record, int level) = 0;
  // Takes what a push or a reply says about this table: "curPlayer", if it is there.
  virtual void update(const JSON& data);

  // What a player of that VIP level may bet; null if he may only watch.
  const BetLimits* limitsFor(int vip) const;

  std::string id;
  int type = 0;
  int maxPlayer = 0, curPlayer = 0;
  Amount minBet = 0, maxBet = 0;           // as the lobby shows them
  int limitEntryVIP = 0, limitBetVIP = 0;  // the least to enter, and to bet
  Amount limitGold = 0;                    // the least to enter
  std::vector<BetLimits> limits;           // for the player's level, by VIP level
};

class TableList {
public:
  using Make = std::function<std::unique_ptr<TableInfo>()>;
  explicit TableList(Make make) : make_(std::move(make)) {}

  // Adds or reads anew each table of the list. Its id is its "tableID", or else its position.
  void initTableData(int level, const JSON& tableList);
  // Updates one table and gives it; null for one that the list does not hold.
  TableInfo* update(const std::string& tableID, const JSON& data);

  template <class Info = TableInfo> Info* getTableInfo(const std::string& tableID) const {
    return dynamic_cast<Info*>(find(tableID));
  }
  int getTablesCount() const { return static_cast<int>(tables_.size()); }
  TableInfo& operator[](int position) const { return *tables_.at(static_cast<std::size_t>(position)); }

private:
  TableInfo* find(const std::string& tableID) const;

  Make make_;
  std::vector<std::unique_ptr<TableInfo>> tables_;
};
