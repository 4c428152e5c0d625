// The other players at the slot machines. They fill about a third of each room, come and go, and win big now and then.
//
// Under a script the rooms are empty, and nobody moves but on order:
//   {"do": "neighbours", "gameID": "1000", "roomNO": 0, "macStatus": "0120"}   '1' plays, '2' keeps with "1234"
//   {"do": "neighbours", "gameID": "1000", "roomNO": 0, "bigWin": 1}           at that machine
// Without either member, the room is filled as usual.
#pragma once

#include <map>

#include "practice/slots/machines.h"
#include "practice/tables/crowd.h"

namespace practice {

class Neighbours : public Domain {
public:
  static constexpr const char* password = "1234";

  struct Neighbour {
    Stranger who;
    bool keeps = false;
  };
  using Room = std::map<int, Neighbour>;  // by machine

  explicit Neighbours(World& world);

  Room& in(const MachineSeat& room);

private:
  JSON listPlayers(Call& call);
  JSON arrange(const JSON& order);
  void fill(const MachineSeat& room);
  void seat(const MachineSeat& room, int machine, bool keeps);
  void stir(const MachineSeat& room);

  std::map<std::string, Room> rooms_;  // by their id
};

}  // namespace practice
