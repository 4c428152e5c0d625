// The rules of the falling tiles, by the numbers under "own" in their game.json.
//
// A line pays the best item that its three tiles belong to, times that item's mark; the dragon stands for any tile.
// Winning tiles leave and the others fall, until nothing wins. A spin starts with one mark. Each winning run doubles
// the marks of the items that it paid, and of one more.
#pragma once

#include <array>
#include <map>
#include <vector>

#include "session/json/json.h"

class Random;

namespace practice {

class TileRules {
public:
  static constexpr int side = 3, dragon = 0, highestMark = 8;
  using Tiles = std::array<int, side * side>;
  using Marks = std::map<int, int>;  // by item

  struct Prize {
    int line, item, multiple;
  };
  struct Run {
    Tiles tiles;
    std::vector<Prize> prizes;
    Marks marks;  // that it sets
  };
  struct Round {
    Marks plus;
    std::vector<Run> runs;
    int win() const;  // line bets
  };

  explicit TileRules(const JSON& settings);

  Round drawRound(Random& random) const;
  std::vector<Prize> prizesOf(const Tiles& tiles, const Marks& marks) const;

private:
  int drawTile(Random& random) const;
  int drawItem(Random& random) const;
  Tiles fall(const Run& run, Random& random) const;

  std::vector<std::vector<int>> lines_, items_;  // the cells of each; the symbols of each
  std::vector<int> pays_;                        // by item
  std::vector<int> stock_;                       // each symbol as often as it comes
};

}  // namespace practice
