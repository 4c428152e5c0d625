// What BCGM brings beside the plain rounds: wilds that fall and stay, and scatters that are collected for more games.
#include "engine/motion/frame_animation.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/bcgm/game_data.h"
#include "tests/support/drawn_rounds_test.h"

using testing::ElementsAre;

namespace {

constexpr int wild = 20;

class BCGMTest : public DrawnRoundsTest {
protected:
  BCGMTest() { sitDown("1013"); }

  const std::vector<int>& fallingWilds() const { return dynamic_cast<BCGM_GameData&>(scene().data()).isWild(); }
  ReelSet& reels() const { return dynamic_cast<ReelSet&>(scene().plate()); }
  // Cells count row by row over five reels, so reel 1 in row 1 is cell 6.
  std::vector<int> standingCells() const {
    std::vector<int> cells;
    for (int cell = 0; cell < 15; ++cell) {
      if (reels().reel(cell).isAtRest()) cells.push_back(cell);
    }
    return cells;
  }
  // The sample "free" with other places for its wilds.
  JSON withWildsAt(const std::vector<int>& places) {
    // The outcome is const, but json() gives a handle to the same data, so Set changes what is
    // returned.
    const JSON outcome = sample("free");
    outcome["spinResult"]["free"].json().Set("wild", places);
    return outcome;
  }
};

// Both sides must agree on drawn spins, not just on the samples. The checks on wilds and added
// games are left out where now_times is 0, and the count of held wilds proves that they ran at
// all.
TEST_F(BCGMTest, ClientAndServiceAgreeOnPrizesAndOnWhereTheWildsStay) {
  int held = 0;
  forDrawnSpins(150, [&] {
    const SpinData& spin = scene().spin();
    expectPrizesByTheTables(spin.slotdata);
    if (spin.now_times == 0) return;
    for (const int cell : fallingWilds()) EXPECT_EQ(spin.slotdata.reels[cell], wild);
    EXPECT_EQ(spin.addedTimes, spin.slotdata.scatter_count);
    held += std::ssize(fallingWilds());
  });
  EXPECT_GT(held, 0);
}

// The service counts places reel by reel, three to a reel, and the client counts cells row by row.
// Place 4 is reel 1, row 1, thus cell 6, and place 8 is reel 2, row 2, thus cell 12. Places -1 and
// 15 lie off the plate, 0 holds no wild, and the second 4 adds nothing. A later reply without free
// games must empty the list.
TEST_F(BCGMTest, OnlyWildsOfTheFirstFreePlateFallAndNoneTwice) {
  const JSON outcome = withWildsAt({4, -1, 8, 15, 0, 4});
  EXPECT_FALSE(takesErrorRoad(outcome));
  EXPECT_THAT(fallingWilds(), ElementsAre(6, 12));
  parse(sample("loss"));
  EXPECT_THAT(fallingWilds(), testing::IsEmpty());
}

TEST_F(BCGMTest, AWholePlateIsReadUnderItsOwnKeyAndAScatterOfAFreeGamePaysNothing) {
  parse(sample("wholePlate"));
  ASSERT_EQ(scene().spin().slotdata.ap_list.size(), 1u);
  expectPrizesByTheTables(scene().spin().slotdata);

  const JSON outcome = sample("free");
  outcome["spinResult"]["free"]["results"][0]["prizes"].json().Add("scatter", JSON{{"win", std::vector{0, 2}}});
  parse(outcome);
  // Loads the first free game into slotdata. Until then slotdata still holds the paid spin, whose
  // scatters may pay.
  scene().data().InitFreeGameData(0);
  EXPECT_EQ(scene().spin().slotdata.scatterWin, 0);
}

TEST_F(BCGMTest, OnlyFallenWildsStandStillAndEveryScatterIsHeardCollectedAndCountedOut) {
  const JSON outcome = sample("free");
  const JSON plate = outcome["spinResult"]["free"]["results"][0]["plate"].json();
  // Listed reel by reel, the wilds lie in cells 6, 12, 3 and 4. The first three must stand still
  // in the next spin, while cell 4 must roll.
  plate.Set("reels", JSON::Parse("[[4,7,21],[7,20,0],[0,7,20],[20,21,7],[20,6,3]]"));  // the last wild has not fallen
  spinFor(outcome);
  awaitFreeSpin(1);
  std::vector<std::string> heard;
  // Listening begins only once the first free spin is under way, so the sounds that led to it are
  // not in the list. The stops of the reels are left out because they would come between the
  // others.
  scene().sounds().begins.add([&](const std::string& sound) {
    if (sound != "reel_stop") heard.push_back(sound);
  });
  pass(0.1);
  EXPECT_THAT(standingCells(), ElementsAre(3, 6, 12));

  // The two scatters of this plate add two games. The label shows 2 here and must have been
  // counted down to 0 by the time the next free spin begins.
  await([&] { return shown("retrigger"); });
  EXPECT_EQ(textOf("timeLabel"), "2");
  EXPECT_EQ(textOf("roundLabel"), scene().gameTexts().format("round", 2));
  awaitFreeSpin(2);
  EXPECT_EQ(textOf("timeLabel"), "0");
  EXPECT_THAT(heard, ElementsAre("scatter_1", "scatter_2", "collect_0", "collect_1", "free_start", "add_time_0",
                                 "add_time_1"));
  pass(0.1);
  EXPECT_THAT(standingCells(), ElementsAre(3, 6, 12));
}

// The scatters lie on reels 2 and 4. When the first lands, two reels are still to come, so three
// are possible and its animation starts from the beginning. The second lands on the last reel and
// can only be the second, so it stands at frame 10 straight away.
TEST_F(BCGMTest, AScatterPopsUpOnlyWhileThreeCanStillCome) {
  const JSON outcome = sample("loss");
  outcome["spinResult"]["plate"].json().Set("reels", JSON::Parse("[[0,1,2],[3,4,5],[21,6,7],[0,1,2],[21,4,5]]"));
  spinFor(outcome);
  const auto firstFrameOf = [&](const char* drop) {
    await([&] { return shown(drop); });
    return shown(drop)->get<FrameAnimation>()->index();
  };
  awaitBar(BarState::CAN_SKIP_ROLL);
  EXPECT_LT(firstFrameOf("drop_2"), 2);
  EXPECT_EQ(firstFrameOf("drop_4"), 10);
}

TEST_F(BCGMTest, TheMusicStaysAwayFromTheScattersToTheFreeGamesEvenAfterABigWin) {
  const JSON outcome = sample("free");
  outcome["spinResult"]["prizes"]["scatter"].json().Set("win", std::vector{0, 10});
  const SoundSource& music = *shown("musicPlayer")->get<SoundSource>();
  spinFor(outcome);
  awaitBar(BarState::CAN_SKIP_ANI);
  // Waits for the first moment at which the music plays again. By then the look of the free games
  // must already be there, or the music came back too early.
  await([&] { return music.isPlaying(); });
  EXPECT_TRUE(shown("free_look"));
}

// Each moment is left in mid-movement, and a second replay on the same machine then shows whether
// anything stayed: pictures, reels held still, a turned reel, a shifted machine or an old count.
TEST_F(BCGMTest, LeavingWhileStarsFallOrAMoonFliesLeavesNothingBehind) {
  for (const char* moment : {"held_12", "shot"}) {
    SCOPED_TRACE(moment);
    replay("free");
    await([&] { return shown(moment); });
    pass(0.1);
    bar().clickReplayEntry();

    replay("freeNoWin");
    awaitFreeSpin(1);
    pass(0.1);
    for (const char* part : {"held_6", "held_12", "shot"}) EXPECT_FALSE(shown(part)) << part;
    EXPECT_THAT(standingCells(), testing::IsEmpty());
    EXPECT_EQ(reels().reel(0).node().angles().z, 0);
    EXPECT_EQ(shown("machine")->y(), 30);
    EXPECT_EQ(textOf("timeLabel"), "0");
    bar().clickReplayEntry();
  }
}

}  // namespace
