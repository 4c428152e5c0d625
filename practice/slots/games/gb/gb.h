// GB, "Red Envelopes": 243 ways by the rules in content/1005/game.json.
//
// Scatters that pay leave the round open for a choice, also in free games. Each reply to a choice lists all free games
// of the round from the first. Under "own", "wealth" has for each option what the god may multiply the ways of a plate
// with a wild by, and "redWins" the total bets that two envelopes may hold.
#pragma once

#include "practice/slots/kit/open_choice.h"
#include "practice/slots/kit/ways_game.h"

namespace practice {

class GB : public WaysGame {
public:
  explicit GB(World& world) : WaysGame(world, "1005") {}

  std::optional<double> bet(const Spin& spin) const override;
  JSON draw(const Spin& spin) override;
  void settle(const JSON& outcome, const Spin& spin) const override { keepOpenRound(outcome, spin); }

private:
  JSON drawPlate(bool free, int option, Random& random) const;
  std::vector<JSON> addSeries(const JSON& open, int option, Random& random) const;
};

}  // namespace practice
