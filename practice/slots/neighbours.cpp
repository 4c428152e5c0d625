/*
 * Peoples the slot rooms with made-up players, each room on its first use. Without a script, a new
 * room is filled at random and then stirred by a repeating timer; under one, it changes by order
 * only. Placing a neighbour asks Machines for the room's states, which in turn reads the room
 * here, so the two domains call each other.
 */
#include "practice/slots/neighbours.h"

#include "practice/slots/catalogue.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

constexpr int machinesOnPage = 10;

}  // namespace

Neighbours::Neighbours(World& world) : Domain(world, "neighbours") {
  game(Protocol::Request::slotGetPlayer, &Neighbours::listPlayers);
  order("neighbours", &Neighbours::arrange);
}

// The entry must exist before fill() runs: seat() comes back here through states(), and finding
// the room already there ends the recursion.
Neighbours::Room& Neighbours::in(const MachineSeat& room) {
  const auto [found, isNew] = rooms_.try_emplace(room.roomID());
  if (isNew && !scripted()) {
    fill(room);
    every(6, [this, room] { stir(room); });
  }
  return found->second;
}

// One machine in three gets a neighbour, and one in five of those is merely kept.
void Neighbours::fill(const MachineSeat& room) {
  for (int machine = 0; machine < Catalogue::machineCount; ++machine) {
    if (random().whole(0, 3) == 0) seat(room, machine, random().whole(0, 5) == 0);
  }
}

// Only a free machine is filled, so neighbours never displace a player or a player's keep.
void Neighbours::seat(const MachineSeat& room, int machine, bool keeps) {
  if (world().domain<Machines>().states(room).at(static_cast<std::size_t>(machine)) != '0') return;
  std::vector<std::string> present;
  for (const auto& [number, neighbour] : in(room)) present.push_back(neighbour.who.gid);
  in(room)[machine] = {meetStranger(random(), present, 1), keeps};
}

// Leaving is twice as likely as coming, which keeps a third of the machines taken.
void Neighbours::stir(const MachineSeat& room) {
  Machines& machines = world().domain<Machines>();
  // A taken machine is left in two of three cases and a free one filled in one of three. These
  // balance at a third taken, where 1/3 x 2/3 equals 2/3 x 1/3.
  const int machine = random().whole(0, Catalogue::machineCount);
  const bool isTaken = in(room).contains(machine);
  if (isTaken && random().whole(0, 3) == 0) return machines.tell(room, Protocol::On::BIGWIN, {{"macNO", machine}});
  if (isTaken) in(room).erase(machine);
  else if (random().whole(0, 3) == 0) seat(room, machine, false);
  machines.tellStates(room);
}

JSON Neighbours::arrange(const JSON& order) {
  const MachineSeat room(order);
  Machines& machines = world().domain<Machines>();
  // A big win is only announced; the room stays as it is.
  if (order.has("bigWin")) {
    machines.tell(room, Protocol::On::BIGWIN, {{"macNO", order["bigWin"].i()}});
    return success();
  }
  in(room).clear();
  if (!order.has("macStatus")) fill(room);
  // "0120" seats a player at machine 1 and a keeper at 2. Cutting the text keeps the number within
  // the range that seat() can look up.
  for (int machine = 0; const char state : order["macStatus"].str().substr(0, Catalogue::machineCount)) {
    if (state != '0') seat(room, machine, state == '2');
    ++machine;
  }
  machines.tellStates(room);
  return success();
}

JSON Neighbours::listPlayers(Call& call) {
  MachineSeat place(call.body);
  const JSON list(0);
  // Captures `place` by reference, so "macNO" follows the loop below.
  const auto add = [&](const std::string& gid, const std::string& nickname, bool hasPicture) {
    list.Add(JSON{{"macNO", place.machine}, {"gid", gid}, {"nickname", nickname}, {"flags", hasPicture ? "1" : "0"}});
  };
  for (place.machine = 0; place.machine < Catalogue::machineCount; ++place.machine) {
    // Page 0 holds machines 0 to 9, page 1 those from 10 to 19.
    if (place.machine / machinesOnPage != call.body["page"].i()) continue;
    const auto other = in(place).find(place.machine);
    if (other != in(place).end() && !other->second.keeps) add(other->second.who.gid, other->second.who.nickname, true);
    for (const Player& player : players().all()) {
      if (place.holds(player)) add(player.gid, player.nickname, players().picture(player.gid).has_value());
    }
  }
  return success(list);
}

}  // namespace practice
