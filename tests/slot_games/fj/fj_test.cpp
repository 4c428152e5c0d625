// What FJ brings beside the plain rounds: the symbol change with its second prizes, the board and the lion.
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/fj/change_plan.h"
#include "tests/support/drawn_rounds_test.h"

using testing::ElementsAre;

namespace {

constexpr int L = 10, W = 20, B = 22;  // lion, wild, board

// Only the settings that the change and the lion need are filled in.
GameSettings rules() { return {.wild = W, .own = JSON{{"lionIDX", L}, {"boardIDX", B}}}; }

TEST(FJChange, BombsTheTopmostNamedSymbolButAllOnTheMiddleReelAndEachLowOneInFreeGames) {
  SpinData spin{.plate = JSON{{"bef", 3}, {"aft", 7}}};
  spin.slotdata.reels = {5, 5, 3, 7, 5,  //
                         5, 0, 5, 5, 3,  //
                         3, 5, B, 5, 5,  //
                         5, 5, 3, 5, 3};
  // Cells count row by row, five to a row, so cell % 5 is the reel. The named symbol 3 lies in
  // cells 2, 9, 10, 17 and 19. Reel 4 has it in 9 and 19 and bombs only the upper one, while the
  // middle reel bombs both 2 and 17.
  const ChangePlan paid = planChange(rules(), spin);
  EXPECT_THAT(paid.bombs, ElementsAre(2, 9, 10, 17));
  // This maps each reel that will change to the cell where its change begins. The middle reel
  // begins at the board in cell 12, not at a bombed symbol.
  EXPECT_EQ(paid.sources, (std::map<int, int>{{0, 10}, {2, 12}, {4, 9}}));

  // A count of 1 makes this a free game. Now cell 6 with symbol 0 and the lower 3 in cell 19 are
  // bombed too, and reel 3 joins the change from the 7 that it already holds in cell 3.
  spin.now_times = 1;
  const ChangePlan free = planChange(rules(), spin);
  EXPECT_THAT(free.bombs, ElementsAre(2, 6, 9, 10, 17, 19));
  EXPECT_EQ(free.sources, (std::map<int, int>{{0, 10}, {2, 12}, {3, 3}, {4, 9}}));
}

TEST(FJChange, TheLionNeedsFourReelsFromTheLeftAndHimselfInTheLowerLeftCorner) {
  struct Case {
    int cell, symbol, reels;
  };
  // All cells are lions except the one named. A wild stands in for him anywhere but in cell 15,
  // the lower left corner. A foreign symbol in cell 9 spoils the last reel and leaves four, but in
  // cell 8 it leaves three, which is too few.
  for (const auto [cell, symbol, reels] : {Case{0, W, 5}, {19, W, 5}, {9, 0, 4}, {8, 0, 0}, {0, 0, 0}, {15, W, 0}}) {
    std::vector<int> symbols(20, L);
    symbols[cell] = symbol;
    EXPECT_EQ(lionReels(rules(), symbols), reels) << cell;
  }
}

class FJTest : public DrawnRoundsTest {
protected:
  FJTest() { sitDown("1007"); }
};

TEST_F(FJTest, ClientAndServiceAgreeOnBothPlatesAndTheirPrizes) {
  int changes = 0;
  forDrawnSpins(500, [&] {
    const SpinData& spin = scene().spin();
    expectPrizesByTheTables(spin.slotdata);
    std::vector<int> symbols = spin.slotdata.reels;
    if (spin.changed) {
      ++changes;
      // The plan is made before InitChangedData, which puts the second plate in the place of the
      // first.
      const ChangePlan plan = planChange(scene().settings(), spin);
      for (int cell = 0; cell < 20; ++cell) {
        // A reel with a source turns into the new symbol in all its four cells.
        if (plan.sources.contains(cell % 5)) symbols[cell] = plan.aftINT;
      }
      scene().data().InitChangedData();
      expectPrizesByTheTables(scene().spin().slotdata);
    }
    EXPECT_EQ(readSymbols(spin.plate["reels"], scene().settings()), symbols);
  });
  // The comparison of second plates means little unless enough of the 500 spins had a change.
  EXPECT_GT(changes, 20);
}

TEST_F(FJTest, AChangeIntoAPlateOfTheWrongSizeTakesTheErrorRoad) {
  expectPlatesRefused("change", {{"reels", "[[1,2,3,4]]"}});
}

TEST_F(FJTest, TheBoardLandsWithTheNamedSymbolAndTheSecondCountGoesOnFromTheFirst) {
  std::vector<std::pair<double, double>> counts;
  scene().round().reports.add([&](const RoundReport& report) {
    // A round with a change reports twice, once for each plate.
    if (report.state == BarState::START_ANI) counts.emplace_back(report.baseWin, report.totalWin);
  });
  const JSON result = sample("change")["spinResult"].json();
  spin("change");
  awaitBar(BarState::CAN_SKIP_ANI);
  // The board lies on the middle reel, so only its row has to be worked out. In a plate with the
  // board in cell 12 that is 12 / 5 = 2.
  const int row = planChange(scene().settings(), scene().spin()).boardCell / 5;
  EXPECT_EQ(dynamic_cast<ReelSet&>(scene().plate()).reel(2).dressAt(row), "board_0" + result["plate"]["bef"].str());
  takeWin();
  const double first = result["prizes"]["line"]["win"][0].d();
  EXPECT_THAT(counts, ElementsAre(std::pair(0, first), std::pair(first, result["totalWin"][0].d())));
}

TEST_F(FJTest, AllLinesOfTheSecondShowTellBothWinsAndSoDoesItsSummary) {
  const std::string both = formatNumber(sample("change")["spinResult"]["totalWin"][0].d(), "N0");
  spin("change");
  // The turning board marks the way to the second show, so the label awaited next is not that of
  // the first.
  await([&] { return shown("turningBoard"); });
  await([&] { return shown("plateWinLabel"); });
  EXPECT_EQ(shown("plateWinLabel")->get<Label>()->text(), both);
  // This jumps from the single lines to the summary, which must tell the same sum.
  scene().show().GodSpeedAniShow();
  EXPECT_EQ(shown("plateWinLabel")->get<Label>()->text(), both);
}

TEST_F(FJTest, TheLionComesAfterTheChangeAndAReplayLeftDuringEitherLeavesNothing) {
  std::vector<std::string> heard;
  scene().sounds().begins.add([&](const std::string& sound) {
    // The sounds of the rolling reels are left out, so that only those of the change and the lion
    // are compared.
    if (!sound.starts_with("spin") && !sound.starts_with("scatter") && sound != "reel_stop") heard.push_back(sound);
  });
  // The three parts come in this order, so each pass leaves the replay at a later point.
  for (const char* part : {"bomb", "slide", "confetti"}) {
    heard.clear();
    replay("lionPlate");
    await([&] { return shown(part); });
    bar().clickReplayEntry();
    replay("loss");
    EXPECT_FALSE(shown(part) || shown("turningBoard")) << part;
    bar().clickReplayEntry();
    pass(1);
  }
  // The list is cleared at each pass, so this is the last replay alone, which got as far as the
  // confetti.
  EXPECT_THAT(heard, ElementsAre("board_turn", "lion_bomb", "all_lion"));
}

}  // namespace
