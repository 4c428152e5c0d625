// What CJSH brings beside the plain rounds: gold that passes, lands, multiplies and locks.
#include "engine/drawing/sprite.h"
#include "models/slots/slot.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/cjsh/game_data.h"
#include "slot_games/cjsh/gold_wheel.h"
#include "slot_games/cjsh/roll_controller.h"
#include "tests/support/drawn_rounds_test.h"

namespace {

// Tests run at two levels: GoldStrip is driven on its own, while the CJSHTest cases play spins
// through the scene and wait for bar states. The strip tests read flags one by one through a
// helper that asks for the next flag without naming a row. The fixture turns what the reels
// display into strings of 0 and 1, which compare directly with the gReels string of a sample
// reply. An outcome has to be ordered before the spin is clicked, and a spin has to finish before
// the next one begins.
std::string passing(GoldStrip& strip, int count) {
  std::string flags;
  while (std::ssize(flags) < count) flags += strip.next(std::nullopt) ? '1' : '0';
  return flags;
}

TEST(GoldStrip, AFlagBeginsABlockOfFourAndOneThatWasCutAtTheTopGoesOn) {
  GoldStrip strip;
  // The expected output fits reading backwards from start with wrapping: flag 7 gives 0, flag 6
  // gives 1 and holds for four places, then come four zeros until flag 6 comes round again at
  // place 9.
  strip.roll({.flags = {0, 0, 0, 0, 0, 0, 1, 0}, .start = 0}, {});
  EXPECT_EQ(passing(strip, 11), "01111000011");

  // Rows are listed from the top. Gold in rows 0 to 2 is three quarters of a block, so one more
  // gold flag follows above; gold in row 0 alone leaves three. A full column is a finished block,
  // and gold that does not reach row 0 leaves nothing to continue.
  for (const auto& [rows, above] : {std::pair{GoldRows{true, true, true, false}, "1000"},
                                    {GoldRows{true, false, false, false}, "1110"},
                                    {GoldRows{true, true, true, true}, "0000"},
                                    {GoldRows{false, false, true, true}, "0000"}}) {
    strip.roll({}, rows);
    // The landing rows are asked for from the bottom up, because the flags read afterwards are
    // those above row 0.
    for (int row = 3; row >= 0; --row) EXPECT_EQ(strip.next(row), rows[row]);
    EXPECT_EQ(passing(strip, 4), above);
  }
}

class CJSHTest : public DrawnRoundsTest {
protected:
  CJSHTest() { sitDown("1012"); }

