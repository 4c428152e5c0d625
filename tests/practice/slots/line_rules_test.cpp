/*
 * Checks slot payouts on two levels. Single rows are paid against a small paytable written into
 * the test, then many seeded rounds of a shipped game are drawn and averaged. The fixed seed keeps
 * the long run repeatable.
 */
#include "practice/slots/kit/line_rules.h"

#include "engine/base/log.h"
#include "engine/base/places.h"
#include "engine/time/random.h"
#include "practice/files.h"

#include <gtest/gtest.h>

using practice::LineRules;

namespace {

TEST(LineRules, LinesPayFromBothSidesWithWilds) {
  const LineRules rules(JSON::Parse(R"({"reels": 5, "rows": 1, "wild": 20, "scatter": 21, "lines": ["0,1,2,3,4"],
      "paytable": [[0, [0,0,10,20,30]], [1, [0,0,1,2,3]], [2, [0,0,4,5,6]], [21, [0,7,7,7,7]]], "stripOfCell": [0]})"));
  // A symbol's pay list starts at one in a row: 1, 20, 1, 1, 2 holds four of symbol 1 thanks to
  // the wild, so index 3 pays 2. Five alike pay once, from the left, and five wilds pay the 30 of
  // symbol 0.
  const std::pair<std::vector<int>, const char*> cases[] = {
      {{1, 1, 2, 1, 1}, ""},
      {{1, 20, 1, 1, 2}, "left 2 "},
      {{1, 1, 2, 2, 20}, "right 4 "},
      {{1, 1, 20, 2, 2}, "left 1 right 4 "},
      {{2, 2, 20, 2, 2}, "left 6 "},
      {{20, 20, 20, 20, 20}, "left 30 "},
      {{20, 21, 21, 20, 21}, ""},
  };
  for (const auto& [symbols, expected] : cases) {
    std::string paid;
    for (const auto& prize : rules.prizesOf(symbols)) {
      paid += joined(prize.direction == 0 ? "left " : "right ", prize.multiple, " ");
    }
    EXPECT_EQ(paid, expected) << testing::PrintToString(symbols);
  }
}

TEST(LineRules, XXReturnsMostOfTheBetsAndKeepsItsWilds) {
  constexpr int spins = 60'000, wild = 20;
  const LineRules rules(JSON::Parse(*practice::readFileBelow(sourceFolder() / "content", "1000/game.json")));
  Random random;
  random.seed(1);
  double returned = 0, wins = 0, freeGames = 0;
  for (int spin = 0; spin < spins; ++spin) {
    const LineRules::Round round = rules.draw(random);
    // Line wins count in bets on one line, so they are divided by the number of lines before the
    // scatter win is added.
    const double win = static_cast<double>(round.lineWin()) / rules.lines() + round.scatterWin;
    returned += win;
    wins += win > 0;
    freeGames += !round.freeSpins.empty();
    for (std::size_t cell = 0; !round.freeSpins.empty() && cell < round.plate.cells.size(); ++cell) {
      const auto isWild = [cell](const LineRules::Plate& plate) { return plate.cells[cell].symbol == wild; };
      // False sorts before true, so a cell that has turned wild must stay wild in the free spins
      // that follow.
      ASSERT_TRUE(std::ranges::is_sorted(round.freeSpins, {}, isWild));
    }
  }
  EXPECT_NEAR(returned / spins, 0.94, 0.04);
  EXPECT_NEAR(spins / wins, 4, 0.5);
  EXPECT_NEAR(spins / freeGames, 60, 10);
}

}  // namespace
