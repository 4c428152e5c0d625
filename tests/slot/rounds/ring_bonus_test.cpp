// The ring bonus, and the rest that QOR_ has of its own, at a machine.
#include "tests/support/ring_machine_test.h"

#include "slot/kit/reels/reel.h"
#include "slot/kit/scene/slot_sounds.h"

using testing::ElementsAre;

namespace {

class RingBonusTest : public RingMachineTest {
protected:
  RingBonusTest() { sitDown("1002"); }
};

TEST_F(RingBonusTest, NeitherLongFramesNorStopsChangeItsRoundsOrItsNumbers) {
  // Frames of a quarter of a second without stops, then short frames with stops: both must give
  // the same rounds, numbers and final win.
  for (const auto& [frameSeconds, stops] : {std::pair{0.25, false}, std::pair{1.0 / 30, true}}) {
    spin("bonus");
    awaitRing();
    const JSON::Value& total = scene().data().spinCallBack_json["spinResult"]["totalWin"];
    // The first total counts in line bets and the second in whole bets. The bar shows only the
    // first when the ring opens; the board has both at the end.
    const double plateWin = total[0].d() * bar().lineBet(), win = plateWin + total[1].d() * bar().totalbet();
    EXPECT_EQ(label("win_lab"), winText(plateWin));
    EXPECT_EQ(label("time_lab"), "2");
    EXPECT_THAT(watchRounds(frameSeconds, stops), ElementsAre("3:0572", "88:1462", "5:5257", "88:3306"));
    EXPECT_EQ(label("youwin_lab"), winText(win));
    EXPECT_EQ(label("time_lab"), "0");
    takeWin();
  }
}

TEST_F(RingBonusTest, TheNumberOfARoundReachesItsSumBeforeTheNextRoundBegins) {
  spin("bonus");
  awaitRing();
  awaitBar(BarState::CAN_SKIP_ANI);
  double highest = 0;
  await([&] {
    // Overwritten at each step, so it ends as the last number that was shown before the next roll,
    // not the largest. The tolerance of 1 allows for the rounding of the label.
    if (bar().state() == BarState::CAN_SKIP_ANI) highest = std::stod(label("win_lab"));
    return bar().state() == BarState::START_ROLL;
  });
  EXPECT_NEAR(highest, bar().spin().totalwin, 1);
  takeWin();
}

TEST_F(RingBonusTest, TheBoardLeavesTheJackpotOut) {
  spin("bonusPot");
  await([&] { return shown("youwin_tab") != nullptr; });
  const JSON::Value& total = scene().data().spinCallBack_json["spinResult"]["totalWin"];
  EXPECT_EQ(label("youwin_lab"), winText(total[0].d() * bar().lineBet()));
}

TEST_F(RingBonusTest, AfterAReplayLeftInMidRunABonusStartsClean) {
  replay("bonusFours");
  awaitRing();
  // Leaves the replay while the inner ring is turning, the moment at which the most would be left
  // over: its motion, its screen and the hidden machine.
  await([&] { return !inner().isAtRest(); });
  pass(1);
  leaveReplayAndSitDown();

  EXPECT_FALSE(shown("ring_screen"));
  EXPECT_TRUE(shown("machine"));
  spin("exitAtOnce");
  awaitRing();
  // The new bonus must find the ring at rest, and its single round shows that nothing of the
  // replay is played on.
  EXPECT_TRUE(inner().isAtRest());
  EXPECT_THAT(watchRounds(1.0 / 30, false), ElementsAre("88:1462"));
  takeWin();
  expectLedgerShown();
}

TEST_F(RingBonusTest, AnEarlyStopLandsCellAfterCellWithOneSound) {
  std::vector<std::string> sounds;
  scene().sounds().begins.add([&](const std::string& name) { sounds.push_back(name); });
  spin("loss");
  awaitBar(BarState::CAN_SKIP_ROLL);
  bar().ClickStop();
  // An early stop goes by the number of the cell, so 4, the end of the first row, rests before 10,
  // the start of the third.
  await([&] { return shown("reel_4")->get<Reel>()->isAtRest(); });
  EXPECT_FALSE(shown("reel_10")->get<Reel>()->isAtRest());  // which the plan stops long before
  awaitBar(BarState::IDLE);
  // One sound for the whole stop, although twenty cells land one after another.
  EXPECT_THAT(sounds, ElementsAre("spin_0", "all_stop"));
}

TEST_F(RingBonusTest, EveryShowLightsEachPrizeBeforeItEndsByItself) {
  // The second round shows that the show starts from its first prize again and does not depend on
  // what the round before left.
  for (int round = 0; round < 2; ++round) {
    std::set<std::string> texts;
    spin("lines");
    awaitBar(BarState::CAN_SKIP_ANI);
    await([&] {
      // A set keeps each text once, however many frames it stays, so its size is the number of
      // different texts seen. Nothing is clicked, which leaves the end to the show itself.
      texts.insert(label("equation_lab"));
      return bar().state() == BarState::GAME_END;
    });
    EXPECT_EQ(texts.size(), 3);
    takeWin();
  }
}

}  // namespace
