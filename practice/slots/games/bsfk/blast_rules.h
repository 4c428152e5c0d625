// The rules of the blasting board, by the numbers under "own" in its game.json.
//
// Like gems that touch form a group, which wilds join. The group that pays most blasts, and sets off the bombs that
// touch it; new tiles take the places of all that has blasted, until no group is large enough. Keys in the groups of
// one spin open the bonus round and are its lives. It rolls again and again, until skulls have taken them all.
#pragma once

#include <vector>

#include "session/json/json.h"

class Random;

namespace practice {

class BlastRules {
public:
  static constexpr int side = 7, cells = side * side;
  enum Symbol { wild = 0, keyed = 11, small = 23, medium = 25, large = 28, dynamite = 31, rainbow = 34, skull = 35 };
  using Board = std::vector<int>;

  struct Run {
    Board reels;
    std::vector<int> group, others;  // the cells that blast
    int win = 0;                     // line bets
    int life = 0;
  };
  struct Round {
    std::vector<Run> runs, bonus;
    Board plate;  // after the last ordinary run
    int win() const;
  };

  explicit BlastRules(const JSON& settings);

  Round drawRound(Random& random) const;
  // What blasts on a board.
  Run judge(const Board& board) const;

private:
  struct Mix {
    std::vector<int> symbols;  // each as often as it comes
    int keyPercent = 0;        // of the gems
  };
  static Mix readMix(const JSON::Value& mix);
  static int drawSymbol(const Mix& mix, Random& random);
  static Board drawBoard(const Mix& mix, Random& random);
  static Board refill(const Run& run, const Mix& mix, Random& random);

  int payOf(int gem, int count) const;
  void setOffBombs(int gem, Run& run) const;
  std::vector<Run> drawBonus(int lives, Random& random) const;

  std::vector<int> gemPays_;  // for each gem that blasts
  int smallestGroup_, doubleFrom_, keysNeeded_, bonusTimes_;
  Mix mix_, bonusMix_;
};

}  // namespace practice
