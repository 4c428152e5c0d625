// DZ, "Rising Tower": ways with respins and rows that open, by the rules in content/1011/game.json.
//
// Each reel that is newly full of wilds stays, and gives a respin. In free games the scatters are balls: under "own",
// "UnlockNum" has the number that opens each closed row from the next spin on, and "rowAdds" the games that a row adds.
#pragma once

#include "practice/slots/kit/ways_game.h"

namespace practice {

class DZ : public WaysGame {
public:
  explicit DZ(World& world) : WaysGame(world, "1011") {}

  JSON draw(const Spin& spin) override;
  JSON lastReels(const JSON& spinResult, int betLevel) const override;

private:
  // {"plate", "prizes"} of a spin with its respins; `plates` gets the open rows of each.
  JSON drawSpin(bool free, int openRows, Random& random, std::vector<Numbers>& plates) const;
  void drawFreeGames(int times, Random& random, std::vector<JSON>& spins) const;
};

}  // namespace practice
