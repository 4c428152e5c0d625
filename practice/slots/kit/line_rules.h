// The rules of a line game, from its "game.json": where its cells stop, what its lines and scatters pay, and the free
// games that follow. They are written apart from the client's, which only shows what a server says.
#pragma once

#include <map>
#include <vector>

#include "session/json/json.h"

class Random;

namespace practice {

class LineRules {
public:
  struct Cell {
    int strip = 0, start = 0, stop = 0, symbol = 0;
  };
  struct Prize {
    int direction = 0, line = 0, symbol = 0, count = 0;
    int multiple = 0;  // of the line bet
  };
  struct Plate {
    std::vector<Cell> cells;  // row by row
    std::vector<Prize> prizes;
    int lineWin() const;
  };
  struct Round {
    Plate plate;
    int scatterWin = 0;  // in total bets
    std::vector<Plate> freeSpins;
    int lineWin() const;  // of all its plates
  };

  explicit LineRules(const JSON& game);

  int reels() const { return reels_; }
  int lines() const { return static_cast<int>(lines_.size()); }
  const std::vector<std::vector<int>>& routes() const { return lines_; }

  Round draw(Random& random) const;
  // Lines pay from both sides, a full one once. Wilds stand for the first other symbol, or alone for the dearest.
  std::vector<Prize> prizesOf(const std::vector<int>& symbols) const;
  // The same for lines that pay from the left only.
  std::vector<Prize> leftPrizesOf(const std::vector<int>& symbols) const;

private:
  using Numbers = std::vector<int>;
  Plate drawPlate(const Numbers& stripOfCell, const Plate* before, Random& random) const;
  Prize runOf(const Numbers& symbols, int line, int direction) const;
  int payOf(int symbol, int count) const;

  int reels_, rows_, wild_, scatter_, holdWildsFrom_;
  Numbers scatterReels_, freeGames_;
  Numbers stripOfCell_, freeStripOfCell_;  // they repeat: one for each reel will do
  std::vector<Numbers> lines_, strips_;
  std::map<int, Numbers> paytable_;
};

// The "prizes" of a reply, with "main" if lines have won.
JSON prizesOf(const LineRules::Plate& plate);

}  // namespace practice
