// What SHG brings beside the plain rounds: its way of telling a win, and the dragon.
#include "tests/support/ring_machine_test.h"

using testing::ElementsAre;

namespace {

class SHGTest : public RingMachineTest {
protected:
  SHGTest() { sitDown("1008"); }

  // Gives the ring cells, in rising order, on which this part is shown. The cells themselves must
  // be visible, since the result of shown is dereferenced.
  std::vector<int> cellsWith(const char* part) const {
    std::vector<int> cells;
    for (int cell = 0; cell < 24; ++cell) {
      if (shown("ring_" + std::to_string(cell))->find(part)->isShown()) cells.push_back(cell);
    }
    return cells;
  }
};

TEST_F(SHGTest, ClientAndServiceAgreeAndWhatCannotBeShownIsRefused) {
  expectAgreementWithTheService();
  expectBrokenRepliesRefused("dragon");
}

TEST_F(SHGTest, ByHandASmallWinCanBeTakenAtOnceWhileItsLinesAddUp) {
  spin("lines");
  awaitBar(BarState::GAME_END);
  std::vector<std::string> totals;
  // Goes frame by frame, because a sum may stand only briefly. A text is noted when it changes, so
  // the list gives the steps: 40, then 3, 3 and 10 more.
  for (int frame = 0; frame < 200; ++frame) {
    if (totals.empty() || totals.back() != label("totalwin_lab")) totals.push_back(label("totalwin_lab"));
    engine.frame(1.0 / 30);
  }
  const double bet = bar().lineBet();
  EXPECT_THAT(totals, ElementsAre(winText(40 * bet), winText(43 * bet), winText(46 * bet), winText(56 * bet)));
}

TEST_F(SHGTest, NoStopEndsABigWinBeforeItsBannerWhichFollowsTheSlowTake) {
  spin("big");
  await([&] {
    // Pressed at every look, so the round may reach its end only with the full win on the banner.
    bar().ClickStop();
    return bar().state() == BarState::GAME_END;
  });
  const std::string win = winText(400 * bar().lineBet());
  EXPECT_EQ(label("bigWinLabel"), win);
  bar().ClickTake();
  pass(2);
  // In the middle of the take the banner is still there but no longer shows the full win.
  EXPECT_THAT(label("bigWinLabel"), testing::AllOf(testing::Ne(win), testing::Ne("(hidden)")));
  awaitBar(BarState::IDLE);
  EXPECT_FALSE(shown("bigWinLabel"));
  EXPECT_EQ(bar().game.tweenRunNum_time, 0.5);
}

TEST_F(SHGTest, AStopEndsTheCountOfAWholePlate) {
  spin("allPlate");
  await([&] { return shown("winValueOver8") != nullptr; });
  pass(0.5);
  bar().ClickStop();
  // The limit of one second is the test: the stop has to cut the count short.
  await([&] { return bar().state() == BarState::GAME_END; }, 1);
}

TEST_F(SHGTest, TheDragonVisitsItsCellsWhileTheInnerReelsStand) {
  spin("dragon");
  awaitRing();
  EXPECT_THAT(watchRounds(0.25, true), ElementsAre("4:1114", "10:5252", "2:5252", "5:5252", "88:1462"));
  // The two parts of the win are counted in different units, line bets and total bets.
  EXPECT_EQ(label("youwin_lab"), winText(25 * bar().lineBet() + 36 * bar().totalbet()));
  takeWin();
}

TEST_F(SHGTest, TheWinsOfTheDragonsCellsAddUpAndTheBarCountsEachSumToItsEnd) {
  spin("dragon");
  await([&] { return shown("rider") != nullptr; });
  for (const int sum : {16, 16 + 6}) {
    awaitBar(BarState::CAN_SKIP_ANI);
    EXPECT_EQ(bar().spin().win(), sum * bar().totalbet());
    // The time to count depends on the sum. A tenth of a second before its end the bar must still
    // be counting, for 16 as well as for 22.
    pass(bar().game.takeTime(bar().GetSoundIdx(bar().spin().win())) - 0.1);
    EXPECT_EQ(bar().state(), BarState::CAN_SKIP_ANI) << sum;
    awaitBar(BarState::START_ROLL);
  }
}

TEST_F(SHGTest, AReplayLeftUnderTheDragonLeavesNothingAndTheNextBonusBeginsOnTheFirstCell) {
  replay("dragon");
  // Two flights light cells that the next bonus could inherit, which is what the end of the test
  // looks for.
  for (int flight = 0; flight < 2; ++flight) {
    await([&] { return shown("rider") != nullptr; });
    EXPECT_TRUE(inner().isAtRest());
    await([&] { return !shown("rider"); });
  }
  EXPECT_EQ(cellsWith("light").size(), 2);
  EXPECT_THAT(cellsWith("shine"), testing::Contains(15));
  leaveReplayAndSitDown();

  spin("exitAtOnce");
  awaitRing();
  EXPECT_THAT(cellsWith("light"), ElementsAre(0));
  EXPECT_THAT(cellsWith("shine"), testing::IsEmpty());
  takeWin();
  expectLedgerShown();
}

}  // namespace
