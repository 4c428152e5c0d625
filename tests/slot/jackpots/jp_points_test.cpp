/*
 * Checks how a jackpot bonus becomes a whole percentage of the pot and how that percentage is
 * split into picks.
 */
#include "slot/jackpots/jp_points.h"

#include <gmock/gmock.h>

#include "engine/time/random.h"
#include "slot/jackpots/jp_win.h"

namespace {

TEST(JpPoints, TheBonusIsDealtOutExactlyInAtMostTenPicks) {
  // Each list holds one number, so the random draw has no choice and the order is exact. For 99,
  // nine picks give 66 and the tenth takes the remaining 33.
  const std::pair<int, std::vector<int>> cases[] = {
      {0, {}},
      {3, {2, 1}},
      {35, {2, 2, 2, 10, 10, 9}},
      {99, {2, 2, 2, 10, 10, 10, 10, 10, 10, 33}},
      {100, {2, 2, 2, 30, 30, 30, 4}},
  };
  Random random;
  for (const auto& [percent, expected] : cases) {
    std::vector<int> dealt;
    for (JpPoints points({{1}, {9}, {29}, {1}}, percent); !points.isUsedUp();) dealt.push_back(points.pick(random));
    EXPECT_EQ(dealt, expected) << percent;
  }
  // Empty lists and a negative number still give 1, so a pick makes progress.
  EXPECT_EQ(JpPoints({{1}, {}, {}, {-5}}, 9).pick(random), 1);
}

TEST(JpWin, ThePercentageIsRoundedDownAndNeedsAPot) {
  // In floating point 0.29 * 100 falls just below 29 and would be cut to 28. A pot of 0 gives 0
  // instead of a division.
  const std::tuple<std::int64_t, std::int64_t, int> cases[] = {
      {100, 29, 29}, {1'000'000, 359'999, 35}, {3'000'000'000, 4'200'000'000, 140}, {0, 500, 0}, {100, -5, 0}};
  for (const auto& [pot, bonus, percent] : cases) {
    EXPECT_EQ((JpWin{.type = JpWin::Game, .JP1 = pot, .bonus = bonus}.percent()), percent) << bonus;
  }
}

}  // namespace
