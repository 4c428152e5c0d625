// What DC brings beside the plain rounds: waterfalls, the cascade, and suspense on cells.
#include "engine/sound/sound_source.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/dc/waterfalls.h"
#include "tests/support/drawn_rounds_test.h"

using testing::ElementsAre;

namespace {

// The search for waterfalls is tested on bare spin data, and the rest is played in the scene with
// its sounds recorded. Each of the fifteen cells has a reel of its own, counted row by row, so a
// column lands when cells such as 3, 8 and 13 rest. The fixture collects sounds from the moment
// the player sits down until the test ends, so order checks first have to drop or ignore the
// earlier ones.
constexpr int wild = 20;

TEST(DCWaterfalls, ThreeAreRevealedInAnySpinAndFewerInFreeGamesOnly) {
  struct Case {
    std::vector<int> wildReels;
    int freeSpin;
    std::vector<int> revealed;
  };
  // Two wild reels are not revealed in a paid spin but are in a free game. In a free game, wild
  // reels 0, 2 and 4 give only reel 2, although reel 0 alone is revealed.
  const Case cases[] = {{{1, 2, 3}, 0, {1, 2, 3}}, {{1, 3}, 0, {}},     {{1, 3}, 1, {1, 3}},
                        {{0}, 2, {0}},             {{0, 2, 4}, 1, {2}}, {{}, 1, {}}};
  for (const Case& one : cases) {
    SCOPED_TRACE(testing::PrintToString(one.wildReels));
    // The spin starts with a stale reel 4 in its list, so a search that finds nothing still has to
    // clear it.
    SpinData spin{.slotdata = SlotData(3, 5), .now_times = one.freeSpin, .revealedReels = {4}};
    for (int cell = 0; cell < 15; ++cell) {
      // The upper two rows are wild everywhere, so the bottom row alone decides which reels are
      // wholly wild: for reel 1 that is cell 11.
      spin.slotdata.reels[cell] = cell < 10 || std::ranges::count(one.wildReels, cell % 5) > 0 ? wild : 0;
    }
    findWaterfalls({.rows = 3, .wild = wild}, spin);
    EXPECT_EQ(spin.revealedReels, one.revealed);
  }
}

class DCTest : public DrawnRoundsTest {
protected:
  DCTest() {
    sitDown("1010");
    scene().sounds().begins.add([this](const std::string& sound) { heard.push_back(sound); });
  }

  bool rests(int cell) const { return shown("reel_" + std::to_string(cell))->get<Reel>()->isAtRest(); }
  const SoundSource& music() const { return *shown("musicPlayer")->get<SoundSource>(); }

  std::vector<std::string> heard;
};

TEST_F(DCTest, ClientAndServiceAgreeAndAPlateOnAnUnknownStickIsRefused) {
  forDrawnSpins(100, [&] { expectPrizesByTheTables(scene().spin().slotdata); });
  expectPlatesRefused("lines", {{"sid", "2"}});
}

TEST_F(DCTest, ACascadeStandsFirstAndTheOuterCellsFollowOneByOneWithoutMusic) {
  spin("cascade");
  await([&] { return shown("wild_reel_2"); });
  EXPECT_FALSE(music().isPlaying());
  const Node& frame = *shown("wild_reel_2")->findDescendant("frame");
  await([&] { return frame.alpha() == 1; }, 1);
  // Cells 1 and 13 lie on reels 1 and 3; once they rest, cell 0 on the outer reel must still be
  // rolling.
  await([&] { return rests(1) && rests(13); });
  EXPECT_EQ(frame.alpha(), 0) << "it belongs to the reveal";
  EXPECT_FALSE(rests(0));
  awaitBar(BarState::CAN_SKIP_ANI);
  // Drops the sounds of the spin's start. If wild_open is missing, the list ends up empty and the
  // next check fails.
  heard.erase(heard.begin(), std::ranges::find(heard, "wild_open"));
  // The six stops belong to the two outer reels with three cells each, landing one at a time.
  EXPECT_THAT(heard, ElementsAre("wild_open", "suspense", "cascade_stop_0", "cascade_stop_1", "cascade_stop_2",
                                 "cascade_stop_3", "cascade_stop_4", "cascade_stop_5"));
  takeWin();
  EXPECT_FALSE(shown("wild_reel_2"));
  EXPECT_TRUE(music().isPlaying());
}

TEST_F(DCTest, SuspenseFramesEachLaterReelUnderLowMusicUntilAStopEndsIt) {
  const double volume = music().volume();
  spin("suspense");
  await([&] { return shown("listenFrame"); });
  // The position is kept because the frame moves on; a larger x later shows that it went to a reel
  // further right.
  const float first = shown("listenFrame")->position().x;
  pass(1);
  EXPECT_FALSE(rests(3) || rests(13));
  EXPECT_NEAR(music().volume(), 0.2 * volume, 1e-6);
  await([&] { return rests(3) && rests(13); });
  EXPECT_GT(shown("listenFrame")->position().x, first);

  bar().ClickStop();
  // After the stop the round has to be idle within 0.6 seconds, well before the suspense would
  // have run out by itself.
  await([&] { return bar().state() == BarState::IDLE; }, 0.6);
  EXPECT_THAT(heard, testing::IsSupersetOf({"scatter_1", "scatter_2", "all_stop"}));
  EXPECT_FALSE(shown("listenFrame"));
  EXPECT_EQ(music().volume(), volume);
}

TEST_F(DCTest, TwoScattersOnTheFirstReelLeaveTheSecondOutOfTheSuspense) {
  const JSON outcome = sample("loss");
  // The lists are columns here, so both scatters stand on reel 0.
  outcome["spinResult"]["plate"].json().Set("reels", JSON::Parse("[[21,21,0],[1,2,3],[4,5,6],[7,8,9],[0,1,2]]"));
  spinFor(outcome);
  await([&] { return shown("listenFrame"); });
  EXPECT_EQ(shown("listenFrame")->position().x, 0);  // that of the middle reel
}

TEST_F(DCTest, TheMusicStaysAwayAfterABigWinThatLeadsIntoFreeGames) {
  const JSON outcome = sample("free");
  // A larger scatter win makes this a big win that also brings free games, the case in which the
  // music must not return in between.
  outcome["spinResult"]["prizes"]["scatter"].json().Set("win", std::vector{0, 10});
  practice.order(JSON{{"do", "next"}, {"gameID", "1010"}, {"outcome", outcome}});
  bar().ClickSpin();
  awaitBar(BarState::AFTER_ANI);
  EXPECT_FALSE(music().isPlaying());
  takeWin();
  EXPECT_TRUE(music().isPlaying());
}

TEST_F(DCTest, LeavingAReplayUnderAWaterfallLeavesNothingBehind) {
  replay("free");
  await([&] { return shown("wild_reel_1"); });
  bar().clickReplayEntry();
  replay("lines");
  for (const char* part : {"wild_reel_1", "free_look"}) EXPECT_FALSE(shown(part)) << part;
  awaitBar(BarState::GAME_END);
  // The sounds of both replays are in the list, so one wild_open means that the abandoned reveal
  // did not go on in the second replay.
  EXPECT_EQ(std::ranges::count(heard, "wild_open"), 1);
}

}  // namespace
