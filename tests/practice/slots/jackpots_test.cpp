/*
 * Draws for 200,000 spins from a fixed seed and counts the wins by jackpot type.
 */
#include "practice/slots/jackpots.h"

#include <gtest/gtest.h>

TEST(JackpotChance, AboutOneSpinIn500WinsItsGamesPotAndFarFewerTheLargerOnes) {
  Random random;
  random.seed(1);
  std::array<int, 3> won{};
  for (int spin = 0; spin < 200'000; ++spin) {
    if (const JSON jackpot = practice::Jackpots::draw(random)) ++won.at(jackpot["type"].i());
  }
  // One in 500 makes 400.
  EXPECT_NEAR(won[1], 400, 60);
  EXPECT_GT(won[0], 0);
  EXPECT_LT(won[0] + won[2], 30);
}
