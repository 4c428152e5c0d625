/*
 * Answers the requests for entering rooms and for taking, leaving, keeping and funding machines. A
 * MachineSeat built from the request names the target, and the ledger's place string says where
 * the player is. Changes of place go through standUp, which first empties the machine's credit
 * into the wallet. The rounds of one sitting gather in "sitting" and move to "history" when it
 * ends. Neighbours, seated players and unexpired keeps together make up the status string that is
 * pushed to the others in the room.
 */
#include "practice/slots/machines.h"

#include <algorithm>

#include "practice/player/profiles.h"
#include "practice/secrets.h"
#include "practice/slots/catalogue.h"
#include "practice/slots/neighbours.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

enum Refusal { KeepsAnother = 206, Taken = 209 };
enum Locate { InLobby, InRoom, AtMachine };
constexpr int longestHistory = 100;

// The added underscores stop one room from matching another: "1000_10_" does not start with
// "1000_1_", while a seat "1000_1_5_" does.
bool isIn(const Player& player, const MachineSeat& room) {
  return (player.ledger.place.id + "_").starts_with(room.roomID() + "_");
}

// The JSON handle is const, yet Add and RemoveAt change the document behind it. One line out for
// each one in holds the list at longestHistory.
void append(const JSON& history, const JSON::Value& line) {
  history.Add(line);
  if (history.count() > longestHistory) history.RemoveAt(0);
}

}  // namespace

Machines::Machines(World& world) : Domain(world, "machines") {
  using namespace Protocol::Request;
  game(slotThemeEntry, &Machines::enterRoom);
  game(slotThemeExit, &Machines::leaveRoom);
  game(slotMacEntry, &Machines::sitDown);
  game(slotMacExit, &Machines::leaveMachine);
  game(slotMacBuy, &Machines::buy);
  game(getReserved, &Machines::listKeeps);
  // An order of 0 counts too: the optional then holds a value, so it overrides the VIP levels
  // instead of falling back to them.
  order("keepFor", [this](const JSON& order) {
    keepSeconds_ = order["seconds"].i();
    return success();
  });
  // Rewrites the times that the client is told, so that they agree with what keep() applies.
  amend("web/prefab/getSystemBasic", [this](Call&, const JSON& data) {
    if (!keepSeconds_) return;
    for (const auto& [level, rule] : data["vipRule"]) rule.json().Set("reservedTime", *keepSeconds_);
  });
  // The client itself knows the spins since the player sat down.
  web("member/getSlotHistory", [this](Call& call) {
    return call.player ? success({{"list", part(*call.player, "history", JSON(0))}}) : envelope(outOfOrder);
  });
}

// Made at the first request for the seat; later calls find the same entry and leave it as it is.
JSON Machines::memory(const MachineSeat& seat) {
  return memories_.try_emplace(seat.id(), JSON{{"scorecard", nullptr}}).first->second;
}

// The line goes to "sitting" only. standUp carries it over to "history".
void Machines::note(Player& player, const MachineSeat& seat, double bet, double win) {
  const auto time = static_cast<std::int64_t>(now());
  append(part(player, "sitting", JSON(0)), JSON::Parse({seat.gameID, seat.room, seat.machine, bet, win, time}));
}

// Puts the default into the player's record before handing out the member, so that what callers
// add or remove there changes the record itself.
JSON Machines::part(Player& player, const char* name, const JSON& atFirst) const {
  const JSON kept = record(player);
  if (!kept.has(name)) kept.Add(name, atFirst);
  return kept[name].json();
}

// The rules are looked up first, so the row is read only for a known game.
bool Machines::exists(const MachineSeat& seat) const {
  const Catalogue& catalogue = world().domain<Catalogue>();
  return catalogue.rules(seat.gameID) && catalogue.row(seat.gameID)["lineBets"][seat.room].exist() &&
         seat.machine >= 0 && seat.machine < Catalogue::machineCount;
}

JSON Machines::money(Player& player) const {
  return {{"player", world().domain<Profiles>().standing(player)}, {"mac", moneyOf(player.ledger.credit)}};
}

// ---- rooms

