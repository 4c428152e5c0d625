// How BCGM draws its rounds. Each cell stops on the strip of its reel, and a reel has one scatter at most. Free games
// begin with wilds that fall anywhere and stay: "own" in game.json has the weights of none, one, two and so on in
// "fallingWilds". Their scatters pay nothing, but each wins one more game.
#pragma once

#include "practice/slots/kit/column_rules.h"

namespace practice {

class StarRules {
public:
  explicit StarRules(const JSON& game) : game_(game), pays_(game) {}

  JSON draw(Random& random) const;  // its "spinResult"

private:
  using Numbers = ColumnRules::Numbers;
  Numbers drawWilds(Random& random) const;  // their places, as replies number them
  JSON drawSpin(bool free, const Numbers& wilds, Random& random) const;
  JSON drawStops(bool free, Numbers& symbols, Random& random) const;

  JSON game_;
  ColumnRules pays_;
};

}  // namespace practice
