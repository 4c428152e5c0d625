#include "slot/kit/roll_plan.h"

#include "tests/slot/kit/small_game.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

const std::vector<int> noWilds(20, 0);

TEST(RollPlan, StopsGoReelByReelAndWildsStayFromTheSecondFreeSpin) {
  std::vector<int> shown = noWilds;
  shown[5] = wild;
  const auto firstStops = [&](int freeSpin) {
    const auto plan = planRoll(smallGame(), {.slotdata = plateWithScatters({}), .now_times = freeSpin}, shown);
    EXPECT_TRUE(std::ranges::is_sorted(plan, {}, &ReelStop::at));
    return std::vector{plan[0].cell, plan[1].cell, plan[2].cell, plan[3].cell, plan[4].cell};
  };
  EXPECT_THAT(firstStops(0), ElementsAre(0, 5, 10, 15, 1));
  EXPECT_THAT(firstStops(1), ElementsAre(0, 5, 10, 15, 1));
  EXPECT_THAT(firstStops(2), ElementsAre(0, 10, 15, 1, 6));
}

TEST(RollPlan, AScatterSoundsWhileEnoughOfThemCanStillCome) {
  struct Case {
    std::vector<int> scatters;
    std::string sounds;
    std::size_t stopped;  // when the player stops the rest; the middle reel has the stops 8 to 11
    std::string early;
  };
  const Case cases[] = {
      {{17}, "", 0, "all_stop"},
      {{12}, "scatter_1 ", 0, "scatter_1"},
      {{7, 17}, "scatter_1 scatter_2 ", 0, "scatter_2"},
      {{2, 7, 12}, "scatter_1 scatter_2 scatter_3 ", 10, "scatter_3"},
      {{2, 7}, "scatter_1 scatter_2 ", 10, "all_stop"},
      {{0, 1, 4}, "", 0, "all_stop"},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(testing::PrintToString(one.scatters));
    const SpinData spin{plateWithScatters(one.scatters)};
    std::vector<ReelStop> plan = planRoll(smallGame(), spin, noWilds);
    std::string sounds;
    for (const ReelStop& stop : plan) sounds += stop.sound == "reel_stop" ? "" : stop.sound + " ";
    EXPECT_EQ(sounds, one.sounds);
    EXPECT_EQ(planEarlyStop(std::span(plan).subspan(one.stopped)), one.early);
  }
}

}  // namespace
