// The jackpots: the lobby's (type 0) and each game's (1) in every room, and the one power jackpot (2). They grow all
// the time, every login brings them, and "JP" tells them every few seconds.
#pragma once

#include <map>
#include <tuple>

#include "practice/core/domain.h"

namespace practice {

class Jackpots : public Domain {
public:
  explicit Jackpots(World& world);

  // What a spin wins by chance, as "jackpot" of an outcome: mostly no document, now and then the game's pot, and very
  // seldom one of the larger two.
  static JSON draw(Random& random);

  // Pays out as "jackpot" of an outcome says (slot_game.h) and gives the "jpPrize". The pot begins anew.
  JSON win(const std::string& gameID, int room, const JSON& jackpot);

private:
  enum Type { Lobby, Game, Power };

  double& pot(int type, const std::string& gameID, int room);
  double seed(int type, int room) const;
  void grow();
  JSON all();

  JSON seeds_;  // "initJackpot" of the system configuration
  std::map<std::tuple<int, std::string, int>, double> pots_;
};

}  // namespace practice
