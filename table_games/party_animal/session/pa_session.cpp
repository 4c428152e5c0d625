/*
 * Sends the game's requests, routes the server's pushes to hooks, and turns replies into rooms,
 * tables, limits and the bet slip. A room is entered before a table, since entryRoom reads in the
 * tables that readEntry later looks up. Bets go out as lists of row, cell and amount and come back
 * as full grids. loadBets is where the slip meets the server's record, and reload uses it before
 * it loads the rest of the table.
 */
#include "table_games/party_animal/session/pa_session.h"

#include "engine/text/format.h"

using namespace pa;

namespace {

constexpr int seatIsTaken = 102;

std::string tableRoute(const char* name) { return std::string("ririvaRuzov.tableHandler.") + name; }

struct paTableInfo : TableInfo {
  void read(const JSON& record, int) override {
    maxPlayer = record["max"].i();
    update(record);
  }
  void update(const JSON& data) override {
    // Pushes and the entry's reply come through here too; without "used" the count stays as it
    // was.
    if (data["used"].exist()) curPlayer = data["used"].i();
  }
};

// [[row, cell, amount], …]
JSON entriesOf(const Bet& bet) {
  const JSON list(0);
  // Area 6 with 500 goes out as [1, 2, 500], since 6 = 1 × 4 + 2.
  for (const auto& [area, amount] : bet) list.Add(JSON::Parse({area / animals, area % animals, amount}));
  return list;
}

BetForm storedForm() {
  const auto write = [](Bet bet) {
    // Without empty stakes and in order of area, the same bet is stored alike in whatever order it
    // was laid.
    std::erase_if(bet, [](const Stake& stake) { return stake.amount <= 0; });
    std::ranges::sort(bet, {}, &Stake::area);
    return entriesOf(bet);
  };
  const auto read = [](const JSON& list) {
    Bet bet;
    for (const auto& [place, entry] : list) {
      const int row = entry[0].i(), cell = entry[1].i();
      if (row >= 0 && row <= rollRow && cell >= 0 && cell < animals) bet.push_back({areaOf(row, cell), entry[2].l()});
    }
    return bet;
  };
  return {write, read};
}

Bet betOf(const JSON::Value& rows) {
  Bet bet;
  const Grid grid = readGrid(rows);
  for (int area = 0; area < areaCount; ++area) {
    if (grid.of(area) > 0) bet.push_back({area, grid.of(area)});
  }
  return bet;
}

TableSession::Settings wheelSettings() {
  using enum BetRules::Check;
  // A sync asks by the entry's route, so its reply has the form that reload reads. The two areas
  // that exclude each other are 12 and 13, the first two signs of the strip.
  return {.entryTable = {tableRoute("entryTable")},
          .exitTable = {tableRoute("exitTable")},
          .betTable = {.route = tableRoute("bet"), .queues = false},
          .syncRoundInfo = {tableRoute("entryTable")},
          .makeTable = [] { return std::make_unique<paTableInfo>(); },
          .betRules = {.chipChecks = {Exclusion, AreaRange, TotalMaximum, Gold},
                       .wholeChecks = {AreaRange, Gold, TotalMaximum},
                       .sendChecks = {TotalMaximum, TotalMinimum, AreaRange, Gold},
                       .exclusive = std::pair(areaOf(rollRow, 0), areaOf(rollRow, 1)),
                       .addsUp = true,
                       .storedForm = storedForm()},
          .lastBetKey = "PARTYANIMAL_BETINFO{0}"};
}

}  // namespace

PartyAnimal::PartyAnimal() : TableSession(wheelSettings()) {}

void PartyAnimal::listenEvent() {
  On("BETINFO", [this](const JSON& data) { tables.update(player.tableID, data); });
  On("TABLE_STATE", [this](const JSON& data) {
    for (int place = 0; const auto& [name, entry] : data["tableList"]) {
      // A table's id is its place in the list: the third entry updates table "2". A table that is
      // not known is not announced.
      const TableInfo* known = tables.update(std::to_string(place++), entry.json());
      if (known) onReceiveTableStatus(*known);
    }
  });
  On("PLAYERS_CHANGE", [this](const JSON& data) { onReceiveUpdateSeat(data); });
  On("PLAYERS_BETTING", [this](const JSON& data) { onPlayersBetting(data); });
  On("KICKED_TABLE", [this](const JSON&) {
    if (!canBeSentAway()) return;
    // The session gives up the seat before the hook lets the scene clear the table and offer the
    // way back into the room.
    standUp(JSON());
    KickedTableAct();
  });
  On("LEAVETABLE", [this](const JSON& data) { takeLeaveTable(data); });
  On("UPDATEPLAYERINFO", [this](const JSON& data) { takePlayerInfo(data); });
  On("PARTY_STATE", [this](const JSON& data) {
    if (player.isAtTable()) onPartyState(data);
  });
}

// ---- rooms

