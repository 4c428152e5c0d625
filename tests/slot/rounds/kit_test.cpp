// What happens at a machine beside the plain rounds. XX stands for the kit.
#include "tests/support/machine_test.h"

#include "engine/drawing/sprite.h"
#include "engine/motion/frame_animation.h"
#include "models/slots/slot.h"
#include "slot/kit/info/slot_game_info_ui.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/settings/game_settings.h"
#include "slot/kit/show/win_show.h"

using testing::ElementsAre;

namespace {

class KitTest : public MachineTest {
protected:
  KitTest() { sitDown("1000"); }

  // Every cell has a reel of its own, numbered row by row with five to a row: 7 is the middle of
  // the second row and 19 the last cell. The node has to be on the screen.
  const Reel& reel(int cell) const { return *shown("reel_" + std::to_string(cell))->get<Reel>(); }
};

TEST_F(KitTest, TheReelsStartInTheFrameOfTheReplyAndAnEarlyStopIsHeardOnlyAfterAWhile) {
  spin("loss");
  awaitBar(BarState::START_ROLL);
  // Nothing passes between the wait and this check, so the last reel must already have moved in
  // the frame in which the roll began.
  EXPECT_GT(reel(19).offset(), 0);

  // This stop comes too early and has no effect: reel 0 still turns 0.3 seconds after stopping is
  // allowed. The click that follows ends the round within half a second.
  bar().game.OnStop({.stopType = StopType::PLAYER});
  awaitBar(BarState::CAN_SKIP_ROLL);
  pass(0.3);
  EXPECT_FALSE(reel(0).isAtRest());
  bar().ClickStop();
  await([&] { return bar().state() == BarState::IDLE; }, 0.5);
}

TEST_F(KitTest, TheSymbolsOfALonePrizeMoveOnWithoutAJumpUntilItIsTaken) {
  JSON outcome = nullptr;
  practice.with([&](practice::World& world) { outcome = world.replies.document("spins/1000", "line"); });
  // The reply counts reel by reel, so this is row 1 of reel 0, which is cell 1 * 5 + 0 = 5 and
  // appears below as lit_5.
  outcome["spinResult"]["plate"]["reels"][0][1] = 0;  // one that has frames
  spinFor(outcome);
  awaitBar(BarState::CAN_SKIP_ANI);
  FrameAnimation& symbol = *shown("lit_5")->findDescendant("symbol")->get<FrameAnimation>();
  const int count = static_cast<int>(symbol.frames().size());
  int last = 0, jumps = 0, passes = 0;
  // Each frame has to follow the one before, and the step from the last to the first is no jump:
  // with 4 frames, (3 + 1) % 4 = 0. Arriving at 0 counts as one pass.
  symbol.passed.add([&](int place, const std::string&) {
    jumps += place != (last + 1) % count;
    passes += place == 0;
    last = place;
  });
  awaitBar(BarState::GAME_END);
  // The round is at its end but the win is not taken, and the symbol has to go on for all that
  // time.
  pass(10);
  EXPECT_EQ(jumps, 0);
  EXPECT_GT(passes, 5);
  takeWin();
}

TEST_F(KitTest, AWildStaysFromTheSecondFreeSpinAndTheWinsAddUp) {
  std::vector<std::string> rolls;
  // Notes from which amount to which the win counts up in each spin, in line bets. Each roll must
  // start where the last one ended, so the paid spin and three free ones add up to 295.
  scene().round().reports.add([&](const RoundReport& report) {
    const double lineBet = bar().lineBet();
    if (report.state != BarState::START_ROLL) return;
    rolls.push_back(joined(report.baseWin / lineBet, " to ", report.totalWin / lineBet));
  });
  spin("free");
  awaitFreeSpin(1);
  EXPECT_FALSE(reel(18).isAtRest());  // the wild of the spin that was paid for
  awaitFreeSpin(2);
  // The wild that came to cell 6 in the first free spin is held, while its neighbour 7 turns as
  // usual.
  EXPECT_TRUE(reel(6).isAtRest());
  EXPECT_FALSE(reel(7).isAtRest());
  takeWin();
  EXPECT_THAT(rolls, ElementsAre("0 to 150", "150 to 175", "175 to 175", "175 to 295"));
}

TEST_F(KitTest, TheAmountOfASmallWinCanBeReadBeforeTheNextFreeGame) {
  spin("free");
  awaitFreeSpin(1);
  double seconds = 0;
  await([&] {
    // Adds up the frames in which the amount stands at its full size; the time it takes to grow or
    // shrink does not count as readable.
    if (shown("plateWin") && shown("amount")->scale().x == 1) seconds += engine.clock().frameTime();
    return scene().spin().now_times == 2;
  });
  EXPECT_GT(seconds, 0.3);
}

TEST_F(KitTest, FreeGamesEndWhenTheirResultsDo) {
  JSON outcome = nullptr;
  practice.with([&](practice::World& world) { outcome = world.replies.document("spins/1000", "free"); });
  // Promises nine free games where the reply has results for three.
  outcome["spinResult"]["free"]["times"] = 9;
  practice.order(JSON{{"do", "next"}, {"gameID", "1000"}, {"outcome", outcome}});
  bar().ClickSpin();
  takeWin();
  EXPECT_EQ(scene().spin().now_times, 3);
}

TEST_F(KitTest, FreeGamesThatWonNothingSaySoUnlessAJackpotIsToCome) {
  // The run with the jackpot has to be the second, because it stops as soon as the jackpot is
  // shown and leaves the round unfinished.
  for (const bool hasJackpot : {false, true}) {
    JSON outcome = nullptr;
    practice.with([&](practice::World& world) { outcome = world.replies.document("spins/1000", "freeNoWin"); });
    if (hasJackpot) outcome.Add("jackpot", JSON{{"type", 1}});
    spinFor(outcome);
    awaitFreeSpin(2);
    bool saysSo = false;
    await([&] {
      // Remembers that the card was seen, since it may be gone again by the time the wait ends.
      saysSo = saysSo || shown("noWinCard");
      return hasJackpot ? scene().Jp_obj->isShown() : bar().state() == BarState::IDLE;
    });
    EXPECT_EQ(saysSo, !hasJackpot);
  }
}

TEST_F(KitTest, ABrokenPlateAndASpinOutOfTurnTakeTheErrorRoad) {
  int errors = 0;
  global().QOR->error_callback = [&] { ++errors; };
  spin("line");
  awaitBar(BarState::GAME_END);
  // The win of the last spin has not been taken yet, so this spin is out of turn: it is reported
  // as an error and the reels do not start.
  bar().game.OnSpin(-1);
  EXPECT_EQ(errors, 1);
  EXPECT_TRUE(reel(0).isAtRest());

  takeWin();
  spin("wrongSize");
  await([&] { return errors == 2; });
  EXPECT_TRUE(reel(0).isAtRest());
}

TEST_F(KitTest, AfterAnEndDuringFreeGamesTheCreditHoldsTheWinAndTheLastSpinIsTold) {
  // Read before the spin, because the credit changes with it. The 295 line bets are the whole win
  // of the "free" sample, free games included.
  const double before = user().mac_gold + user().mac_chip, bet = bar().totalbet(), win = 295 * bar().lineBet();
  spin("free");
  awaitBar(BarState::CAN_SKIP_ANI);
  // Taken while the paid spin shows its prizes. After the return this plate is expected, not that
  // of the free game in which the player was cut off.
  const std::vector<int> plate = scene().plate().symbols();
  awaitFreeSpin(2);
  global().reqWarnEvent();
  pass(20);  // the round may play on behind the alert
  global().uiGoToGate();
  awaitScene(SceneConfig::AUTH);
  // The player is led from the login back to the game without choosing it again.
  awaitScene("1000");
  awaitBar(BarState::IDLE);
  EXPECT_EQ(user().mac_gold + user().mac_chip, before - bet + win);
  EXPECT_EQ(scene().plate().symbols(), plate);
  expectLedgerShown();
  EXPECT_THAT(label("bet_lab"), testing::HasSubstr(formatNumber(bet, "N0")));
  EXPECT_THAT(label("win_lab"), testing::HasSubstr(formatNumber(win, "N0")));
}

TEST_F(KitTest, APrizeOfTheWholePlateFadesInAndOut) {
  WinShow& show = scene().node().add<WinShow>();
  show.Install(scene(), {"allPlate"});
  SlotData plate(4, 5);
  show.StartCheckWin(plate);
  pass(1);
  EXPECT_FALSE(shown("wholePlate"));

  // An entry of 0 or more in pos belongs to the prize, and the reels of a new plate hold 0 in all
  // their cells, so this covers the whole plate. Item 7 picks the picture plate_07.
  plate.ap_list.push_back({.item = 7, .pos = plate.reels});
  show.StartCheckWin(plate);
  pass(1);
  ASSERT_TRUE(shown("wholePlate"));
  EXPECT_EQ(shown("wholePlate")->get<Sprite>()->picture(), "plate_07");
  EXPECT_EQ(shown("wholePlate")->alpha(), 1);
  // The picture is full after 1 second, fading at 1.85 and gone at 2.35.
  pass(0.85);
  EXPECT_LT(shown("wholePlate")->alpha(), 1);
  pass(0.5);
  EXPECT_FALSE(shown("wholePlate"));
}

TEST_F(KitTest, AReplayThatIsLeftInItsFreeGamesLeavesACleanMachine) {
  spin("free");
  takeWin();
  // Made from the round just played, but with machine 4, so that the check below can tell the
  // number of the record from that of the seat.
  const JSON record{{"gid", user().gid}, {"bet", bar().totalbet()}, {"macNO", 4},
                    {"spinResult", scene().data().spinCallBack_json["spinResult"]}};
  const double credit = topUI().gold_value();
  std::optional<bool> entry;
  scene().round().onReplay(record, [&](bool wanted) { entry = wanted; });
  // The counter still stands at 3 from the round that was played. Waiting for 0 first makes sure
  // that the replay has begun before its second free game is awaited.
  awaitFreeSpin(0);
  awaitFreeSpin(2);
  bar().clickReplayEntry();
  EXPECT_EQ(entry, true);
  EXPECT_EQ(bar().mac_no, 4);
  EXPECT_FALSE(shown("MacRoom_obj"));

  // The first replay was left in a free game with reels in motion. The next has to start from the
  // paid spin with all that cleared away, and neither may touch the credit in the ledger.
  scene().round().onReplay(record, {});
  EXPECT_FALSE(shown("free_look"));
  EXPECT_TRUE(reel(7).isAtRest());
  awaitBar(BarState::GAME_END);
  EXPECT_EQ(scene().spin().now_times, 3);
  EXPECT_EQ(practice.order(R"({"do": "ledger"})")["data"]["credit"]["gold"].d(), credit);
}

TEST_F(KitTest, ThePayPageHasWhatTheServerPays) {
  bar().ClickInfo();
  ASSERT_TRUE(shown("pay_card"));
  EXPECT_EQ(shown("pay_card")->findDescendant("wins")->get<Label>()->text(), "3,000\n500\n125");
}

TEST_F(KitTest, TheInfoWindowTurnsRoundAndCountsAlongWhileItsNumbersAreFresh) {
  SlotGameInfoUI& info = scene().info();
  const auto fetches = [&] { return seen("slotGame.macHandler.getMacInfo"); };
  bar().ClickInfo();
  await([&] { return !shown("loadingObj"); });
  EXPECT_FALSE(shown("leftObj"));
  // From page 0 the step back leads to page 2, the last of three. A click on the info button while
  // the window is open returns to page 0.
  info.PreviousPage();
  pass(1);
  EXPECT_EQ(info.nowPage(), 2);
  bar().ClickInfo();
  EXPECT_EQ(info.nowPage(), 0);

  const int fetched = fetches(), since = std::stoi(label("small_0"));
  info.ClickClose();
  EXPECT_FALSE(bar().infoIsOpen);
  spin("loss");
  awaitBar(BarState::CAN_SKIP_ROLL);
  // Waits for the roll first, since the bar may still be idle from before the spin.
  awaitBar(BarState::IDLE);
  spin("loss");
  awaitBar(BarState::CAN_SKIP_ROLL);
  bar().ClickInfo();
  // Two spins have begun but only one has ended, so the number grows by one, and it does so
  // without another request.
  EXPECT_EQ(label("small_0"), std::to_string(since + 1));
  EXPECT_EQ(fetches(), fetched);
}

}  // namespace
