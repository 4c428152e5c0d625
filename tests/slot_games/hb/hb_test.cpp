// What HB brings beside the plain rounds: the wild grow, its order of prizes, the pull at the start and its stops.
#include "slot/kit/reels/reel.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/hb/wild_grow.h"
#include "tests/support/drawn_rounds_test.h"

using testing::ElementsAre;

namespace {

constexpr int wild = 20, scatter = 21;

TEST(HBWildGrow, TheFirstReelCountsButStaysAndTheLastDoesNeither) {
  struct Case {
    std::vector<int> wilds;  // cells
    int line;                // of the only prize
    WildGrow grow;
    std::vector<int> growing;
  };
  // With five cells to a row, {1, 6} is reel 1 alone and {1, 7, 14} is reels 1, 2 and 4. The last
  // reel does not count, so both are small. {0, 7, 13} has three counting reels and is large even
  // without a line prize, but reel 0 does not grow. {1, 7} wins no line and so does not grow at
  // all.
  const Case cases[] = {
      {{4}, 0, WildGrow::None, {}},            {{1, 6}, 0, WildGrow::Small, {1}},
      {{1, 7}, -1, WildGrow::None, {1, 2}},    {{1, 7, 14}, 0, WildGrow::Small, {1, 2}},
      {{0, 7, 13}, -1, WildGrow::Large, {2, 3}},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(testing::PrintToString(one.wilds));
    SlotData plate(3, 5);
    for (const int cell : one.wilds) plate.reels[cell] = wild;
    plate.prize_list.push_back({.line = one.line});
    // This comes first, since both checks below rest on the wild reels that it finds.
    findWildReels({.rows = 3, .wild = wild}, plate);
    EXPECT_EQ(wildGrowOf(plate), one.grow);
    EXPECT_EQ(growingReels(plate), one.growing);
  }
}

class HBTest : public DrawnRoundsTest {
protected:
  HBTest() { sitDown("1014"); }
};

TEST_F(HBTest, ClientAndServiceAgreeOnWhatGrowsAndAStopOnAnUnknownStripIsRefused) {
  forDrawnSpins(100, [&] {
    const SlotData& plate = scene().spin().slotdata;
    expectPrizesByTheTables(plate);
    const bool grows = wildGrowOf(plate) != WildGrow::None;
    // first_reels is the plate as it landed and reels the one that is paid. Without a grow the two
    // must be equal.
    EXPECT_EQ(grows ? grownPlate(scene().settings(), plate) : plate.first_reels, plate.reels);
  });
  // The plate itself stays as it was and only the strips are changed, to a number that the client
  // does not know.
  expectPlatesRefused("lines", {{"strips", "[[8,0,0],[8,0,0],[8,0,0],[8,0,0],[8,0,0]]"}});
}

TEST_F(HBTest, TheScatterIsShownFirstAndAWholePlateOnlyInItsOwnStep) {
  const JSON outcome = sample("free");
  // The sample has no prize for a whole plate, so one is added beside its scatter and line prizes.
  outcome["spinResult"]["prizes"].json().Add("allplate", JSON{{"win", std::vector{0, 9}}, {"id", 0}});
  spinFor(outcome);
  // All 15 cells are lit together only in the step of the whole plate. Its prize must then be gone
  // from the list that is shown afterwards.
  await([&] {
    for (int cell = 0; cell < 15; ++cell) {
      if (!shown("lit_" + std::to_string(cell))) return false;
    }
    return true;
  });
  awaitBar(BarState::CAN_SKIP_ANI);
  const auto& prizes = scene().spin().slotdata.prize_list;
  EXPECT_EQ(prizes.front().item, scatter);
  EXPECT_GE(prizes.back().line, 0);
  EXPECT_EQ(std::ranges::count(prizes, allPlatePrize, &SlotData::Prize::type), 0);
}

TEST_F(HBTest, ReelsRiseBeforeTheyRollAndTheLastTwoLandHeavilyAfterASuspense) {
  std::vector<std::string> heard;
  scene().sounds().begins.add([&](const std::string& sound) { heard.push_back(sound); });
  const Reel& reel = *shown("reel_0")->get<Reel>();
  const int top = reel.symbolAt(0);
  spin("suspense");
  awaitBar(BarState::START_ROLL);
  pass(0.08);
  // Shortly after the start the reel is pulled back a little, while its top symbol is still the
  // old one.
  EXPECT_LT(reel.offset(), -0.1);
  EXPECT_EQ(reel.symbolAt(0), top);
  awaitBar(BarState::IDLE);
  // From the second scatter on, each remaining reel gets its own suspense and a heavy landing.
  EXPECT_THAT(heard, ElementsAre("spin_0", "scatter_1", "reel_stop", "scatter_2", "suspense", "reel_stop_heavy",
                                 "suspense", "reel_stop_heavy"));
}

TEST_F(HBTest, ThreeWildReelsBurnUntilTheTakeAndLeavingAStrikeLeavesNothingBehind) {
  spin("growLarge");
  awaitBar(BarState::CAN_SKIP_ANI);
  // Stop cuts the show short, but the fire must outlast it and go out only with the take.
  bar().ClickStop();
  awaitBar(BarState::GAME_END);
  EXPECT_TRUE(shown("burn") && shown("grown"));
  bar().ClickTake();
  pass(0.1);
  EXPECT_FALSE(shown("burn"));
  awaitBar(BarState::IDLE);

  replay("growLarge");
  // The replay is left in the middle of the strike, and the next one must begin without its
  // remains.
  await([&] { return shown("grown"); });
  bar().clickReplayEntry();
  replay("lines");
  for (const char* part : {"growShow", "grown", "burn"}) EXPECT_FALSE(shown(part)) << part;
  awaitBar(BarState::GAME_END);
}

}  // namespace
