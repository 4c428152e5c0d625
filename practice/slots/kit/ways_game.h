// A slot game with ways on column reels, whose replies list their symbols. It pays by the table in its "game.json";
// a game derives from it and draws its rounds.
#pragma once

#include "practice/slots/kit/column_game.h"

namespace practice {

class WaysGame : public ColumnGame {
public:
  WaysGame(World& world, std::string id);

protected:
  int wild() const { return settings()["wild"].i(); }

  bool showsOnReel(const Numbers& symbols, int reel, int symbol) const;
  // The line bets that a symbol and the wilds pay on the reels in a row from the left. Plates go row by row.
  int wayWinOf(int symbol, const Numbers& symbols) const;
  // {"plate", "prizes"} with the ways, each paid so many times, and the scatters on the reels in a row from the
  // left. It has "free" if they win games.
  JSON recordOf(const ColumnRules::Plate& plate, int times = 1) const;

private:
  std::map<int, Numbers> pays_;
};

}  // namespace practice
