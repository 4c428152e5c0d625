// How the lamp board is drawn and what it pays. Chance goes by the weights of weights.json and never looks at the
// stakes; the weights are chosen so that each of the eight symbols returns some 95 % by itself.
#pragma once

#include <array>
#include <vector>

#include "session/json/json.h"

class Random;

namespace practice {

class LampRules {
public:
  using Bets = std::array<int, 8>;
  struct Ring {
    int type = 0;
    std::vector<int> stops;
    int times = 1;  // for the extra stops that lie on this ring, whichever ring has sent them
  };
  struct Board {
    int level = 0, treasure = 0;
    std::array<Ring, 2> rings;

    static Board of(const JSON& plate);
    JSON plate() const;
    bool hasTrain() const;
    bool hasBowl() const;
  };

  static constexpr std::array payout{2, 2, 2, 2, 2, 2, 2, 5, 10, 15, 20, 20, 30, 40, 25, 50, 100};
  static constexpr std::array<std::array<int, 2>, 3> dynamicPayout{{{20, 10}, {30, 15}, {40, 20}}};

  LampRules(const JSON& game, const JSON& weights);

  Board draw(Random& random) const;
  // What one unit on each symbol wins.
  Bets pays(const Board& board) const;

private:
  void drawEvent(Board& board, int ring, Random& random) const;
  void drawCars(Board& board, int ring, Random& random) const;
  int drawStop(int ring, bool isExtra, Random& random) const;

  std::vector<int> symbols_;                         // by position
  std::array<std::vector<int>, 2> firsts_, extras_;  // by ring: the weight of each lamp
  std::vector<int> levels_, afterOnceMore_, afterBar_, trainTimes_, treasures_;
};

}  // namespace practice
