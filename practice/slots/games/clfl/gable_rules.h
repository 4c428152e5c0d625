// The rules of CLFL, from its "game.json": where its reels stop under their gables, what its ways and scatters pay, and
// the free games that follow. They are written apart from the client's, which only shows what a server says.
#pragma once

#include <array>
#include <map>
#include <vector>

#include "session/json/json.h"

class Random;

namespace practice {

class GableRules {
public:
  static constexpr int reels = 5, rows = 3;
  using Column = std::array<int, rows>;  // from the top
  using Columns = std::array<Column, reels>;

  struct Stop {
    int strip = 0, start = 0, stop = 0;
  };
  struct Prize {
    int symbol = 0, multiple = 0, count = 0, ways = 0;  // the multiple is of the line bet
  };
  struct Plate {
    std::array<Stop, reels> stops;
    Columns columns;
    std::vector<Prize> prizes;
    int scatterWin = 0;  // in total bets
    int freeGames = 0;   // that it wins
    int wayWin() const;
  };

  explicit GableRules(const JSON& game);

  // The spin that was paid for, then its free ones. Each bet level has five strips of its own.
  std::vector<Plate> drawRound(int betLevel, Random& random) const;
  // A reel under a shut gable passes over its wilds. Nothing but zeros for an unknown strip.
  Column read(int reel, Stop stop, int betLevel) const;

private:
  using Numbers = std::vector<int>;
  Plate drawPlate(int betLevel, Random& random) const;
  Prize wayOf(int symbol, const Columns& columns) const;

  int wild_, scatter_, wildTimes_;
  Numbers gableIDX_, freeGames_;
  std::vector<Numbers> strips_;
  std::map<int, Numbers> paytable_;
};

}  // namespace practice
