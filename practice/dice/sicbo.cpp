#include "practice/dice/sicbo.h"

#include <algorithm>

namespace practice {
namespace {

JSON infoOf(const Throw& dice) {
  const JSON dices(0);
  for (const int face : dice.faces) dices.Add(JSON::Parse({face, dice.isTriple() ? 1 : 0}));
  return {{"dices", dices}, {"type", dice.isTriple() ? 0 : dice.total() <= 10 ? 1 : 2}, {"total", dice.total()}};
}

// By the stakes of the rounds that the table remembers.
JSON rankOf(const DiceTable& table) {
  constexpr std::size_t places = 10;
  struct Entry {
    std::string gid, nickname;
    std::int64_t bet = 0;
  };
  std::vector<Entry> entries;
  for (const DiceTable::Round& round : table.history()) {
    for (const Seat& seat : round.seats) {
      const auto known = std::ranges::find(entries, seat.gid, &Entry::gid);
      if (known != entries.end()) known->bet += seat.totalBet();
      else if (seat.totalBet() > 0) entries.push_back({seat.gid, seat.nickname, seat.totalBet()});
    }
  }
  std::ranges::stable_sort(entries, std::greater(), &Entry::bet);
  entries.resize(std::min(entries.size(), places));
  const JSON list(0);
  for (const Entry& one : entries) list.Add(JSON{{"nickname", one.nickname}, {"bet", one.bet}, {"gid", one.gid}});
  return {{"list", list}};
}

}  // namespace

Sicbo::Sicbo(World& world)
    : DiceGame(world, "sicbo", "8001",
               {"sicBo", "entry", "entry", "exit", "getHistory", "TABLESTATUS", "LEAVETABLE", "tableList", "tableBet"},
               sicboAreas()) {
  serve(tableRoute("getTableInfo"), [this](Call& call) {
    const auto* asked = table<DiceTable>(call.body["tableID"].str());
    return asked ? success(history(*asked)) : envelope(LiveTable::Full);
  });
  serveAtTable("getBetRank", [](Call&, DiceTable& own) { return success(rankOf(own)); });

  const std::vector<std::string> lists{"games/sicbo/fixedBets.json", "games/sicbo/quickFixedBets.json"};
  file("games/sicbo/tableFixedBetList.json", [lists](auto&&...) { return JSON::Parse(lists).ToString(); });
  for (std::size_t type = 0; type < lists.size(); ++type) {
    file(lists[type], [this, type](auto&&...) { return fixedBets(type).ToString(); });
  }
}

void Sicbo::addTables() {
  const LiveTable::Setup usual{.areas = static_cast<int>(areas.size()), .plainAreas = {0, 1, 0, 1, 44, 46, 47, 49}};
  const auto with = [&](const char* id, Stakes chips) {
    LiveTable::Setup setup = usual;
    setup.id = id;
    setup.chips = std::move(chips);
    return setup;
  };
  LiveTable::Setup full = with("3", {100, 500, 1000, 5000, 10000}), rich = with("4", {500, 1000, 2000, 5000, 20000});
  full.isFull = true;
  rich.minVIP = 1;
  rich.minGold = 200'000;
  addTable<DiceTable>(with("1", {10, 50, 100, 500, 1000}));
  addTable<DiceTable>(with("2", {100, 200, 500, 1000, 5000}));
  addTable<DiceTable>(full);
  addTable<DiceTable>(rich);
  addTable<DiceTable>(with("QUICK", {50, 100, 500, 1000, 5000}), 1);
  addTable<DiceTable>(with("6", {10, 50, 100, 500, 1000}), 1);
  addTable<DiceTable>(with("7", {10, 50, 100, 500, 1000}), 2);
}

std::int64_t Sicbo::mostOn(const DiceTable& table, const Seat&, int area) const {
  return areas.at(static_cast<std::size_t>(area)).most.at(table.setup.id == "QUICK" ? 1 : 0);
}

JSON Sicbo::fixedBets(std::size_t type) const {
  const JSON list(0);
  for (const DiceArea& area : areas) list.Add(area.most.at(type));
  return list;
}

JSON Sicbo::listed(const DiceTable& table) const {
  // What an area takes stands in the fixed-bet list, which holds for everybody. The other areas differ there: the rule
  // tells the most that any of them takes, which is that of two faces.
  constexpr int twoFaces = 16;
  const std::int64_t least = table.setup.chips.front();
  const auto upTo = [&](int area) { return std::vector(vipLevels, JSON::Parse({least, mostOn(table, {}, area)})); };
  const auto ranges = [&](int) { return JSON{{"smallBigSingle", upTo(0)}, {"other", upTo(twoFaces)}}; };
  const JSON entry{{"maxPlayer", table.setup.seats}, {"minVIP", table.setup.minVIP}, {"minGold", table.setup.minGold}};
  return {{"tableID", table.setup.id}, {"type", table.type}, {"curPlayer", table.curPlayer()},
          {"jp", least * 8888},        {"entry", entry},     {"bet", betRule(table, ranges)}};
}

JSON Sicbo::history(const DiceTable& table) const {
  const auto& rounds = table.history();
  const JSON list(0);
  for (const DiceTable::Round& round : rounds) list.Add(infoOf(round.dice));
  const auto lastTriple = std::ranges::find_if(rounds, [](const auto& round) { return round.dice.isTriple(); });
  return {{"nonTriple", lastTriple - rounds.begin()}, {"histories", list}};
}

JSON Sicbo::historyReply(const DiceTable& table) const {
  const JSON reply = history(table), counts(0);
  for (const DiceArea& area : areas) {
    const auto hasWon = [&](const DiceTable::Round& round) { return area.returnOn(round.dice) > 0; };
    counts.Add(std::ranges::count_if(table.history(), hasWon));
  }
  reply.Add("count", counts);
  return reply;
}

JSON Sicbo::tableBets(const DiceTable& table) const {
  const JSON all(0);
  for (std::size_t area = 0; area < areas.size(); ++area) {
    const JSON list(0);
    for (const Seat& seat : table.seats()) {
      if (seat.stakes[area] > 0) list.Add(JSON{{"gid", seat.gid}, {"bet", seat.stakes[area]}});
    }
    if (!list.empty()) all.Add(JSON{{"idx", area}, {"list", list}});
  }
  return all;
}

JSON Sicbo::result(const DiceTable& table, const Seat& seat) const {
  const Throw& dice = table.history().front().dice;
  const JSON win(0);
  for (std::size_t area = 0; area < areas.size(); ++area) {
    if (const int back = areas[area].returnOn(dice)) win.Add(JSON::Parse({area, back - 1}));
  }
  return {{"showType", table.showType()}, {"info", infoOf(dice)}, {"win", win}, {"totalWin", seat.totalWin()},
          {"player", playerRecord(*seat.player)}};
}

JSON Sicbo::ownBet(const Stakes& stakes) const {
  const JSON pairs(0);
  for (std::size_t area = 0; area < stakes.size(); ++area) {
    if (stakes[area] > 0) pairs.Add(JSON::Parse({area, stakes[area]}));
  }
  return pairs;
}

// A bet that names an area that there isn't, or both small and big, is none.
Stakes Sicbo::readBet(const JSON& betInfo) const {
  Stakes stakes(areas.size());
  for (const auto& [unnamed, pair] : betInfo) {
    const auto area = static_cast<std::size_t>(pair[0].i());
    if (area >= stakes.size()) return {};
    stakes[area] = pair[1].l();
  }
  return stakes[0] > 0 && stakes[1] > 0 ? Stakes() : stakes;
}

JSON Sicbo::lastInfo(const LastRound& round, const Throw& dice, double totalWin) const {
  return {{"totalWin", totalWin}, {"betInfo", ownBet(round.stakes)}, {"info", infoOf(dice)}};
}

}  // namespace practice
