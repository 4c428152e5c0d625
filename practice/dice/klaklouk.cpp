#include "practice/dice/klaklouk.h"

#include <numeric>

namespace practice {
namespace {

// On one area. It grows with the band of levels and with the VIP level.
std::int64_t mostAt(const DiceTable& table, int band, int vip) {
  return table.setup.chips.back() * 5 * (1 + band + vip);
}

}  // namespace

KlaKlouk::KlaKlouk(World& world)
    : DiceGame(world, "klaklouk", "8005",
               {"klaKlouk", "entryGame", "entryTable", "exitTable", "getHistories", "TABLE_STATE", "KICKED_TABLE",
                "ruleList", "tableBetted"},
               klaKloukAreas()) {
  lobbyLocate = 0;
  placeKey = "id";
}

void KlaKlouk::addTables() {
  const auto add = [this](const char* id, Stakes chips, bool isFull) {
    addTable<DiceTable>(LiveTable::Setup{.id = id, .areas = 6, .chips = std::move(chips), .isFull = isFull});
  };
  add("1", {10, 50, 100, 500, 1000}, false);
  add("2", {100, 200, 500, 1000, 5000}, false);
  add("3", {500, 1000, 2000, 5000, 10000}, true);
  add("4", {1000, 2000, 5000, 10000, 50000}, false);
}

std::int64_t KlaKlouk::mostOn(const DiceTable& table, const Seat& seat, int) const {
  return mostAt(table, bandOf(seat.level), seat.vip);
}

JSON KlaKlouk::listed(const DiceTable& table) const {
  const std::int64_t least = table.setup.chips.front();
  const auto ranges = [&](int band) {
    const JSON pairs(0);
    for (int vip = 0; vip < vipLevels; ++vip) pairs.Add(JSON::Parse({least, mostAt(table, band, vip)}));
    return pairs;
  };
  return {{"tableID", table.setup.id},
          {"curPlayer", table.curPlayer()},
          {"maxPlayer", table.setup.seats},
          {"bet", betRule(table, ranges)},
          {"betRange", JSON::Parse({least, mostAt(table, levelBands - 1, vipLevels - 1)})}};
}

JSON KlaKlouk::history(const DiceTable& table) const {
  const JSON list(0);
  for (const DiceTable::Round& round : table.history()) list.Add(round.dice.faces);
  return {{"histories", list}};
}

JSON KlaKlouk::result(const DiceTable& table, const Seat&) const {
  const JSON players(0);
  for (const Seat& seat : table.seats()) {
    const JSON entry = seat.player ? playerRecord(*seat.player) : JSON();
    entry.Set("gid", JSON::Value(seat.gid).l());
    entry.Set("totalWin", seat.totalWin());
    players.Add(entry);
  }
  return {{"showType", table.showType()}, {"winItem", table.history().front().dice.faces}, {"players", players}};
}

Stakes KlaKlouk::readBet(const JSON& betInfo) const {
  Stakes stakes;
  for (const auto& [unnamed, amount] : betInfo) stakes.push_back(amount.l());
  return stakes;
}

JSON KlaKlouk::betReply(const Seat& seat) const {
  return {{"player", goldOf(*seat.player)}, {"betted", seat.stakes}};
}

JSON KlaKlouk::lastInfo(const LastRound& round, const Throw& dice, double totalWin) const {
  const std::int64_t totalBet = std::reduce(round.stakes.begin(), round.stakes.end());
  return {{"totalBet", totalBet}, {"totalWin", totalWin}, {"info", dice.faces}};
}

}  // namespace practice
