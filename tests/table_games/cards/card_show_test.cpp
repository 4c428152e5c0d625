// The show of a result, and auto-bet, at the tables of both card games.
#include "engine/device/settings.h"
#include "engine/drawing/sprite.h"
#include "engine/motion/timeline.h"
#include "table_games/cards/auto_bet.h"
#include "table_games/cards/bead_plate.h"
#include "table_games/cards/card_chips.h"
#include "table_games/cards/card_texts.h"
#include "table_games/kit/table_windows.h"
#include "tests/support/card_table_test.h"

namespace {

// Plays rounds at a live table of each card game and watches the cards turn, the chips move and
// auto-bet run. The chip plan and the stored settings come first, as they need no table.
// CardShowTest then seats the player at table A and waits for an opening, so that each test begins
// with fresh betting. From there a test usually names the outcome with next, bets 100 on the
// player and waits for a state of the round or a node on the screen, rather than for a fixed time.
TEST(ChipPlan, TellsWhichAreasLeaveWinAndGoHome) {
  struct Case {
    CardResult result;
    int areas;
    std::vector<int> lost, won, paid;
  };
  for (const Case& one : {Case{{2}, 5, {0, 1, 3, 4}, {2}, {2}},
                          Case{{1, true, false}, 5, {0, 2, 4}, {1, 3}, {1, 3}},
                          Case{{0, false, true}, 5, {3}, {0, 4}, {0, 1, 2, 4}},
                          Case{{0, true, true}, 5, {}, {0, 3, 4}, {0, 1, 2, 3, 4}},
                          Case{{1}, 3, {0, 2}, {1}, {1}},
                          Case{{0}, 3, {1, 2}, {0, 1, 2}, {0, 1, 2}}}) {
    const ChipPlan plan = ChipPlan::of(one.result, one.areas, one.areas == 3);
    EXPECT_EQ(std::tie(plan.lost, plan.won, plan.paid), std::tie(one.lost, one.won, one.paid));
  }
}

TEST(AutoSettings, WhatDoesNotFitGivesWayToTheDefault) {
  EXPECT_EQ(AutoSettings{}.write(), R"({"type":0,"choice":[1,0,0,0]})");
  EXPECT_EQ(AutoSettings::read(R"({"type":1,"choice":[0,3,1,2]})"), (AutoSettings{true, false, 3, true, 2}));
  // One bad value discards the whole text: in [0,4,1,1] only the 4 is out of range, since 3 was
  // accepted above, yet nothing of the rest is kept.
  for (const char* stored : {"", "{", "[1]", R"({"type":2,"choice":[0,1,1,1]})", R"({"type":1,"choice":[0,4,1,1]})",
                             R"({"type":1,"choice":[0,1,1,-1]})", R"({"type":1,"choice":[0,1]})"}) {
    EXPECT_EQ(AutoSettings::read(stored), AutoSettings{}) << stored;
  }
}

struct CardShowTest : CardTableTest, testing::WithParamInterface<CardGameUnderTest> {
  CardShowTest() {
    enter(GetParam());
    sitDown("A");
    awaitOpening();
  }

  bool isBaccarat() const { return session().reader.game.areas == CardAreas::Count; }
  bool hasEnded() const { return scene().table().labelState() == CardTable::LabelState::WAIT_END; }
  void awaitResult() {
    await([&] { return round().getBaccaratState() == CardRound::State::CHECK; });
  }
  AutoBet& autoBet() const { return scene().autoBet(); }
  // Counts the requests that reached the server, those by hand included.
  int bets() { return seen(session().game.routes.betTable); }

