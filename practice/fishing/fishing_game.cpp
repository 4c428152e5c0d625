/*
 * Keeps the rooms, tables and seats of the fishing server and ties them to routes, orders and a
 * timer. A request looks up the player's spot in spots_ and then works on the table behind it,
 * while shots, hits and blasts are left to FishingTable. A spot and its seat describe the same
 * place, so sitDown and standUp change both together. A player must be in a room before he can sit
 * down, and must sit before his shots count. Between requests, tick frees lapsed seats, moves the
 * seas on and sends out what has happened.
 */
#include "practice/fishing/fishing_game.h"

#include <algorithm>

#include "engine/base/places.h"
#include "practice/files.h"

namespace practice {

namespace {

// The bet that scales the room's ladder, and the lowest VIP level that may enter.
struct Room {
  double smallestBet;
  int vip;
};
constexpr Room rooms[] = {{10, 0}, {100, 0}, {1000, 1}};
constexpr int tablesInRoom = 12, seatsAtTable = 4;
constexpr double tickLength = 0.4;
constexpr int refused = 1, noSeat = 101, seatTaken = 102, vipTooLow = 304;
constexpr int wrongPassword = 103, tooManyTries = 104, badPassword = 204, triesADay = 3;
constexpr int firstLevels = 6;  // of the ladder; the others are unlocked for gems
// Levels beyond the table get its last entry: VIP 2 keeps a seat for 1800 seconds, VIP 9 for
// 14400.
constexpr std::array reservedTime{0, 600, 1800, 3600, 7200, 14400};  // seconds, by VIP level

// In the room with the smallest bet 100, the ladder runs from 100 to 5000.
std::vector<double> ladderOf(const Room& room) {
  std::vector<double> bets = {1, 2, 3, 5, 8, 10, 15, 20, 30, 50};
  for (double& bet : bets) bet *= room.smallestBet;
  return bets;
}

}  // namespace

FishingGame::FishingGame(World& world) : HostedGame(world, "fishing", "8004") {
  serve("fishing.roomHandler.getRoomRules", &FishingGame::getRoomRules);
  serve("fishing.gameHandler.entryGame", &FishingGame::entryGame);
  serve("fishing.gameHandler.getGamePlayers", &FishingGame::getGamePlayers);
  serve("fishing.tableHandler.entry", &FishingGame::entryTable);
  serve("fishing.tableHandler.exit", &FishingGame::exitTable);
  serve("fishing.tableHandler.syncEvents", &FishingGame::syncEvents);
  serve("fishing.tableHandler.retrieve", [this](Call& call) {
    giveUpKept(*call.player);
    return success();
  });
  serve("fishing.gameHandler.upgrateBarbette", &FishingGame::upgradeGun);
  serve("connector.syncTime.getServerTime", [this](Call&) {
    return success({{"time", static_cast<std::int64_t>(now() * 1000)}});
  });
  // Both routes do the same: the player loses his seat and his place in the room.
  for (const char* wayOut : {"fishing.gameHandler.exitGame", "center.centerHandler.exit"}) {
    serve(wayOut, [this](Call& call) {
      leave(*call.player);
      return success();
    });
  }
  order("sea", &FishingGame::holdSeas);
  order("fish", &FishingGame::sendFish);
  order("wave", [this](const JSON&) {
    for (FishingTable* table : livingTables()) {
      tellTable(*table, "MIGRATION", table->programme.sendWave(table->sea, now()));
    }
    return success();
  });
  // The number stays with the table until an item fish is caught there; 0 lets the die be thrown
  // again. Tables without a real player don't get it.
  order("dice", [this](const JSON& wish) {
    for (FishingTable* table : livingTables()) table->nextDice = wish["pips"].i();
    return success();
  });
}

// The first table of a room is full, and the second has a seat that somebody keeps. The last one has one player, at its
// first seat.
void FishingGame::open() {
  // The chart has to be read before the loop, since each table is built from it.
  chart_ = JSON::Parse(readFileBelow(sourceFolder() / "content" / gameID, "sea.json").value_or(""));
  for (const Room& room : rooms) {
    std::vector<FishingTable>& tables = rooms_.emplace_back();
    for (int tableNO = 0; tableNO < tablesInRoom; ++tableNO) {
      FishingTable& table = tables.emplace_back(chart_, ladderOf(room), random());
      if (scripted()) table.gemChance = 0;  // a script counts its gems
      const bool isLast = tableNO == tablesInRoom - 1;
      // Tables between the first and the last start with one to three simulated players.
      const int company = tableNO == 0 ? seatsAtTable : isLast ? 1 : random().whole(1, seatsAtTable);
      const int first = isLast ? 0 : random().whole(0, seatsAtTable);
      // The seats wrap around: two players from seat 3 on take the seats 3 and 0.
      for (int i = 0; i < company; ++i) seatStranger(table, table.seats[static_cast<std::size_t>(first + i) % 4]);
      if (tableNO != 1) continue;
      // Twice the present time lies so far ahead that tick won't free this seat. It replaces the
      // simulated player whom the loop has just put there.
      const FishingSeat::Kept forGood{"30001", std::to_string(random().whole(1000, 10000)), 2 * now()};
      table.seats[static_cast<std::size_t>(first)] = {.kept = forGood};
    }
  }
  every(tickLength, [this] { tick(); });
}

// The new player bets on one of the levels 0 to 5, those that are open without an upgrade.
void FishingGame::seatStranger(FishingTable& table, FishingSeat& seat) {
  std::vector<std::string> present;
  for (const FishingSeat& other : table.seats) {
    if (other.stranger) present.push_back(other.stranger->gid);
  }
  seat = {.stranger = meetStranger(random(), present, table.betSpacing[firstLevels]), .betLevel = random().whole(0, 6)};
}

// ---- where players are

const FishingGame::Spot* FishingGame::spotOf(const Player& player) const {
  const auto found = spots_.find(player.gid);
  return found == spots_.end() ? nullptr : &found->second;
}

FishingTable& FishingGame::tableAt(const Spot& spot) {
  return rooms_[static_cast<std::size_t>(spot.room)][static_cast<std::size_t>(spot.tableNO)];
}

// With locate 0 he is nowhere, with 1 in a room and with 2 at a table. The id of room 1 is "1" for
// somebody who stands there and "8004_1" for somebody who sits.
void FishingGame::describePlace(const Player& player, const JSON& session) const {
  const Spot* spot = spotOf(player);
  session.Add("locate", !spot ? 0 : spot->isSeated() ? 2 : 1);
  session.Add("id", !spot ? "" : (spot->isSeated() ? gameID + "_" : "") + std::to_string(spot->room));
}

// One string for each table with a digit for each seat: 1 taken, 2 kept, 0 free. A table with one
// player at its first seat and its third seat kept reads "1020". The list of strings is wrapped in
// another list.
JSON FishingGame::tableState(int room) const {
  std::vector<std::string> states;
  for (const FishingTable& table : rooms_[static_cast<std::size_t>(room)]) {
    std::string& digits = states.emplace_back();
    for (const FishingSeat& seat : table.seats) digits += seat.isTaken() ? '1' : seat.kept ? '2' : '0';
  }
  return JSON::Parse(std::array{states});
}

// Also serves a player who comes back to the seat he still holds, as after a cut connection. He
// keeps his bet level, and what his blasts earn meanwhile is reported as lastInfo. Anybody else
// starts at level 0, and the seat is no longer kept.
void FishingGame::sitDown(Player& player, const Spot& spot) {
  FishingTable& table = tableAt(spot);
  // The first real player wakes the table, so its sea starts afresh. This must be checked before
  // the seat is filled, or the table would already seem to be in use.
  if (!table.hasPlayers()) {
    table.isHeld = isHeld_;
    table.sea.clear();
    table.programme.begin(now());
    if (!isHeld_) table.sea.stock(now());
  }
  FishingSeat& seat = seatAt(spot);
  const bool isBack = seat.player == &player;
  // Worked out before the seat is overwritten, which would drop the owed blasts. A sum that the
  // client hasn't fetched yet is carried on: 50 from before and 30 now make 80.
  const double paid = isBack ? seat.lastInfo + table.finishBlasts(seat, now()) : 0;
  const int levels = firstLevels + record(player)["upgrades"].i();
  seat = {.player = &player, .betLevel = isBack ? seat.betLevel : 0, .levels = levels, .lastInfo = paid};
  spots_[player.gid] = spot;
  if (!isBack) tellRoom(spot.room);
}

// Does nothing for a player without a seat. The blasts are finished first, because their gold goes
// to the player of the seat and clearing it would lose them. He stays in the room, with a spot
// that names no table.
void FishingGame::standUp(Player& player) {
  const Spot* spot = spotOf(player);
  if (!spot || !spot->isSeated()) return;
  tableAt(*spot).finishBlasts(seatAt(*spot), now());
  seatAt(*spot) = {};
  tellTable(tableAt(*spot), "SEATINGS", tableAt(*spot).seatings());
  // Copied because spot points to the very entry that the next line replaces.
  const int room = spot->room;
  spots_[player.gid] = {.room = room};
  tellRoom(room);
}

// The whole table is told, since the seatings hold the records of all who sit there.
void FishingGame::creditChanged(Player& player) {
  const Spot* spot = spotOf(player);
  if (spot && spot->isSeated()) tellTable(tableAt(*spot), "SEATINGS", tableAt(*spot).seatings());
}

// standUp needs the spot to find the seat, so the spot is erased last.
void FishingGame::leave(Player& player) {
  standUp(player);
  spots_.erase(player.gid);
}

std::vector<FishingTable*> FishingGame::livingTables() {
  std::vector<FishingTable*> living;
  for (std::vector<FishingTable>& tables : rooms_) {
    for (FishingTable& table : tables) {
      if (table.hasPlayers()) living.push_back(&table);
    }
  }
  return living;
}

// ---- kept seats

std::optional<FishingGame::Spot> FishingGame::keptBy(const Player& player) {
  for (int room = 0; room < std::ssize(rooms_); ++room) {
    for (int number = 0; number < tablesInRoom * seatsAtTable; ++number) {
      const Spot spot{room, number / seatsAtTable, number % seatsAtTable};
      if (seatAt(spot).kept && seatAt(spot).kept->gid == player.gid) return spot;
    }
  }
  return std::nullopt;
}

// With VIP 0 the time is 0 seconds, so the next tick after this moment frees the seat again.
void FishingGame::keep(const Player& player, const Spot& spot, const std::string& password) {
  giveUpKept(player);
  const int seconds = reservedTime[std::min(static_cast<std::size_t>(player.vip), reservedTime.size() - 1)];
  seatAt(spot).kept = {player.gid, password, now() + seconds};
}

void FishingGame::giveUpKept(const Player& player) {
  if (const std::optional<Spot> spot = keptBy(player)) seatAt(*spot) = {};
}

// No document if the player may sit there.
JSON FishingGame::refusalOfKept(Player& player, const FishingSeat& seat, const std::string& password) {
  if (!seat.kept || seat.kept->gid == player.gid) return nullptr;
  const JSON own = record(player);
  const std::int64_t day = timestamp() / 86400;
  const int times = own["day"].l() == day ? own["wrongPasswords"].i() : 0;
  if (times >= triesADay) return envelope(tooManyTries);
  if (!password.empty() && password == seat.kept->password) return nullptr;
  own.Set("day", day);
  own.Set("wrongPasswords", times + 1);
  return envelope(wrongPassword, {{"dailyBound", triesADay}, {"times", times + 1}});
}

// ---- the gun

// As far as the player has unlocked it.
JSON FishingGame::betSpacing(const Spot& spot) {
  const std::vector<double>& bets = tableAt(spot).betSpacing;
  return JSON::Parse(std::vector(bets.begin(), bets.begin() + seatAt(spot).levels));
}

// What the next bet costs. No document when all are unlocked. Only the reply to an upgrade tells of it.
JSON FishingGame::nextLevelInfo(Player& player, const Spot& spot) {
  const std::vector<double>& bets = tableAt(spot).betSpacing;
  const int levels = seatAt(spot).levels, step = record(player)["upgrades"].i() + 1;
  if (levels == std::ssize(bets)) return nullptr;
  return {{"level", levels}, {"betInfo", bets[static_cast<std::size_t>(levels)]}, {"cost", 2 * step},
          {"reward", 500 * step}};
}

JSON FishingGame::upgradeGun(Call& call) {
  Player& player = *call.player;
  const Spot* spot = spotOf(player);
  if (!spot || !spot->isSeated()) return envelope(refused);
  const JSON offer = nextLevelInfo(player, *spot);
  if (!offer || player.ledger.credit.gem < offer["cost"].d()) return envelope(refused);
  player.ledger.credit.gem -= offer["cost"].d();
  player.ledger.credit.gold += offer["reward"].d();
  // The record makes the upgrade last, as sitDown works the levels out from it. The seat is raised
  // as well so that it counts at once, and both must be done before the next offer is worked out.
  record(player).Set("upgrades", record(player)["upgrades"].i() + 1);
  ++seatAt(*spot).levels;
  creditChanged(player);
  const JSON reply{{"betSpacing", betSpacing(*spot)}, {"reward", offer["reward"]}};
  if (const JSON next = nextLevelInfo(player, *spot)) reply.Add("nextLevelInfo", next);
  return success(reply);
}

// ---- routes

JSON FishingGame::getRoomRules(Call& call) {
  const JSON ruleList(0), payout(0);
  for (const Room& room : rooms) {
    // maxBet is the highest bet without upgrades, so 100 in the first room, though the ladder goes
    // on to 500.
    ruleList.Add(JSON{{"minBet", room.smallestBet}, {"maxBet", ladderOf(room)[firstLevels - 1]}, {"assistUL", 0},
                      {"assistLL", 0}, {"vip", room.vip}});
  }
  for (const auto& [name, kind] : chart_["kinds"]) payout.Add(JSON{{"type", name}, {"payout", kind["payout"]}});
  return success({{"player", playerRecord(*call.player)}, {"ruleList", ruleList}, {"payout", payout},
                  {"reservedTime", reservedTime}});
}

// Entering the same room again keeps the seat, while another room costs it. A sample may set the
// VIP level before it is checked, and may then seat the player or keep a seat for him.
JSON FishingGame::entryGame(Call& call) {
  Player& player = *call.player;
  const int room = call.body["roomNO"].i();
  if (room < 0 || room >= std::ssize(rooms)) return envelope(refused);
  const JSON ordered = call.sample.empty() ? nullptr : sample(call)["data"].json();
  if (ordered.has("vip")) player.vip = ordered["vip"].i();
  if (player.vip < rooms[room].vip) return envelope(vipTooLow);
  if (spotOf(player) && spotOf(player)->room != room) leave(player);
  // Leaves an existing spot as it is, so somebody who is still seated here stays seated.
  spots_.try_emplace(player.gid, Spot{.room = room});
  if (const JSON::Value& seat = ordered["seat"]; seat.exist()) {
    sitDown(player, {room, seat["tableNO"].i(), seat["seatNO"].i()});
  }
  if (const JSON::Value& seat = ordered["keep"]; seat.exist()) {
    keep(player, {room, seat["tableNO"].i(), seat["seatNO"].i()}, "");
  }
  // Read after the sample has been applied, so that the reply shows the seat it gave.
  const Spot& spot = *spotOf(player);
  const JSON self = playerRecord(player);
  if (const std::optional<Spot> kept = keptBy(player); kept && kept->room == room) {
    self.Add("keep", JSON{{"tableNO", kept->tableNO}, {"seatNO", kept->seatNO}});
  }
  self.Add("location", JSON{{"locate", spot.isSeated() ? 2 : 1}, {"roomNO", room}, {"tableNO", spot.tableNO},
                              {"seatNO", spot.seatNO}});
  return success({{"player", self},
                  {"rule", JSON{{"minBet", rooms[room].smallestBet}}},
                  {"tableState", ordered.has("tableState") ? ordered["tableState"].json() : tableState(room)}});
}

// Answers only for the asker's own room. Seats that nobody holds are left out of the list, so it
// can be shorter than what was asked.
JSON FishingGame::getGamePlayers(Call& call) {
  const Spot* own = spotOf(*call.player);
  if (!own) return envelope(refused);
  const JSON list(0);
  for (const auto& [_, asked] : call.body["list"]) {
    const Spot spot{own->room, asked["tableNO"].i(), asked["seatNO"].i()};
    if (!spot.isSeated() || spot.tableNO >= tablesInRoom) continue;
    const JSON seatings = tableAt(spot).seatings();
    const JSON::Value& gid = seatings[spot.seatNO]["player"]["gid"];
    if (gid.exist()) list.Add(JSON{{"tableNO", spot.tableNO}, {"seatNO", spot.seatNO}, {"gid", gid}});
  }
  return success({{"list", list}});
}

JSON FishingGame::entryTable(Call& call) {
  const JSON ordered = call.sample.empty() ? nullptr : sample(call);
  // An error from a sample goes out before anything has changed.
  if (ordered["error"].i() != 0) return ordered;
  const Spot* own = spotOf(*call.player);
  if (!own) return envelope(refused);
  const Spot spot{own->room, call.body["tableNO"].i(), call.body["seatNO"].i()};
  // Must come before seatAt, which uses both numbers as indices unchecked.
  const bool exists = spot.isSeated() && spot.tableNO < tablesInRoom && spot.seatNO >= 0 && spot.seatNO < seatsAtTable;
  if (!exists) return envelope(noSeat);
  // All refusals come before standUp, so a player who is turned away doesn't lose the seat he has.
  // For his own seat none of this applies, and sitDown treats him as back.
  if (seatAt(spot).player != call.player) {
    if (seatAt(spot).isTaken()) return envelope(seatTaken, {{"tableState", tableState(spot.room)}});
    if (const JSON refusal = refusalOfKept(*call.player, seatAt(spot), call.body["password"].str())) return refusal;
    standUp(*call.player);
  }
  sitDown(*call.player, spot);
  FishingTable& table = tableAt(spot);
  // Sets the levels for this sitting alone; the recorded upgrades don't change. The bounds keep
  // betSpacing within the ten bets of the ladder.
  if (ordered) seatAt(spot).levels = std::clamp(ordered["data"]["levels"].i(), 1, 10);
  const JSON barbette{{"betSpacing", betSpacing(spot)}, {"betLevel", seatAt(spot).betLevel}, {"bulletSpeed", 0.18},
                      {"bulletSpeedAuto", 0.25}, {"bulletSpeedLocked", 0.15}};
  // The caller is left out, as he gets the seatings with the reply.
  for (const FishingSeat& other : table.seats) {
    if (other.player && other.player != call.player) tell(*other.player, "SEATINGS", table.seatings());
  }
  const JSON entry{{"barbette", barbette}, {"seatings", table.seatings()}, {"aquarium", table.sea.groups(now())}};
  table.programme.describe(table.sea, entry);
  return success(entry);
}

// The spot is copied because standUp resets it, and keep needs the old seat. A bad password is
// refused before that, so the player still sits. To keep a seat, "1234" and an empty password will
// do, but "123" and "12a4" won't.
JSON FishingGame::exitTable(Call& call) {
  Player& player = *call.player;
  if (!spotOf(player)) return envelope(refused);
  const Spot left = *spotOf(player);
  const std::string& password = call.body["password"].str();
  const bool keeps = call.body["isReserved"].i() == 1 && left.isSeated();
  const bool isDigits = password.find_first_not_of("0123456789") == std::string::npos;
  const bool isFit = password.empty() || (isDigits && password.size() >= 4 && password.size() <= 8);
  if (keeps && !isFit) return envelope(badPassword);
  standUp(player);
  if (keeps) keep(player, left, password);
  // standUp has told the room that the seat is free, so it must hear again once the seat is kept.
  tellRoom(left.room);
  return success({{"player", playerRecord(player)}});
}

// The results go out to the table at once instead of with the next tick, and the sender gets his
// own the same way. The reply itself carries none.
JSON FishingGame::syncEvents(Call& call) {
  const Spot* spot = spotOf(*call.player);
  if (!spot || !spot->isSeated()) return envelope(refused);
  tableAt(*spot).takeBatch(seatAt(*spot), call.body["tableEvents"].json(), now());
  tellEvents(tableAt(*spot));
  return success();
}

// ---- life at the tables

void FishingGame::tellRoom(int room) const {
  for (const Player* player : visitors()) {
    const Spot* spot = spotOf(*player);
    if (spot && spot->room == room) tell(*player, "TABLE_STATE", tableState(room));
  }
}

void FishingGame::tellTable(const FishingTable& table, const char* name, const JSON& body) const {
  for (const FishingSeat& seat : table.seats) {
    if (seat.player) tell(*seat.player, name, body);
  }
}

// Runs every 0.4 seconds, and fish may come on every second run, so every 0.8 seconds. Lapsed
// seats are freed at all tables, but only those with a real player have fish and shots. A room
// hears of its changes once a run, however many there were.
void FishingGame::tick() {
  const bool fishMayCome = ++ticks_ % 2 == 0;
  for (int room = 0; room < std::ssize(rooms_); ++room) {
    bool hasChanged = false;
    for (FishingTable& table : rooms_[static_cast<std::size_t>(room)]) {
      for (FishingSeat& seat : table.seats) {
        if (!seat.kept || seat.kept->until >= now()) continue;
        seat = {};
        hasChanged = true;
      }
      if (table.hasPlayers()) {
        if (fishMayCome) {
          const auto [push, body] = table.programme.next(table.sea, now(), table.isHeld);
          if (push) tellTable(table, push, body);
        }
        table.letStrangersFire(now());
        tellEvents(table);
      }
      if (!isHeld_ && changeCompany(table)) hasChanged = true;
    }
    if (hasChanged) tellRoom(room);
  }
}

// Now and then somebody comes or goes; one always stays. The first and the last table keep their company until a real
// player joins it.
bool FishingGame::changeCompany(FishingTable& table) {
  constexpr double usualPause = 25;  // seconds
  // Compares addresses, so the table must be the one in rooms_ and not a copy.
  const auto isFirstOrLast = [&](const auto& tables) { return &table == &tables.front() || &table == &tables.back(); };
  if (!table.hasPlayers() && std::ranges::any_of(rooms_, isFirstOrLast)) return false;
  if (random().real() > tickLength / usualPause) return false;
  FishingSeat& seat = table.seats[static_cast<std::size_t>(random().whole(0, seatsAtTable))];
  const auto company = std::ranges::count_if(table.seats, [](const auto& one) { return one.stranger.has_value(); });
  if (!seat.isTaken() && !seat.kept) seatStranger(table, seat);
  else if (seat.stranger && company > 1 && seat.blasts.empty()) seat = {};
  else return false;
  tellTable(table, "SEATINGS", table.seatings());
  return true;
}

// ---- orders

JSON FishingGame::holdSeas(const JSON& order) {
  isHeld_ = order["hold"].boolean();
  for (const auto& [gid, spot] : spots_) {
    if (!spot.isSeated()) continue;
    tableAt(spot).isHeld = isHeld_;
    if (isHeld_) tableAt(spot).sea.clear();
  }
  return success();
}

// Every living table gets a group of its own, and the reply shows that of the last one. Without a
// living table the order is refused.
JSON FishingGame::sendFish(const JSON& order) {
  JSON group = nullptr;
  for (FishingTable* table : livingTables()) {
    group = table->programme.send(table->sea, order, now());
    if (group) tellTable(*table, "AQUARIUM", {{"list", std::array{group}}, {"isSupplement", 1}});
  }
  return group ? success(group) : envelope(refused);
}

bool FishingGame::unseat(const JSON& /*order*/) {
  for (Player* player : visitors()) standUp(*player);
  return true;
}

// Acts on one table, that of the first seated player by gid. "catch" and "gem" wait there for the
// next hit that a client reports, while "other" happens at once and fails without a simulated
// player or a fish in view.
bool FishingGame::fixNext(const std::string& outcome) {
  using Luck = FishingTable::Luck;
  const auto seated = std::ranges::find_if(spots_, [](const auto& entry) { return entry.second.isSeated(); });
  if (seated == spots_.end()) return false;
  FishingTable& table = tableAt(seated->second);
  if (outcome == "catch" || outcome == "gem") {
    table.nextHit = outcome == "gem" ? Luck::CatchWithGem : Luck::Catch;
    return true;
  }
  if (outcome != "other" || !table.letStrangerCatch(now())) return false;
  tellEvents(table);
  return true;
}

}  // namespace practice