bool PartyAnimal::getRoomRules(std::function<void()> next) {
  return send({.route = "ririvaRuzov.roomHandler.getRoomRules", .takes = false}, nullptr,
              [=, this](int, const JSON& reply) {
                roomIDs_list.clear();
                for (const auto& [place, rule] : reply["ruleList"]) {
                  roomIDs_list.push_back({rule["betRange"][0].l(), rule["betRange"][1].l(), rule["vip"].i()});
                }
                // The scene reads the player's level in next to set the locks, so the player is
                // filled first.
                player.initInfoData(reply["player"].json());
                next();
              });
}

bool PartyAnimal::entryRoom(int room, bool isKickedTable, Take next) {
  const Row row{.route = "ririvaRuzov.gameHandler.entryGame", .waits = !isKickedTable};
  return send(row, {{"roomNO", room}}, [=, this](int, const JSON& reply) {
    readGame(reply);
    const JSON::Value& location = reply["player"]["location"];
    roomNO = location["roomNO"].exist() ? location["roomNO"].i() : room;
    // Neither the reply's list nor the tables kept may be exceeded: 8 listed and 6 known give 6.
    tablesInRoom = std::min(reply["tableList"].count(), tables.getTablesCount());
    // Each player has his own stored bet, as his gid takes the place of {0} in the key.
    slip.useStore(formatText(settings.lastBetKey, player.gid));
    next(reply);
  });
}

bool PartyAnimal::exitRoom() {
  return send({.route = "ririvaRuzov.gameHandler.exitGame", .passesAll = true}, nullptr, [this](int code, const JSON&) {
    // The return value tells only that the request went out; the room counts as left once the
    // reply has code 0.
    if (code == 0) roomNO = noRoom;
  });
}

// ---- a table

JSON PartyAnimal::entryBody(const std::string& tableID) const { return {{"tableNO", std::atoi(tableID.c_str())}}; }

void PartyAnimal::readEntry(const JSON& reply) {
  lastSyncTime = reply["status"]["time"].l();
  TableInfo* own = tables.update(player.tableID, reply);
  if (!own) return;
  BetLimits limits{.maxTotal = reply["betLimit"][1].l()};
  for (const auto& [place, chip] : reply["betLevel"]) limits.chips.push_back(chip.l());
  for (const Amount most : readGrid(reply["unitBetUpperLimit"])) {
    // One entry is added for each area in order of its number, so an area's number is also its
    // index here. The minimum is shared, the maximum is the area's own.
    limits.areas.push_back({reply["betLimit"][0].l(), most});
  }
  constexpr int highestVIP = 99;  // the limits are the same for all levels
  player.vip = std::clamp(player.vip, 0, highestVIP);
  // One copy for each level from 0 to the player's own: VIP 3 makes four. The clamp keeps the size
  // between 1 and 100.
  own->limits.assign(static_cast<std::size_t>(player.vip) + 1, limits);
}

void PartyAnimal::reload(const JSON& reply) {
  loadBets(reply["player"]["betted"]["gold"]);
  // What he has laid since he asked is still to be sent, if that is the betting he laid it for.
  const JSON::Value& status = reply["status"];
  // Unsent stakes stay only if the state is 0 and the reply's expire is that of the round being
  // watched.
  if (status["state"].i() != 0 || status["expire"].l() != watch.round()) slip.clear();
  loadTable(reply);
}

Bet PartyAnimal::readRunningBet(const JSON& reply) const { return betOf(reply["player"]["betted"]["gold"]); }

void PartyAnimal::loadBets(const JSON::Value& grid) {
  const Bet held = betOf(grid);
  // Bets that the server holds no more are those of a round whose end was missed: they become the last bet.
  if (!held.empty() || slip.acceptedTotal() == 0) return slip.load(held);
  slip.settle();
  slip.clear();
}

JSON PartyAnimal::betBody(const Bet& bet) const { return {{"bets", entriesOf(bet)}}; }

void PartyAnimal::cancelBetted(std::function<void()> cancelled) {
  if (slip.total() == 0) return;
  slip.clear();
  const Row row{.route = tableRoute("cancelBetted"), .takes = false, .frees = false, .passesAll = true};
  // The number is taken as the request is made, so that isNews can tell whether a later one was
  // answered first. On a failure the accepted bet stays and cancelled is not called.
  send(row, JSON(), [=, this, number = takeNumber()](int code, const JSON& reply) {
    if (code != 0 || !isNews(number)) return;
    slip.load({});
    player.initAssetData(reply["player"].json());
    cancelled();
  });
}

void PartyAnimal::changeSeat(int seatNO) {
  send({.route = tableRoute("changeSeat"), .passes = {seatIsTaken}, .waits = false, .takes = false},
       {{"seatNO", seatNO}});
}

void PartyAnimal::ShowOver() { Notify(tableRoute("performanceFinished"), JSON()); }

// ---- histories

void PartyAnimal::getHistories(const std::string& asker, const std::string& tableID, Take next) {
  send({.route = tableRoute("getHistories"), .asker = asker}, entryBody(tableID),
       [next](int, const JSON& reply) { next(reply); });
}

void PartyAnimal::getPlayerTableHistory(Take next) {
  send({tableRoute("getPlayerTableHistories")}, entryBody(player.tableID),
       [next](int, const JSON& reply) { next(reply); });
}
