/*
 * Answers the requests of a game with three rooms of live tables. A player enters a room, then
 * sits down at one of its tables, then bets; each step relies on the one before, as a table is
 * looked up by the player's room and a bet goes to the table where the player sits. The rooms are
 * remembered here by gid, while seats, stakes and rounds are kept by the tables. Players who are
 * in a room without a seat are told whenever its tables fill or empty.
 */
#include "practice/party_animal/wheel_game.h"

namespace practice {
namespace {

// The position is the room number that requests carry. The first room asks for no vip level and
// has 9 tables, a smallest chip of 10 and so a largest total of 2000 × 10 = 20000.
constexpr WheelRoom roomRules[] = {{0, 9, 10, 27}, {1, 6, 100, 75}, {3, 4, 1000, 27}};
constexpr int roomCount = std::size(roomRules);

std::string tableRoute(const char* name) { return std::string("ririvaRuzov.tableHandler.") + name; }

}  // namespace

WheelGame::WheelGame(World& world) : LiveGame(world, "partyAnimal", "8003") {
  serve("ririvaRuzov.roomHandler.getRoomRules", &WheelGame::listRooms);
  serve("ririvaRuzov.gameHandler.entryGame", &WheelGame::enterRoom);
  serve("ririvaRuzov.gameHandler.exitGame", [this](Call& call) {
    leave(*call.player);
    return success();
  });
  serve(tableRoute("entryTable"), &WheelGame::enterTable);
  serve(tableRoute("exitTable"), [this](Call& call) {
    if (!tableOf(*call.player)) return envelope(LiveTable::NotSeated);
    // Before the reply is made, so that the lobby gives the room as the player's place and no
    // longer the table.
    standUp(*call.player);
    return success(lobby(*call.player));
  });
  serve(tableRoute("bet"), &WheelGame::bet);
  serve(tableRoute("cancelBetted"), [this](Call& call) {
    LiveTable* own = tableOf(*call.player);
    // The player's record goes out with a refusal too.
    const int code = own ? own->takeBack(*call.player) : LiveTable::NotSeated;
    return envelope(code, {{"player", playerRecord(*call.player)}});
  });
  serve(tableRoute("changeSeat"), [this](Call& call) {
    LiveTable* own = tableOf(*call.player);
    return envelope(own ? own->changeSeat(*call.player, call.body["seatNO"].i()) : LiveTable::NotSeated);
  });
  serve(tableRoute("performanceFinished"), [this](Call& call) {
    reportShown(*call.player);
    return success();
  });
  serve(tableRoute("getHistories"), [this](Call& call) {
    // Goes by the table number in the request, not by the seat, so any table of the player's room
    // can be looked at from the lobby.
    return named(call) ? success(named(call)->histories()) : envelope(LiveTable::NotSeated);
  });
  serve(tableRoute("getPlayerTableHistories"), [this](Call& call) {
    return named(call) ? success(named(call)->historyOf(call.player->gid)) : envelope(LiveTable::NotSeated);
  });
}

void WheelGame::addTables() {
  for (int room = 0; room < roomCount; ++room) {
    for (int number = 0; number < roomRules[room].tables; ++number) {
      // The room is captured by value, because the loop is long over when the table calls this.
      addTable<WheelTable>(roomRules[room], room, number).onSeatsChanged = [this, room] { tellTables(room); };
    }
  }
}

// ---- rooms

int WheelGame::roomOf(const Player& player) const { return rooms_.contains(player.gid) ? rooms_.at(player.gid) : -1; }

void WheelGame::describePlace(const Player& player, const JSON& session) const {
  const WheelTable* own = tableOf<WheelTable>(player);
  // 2 at a table, 1 in a room, 0 outside. Outside, nothing else is set.
  session.Set("locate", own ? 2 : roomOf(player) >= 0 ? 1 : 0);
  if (roomOf(player) < 0) return;
  session.Set("roomNO", roomOf(player));
  // At a table this is its full name, such as "8003_1_3", otherwise just the room, "1".
  session.Set("id", own ? own->setup.id : std::to_string(roomOf(player)));
  if (own) session.Set("tableID", std::to_string(own->tableNO));
}

JSON WheelGame::listRooms(Call& call) {
  const JSON rules(0);
  for (const WheelRoom& room : roomRules) {
    rules.Add(JSON{{"vip", room.vip}, {"betRange", JSON::Parse({room.smallestChip, room.largestTotal()})}});
  }
  return success({{"ruleList", rules}, {"player", playerRecord(*call.player)}});
}

JSON WheelGame::enterRoom(Call& call) {
  const int room = call.body["roomNO"].i();
  // The range is checked first, as the number then serves as an index. An unknown room and too low
  // a vip level get the same answer.
  if (room < 0 || room >= roomCount || call.player->vip < roomRules[room].vip) {
    return envelope(LiveTable::BelowEntryLimits);
  }
  // Entering the same room again keeps the seat. On a change the seat is given up while the old
  // room is still on record; otherwise the player would hold a seat in a room that named() no
  // longer searches.
  if (room != roomOf(*call.player)) standUp(*call.player);
  rooms_[call.player->gid] = room;
  return success(lobby(*call.player));
}

void WheelGame::leave(Player& player) {
  // The base goes first, while the player's room is still known.
  LiveGame::leave(player);
  rooms_.erase(player.gid);
}

JSON WheelGame::tableList(int room) const {
  const JSON list(0);
  for (const auto& one : tables()) {
    // The cast holds because addTables() makes nothing but wheel tables. The entries carry no
    // number, so their order has to stay that of the tables.
    if (static_cast<const WheelTable&>(*one).roomNO != room) continue;
    list.Add(JSON{{"used", one->curPlayer()}, {"max", one->setup.seats}});
  }
  return list;
}

JSON WheelGame::lobby(const Player& player) const {
  const JSON own = playerRecord(player), location;
  describePlace(player, location);
  own.Add("location", location);
  return {{"player", own}, {"tableList", tableList(roomOf(player))}};
}

void WheelGame::tellTables(int room) const {
  for (const Player* visitor : visitors()) {
    // Those who sit at a table get its own pushes instead.
    if (roomOf(*visitor) == room && !tableOf(*visitor)) tell(*visitor, "TABLE_STATE", {{"tableList", tableList(room)}});
  }
}

// ---- tables

WheelTable* WheelGame::named(const Call& call) const {
  // Outside all rooms the name becomes something like "8003_-1_2", which no table has. Callers
  // have to check for null.
  return table<WheelTable>(WheelTable::idOf(roomOf(*call.player), call.body["tableNO"].i()));
}

JSON WheelGame::enterTable(Call& call) {
  WheelTable* wanted = named(call);
  // A table that doesn't exist is reported as full. Any code but 0 ends the request, so below this
  // line the player has a seat.
  if (const int code = wanted ? sitDown(*call.player, wanted->setup.id) : LiveTable::Full) return envelope(code);
  const JSON reply = wanted->entry(*wanted->seatOf(*call.player));
  if (const auto last = lastRound(*call.player)) {
    // A seat made only for its sums, so that they are worked out as for a real one.
    const Seat round{.stakes = last->stakes, .wins = last->wins};
    reply.Add("lastInfo", JSON{{"totalBet", round.totalBet()},
                               {"totalWin", round.totalWin()},
                               {"roulette", JSON{{"winRoulette", last->outcome}}}});
  }
  return success(reply);
}

JSON WheelGame::bet(Call& call) {
  LiveTable* own = tableOf(*call.player);
  if (!own) return envelope(LiveTable::NotSeated);
  Stakes stakes(WheelRound::areas);
  for (const auto& [place, entry] : call.body["bets"]) {
    // Each entry is row, cell and amount: 2 and 3 give area 11, and the signs are row 3, so 3 and
    // 1 give 13. The sum is made in 64 bits, as a large row times 4 could overflow an int before
    // the check.
    const std::int64_t area = std::int64_t{entry[0].i()} * 4 + entry[1].i();
    if (area < 0 || area >= WheelRound::areas) return envelope(LiveTable::BadBet);
    // If an area is named twice, the last amount counts.
    stakes[static_cast<std::size_t>(area)] = entry[2].l();
  }
  const int code = own->bet(*call.player, stakes);
  // Read after the bet, so the reply shows what the seat holds now, whether the bet was taken or
  // refused.
  const Seat& seat = *own->seatOf(*call.player);
  return envelope(code, {{"betted", inRows(seat.stakes)},
                         {"totalBetted", seat.totalBet()},
                         {"player", goldOf(*call.player)}});
}

void WheelGame::sentAway(Player& player, const JSON& order) {
  if (order["sample"].str() == "leave") tell(player, "LEAVETABLE", lobby(player));
  else tell(player, "KICKED_TABLE", JSON());
}

}  // namespace practice
