// A player's best spins with their replays, and the history of good times. Real spins fill both.
//
//   {"do": "bestSpins", "gid": "10001"}   makes up a list with all hearts used; its last record has no replay
//
// Whoever is no player of this service has a made-up list too.
#pragma once

#include "practice/slots/machines.h"

namespace practice {

class BestSpins : public Domain {
public:
  explicit BestSpins(World& world);

  void noteSpin(Player& player, const MachineSeat& seat, double win, const JSON& replay);
  void noteGoodTime(Player& player, const MachineSeat& seat, double bet, double reward);

private:
  JSON kept(Player& player) const;
  std::vector<JSON> madeUp(int hearts);
  JSON list(Call& call);
  JSON setFavourites(Call& call);
  JSON replay(Call& call);
  JSON configure(Call& call);
  JSON fill(const JSON& order);
};

}  // namespace practice
