// What GB brings beside the plain rounds: series of free games, the god of wealth and the red envelopes.
#include "engine/widgets/button.h"
#include "slot/bar/slot_button_auto.h"
#include "slot/bar/slot_button_auto_ui.h"
#include "slot/kit/free/free_choice.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/scene/slot_sounds.h"
#include "tests/support/drawn_rounds_test.h"

using testing::ElementsAre;

namespace {

class GBTest : public DrawnRoundsTest {
protected:
  GBTest() { sitDown("1005"); }

  FreeChoice& choice() const { return *scene().node().getInDescendants<FreeChoice>(); }
  // The choice is made only once the game waits for it, as a player would have to do.
  void choose(int option) {
    await([&] { return choice().isWaiting(); });
    choice().choose(option);
  }

  // Draws as the service does, which keeps the open round in its memory.
  JSON draw(const JSON& modeOpts) {
    JSON outcome = nullptr;
    practice.with([&](practice::World& world) {
      practice::SlotGame& game = *world.domain<practice::Catalogue>().rules("1005");
      const practice::Spin spin{.request = JSON{{"modeOpts", modeOpts}}, .random = random, .memory = memory};
      // A refused request leaves the outcome null, which the test uses to see that no round is
      // open.
      if (!game.bet(spin)) return;
      outcome = game.draw(spin);
      game.settle(outcome, spin);
    });
    return outcome;
  }

