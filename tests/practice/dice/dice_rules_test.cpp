/*
 * Weighs the areas of both dice games over all 216 throws, and compares the odds of sicbo for
 * single throws with a table.
 */
#include "practice/dice/dice_rules.h"

#include <gtest/gtest.h>

namespace {

using namespace practice;

double percentReturned(const DiceArea& area) {
  int back = 0;
  // Reads the number as three digits in base six: 7 gives the dice 2, 2 and 1. What comes back
  // includes the stake.
  for (int one = 0; one < 216; ++one) back += area.returnOn({{one % 6 + 1, one / 6 % 6 + 1, one / 36 + 1}});
  return 100.0 * back / 216;
}

TEST(DiceRules, OverAllThrowsNoAreaReturnsItsStakes) {
  const auto sicbo = sicboAreas();
  ASSERT_EQ(sicbo.size(), 50u);
  // Even money on 105 of the 216 throws returns 210 / 216, or 97.2 percent; triples lose here.
  EXPECT_NEAR(percentReturned(sicbo[0]), 97.2, 0.05);
  EXPECT_NEAR(percentReturned(sicbo[1]), 97.2, 0.05);
  for (const DiceArea& area : sicbo) EXPECT_LT(percentReturned(area), 100);
  for (const DiceArea& area : klaKloukAreas()) EXPECT_NEAR(percentReturned(area), 92.1, 0.05);
}

TEST(DiceRules, SicboPaysTheAreasOfAThrow) {
  // Areas 44 to 49 pay by how often their face falls: 1 2 1 gives area 44 odds of 2 and area 45
  // odds of 1.
  const std::pair<const char*, std::map<int, int>> cases[] = {
      {"1 2 1", {{0, 1}, {2, 60}, {16, 5}, {38, 10}, {44, 2}, {45, 1}}},
      {"6 2 3", {{1, 1}, {9, 6}, {21, 5}, {24, 5}, {27, 5}, {45, 1}, {46, 1}, {49, 1}}},
      {"5 5 5", {{13, 17}, {35, 180}, {37, 30}, {42, 10}, {48, 3}}},
      {"1 1 1", {{31, 180}, {37, 30}, {38, 10}, {44, 3}}},
  };
  for (const auto& [thrown, expected] : cases) {
    std::map<int, int> odds;
    for (int number = 0; const DiceArea& area : sicboAreas()) {
      // Areas that return nothing stay out of the map, and the stake is taken off to leave the
      // odds.
      if (const int back = area.returnOn(*Throw::parse(thrown))) odds[number] = back - 1;
      ++number;
    }
    EXPECT_EQ(odds, expected) << thrown;
  }
}

}  // namespace
