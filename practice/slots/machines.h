// The rooms of the slot games and their machines: who sits where, who keeps which, and the money that moves with them.
//
// Sitting down moves the whole wallet into the machine; leaving or keeping moves everything back. A player's place is
// "GAME_ROOM" or "GAME_ROOM_MACHINE" in the ledger. Places, kept machines and histories are stored with the players.
//
//   {"do": "keepFor", "seconds": 20}
//
// lets every keep last so long. With 0, and before the login, nobody may keep a machine.
#pragma once

#include <map>

#include "practice/core/domain.h"

namespace practice {

// The machine that a request names.
struct MachineSeat {
  explicit MachineSeat(const JSON& body)
      : gameID(body["gameID"].str()), room(body["roomNO"].i()), machine(body["macNO"].i()) {}

  std::string gameID;
  int room, machine;

  std::string roomID() const { return gameID + "_" + std::to_string(room); }
  std::string id() const { return roomID() + "_" + std::to_string(machine); }
  bool holds(const Player& player) const { return player.ledger.place.id == id(); }
};

class Machines : public Domain {
public:
  // Any request that a client in order would not send.
  static constexpr int outOfOrder = 500;

  explicit Machines(World& world);

  // What a machine remembers, and tells whoever sits down: "lastReels", "lastInfo", "scorecard".
  JSON memory(const MachineSeat& seat);
  // Adds a spin to the player's history.
  void note(Player& player, const MachineSeat& seat, double bet, double win);

  // A character for each machine: '0' is free, '1' played and '2' kept.
  std::string states(const MachineSeat& room) const;
  // Pushes to all who are in the room, but for the one who has caused it.
  void tell(const MachineSeat& room, const std::string& name, const JSON& news, const Player* mover = nullptr);
  void tellStates(const MachineSeat& room, const Player* mover = nullptr);

private:
  JSON enterRoom(Call& call);
  JSON leaveRoom(Call& call);
  JSON sitDown(Call& call);
  JSON leaveMachine(Call& call);
  JSON buy(Call& call);
  JSON listKeeps(Call& call);

  bool exists(const MachineSeat& seat) const;
  void standUp(Player& player, const Place& next);
  JSON keep(Player& player, const MachineSeat& seat, const std::string& password);
  JSON keepOf(Player& player, const MachineSeat& room) const;
  JSON money(Player& player) const;
  JSON part(Player& player, const char* name, const JSON& atFirst) const;

  std::map<std::string, JSON> memories_;  // by the seat's id
  std::optional<int> keepSeconds_;        // for all VIP levels, if that was ordered
};

}  // namespace practice
