// What HTW brings beside the plain rounds: gold dolphins, the multiplier that counts them, and its texts.
#include "slot/kit/scene/slot_sounds.h"
#include "tests/support/drawn_rounds_test.h"

using testing::ElementsAre;

namespace {

constexpr int wild = 20, goldDolphin = 22;

class HTWTest : public DrawnRoundsTest {
protected:
  HTWTest() { sitDown("1015"); }

  // The numbers that the pearl shows in turn, until the free games are over.
  std::vector<std::string> watchPearl() {
    std::vector<std::string> seen;
    await([&] {
      const std::string number = textOf("multipleNum");
      // An empty label and a repeat of the last number are passed over, so a number that stands
      // through many polls is kept once.
      if (!number.empty() && (seen.empty() || seen.back() != number)) seen.push_back(number);
      return shown("freeGameWinBoard") || shown("noWinCard");
    });
    return seen;
  }
};

TEST_F(HTWTest, ClientAndServiceAgreeOnMultipliedLines) {
  int multiplier = 1, highest = 1;
  forDrawnSpins(250, [&] {
    const SpinData& spin = scene().spin();
    // The paid spin sets the count back to 1, and its own dolphins add nothing. A free plate adds
    // its dolphins before its lines are checked, so two on the first free plate multiply that
    // plate's own lines by 3.
    multiplier = spin.now_times == 0 ? 1 : multiplier + std::ranges::count(spin.slotdata.reels, goldDolphin);
    highest = std::max(highest, multiplier);
    EXPECT_EQ(spin.multiplier, spin.now_times == 0 ? 0 : multiplier);
    for (const SlotData::Prize& prize : spin.slotdata.prize_list) {
      if (prize.line < 0) continue;
      const auto fits = [&](int symbol) { return symbol == prize.item || symbol == wild || symbol == goldDolphin; };
      // prize.count is one less than the cells on the line: 2 stands for three cells, and it is
      // also the index into the symbol's row of pays.
      EXPECT_EQ(std::ranges::count_if(prize.pos, fits), prize.count + 1);
      EXPECT_EQ(prize.base_win, scene().settings().paytable.at(prize.item)[prize.count] * multiplier);
    }
  });
  EXPECT_GT(highest, 1);
}

TEST_F(HTWTest, ThePearlCountsEachGoldDolphinAndEndsOnTheServersMultiplier) {
  std::vector<std::string> calls;
  scene().sounds().begins.add([&](const std::string& sound) {
    if (sound == "dolphin" || sound == "dolphin_school") calls.push_back(sound);
  });
  // Its plates have four gold dolphins, none, and one.
  const JSON outcome = sample("free");
  const JSON results = outcome["spinResult"]["free"]["results"].json();
  // The plates alone would end on 1 + 4 + 0 + 1 = 6, so ×8 can come from nowhere but the reply.
  results[1].json().Set("gd", 8);
  results[2].json().Set("gd", 8);
  spinFor(outcome);
  EXPECT_THAT(watchPearl(), ElementsAre("×1", "×2", "×3", "×4", "×5", "×8"));
  EXPECT_THAT(calls, ElementsAre("dolphin_school", "dolphin"));
}

TEST_F(HTWTest, AGoldDolphinRestsOnceItIsCounted) {
  spin("free");
  // At ×3 two of the first plate's four dolphins are counted. Cells run row by row in fives, so
  // the two still lit, 8 and 14, lie in reels 3 and 4 counted from 0.
  await([&] { return textOf("multipleNum") == "×3"; });
  std::vector<int> lit;
  for (int cell = 0; cell < 20; ++cell) {
    if (shown(("lit_" + std::to_string(cell)).c_str())) lit.push_back(cell);
  }
  EXPECT_THAT(lit, ElementsAre(8, 14));  // those of the last two reels
}

TEST_F(HTWTest, TheScatterIsShownFirstInItsColourAndAFreeLineNamesTheMultiplier) {
  const auto frameColour = [&] { return shown("frame")->get<Sprite>()->colour(); };
  spin("free");
  await([&] { return shown("flare"); });
  const Colour ring = frameColour();
  awaitBar(BarState::CAN_SKIP_ANI);
  EXPECT_EQ(frameColour(), ring);
  EXPECT_EQ(textOf("equation_lab"), "pay_21 × 3 = 50");
  awaitFreeSpin(1);
  awaitBar(BarState::CAN_SKIP_ANI);
  // The four dolphins of the first free plate make the multiplier 5, so a line that pays 10 is
  // told as 50.
  EXPECT_EQ(textOf("equation_lab"), scene().gameTexts().format("line_msg02", 6, "1", "10", 5, "50"));
}

TEST_F(HTWTest, TheTridentGainsPowerAbove4And9AndLeavingAFlightLeavesNothingBehind) {
  replay("storm");
  await([&] { return shown("blaze"); });
  EXPECT_EQ(textOf("multipleNum"), "×5");
  await([&] { return shown("lightning"); });
  EXPECT_EQ(textOf("multipleNum"), "×10");
  await([&] { return shown("tail"); });
  bar().clickReplayEntry();

  // The second replay uses the same scene, so a flight that outlived the first one would show its
  // parts here.
  replay("freeNoWin");
  for (const char* part : {"tail", "dolphinJump", "multipleParent"}) EXPECT_FALSE(shown(part)) << part;
  awaitFreeSpin(1);
  EXPECT_FALSE(shown("blaze"));
  EXPECT_THAT(watchPearl(), ElementsAre("×1"));
}

}  // namespace
