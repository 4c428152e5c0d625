/*
 * Draws six thousand seeded rounds of a shipped game, checks that the parts of each result add up,
 * and compares the averages with wide ranges.
 */
#include "practice/slots/kit/ring_rules.h"

#include "engine/base/places.h"
#include "engine/time/random.h"
#include "practice/files.h"

#include <gtest/gtest.h>

namespace {

TEST(RingRules, ASeededRunWinsAsOftenAsPromisedAndEachBonusEndsWithItsLastExit) {
  const practice::RingRules rules(JSON::Parse(*practice::readFileBelow(sourceFolder() / "content/1002", "game.json")));
  Random random;
  random.seed(1);
  constexpr int spins = 6000;
  int wins = 0, bonuses = 0;
  double returned = 0;
  for (int spin = 0; spin < spins; ++spin) {
    const JSON result = rules.draw(random);
    int exits = result["bonus"]["times"].i(), totalBets = result["prizes"]["allplate"]["win"][1].i();
    bonuses += exits > 0;
    for (const auto& [name, round] : result["bonus"]["prizes"]) {
      ASSERT_GT(exits, 0);
      // A round marked 88 uses up one exit. As an exit must be left before each round and none
      // after the loop, the last round has to be an 88.
      exits -= round[1].i() == 88;
      totalBets += round[2].i() + round[3].i();
    }
    ASSERT_EQ(exits, 0);
    ASSERT_EQ(result["totalWin"][1].i(), totalBets);
    // The first total is divided by nine to count in bets like the second.
    const double win = result["totalWin"][0].d() / 9 + totalBets;
    wins += win > 0;
    returned += win;
  }
  EXPECT_NEAR(1.0 * wins / spins, 0.27, 0.04);
  EXPECT_NEAR(1.0 * spins / bonuses, 60, 15);
  EXPECT_NEAR(returned / spins, 0.95, 0.2);  // so short a run swings widely
}

}  // namespace