  // With a last bet of 100 on the player, as betting opens.
  void startAuto(const AutoSettings& settings) {
    // This bet is what auto-bet repeats. It also means that bets() is already 1 when auto-bet
    // starts.
    bet(CardAreas::Player);
    awaitOpening();
    autoBet().settings = settings;
    autoBet().StartAutoEvent();
  }
  void expectAWorkingBar() {
    EXPECT_FALSE(autoBet().isStart());
    EXPECT_TRUE(shown("chips") && shown("auto_btn") && topUI().topIsEnabled());
  }
};

// Each card is noted by hand and place when its face first shows, so P0P1B0B1P2 means that the
// player's third card is turned last. Until the ribbon names the winner, neither the bead plate
// nor the gold may change, as either would give the result away.
TEST_P(CardShowTest, EveryOutcomeIsTurnedInOrderAndInTimeAndNotGivenAway) {
  using Outcomes = std::vector<std::pair<const char*, std::string>>;
  const Outcomes outcomes = isBaccarat()
      ? Outcomes{{"playerThird", "P0P1B0B1P2"}, {"bankerThird", "P0P1B0B1B2"}, {"bothThird", "P0P1B0B1P2B2"}}
      : Outcomes{{"player", "P0B0"}, {"banker", "P0B0"}, {"tie", "P0B0"}};
  for (const auto& [outcome, expected] : outcomes) {
    SCOPED_TRACE(outcome);
    next(outcome);
    scene().controls().onClickTableBet(CardAreas::Tie);
    bet(CardAreas::Player);
    const BeadPlate& record = *shown("recordUI")->getInDescendants<BeadPlate>();
    // A copy, to compare with what the plate holds once the cards are open.
    const CardHistory beads = record.beads();
    const double gold = topUI().gold_value();
    awaitResult();
    const double began = engine.clock().realTime();

    std::string order;
    await([&] {
      for (const auto& [letter, hand] : {std::pair{"P", "playerHand"}, {"B", "bankerHand"}}) {
        for (const Node* card : shown(hand)->find("cards")->children()) {
          const std::string name = letter + std::to_string(card->place());
          // This runs again with every step of the wait, so a card that is already noted must be
          // skipped.
          if (card->get<Sprite>()->picture() != "card_back" && order.find(name) == order.npos) order += name;
        }
      }
      return shown("ribbon");
    });
    EXPECT_EQ(order, expected);
    EXPECT_EQ(record.beads(), beads);
    EXPECT_EQ(topUI().gold_value(), gold);
    await([&] { return hasEnded(); });
    // Two characters stand for one card: five cards may take 8 + 3 * 5 = 23 seconds, two cards 14.
    EXPECT_LT(engine.clock().realTime() - began, 8 + 3 * double(expected.size() / 2));
    awaitOpening();
  }
}

TEST_P(CardShowTest, WithoutAnyClipTheRoundStillEnds) {
  for (const char* name : {"reveal", "squeeze", "pause", "winBoard", "chipShow", "payBoard"}) {
    Node& step = *scene().node().findDescendant("performanceManager")->findDescendant(name);
    step.get<Timeline>()->destroy();
    // The old timeline has to be gone before the empty one is added. Then created() runs once
    // more, so that the step takes up the new one.
    pass(0.1);
    step.add<Timeline>();
    step.get<ShowStep>()->created();
  }
  next("player");
  bet(CardAreas::Player);
  awaitRoundEnd();
  // 50000 less the stake of 100, plus the 200 that the win pays.
  EXPECT_EQ(topUI().gold_value(), 50100);
  awaitOpening();
}

TEST_P(CardShowTest, AWindowHidesTheBendingCardWhileTheRoundGoesOn) {
  await([&] { return shown("model"); });
  const Node& camera = *shown("squeeze")->find("camera");
  EXPECT_TRUE(camera.isShown());
  tap("roads_btn");
  pass(0.2);
  EXPECT_FALSE(camera.isShown());
  // The same limit as for the turning of the cards, 8 seconds and 3 for each: six cards give 26,
  // two give 14.
  await([&] { return hasEnded(); }, isBaccarat() ? 26 : 14);
}

TEST_P(CardShowTest, ANewBettingRecordEndsTheShowAtAnyMoment) {
  // A node and something below it whose appearing marks the moment to break in.
  for (const auto& moment : {std::pair{"squeeze", "check_obj"}, {"winBoard", "board"},
                             {"player_area", "ownWin/discs/disc_0"}, {"payBoard", "board"}}) {
    SCOPED_TRACE(moment.first);
    next("player");
    bet(CardAreas::Player);
    // The stake has already left the top bar, so the full 200 comes on top: 49900 becomes 50100.
    const double gold = topUI().gold_value() + 200;
    await([&] { return scene().node().findDescendant(moment.first)->find(moment.second)->isShown(); });

    const std::int64_t now = session().timestamp();
    // Made by hand and given straight to the round; the server knows nothing of it and is still in
    // its own round.
    const CardRecord betting{.timestamp = now, .expire = now + 90, .roundMaxCount = 5};
    round().setBaccaratState(betting, CardRound::Source::Push);
    // Four seconds of looking, so that a step of the show that starts late is caught too.
    for (int look = 0; look < 20; ++look) {
      pass(0.2);
      ASSERT_FALSE(shown("model") || shown("ribbon") || shown("plaque") || shown("score") || shown("own"));
    }
    EXPECT_EQ(shown("veil")->alpha(), 0);
    EXPECT_EQ(topUI().gold_value(), gold);
    // Sitting down again brings the table back in line with the server before the next moment is
    // tried.
    ASSERT_TRUE(scene().exitTable());
    await([&] { return shown("table_A"); });
    sitDown("A");
    scene().windows().closeAllWindow();  // it tells of the round that was cut off
    awaitOpening();
  }
}

TEST_P(CardShowTest, ALongShoesRoadsOpenAtTheirNewestMarks) {
  CardHistory& history = session().cardTable()->history;
  history.clear();
  // The winners alternate. The bead plate puts six results in a column, so 120 of them fill 20
  // columns and the newest is column 19.
  for (int result = 0; result < 120; ++result) history.push_back({.winner = 1 + result % 2});
  tap("roads_btn");
  pass(1);
  for (const auto& [name, column] : {std::pair{"bead", 19.f}, {"big", 107.f}, {"eye", 100.f}}) {
    const Node& road = *shown("luziManager")->findDescendant(name);
    const Node& sheet = *road.parent();
    // A cell is a sixth of the road's height, and the half leads to its middle. Measured from the
    // centre of the sheet, that point must lie within half the sheet's width.
    const Vec3 newest = sheet.toLocal(road.toWorld({(column + 0.5f) * road.size().y / 6, 0, 0}));
    EXPECT_LT(std::abs(newest.x), sheet.size().x / 2) << name;
  }
}

TEST_P(CardShowTest, AutoBetSendsItsLimitAndSwapsAtItsInterval) {
  startAuto({.swaps = true, .changeAutoIDX = 1});
  std::string sides;
  // The bound of 12 ends the loop even if auto-bet doesn't stop by itself after 10.
  while (autoBet().isStart() && sides.size() < 12) {
    await([&] { return round().getBetState() == CardRound::BetState::HAVEBET; });
    sides += session().slip.amount(CardAreas::Banker) == 100 ? "B" : "P";
    await([&] { return round().getBetState() == CardRound::BetState::LICENSING; });
    EXPECT_FALSE(topUI().topIsEnabled());
    // Without this wait the next turn of the loop could look at the same round again.
    await([&] { return round().getBetState() != CardRound::BetState::LICENSING; });
  }
  EXPECT_EQ(sides, "PPBBPPBBPP");
  // Ten automatic bets and the one that startAuto made by hand.
  EXPECT_EQ(bets(), 11);
  EXPECT_EQ(engine.settings().text("BACCARATAUTOSETTING" + session().player.gid), R"({"type":1,"choice":[1,0,0,1]})");
  expectAWorkingBar();
}

TEST_P(CardShowTest, TheShoesEndAndALackOfGoldStopAutoBet) {
  startAuto({.allEndStop = true});
  next("lastOfShoe");
  await([&] { return !autoBet().isStart(); });
  // The one by hand and a single automatic one, in the last round of the shoe.
  EXPECT_EQ(bets(), 2);
  expectAWorkingBar();

  autoBet().settings = {};
  // One less than the 100 that the last bet needs, so auto-bet has to stop before it sends
  // anything.
  session().player.gold = 99;
  autoBet().StartAutoEvent();
  pass(0.2);
  EXPECT_EQ(message(), cardTexts().message("betError203_msg"));
  EXPECT_EQ(WindowManager::count(), 1);
  EXPECT_EQ(bets(), 2);
  expectAWorkingBar();
}

TEST_P(CardShowTest, ABetThatCameTooLateStopsAutoBet) {
  bet(CardAreas::Player);
  awaitOpening();
  // Ordered only after the first bet has gone through, so the refusal meets the automatic one.
  order("refuse", {{"route", session().game.routes.betTable}, {"code", int{TableSession::TooLate}}});
  autoBet().StartAutoEvent();
  await([&] { return !autoBet().isStart(); }, 2);
  expectAWorkingBar();
}

TEST_P(CardShowTest, AnAutomaticBetWaitsForAnotherRequestAndLeavingStopsIt) {
  bet(CardAreas::Player);
  awaitOpening();
  // The late reply keeps the session busy for two seconds. After one second the automatic bet is
  // still held back, and after three it has been sent.
  order("late", {{"route", session().game.routes.betFinish}, {"seconds", 2}});
  ASSERT_TRUE(session().betFinish());
  autoBet().StartAutoEvent();
  pass(1);
  EXPECT_EQ(bets(), 1);
  pass(2);
  EXPECT_EQ(bets(), 2);

  awaitRoundEnd();
  ASSERT_TRUE(scene().exitTable());
  await([&] { return shown("table_A"); });
  EXPECT_FALSE(autoBet().isStart());
  EXPECT_TRUE(topUI().topIsEnabled());
}

INSTANTIATE_TEST_SUITE_P(Games, CardShowTest, testing::Values(baccaratGame, dragonTigerGame),
                         testing::PrintToStringParamName());

}  // namespace