  Random random;
  JSON memory;
};

TEST_F(GBTest, ClientAndServiceAgreeOnEachSeriesAndOnTheReplayOfTheRound) {
  random.seed(3);
  EXPECT_FALSE(draw(JSON{{"type", 0}})) << "no round is open";
  SpinParser& data = scene().data();
  int choices = 0, rounds = 0;
  // It goes on until six rounds have had free games and at least one of them brought a second
  // choice. While choices equals rounds, each round has had a single series.
  while (rounds < 6 || choices == rounds) {
    JSON reply = draw(JSON());
    ASSERT_FALSE(takesErrorRoad(reply));
    expectWaysOnTheirCells(scene().spin().slotdata);
    if (scene().spin().nextMode == 0) continue;
    for (++rounds; scene().spin().nextMode > 0; ++choices) {
      // The options are taken in turn. The number of games already played is kept, because the
      // games of a new series are numbered on from those before it.
      const int option = choices % 5, played = scene().spin().now_times;
      reply = draw(JSON{{"type", option}});
      // The reply goes through text, as it would on its way from the service, so the client reads
      // a copy of its own.
      ASSERT_TRUE(data.readChosen(option, JSON::Parse(reply.ToString())));
      for (int game = 0; game < scene().settings().choice.counts[option]; ++game) {
        data.InitFreeGameData(played + game);
        // A multiplier of 0 means that there is none, and the prizes are then checked at their
        // plain value.
        expectWaysOnTheirCells(scene().spin().slotdata, std::max(scene().spin().multiplier, 1));
      }
      ASSERT_EQ(scene().spin().now_times, scene().spin().total_times);
    }
    // When no choice is left, the wins added up game by game must equal the total that the service
    // states.
    ASSERT_EQ(scene().spin().slotdata.addWin, scene().spin().slotdata.totalWin) << reply.ToString();

    const int games = scene().spin().total_times;
    // A replay has just the last reply to go by, and that must hold the games of all series.
    // Opening the last one by its number shows that none is missing.
    bar().isReplay = true;
    ASSERT_FALSE(takesErrorRoad(reply));
    data.InitFreeGameData(games - 1);
    EXPECT_EQ(scene().spin().total_times, games);
    bar().isReplay = false;
  }
}

TEST_F(GBTest, OnlyScattersInARowAreHeardHeldForAndLit) {
  std::vector<std::string> heard;
  scene().sounds().begins.add([&](const std::string& sound) { heard.push_back(sound); });
  spin("free");  // on the first three reels and the last
  awaitBar(BarState::CAN_SKIP_ANI);
  // The second and the third scatter each bring a suspense for the next reel. The fourth reel has
  // none, which breaks the row, so the scatter on the last reel sounds like a common stop.
  EXPECT_THAT(heard, ElementsAre("spin_0", "scatter_1", "scatter_2", "suspense", "scatter_3", "suspense", "last_stop",
                                 "last_stop", "scatter_ring", "scatter_show"));
  // Four scatters lie on the plate, but only the three in a row are paid.
  EXPECT_EQ(label("equation_lab"), scene().gameTexts().format("line_msg03", 3, "pay_21", 50));
  EXPECT_FALSE(shown("lit_4"));
}

TEST_F(GBTest, ScattersInFreeGamesBringAChoiceAfterTheSeriesWhichIsCountedAnew) {
  spin("again");
  choose(4);
  awaitFreeSpin(2);
  EXPECT_EQ(label("maxCount_lab"), "2");
  EXPECT_EQ(label("retreeger"), "1");
  // The game must go on by itself when the player lets the choice pass.
  await([&] { return choice().isWaiting(); });  // nobody chooses
  pass(0.7);
  // Stop is locked between the choice and the next game, and must be free again once that game's
  // show can be skipped.
  EXPECT_FALSE(shown("stop_btn")->get<Button>()->isEnabled());
  awaitFreeSpin(3);
  EXPECT_EQ(label("maxCount_lab"), "1");
  EXPECT_FALSE(shown("retreeger_obj"));
  awaitBar(BarState::CAN_SKIP_ANI);
  pass(0.1);
  EXPECT_TRUE(shown("stop_btn")->get<Button>()->isEnabled());

  std::vector<std::string> told;
  for (const auto& prize : scene().spin().slotdata.prize_list) told.push_back(scene().effects().prizeText(prize));
  const TextTable& texts = scene().gameTexts();
  // The last text spells out its product: 30 × 1 × 4 = 120.
  EXPECT_THAT(told, ElementsAre(texts.format("line_msg02", 75),
                                texts.format("line_msg01", 3, "pay_02", 30, 1, 4, 120)));
  takeWin();
  EXPECT_FALSE(shown("wealth_obj"));
  expectLedgerShown();
}

TEST_F(GBTest, AutoSpinChoosesByItsListAndAJackpotOfThePaidSpinWaitsForTheLastSeries) {
  const JSON outcome = sample("again");
  // The jackpot is added to the reply of the paid spin, so it is known before the first free game
  // begins.
  outcome.Add("jackpot", JSON{{"type", 1}});
  practice.order(JSON{{"do", "next"}, {"gameID", "1005"}, {"outcome", outcome}});
  bar().ClickAuto();
  bar().autoSpin().set(SlotButtonAuto::FreeChoiceBool, 1);
  bar().autoSpin().set(SlotButtonAuto::FreeChoiceIDX, 4);
  bar().autoUI->ClickStart();
  await([&] {
    // This is checked at each look, so a choice that opened for the player even briefly would fail
    // the test.
    EXPECT_FALSE(choice().isWaiting());
    return scene().Jp_obj->isShown();
  });
  EXPECT_EQ(scene().spin().now_times, 3);
  EXPECT_EQ(scene().data().freeGameNum(), 3);
  const double credit = practice.order(R"({"do": "ledger"})")["data"]["credit"]["gold"].d();
  // The service has booked the whole win already, while the screen adds it only at the take. The
  // gold shown and the open win must therefore make up the credit.
  EXPECT_EQ(topUI().gold_value() + scene().spin().slotdata.totalWin, credit);
}

TEST_F(GBTest, AReplayAsksForNoChoiceAndLeavesNothingWhereverItIsLeft) {
  // These appear at different points of the free games, so the replay is left at three different
  // times.
  for (const char* part : {"retreeger_obj", "red_coins", "wealth_obj"}) {
    replay("chosenLast");
    await([&] {
      EXPECT_FALSE(shown("choice"));
      return shown(part) != nullptr;
    }, 60);
    bar().clickReplayEntry();
    replay("loss");
    for (const char* left : {"retreeger_obj", "redLayer", "wealth_obj", "free_look"}) EXPECT_FALSE(shown(left)) << left;
    // A step of the old replay that still waited would disturb the bar within this time.
    pass(3);
    EXPECT_EQ(bar().state(), BarState::IDLE);
  }
}

TEST_F(GBTest, AnEnvelopeWithoutACellStaysAwayAndABrokenSeriesTakesTheErrorRoad) {
  const JSON outcome = sample("chosen");
  // This refers into the outcome and is no copy, so the changes below reach both the replay and
  // the last check.
  const JSON plate = outcome["spinResult"]["free"]["results"][0]["plate"].json();
  // The new last reel has the right size but no cell for the right envelope, so only the left one
  // may appear.
  plate["reels"][4] = JSON::Parse({5, 6, 7});
  scene().round().onReplay({{"gid", user().gid}, {"bet", bar().totalbet()}, {"spinResult", outcome["spinResult"]}}, {});
  await([&] { return shown("redLayer") != nullptr; }, 60);
  EXPECT_TRUE(shown("redL"));
  EXPECT_FALSE(shown("redR"));
  bar().clickReplayEntry();

  // Two symbols instead of three make the plate unreadable, although it belongs to a free game and
  // not to the paid spin.
  plate["reels"][4] = JSON::Parse({5, 6});
  EXPECT_TRUE(takesErrorRoad(outcome));
}

}  // namespace