std::string Machines::states(const MachineSeat& room) const {
  // Later writes win: neighbours first, then keeps, then seated players, whose '1' covers whatever
  // stood there.
  std::string told(Catalogue::machineCount, '0');
  for (const auto& [machine, neighbour] : world().domain<Neighbours>().in(room)) {
    told.at(static_cast<std::size_t>(machine)) = neighbour.keeps ? '2' : '1';
  }
  for (Player& player : players().all()) {
    if (const JSON kept = keepOf(player, room)) told.at(static_cast<std::size_t>(kept["macNO"].i())) = '2';
    if (player.ledger.place.locate != AtMachine || !isIn(player, room)) continue;
    // Cuts off the room and its underscore: "1000_0_7" without the 7 characters of "1000_0_"
    // leaves machine 7.
    told.at(std::stoul(player.ledger.place.id.substr(room.roomID().size() + 1))) = '1';
  }
  return told;
}

void Machines::tell(const MachineSeat& room, const std::string& name, const JSON& news, const Player* mover) {
  for (const Player& player : players().all()) {
    if (&player != mover && isIn(player, room)) push(player.gid, name, news);
  }
}

void Machines::tellStates(const MachineSeat& room, const Player* mover) {
  const JSON news{{"macFrom", 0}, {"macTo", Catalogue::machineCount - 1}, {"macStatus", states(room)}};
  tell(room, Protocol::On::ROOMMACSTATUS, news, mover);
}

// Who sits in this room already, and comes back after a restart, stays seated.
JSON Machines::enterRoom(Call& call) {
  const MachineSeat room(call.body);
  const auto server = std::ranges::find(Catalogue::servers, call.body["serverID"].str(), &Catalogue::Server::id);
  if (!exists(room) || server == std::end(Catalogue::servers)) return envelope(outOfOrder);
  // Only a real change of room ends the sitting and returns the credit.
  if (!isIn(*call.player, room)) standUp(*call.player, {InRoom, room.roomID()});

  const std::string all = call.sample.empty() ? states(room) : sample(call)["data"]["macStatus"].str();
  // substr throws if it starts beyond the end, and a sample's status may be shorter than the
  // server's range. Both ends count, so 10 to 19 takes 10 characters.
  const std::size_t from = std::min<std::size_t>(server->macFrom, all.size());
  return success({{"version", world().domain<Catalogue>().rules(room.gameID)->theme(room.room)["version"].str()},
                  {"macFrom", server->macFrom},
                  {"macTo", server->macTo},
                  {"macStatus", all.substr(from, server->macTo - server->macFrom + 1)}});
}

// A request for a room that the player is not in changes nothing, but still succeeds.
JSON Machines::leaveRoom(Call& call) {
  if (isIn(*call.player, MachineSeat(call.body))) standUp(*call.player, {InLobby, ""});
  return success();
}

// ---- machines

void Machines::standUp(Player& player, const Place& next) {
  // The money goes back before the place changes, and "sitting" is removed only after its lines
  // are copied, so the next sitting starts empty.
  player.ledger.moveOut();
  player.ledger.place = next;
  for (const auto& [name, line] : part(player, "sitting", JSON(0))) append(part(player, "history", JSON(0)), line);
  record(player).Remove("sitting");
}

JSON Machines::sitDown(Call& call) {
  if (!call.sample.empty()) return sample(call);
  Player& player = *call.player;
  const MachineSeat seat(call.body);
  if (!exists(seat)) return envelope(outOfOrder);
  // A player keeps at most one machine in a room, and may sit only at that one while the keep
  // lasts.
  if (const JSON own = keepOf(player, seat); own && own["macNO"].i() != seat.machine) return envelope(KeepsAnother);

  Neighbours::Room& others = world().domain<Neighbours>().in(seat);
  if (const auto other = others.find(seat.machine); other != others.end() && !seat.holds(player)) {
    // A neighbour who plays never gives way; one who only keeps the machine does so for the shared
    // password.
    if (!other->second.keeps || call.body["password"].str() != Neighbours::password) return envelope(Taken);
    others.erase(other);
  }
  Player* keeper = nullptr;
  for (Player& anybody : players().all()) {
    if (&anybody != &player && seat.holds(anybody)) return envelope(Taken);
    // The keeper may be the player himself, who then needs no password.
    if (const JSON kept = keepOf(anybody, seat); kept && kept["macNO"].i() == seat.machine) keeper = &anybody;
  }
  if (keeper && keeper != &player) {
    const std::string password = call.body["password"].str();
    // The record holds a digest, so the digests are compared. An empty password is refused even if
    // the machine was kept with one.
    if (password.empty() || digestOf(password) != keepOf(*keeper, seat)["password"].str()) return envelope(Taken);
    push(keeper->gid, Protocol::On::RESERVEDMAC, {{"gameID", seat.gameID}, {"roomNO", seat.room}});
  }
  // Sitting down uses up the keep. Its pending timer then finds another state in the record and
  // does nothing.
  if (keeper) part(*keeper, "keeps", JSON()).Remove(seat.roomID());

  // Whoever sits here already keeps the lines of this sitting; moveIn then only brings the wallet
  // along.
  if (!seat.holds(player)) standUp(player, {AtMachine, seat.id()});
  player.ledger.moveIn(player.ledger.wallet);
  tellStates(seat, &player);
  const JSON data = money(player);
  data["player"].json().Add("historyList", part(player, "sitting", JSON(0)));
  for (const auto& [key, value] : memory(seat)) data.Add(key, value);
  return success(data);
}

