// What KSJ brings beside the plain rounds: the colours of its scatters and the multiplier.
#include "slot/kit/reels/reel_set.h"
#include "slot_games/ksj/game_data.h"
#include "tests/support/drawn_rounds_test.h"

#include <set>

using testing::ElementsAre;

namespace {

constexpr int red = 21, purple = 22, gold = 23;

class KSJTest : public DrawnRoundsTest {
protected:
  KSJTest() { sitDown("1009"); }

  // The cast to a reference throws if the plate is not a ReelSet, so a wrong plate can't go
  // unnoticed.
  const Reel& reel(int number) const { return dynamic_cast<ReelSet&>(scene().plate()).reel(number); }
};

TEST_F(KSJTest, ClientAndServiceAgreeOnPrizesColoursAndMultipliers) {
  std::set<int> colours;
  // Both live outside the lambda because they carry over from one spin to the next: the paid plate
  // sets the colour, and the free games after it use it.
  int colour = red, multiplier = 1;
  forDrawnSpins(900, [&] {
    const SpinData& spin = scene().spin();
    expectLinesOnTheirSymbols(spin.slotdata);
    EXPECT_EQ(spin.slotdata.scatterWin > 0, spin.slotdata.scatter_count == 3);
    if (spin.now_times == 0) {
      // The scatters 21 to 23 are the highest symbols here, so the maximum is the dearest colour
      // on the plate.
      colour = std::ranges::max(spin.slotdata.reels);
      multiplier = 1;
      std::vector<int> strip = scene().data().strips()[4];
      // The copied strip is coloured as for rolling. At the stop it must show what the plate
      // shows, or the symbol would change colour as it lands.
      dynamic_cast<KSJ_GameData&>(scene().data()).colourStrip(4, strip);
      EXPECT_EQ(strip[spin.slotdata.ribbon_pos[4]], spin.slotdata.reels[4]);
      return;
    }
    colours.insert(colour);
    EXPECT_THAT(spin.slotdata.scatter_pos, testing::Each(testing::AnyOf(-1, colour)));
    EXPECT_EQ(spin.multiplier, multiplier);
    // Raised after the check above, so a win counts from the next game on. Red adds 1, purple 22 -
    // 21 + 1 = 2 and gold 3, and a win of scatters alone adds nothing.
    if (spin.slotdata.mainWin > spin.slotdata.scatterWin) multiplier += colour - red + 1;
  });
  EXPECT_GT(colours.size(), 1u);
}

TEST_F(KSJTest, TheDearestColourOfTheLastReelColoursFreeGamesFromTheThirdReelOn) {
  const std::pair<std::vector<int>, int> cases[] = {
      {{0, 1, 2}, red}, {{red, purple, 2}, purple}, {{gold, 1, purple}, gold}};
  for (const auto& [lastReel, colour] : cases) {
    const JSON outcome = sample("purple"), result = outcome["spinResult"].json();
    const std::vector<int> plain{0, 1, 2}, withRed{red, 1, 2}, withGold{gold, 1, 2};
    // The gold in the first and fourth reels must not count, since the last reel alone decides:
    // {0, 1, 2} there leaves the colour red.
    result["plate"].json().Set("reels", std::vector{withGold, plain, withRed, withGold, lastReel});
    result["free"]["results"][0]["plate"].json().Set("reels", std::vector{plain, withRed, withGold, plain, withRed});
    ASSERT_FALSE(takesErrorRoad(outcome));
    scene().data().InitFreeGameData(0);
    // These are the top cells of the five reels. The red in the second stays red in all cases,
    // while the gold in the third and the red in the fifth both take the colour, even when that
    // turns gold into red.
    EXPECT_THAT(std::span(scene().spin().slotdata.reels).first(5), ElementsAre(0, red, colour, 0, colour));
  }
}

TEST_F(KSJTest, AnUnknownSymbolIsNoErrorAndAMissingMultiplierCountsAsOne) {
  const JSON outcome = sample("purple"), free = outcome["spinResult"]["free"]["results"][0].json();
  free.Remove("x");
  ASSERT_FALSE(takesErrorRoad(outcome));
  scene().data().InitFreeGameData(0);
  EXPECT_EQ(scene().spin().multiplier, 1);
  // One above gold, the highest symbol that the test knows.
  free["plate"]["reels"][0][0] = 24;
  EXPECT_FALSE(takesErrorRoad(outcome));
}

TEST_F(KSJTest, ScattersRollPastTheLastReelInTheirColoursButRedWhileItIsHeld) {
  const auto passing = [&](const char* name, int fromReel) {
    const JSON outcome = sample(name);
    outcome["spinResult"]["plate"]["strips"][4][2] = 24;  // a scatter passes just before this stop
    spinFor(outcome);
    awaitBar(BarState::CAN_SKIP_ROLL);
    // A negative fromReel watches from the start of the roll; 3 begins when the fourth reel rests
    // and the last one rolls alone.
    await([&] { return fromReel < 0 || reel(fromReel).isAtRest(); });
    std::set<std::string> seen;
    await([&] {
      // Row -1 is the cell just above the visible ones, which a symbol passes before it comes into
      // view. Without a dress the symbol's own picture is what the player sees.
      const std::string& dress = reel(4).dressAt(-1);
      if (reel(4).symbolAt(-1) >= red) seen.insert(dress.empty() ? symbolPicture(reel(4).symbolAt(-1)) : dress);
      return reel(4).isAtRest();
    });
    return seen;
  };
  EXPECT_THAT(passing("loss", 3), ElementsAre("symbol_21"));
  awaitBar(BarState::IDLE);
  EXPECT_THAT(passing("lines", -1), ElementsAre("symbol_22"));
}

TEST_F(KSJTest, TheHaloIsForADearerColourThatWinsFreeGamesAndNotAfterAnEarlyStop) {
  struct Case {
    const char* sample;
    bool stops, hasHalo;
  };
  for (const auto [name, stops, hasHalo] :
       {Case{"purple", false, true}, {"purple", true, false}, {"lines", false, false}}) {
    replay(name);
    awaitBar(BarState::CAN_SKIP_ROLL);
    if (stops) scene().plate().stopEarly();
    await([&] { return reel(4).isAtRest(); });
    EXPECT_EQ(shown("hola") != nullptr, hasHalo) << name << stops;
    // Each replay is left before the next begins, so a halo belongs to the case under test.
    bar().clickReplayEntry();
  }
}

TEST_F(KSJTest, TheScatterComesFirstTheMultiplierGrowsOnlyWhenItChangesAndLeavingClearsBoth) {
  replay("gold");
  awaitBar(BarState::CAN_SKIP_ANI);
  EXPECT_EQ(textOf("equation_lab"), scene().gameTexts().format("line_msg00", 3, "pay_21", 50));
  std::vector<std::pair<std::string, bool>> shownAndGrows;
  for (const int number : {1, 2, 3}) {
    awaitFreeSpin(number);
    pass(0.3);
    // Taken 0.3 seconds into each game, while the label is still enlarged if its number has just
    // changed. A gold win in the first game adds 3, so the second shows 1 + 3 = 4 and grows, and
    // the third keeps ×4 at its normal size.
    shownAndGrows.emplace_back(textOf("multipleLabel"), shown("multipleParent")->scale().x > 1);
    if (number != 2) continue;
    EXPECT_THAT(textOf("msg_lab"), testing::Not(testing::HasSubstr("3")));  // the game that it adds is still a secret
    await([&] { return shown("loop"); });
  }
  EXPECT_THAT(shownAndGrows, ElementsAre(std::pair("×1", false), std::pair("×4", true), std::pair("×4", false)));
  awaitBar(BarState::CAN_SKIP_ANI);
  const SlotData::Prize& prize = scene().spin().slotdata.prize_list.front();
  const double pay = scene().settings().paytable.at(prize.item)[prize.count];
  EXPECT_EQ(textOf("equation_lab"), scene().gameTexts().format("line_msg02", prize.line + 1, 1, pay, 4, pay * 4));

  bar().clickReplayEntry();
  replay("loss");
  EXPECT_FALSE(shown("multipleLabel") || shown("loop"));
}

}  // namespace