  CJSH_RollController& reels() const { return dynamic_cast<CJSH_RollController&>(scene().plate()); }
  // The gold pictures on the reels, in the form of "gReels".
  std::string goldShown() const {
    std::string map;
    // Places run down each reel before moving to the next: place 7 is reel 1, row 3. An empty
    // dress counts as no gold.
    for (int place = 0; place < 20; ++place) map += reels().reel(place / 4).dressAt(place % 4).empty() ? '0' : '1';
    return map;
  }
  std::string goldSent(const char* name) { return sample(name)["spinResult"]["plate"]["gReels"].str(); }
  std::string locks() const {
    std::string flags;
    for (const auto& wheel : reels().wheels()) flags += wheel->isLocked() ? '1' : '0';
    return flags;
  }
};

TEST_F(CJSHTest, ClientAndServiceAgreeOnLinesAndTheirGoldAndTheScatterComesFirst) {
  int multiplied = 0, scatters = 0;
  forDrawnSpins(500, [&] {
    const SpinData& spin = scene().spin();
    expectPrizesByTheTables(spin.slotdata);
    for (const SlotData::Prize& prize : spin.slotdata.prize_list) {
      int times = 1;
      // Cells run row by row, so cell 7 is reel 2, row 1. Each gold cell of the prize doubles it:
      // two gold cells give 4, none gives 1.
      for (int cell = 0; cell < 20; ++cell) times *= prize.pos[cell] >= 0 && goldOf(spin, cell % 5)[cell / 5] ? 2 : 1;
      // A prize with a negative line stays at 1 even if gold lies under its cells.
      EXPECT_EQ(prize.times, prize.line < 0 ? 1 : times);
      multiplied += prize.times > 1;
    }
    // This leaves only the check of the current spin; the remaining draws still run.
    if (spin.slotdata.scatterWin == 0) return;
    ++scatters;
    EXPECT_EQ(spin.slotdata.prize_list.front().item, 21);
  });
  // Without these two counts the test would also pass if the draws never held a multiplied line or
  // a scatter win.
  EXPECT_GT(multiplied, 20);
  EXPECT_GT(scatters, 0);
}

TEST_F(CJSHTest, GoldThatCannotBeShownTakesTheErrorRoad) {
  // The first case has four flags where a plate has twenty cells, the second a single strip entry
  // where there are five reels, and the third five entries of which one begins with 9.
  expectPlatesRefused("gold", {{"gReels", R"("0110")"},
                               {"gStrip", "[[0,0,0]]"},
                               {"gStrip", "[[0,0,0],[0,0,0],[9,0,0],[1,0,0],[1,0,0]]"}});
}

TEST_F(CJSHTest, ALineShowsWhatTheTablePaysTimesItsGoldWhateverTheReplyListsForIt) {
  const JSON outcome = sample("gold");
  // Set writes through to the document that outcome refers to, so the changed list is part of the
  // order below.
  outcome["spinResult"]["prizes"]["line"].json().Set("prizes", JSON::Parse("[[10,4,4,45,4]]"));
  practice.order(JSON{{"do", "next"}, {"gameID", "1012"}, {"outcome", outcome}});
  bar().ClickSpin();
  awaitBar(BarState::CAN_SKIP_ANI);
  EXPECT_EQ(shown("plateWinLabel")->get<Label>()->text(), "180");
}

TEST_F(CJSHTest, AMultiplierStandsBesideTheAmountOfItsLineButNotBesideTheirSum) {
  spin("gold");
  awaitBar(BarState::CAN_SKIP_ANI);
  EXPECT_TRUE(shown("times"));
  // Up to here the label belongs to a single line; this call moves the show on to the sum, where a
  // multiplier would no longer fit the amount.
  scene().show().GodSpeedAniShow();
  EXPECT_EQ(shown("plateWinLabel")->get<Label>()->text(), "360");
  EXPECT_FALSE(shown("times"));
}

TEST_F(CJSHTest, ABigWinThatBringsFreeGamesLeavesTheirBoardWithoutMusicOrCelebration) {
  const JSON outcome = sample("free");
  outcome["spinResult"]["prizes"]["scatter"].json().Set("win", std::vector{0, 20});
  practice.order(JSON{{"do", "next"}, {"gameID", "1012"}, {"outcome", outcome}});
  bar().ClickSpin();
  // The node is looked up from the root because shown finds only what is visible, and the
  // celebration has not started yet. Keeping the reference lets the test see it both begin and
  // end.
  const Node& celebration = *engine.stage().root().findDescendant("L_BigWin")->findDescendant("titles");
  await([&] { return celebration.isActive(); });
  await([&] { return shown("haveFreeGameBoard"); });
  EXPECT_FALSE(shown("musicPlayer")->get<SoundSource>()->isPlaying());
  EXPECT_FALSE(celebration.isActive());
}

TEST_F(CJSHTest, AScatterJumpsAMomentAfterItLandsAndAtOnceAfterAStop) {
  // The jump counts as begun as soon as the picture differs from drop_21_010.
  const auto jumps = [&] { return shown("drop_5")->get<Sprite>()->picture() != "drop_21_010"; };
  for (const bool stops : {false, true}) {
    spin("loss");
    awaitBar(BarState::CAN_SKIP_ROLL);
    if (stops) bar().ClickStop();
    await([&] { return shown("drop_5"); });
    // Checked as soon as the drop appears: still waiting without a stop, already jumping after
    // one.
    EXPECT_EQ(jumps(), stops);
    pass(0.25);
    EXPECT_TRUE(stops || jumps());
    awaitBar(BarState::IDLE);
  }
}

TEST_F(CJSHTest, TheFrameOfASuspenseFadesOnceItsReelHasLandedAndIsGoneAtOnceAfterAStop) {
  spin("loss");
  await([&] { return shown("listenFrame"); });
  const Node& frame = *shown("listenFrame");
  pass(0.3);
  // The second condition ends the wait if the frame vanishes without fading, so that the next
  // check fails instead of the wait running out.
  await([&] { return frame.alpha() < 1 || !frame.isShown(); });
  EXPECT_TRUE(frame.isShown());
  EXPECT_FALSE(reels().reel(4).isAtRest());
  pass(0.25);
  EXPECT_FALSE(frame.isShown());

  awaitBar(BarState::IDLE);
  spin("loss");
  await([&] { return frame.isShown(); });
  bar().ClickStop();
  // No frame passes between the click and this check, so the stop itself has to remove the frame.
  EXPECT_FALSE(frame.isShown());
}

TEST_F(CJSHTest, GoldLandsAsSentAlsoAfterAStopAndIsBackAtTheNextEntry) {
  for (const auto& [name, stops] : {std::pair{"loss", false}, {"gold", true}}) {
    spin(name);
    awaitBar(BarState::CAN_SKIP_ROLL);
    if (stops) bar().ClickStop();
    await([&] { return bar().state() != BarState::CAN_SKIP_ROLL; });
    EXPECT_EQ(goldShown(), goldSent(name));
  }
  takeWin();
  EXPECT_FALSE(shown("shine"));
  const int machine = slot().local_mac_no;
  bool isDone = false;
  scene().ExitMac([&](int, const JSON&) { isDone = true; });
  // The exchange clears the flag as it reports it, so the same flag can then wait for the entry.
  await([&] { return std::exchange(isDone, false); });
  reels().GoldCallBack(nullptr);
  scene().EnterMac(machine, 1, "", [&](int, const JSON&) { isDone = true; }, false, false);
  await([&] { return isDone; });
  EXPECT_EQ(goldShown(), goldSent("gold"));
}

TEST_F(CJSHTest, ReelsLockOnceInFreeGamesOnlyAndThePaidSpinsGoldComesBack) {
  int lockSounds = 0;
  scene().sounds().begins.add([&](const std::string& sound) { lockSounds += sound == "lock_gold"; });
  spin("free");
  awaitFreeSpin(2);
  EXPECT_EQ(locks(), "100");
  awaitFreeSpin(3);
  EXPECT_EQ(locks(), "101");
  takeWin();
  // Reel 0 stays locked over two free spins but sounds once, so two locked reels make two sounds.
  EXPECT_EQ(lockSounds, 2);
  EXPECT_EQ(locks(), "000");
  EXPECT_EQ(goldShown(), goldSent("free"));

  replay("free");
  awaitFreeSpin(0);
  awaitFreeSpin(2);
  bar().clickReplayEntry();
  // Leaving the replay midway must release the locks that its free games had set.
  EXPECT_EQ(locks(), "000");

  const JSON allGold = sample("loss");
  allGold["spinResult"]["plate"]["gReels"] = "11111111111111111111";
  scene().round().onReplay(JSON{{"bet", 50}, {"spinResult", allGold["spinResult"]}}, {});
  awaitBar(BarState::CAN_SKIP_ROLL);
  await([&] { return bar().state() != BarState::CAN_SKIP_ROLL; });
  EXPECT_EQ(locks(), "000");
  // All twenty flags are sent as 1, yet the first eight characters, reels 0 and 1, are expected
  // without gold; reels 2 to 4 show theirs. No reel locks, since this is a paid spin.
  EXPECT_EQ(goldShown(), "00000000111111111111");
}

}  // namespace