// The order matters: standUp comes before money() so that the reply shows the returned credit, and
// keep() before states() so that the machine shows as '2' and not as free.
JSON Machines::leaveMachine(Call& call) {
  Player& player = *call.player;
  const MachineSeat seat(call.body);
  if (!seat.holds(player)) return envelope(outOfOrder);
  standUp(player, {InRoom, seat.roomID()});
  const JSON data = money(player);
  if (call.body["rsvFlag"].i() == 1) data.Add("reserveData", keep(player, seat, call.body["password"].str()));
  data.Add("macStatus", states(seat));
  tellStates(seat, &player);
  return success(data);
}

// Moves chosen amounts between wallet and machine: "io" 1 moves in, if the ledger covers them, and
// any other value moves out.
JSON Machines::buy(Call& call) {
  Ledger& ledger = call.player->ledger;
  if (!MachineSeat(call.body).holds(*call.player)) return envelope(outOfOrder);
  const Money amounts{call.body["gold"].d(), call.body["chip"].d(), call.body["gem"].d()};
  const bool isBuyIn = call.body["io"].i() == 1;
  if (isBuyIn && !ledger.covers(amounts)) return envelope(outOfOrder);
  isBuyIn ? ledger.moveIn(amounts) : ledger.moveOut(amounts);
  return success(money(*call.player));
}

// ---- kept machines

// For as long as the player's VIP level allows.
JSON Machines::keep(Player& player, const MachineSeat& seat, const std::string& password) {
  const JSON rules = world().domain<Catalogue>().configuration();
  const int seconds = keepSeconds_.value_or(rules["vipRule"][player.vip]["reservedTime"].i());
  // Cutting the time to whole seconds puts the end no later than the timer: kept at 100.7 for 20
  // seconds, it expires at 120 and the timer is due at 120.7. With 0 seconds it has expired at
  // once.
  const std::int64_t expire = static_cast<std::int64_t>(now()) + seconds;
  const JSON kept{{"gameID", seat.gameID}, {"roomNO", seat.room}, {"macNO", seat.machine}, {"expire", expire},
                  {"password", digestOf(password)}};
  part(player, "keeps", JSON()).Set(seat.roomID(), kept);
  // Acts only if the record still holds this keep, not a newer one or none. The player is captured
  // by reference and must outlive the timer.
  after(seconds, [this, &player, seat, kept] {
    if (part(player, "keeps", JSON())[seat.roomID()].json() != kept) return;
    push(player.gid, Protocol::On::RESERVEDMAC, {{"gameID", seat.gameID}, {"roomNO", seat.room}});
    tellStates(seat);
  });
  return {{"expire", expire}};
}

// No document if the player keeps none in that room, or the time is up.
JSON Machines::keepOf(Player& player, const MachineSeat& room) const {
  // An expired keep may remain in the record, so readers must come through here to have the time
  // checked.
  const JSON kept = record(player)["keeps"][room.roomID()].json();
  return now() < kept["expire"].d() ? kept : nullptr;
}

JSON Machines::listKeeps(Call& call) {
  if (!call.sample.empty()) return sample(call);
  const JSON list(0);
  for (const auto& [room, kept] : record(*call.player)["keeps"]) {
    if (!keepOf(*call.player, MachineSeat(kept.json()))) continue;
    // Parsing the text again makes a separate copy; removing the password from the original would
    // change the stored keep.
    const JSON told = JSON::Parse(kept.ToString());
    told.Remove("password");
    list.Add(told);
  }
  return success({{"reservedList", list}});
}

}  // namespace practice
