// The rules of IG, from its "game.json". They are written apart from the client's, which only shows what a server says.
//
// Under "own" it has "coinValues" in line bets with their "coinWeights", the number of free "spins", what three jade
// coins add to them ("jadeAdds") and what the symbol for added spins does ("symbolAdds"), and the "lockedStrip".
#pragma once

#include "practice/slots/kit/column_rules.h"

namespace practice {

class CoinRules {
public:
  static constexpr int lockedCoins = 1;  // the second kind of free games

  explicit CoinRules(const JSON& game);

  // Each gives a "spinResult". That of the paid spin has "nextMode" if it wins the choice.
  JSON drawPaid(Random& random) const;
  JSON drawFreeGames(const JSON& paid, int kind, Random& random) const;
  JSON reelsOf(const JSON& result) const;

private:
  using Numbers = ColumnRules::Numbers;
  struct Held {
    Numbers coins, values;  // for each cell; 0 where none lies
    int sumOf(int kind) const;
  };

  int drawValue(Random& random) const;
  JSON drawJadeSpin(int gold, Random& random) const;
  JSON drawLockedSpin(Held& held, Random& random) const;
  JSON linesOf(const Numbers& symbols) const;

  ColumnRules columns_;
  JSON own_;
  std::vector<Numbers> lockedStrips_;
};

}  // namespace practice
