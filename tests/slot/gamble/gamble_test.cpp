// The double-up, played from XX.
#include "tests/support/machine_test.h"

#include "engine/drawing/sprite.h"
#include "engine/sound/sound_source.h"
#include "models/slots/slot.h"
#include "slot/gamble/gamble_game_controller.h"

namespace {

using STATE = Gamble_gameController::STATE;
// The name under which the practice server counts these requests and takes orders for them.
constexpr const char* route = "slotGame.macHandler.gamble";

class GambleTest : public MachineTest {
protected:
  GambleTest() { sitDown("1000"); }

  Gamble_gameController& gamble() const { return scene().gamble(); }
  void awaitState(STATE state) {
    await([&] { return gamble().state() == state; }, 10);
  }
  // The sample is ordered before the spin that is to use it. Pressing stop at each check cuts roll
  // and count short, so the win soon waits at GAME_END.
  void win(const std::string& sample) {
    next(sample);
    bar().ClickSpin();
    await([&] {
      bar().ClickStop();
      return bar().state() == BarState::GAME_END;
    });
  }
  void open(const std::string& sample) {
    win(sample);
    bar().ClickGamble();
    ASSERT_TRUE(shown("Gamble"));
  }
  // A press outside IDLE is ignored, so the state is awaited first; the outcome must be ordered
  // before the press sends the request.
  void pick(bool wins) {
    awaitState(STATE::IDLE);
    next(wins ? "doubleWin" : "doubleLoss");
    gamble().ClickItem(0);
  }
  // Gives the seconds that it took.
  double awaitMachine() {
    // The clock stops when the double-up disappears. The wait for the bar's IDLE comes afterwards
    // and is not part of the result.
    const double began = engine.clock().realTime();
    await([&] { return !scene().Gamble_obj->isShown(); });
    const double took = engine.clock().realTime() - began;
    awaitBar(BarState::IDLE);
    return took;
  }
  // Gold and chips are added, so a test need not know which of them a win is paid in.
  double credit() const { return topUI().gold_value() + topUI().chip_value(); }
};

TEST_F(GambleTest, EveryWayOutEndsAtTheMachineWithTheLedgersCredit) {
  struct Way {
    const char* name;
    const char* sample;
    std::string picks;            // Won or Lost
    std::optional<STATE> takeIn;  // the state in which the take is pressed
    std::optional<double> hurryAfter;
    double paid, seconds;  // in line bets; from the count's beginning or the press that hurries it
  };
  // The line win is 50 line bets and each won pick doubles it, so five give 50 * 32 = 1,600. The
  // half-limit sample needs one win to reach 5,000,000, where the take begins without a press.
  const Way ways[] = {
      {"no pick", "line", "", STATE::IDLE, {}, 50, 1.25},
      {"hurried", "line", "W", STATE::IDLE, 0.1, 100, 0.25},
      {"pressed after the count", "line", "", STATE::IDLE, 0.9, 50, 0},
      {"lost", "line", "WL", {}, {}, 0, 0},
      {"five wins", "line", "WWWWW", STATE::FINAL, {}, 1600, 1.25},
      {"limit, hurried", "halfLimit", "W", {}, 2, 5'000'000, 1.05},
      {"limit", "halfLimit", "W", {}, {}, 5'000'000, 71},
  };
  for (const Way& way : ways) {
    SCOPED_TRACE(way.name);
    // The bet leaves the credit with the spin, so it is taken off beforehand. What remains is the
    // credit after a round that pays nothing, as in the "lost" row.
    const double before = credit() - bar().totalbet();
    open(way.sample);
    for (const char outcome : way.picks) pick(outcome == 'W');
    if (way.takeIn) {
      awaitState(*way.takeIn);
      gamble().ClickTake();
    }
    if (way.paid > 0) awaitState(STATE::TAKE);
    if (way.hurryAfter) {
      pass(*way.hurryAfter);
      tap("table");
      // One short frame lets the press take effect before the time is measured.
      engine.frame(0.01);
    }
    // The long count of 71 seconds is passed up to its last second, and the measured rest must
    // then be about one.
    if (way.seconds > 10) pass(way.seconds - 1);
    const double took = awaitMachine();
    if (way.paid > 0) {
      EXPECT_NEAR(took, way.seconds > 10 ? 1 : way.seconds, 0.1);
    }
    EXPECT_EQ(credit(), before + way.paid * bar().lineBet());
    expectLedgerShown();
    EXPECT_TRUE(shown("MacRoom_obj") && shown("spin_btn"));
  }
}

TEST_F(GambleTest, ItsMusicIsHeardFromTheOpeningToTheTake) {
  const SoundSource& music = *scene().Gamble_obj->find("payout/music")->get<SoundSource>();
  open("line");
  pass(0.1);
  EXPECT_TRUE(music.isPlaying());
  gamble().ClickTake();
  awaitMachine();
  EXPECT_FALSE(music.isPlaying());
}

TEST_F(GambleTest, PressesOutOfTurnDoNothing) {
  open("line");
  gamble().ClickFinalTake();
  EXPECT_EQ(gamble().state(), STATE::IDLE);
  global().navigation.PreviousEvent();
  global().navigation.HomeEvent();
  pass(0.5);
  EXPECT_FALSE(shown("keepMac_btn"));
  EXPECT_TRUE(shown("Gamble"));

  pick(true);
  // These presses follow the pick with no wait between, while its answer is outstanding. They must
  // neither send a request nor begin the take.
  gamble().ClickItem(1);
  gamble().ClickTake();
  EXPECT_FALSE(shown("win_card"));
  // Four more wins make five with the one above, which leads to FINAL. Five requests in all show
  // that the presses out of turn sent none.
  for (int round = 1; round < 5; ++round) pick(true);
  awaitState(STATE::FINAL);
  gamble().ClickItem(0);
  pass(1);
  EXPECT_EQ(gamble().state(), STATE::FINAL);
  EXPECT_EQ(seen(route), 5);
}

TEST_F(GambleTest, TheLimitComesBeforeTheFifthWinAndBarsAWinThatHasReachedIt) {
  // This is exactly what the fifth win is worth, 50 * 32 line bets. The double-up then goes to
  // TAKE and not to FINAL.
  slot().gambleMaxBet = 32 * 50 * bar().lineBet();
  open("line");
  for (int round = 0; round < 5; ++round) pick(true);
  awaitState(STATE::TAKE);
  gamble().ClickFinalTake();
  awaitMachine();

  // This win alone is 2,500,000 line bets, far above the lowered limit of 1,600, so the bar does
  // not offer the double-up.
  win("halfLimit");
  EXPECT_FALSE(shown("gamble_btn"));
}

TEST_F(GambleTest, TheHistoryShowsTheMachinesCardsAndLightsTheWinsOfThisOpening) {
  // The last character of the picture's name decides: 0 and 1 are red, anything later is black,
  // and a cell without a picture is "none".
  const auto colourOf = [this](const char* cell) {
    const std::string& picture = shown(cell)->get<Sprite>()->picture();
    return picture.empty() ? "none" : picture.back() < '2' ? "red" : "black";
  };
  open("line");
  EXPECT_STREQ(colourOf("history_card_0"), "none");
  pick(true);
  pick(false);
  await([&] { return shown("lose_card"); });
  // The newest card stands at 0, so the loss has pushed the won red card to 1, and its light with
  // it. On the next opening the cards are still there but the lights are out.
  EXPECT_STREQ(colourOf("history_card_0"), "black");
  EXPECT_STREQ(colourOf("history_card_1"), "red");
  EXPECT_STREQ(colourOf("history_card_2"), "none");
  EXPECT_TRUE(shown("history_light_1") && !shown("history_light_0"));
  awaitMachine();

  open("line");
  EXPECT_STREQ(colourOf("history_card_1"), "red");
  EXPECT_FALSE(shown("history_light_1") || shown("level_0") || shown("Poker_uitex"));
}

TEST_F(GambleTest, ARefusedOrEmptyAnswerTakesTheErrorRoadAndKeepsItLocked) {
  int errors = 0;
  global().QOR->error_callback = [&] { ++errors; };
  open("line");
  for (const JSON& order : {JSON{{"do", "refuse"}, {"code", 202}},
                            JSON{{"do", "reply"}, {"body", JSON{{"error", 0}, {"data", JSON()}}}}}) {
    order.Set("route", route);
    practice.order(order);
    // The case before leaves the double-up locked in CHOOSE, so it is set up anew or the press
    // would be ignored.
    gamble().InitGamble(0, 50, 0, 0, 50);
    gamble().ClickItem(0);
    pass(4);
    // Reads the count and sets it back to zero for the next case.
    EXPECT_EQ(std::exchange(errors, 0), 1);
    EXPECT_EQ(gamble().state(), STATE::CHOOSE);
    EXPECT_TRUE(shown("Gamble"));
  }
}

TEST_F(GambleTest, HiddenFromOutsideItCountsAndEndsNothing) {
  open("halfLimit");
  pick(true);
  awaitState(STATE::TAKE);
  pass(1);
  scene().Gamble_obj->hide();
  const double stood = credit();
  // The count at the limit lasts 71 seconds and one has passed, so 75 more would finish it if it
  // still ran. The bar stays in GAMBLE because nothing has told it of an end.
  pass(75);
  EXPECT_EQ(credit(), stood);
  EXPECT_FALSE(shown("fireworks_0"));
  EXPECT_EQ(bar().state(), BarState::GAMBLE);
}

TEST_F(GambleTest, TurnsTheTopBarOfAnUprightGameAndBack) {
  // The direction is changed before the opening. The double-up itself lies across, and on closing
  // the top bar must follow the game's direction again.
  slot().slots_data.at("1000").direction = 1;
  open("line");
  EXPECT_EQ(topUI().viewType(), TopBar::TYPE::Landscape);
  gamble().ClickTake();
  awaitMachine();
  EXPECT_EQ(topUI().viewType(), TopBar::TYPE::Portrait);
}

}  // namespace
