/*
 * Checks how a strip is read past symbols that aren't shown, and how cells are covered with filler
 * symbols.
 */
#include "slot/kit/reels/reel_strip.h"

#include "engine/time/random.h"

#include <gmock/gmock.h>

namespace {

TEST(ShownStrip, PassesOverWhatIsNotShownUnlessNothingWouldBeLeft) {
  struct Case {
    std::vector<int> strip;
    int position;
    std::vector<int> rows;
  };
  // Positions wrap round: 10 on a strip of four is place 2, a hidden 20, so reading begins at the
  // 3 behind it.
  const Case cases[] = {
      {{1, 20, 20, 2, 3, 4}, 1, {2, 3, 4}}, {{1, 20, 20, 2, 3, 4}, 0, {1, 2, 3}}, {{20, 1, 2, 3, 20}, 4, {1, 2, 3}},
      {{1, 2, 20, 3}, -1, {3, 1, 2}},       {{1, 2, 20, 3}, 10, {3, 1, 2}},       {{20, 20}, 1, {20, 20, 20}},
  };
  for (const Case& one : cases) {
    const ShownStrip strip(one.strip, [](int symbol) { return symbol != 20; });
    EXPECT_EQ(strip.read(strip.placeOf(one.position), 3), one.rows) << testing::PrintToString(one.strip);
  }
}

TEST(Fillers, DifferFromTheirNeighboursAndLeaveTheStripWhenNoneIsLeft) {
  Random random;
  Fillers fillers(7, random);
  std::vector<int> first{4, 0, 1, 9, 9}, second{9, 9, 9, 9};
  fillers.cover(first, 2, {2, 3});
  fillers.cover(second, 2, {});
  // The draw is random, so the order is left open. The 9 is a cell that kept its own symbol
  // because no filler was left.
  EXPECT_THAT((std::vector{first[3], first[4], second[2], second[3]}), testing::UnorderedElementsAre(4, 5, 6, 9));
  EXPECT_THAT(std::vector(first.begin(), first.begin() + 3), testing::ElementsAre(4, 0, 1));
}

}  // namespace
