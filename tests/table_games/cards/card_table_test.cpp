// A whole client at the tables of both card games.
#include "tests/support/card_table_test.h"

#include "engine/device/settings.h"
#include "table_games/cards/bead_plate.h"
#include "table_games/cards/card_texts.h"
#include "table_games/cards/card_windows.h"
#include "table_games/kit/table_windows.h"

namespace {

using BetState = CardRound::BetState;
using Plate = CardTable::LabelState;
using Phase = CardRecord::Phase;
using Source = CardRound::Source;
using State = CardRound::State;

// Runs its tests for both games named in the instantiation below. The constructor enters the game
// and sits the player down at table A, so a test body begins seated, but not necessarily while
// betting is open; tests that bet call awaitOpening() first.
struct CardGameTest : CardTableTest, testing::WithParamInterface<CardGameUnderTest> {
  CardGameTest() {
    enter(GetParam());
    sitDown("A");
  }

  const CardSettings::Routes& routes() const { return session().game.routes; }
  // Falls back to a readable text, so a label that is not shown fails a comparison instead of
  // being dereferenced as null.
  std::string textOf(const char* name) const { return shown(name) ? shown(name)->get<Label>()->text() : "not shown"; }

  // The ledger, the session's player and the figure in the top bar are kept apart, and a payment
  // is complete when the three agree.
  void expectGold(double gold) {
    EXPECT_EQ(ledger(), gold);
    EXPECT_EQ(session().player.gold, gold);
    EXPECT_EQ(topUI().gold_value(), gold);
  }
  void dropMessages() {
    WindowManager::Reset();
    await([&] { return message().empty(); }, 1);
  }
  // Waits for this very text before it taps, so two calls in a row also prove the order in which
  // two messages come up.
  void closeMessage(const std::string& expected) {
    await([&] { return message() == expected; });
    pass(1);
    tap("ok_btn");
    pass(1);
  }

  // Made by hand, for a table that hears nothing else. A result has time enough to be shown, unless `secondsLeft` says
  // otherwise.
  CardRecord record(Phase phase, int results, int secondsLeft = 30) const {
    // The phase ends `secondsLeft` from now. Outside a result the total time equals the time left,
    // as if the phase had just begun; a result claims 14 in total whatever is left of it.
    const std::int64_t now = session().timestamp();
    CardRecord made{.phase = phase, .timestamp = now, .expire = now + secondsLeft, .roundMaxCount = 20};
    made.stateTotalTime = phase == Phase::Result ? 14 : secondsLeft;
    // The length of the history tells the rounds apart: betting with 5 results is followed by its
    // own result with 6, while a result with 7 belongs to a later round.
    made.history.resize(std::size_t(results), {.winner = CardAreas::Banker});
    // A deal is added in a result alone; records of the other phases go without one.
    if (phase == Phase::Result) made.deal = CardDeal{{0, 1}, {2, 3}, {.winner = CardAreas::Banker}};
    return made;
  }
};

// Feeds short sequences of records to the round and compares the state, the plate and the number
// of open windows. The same record can lead to different ends by its source: a result with 6 after
// betting with 5 is held when pushed (GET_CHECK), but shown at once when a sync brings it (CHECK).
TEST_P(CardGameTest, ARecordLeadsOnByStateAndSource) {
  struct Step {
    Source source;
    Phase phase;
    int results, secondsLeft = 30;
  };
  struct Case {
    const char* what;
    std::vector<Step> steps;
    State state;
    Plate plate;
    // Windows open at the end. The cases that expect one are syncs that reveal a result too late
    // to show, or a round or shoe that has moved on.
    int alerts = 0;
  };
  using enum Source;
  using enum Phase;
  // With 10 seconds left an entry may bet at once; the case below with 21 left is still told to
  // wait, though its state is BET too.
  const Step open{Entry, Betting, 5, 10}, waiting{Entry, Result, 5};
  const std::vector<Case> cases{
      {"entry while betting is open", {open}, State::BET, Plate::BET},
      {"entry before it opens", {{Entry, Betting, 5, 21}}, State::BET, Plate::WAIT_NEXT_ROUND},
      {"entry in a result", {waiting}, State::CHECK, Plate::WAIT_NEXT_ROUND},
      {"entry in a shuffle", {{Entry, Shuffle, 0}}, State::SHUFFLE, Plate::WAIT_SHUFFLE},
      {"a new round is dealt", {waiting, {Push, Betting, 5}}, State::BET, Plate::EMPTY},
      {"a repeated push", {open, {Push, Betting, 5}}, State::BET, Plate::BET},
      {"a sync with nothing new", {open, {Sync, Betting, 5}}, State::BET, Plate::BET},
      {"an early result is held", {open, {Push, Result, 6}}, State::GET_CHECK, Plate::BET},
      {"a sync's result is shown at once", {open, {Sync, Result, 6}}, State::CHECK, Plate::EMPTY},
      {"but not without the time", {open, {Sync, Result, 6, 14}}, State::CHECK, Plate::WAIT_NEXT_ROUND, 1},
      {"nor that of a later round", {open, {Sync, Result, 7}}, State::CHECK, Plate::WAIT_NEXT_ROUND, 1},
      {"a sync into later betting", {open, {Sync, Betting, 7, 10}}, State::BET, Plate::BET, 1},
      {"a sync into the shuffle", {open, {Sync, Shuffle, 0}}, State::SHUFFLE, Plate::WAIT_SHUFFLE, 1},
      {"a pushed shuffle", {waiting, {Push, Shuffle, 0}}, State::SHUFFLE, Plate::WAIT_SHUFFLE},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.what);
    // Both resets keep a case from inheriting the round or the windows of the one before.
    round().reset();
    WindowManager::Reset();
    for (const Step& step : one.steps) {
      // No time passes between the steps, so the checks see what the calls themselves did, and a
      // held result is still held.
      round().setBaccaratState(record(step.phase, step.results, step.secondsLeft), step.source);
    }
    EXPECT_EQ(round().getBaccaratState(), one.state);
    EXPECT_EQ(scene().table().labelState(), one.plate);
    EXPECT_EQ(WindowManager::count(), one.alerts);
    // The chips have to be on view exactly when the plate invites to bet.
    EXPECT_EQ(shown("chips") != nullptr, one.plate == Plate::BET);
  }
}

TEST_P(CardGameTest, AHeldResultFollowsTheCloseANewRoundEndsItsShowAndABrokenOneIsMissed) {
  // Keeps the service's own rounds from mixing with the records made by hand below.
  order("silence", {{"route", "ROUNDINFO"}, {"times", 0}});
  round().setBaccaratState(record(Phase::Betting, 5, 2), Source::Entry);
  // The result comes with 2 seconds of betting left. After 1 second it must still be hidden, and
  // it appears once the close has passed.
  round().setBaccaratState(record(Phase::Result, 6), Source::Push);
  pass(1);
  EXPECT_FALSE(shown("score"));
  await([&] { return shown("score"); }, 6);

  // Betting with the same 6 results is the round after the one on show, so the score has to go at
  // once, without waiting for the show to end.
  round().setBaccaratState(record(Phase::Betting, 6, 10), Source::Sync);
  EXPECT_FALSE(shown("score"));
  scene().controls().onClickTableBet(CardAreas::Tie);
  // Five of the ten betting seconds go by. The chip just laid and the open plate must survive
  // them, so nothing left over from the ended show may clear the new round.
  pass(5);
  EXPECT_TRUE(shown("own"));
  EXPECT_EQ(scene().table().labelState(), Plate::BET);

  dropMessages();
  CardRecord broken = record(Phase::Result, 7);
  // A result without its deal cannot be shown. The player gets the reconnect message, and neither
  // a score nor his own stake stays on the table.
  broken.deal.reset();
  round().setBaccaratState(broken, Source::Push);
  await([&] { return message() == cardTexts().message("reconnect_msg"); }, 8);
  EXPECT_FALSE(shown("score") || shown("own"));
}

// The cases break several rules at once, so the message tells which check came first. 4500 + 1000
// passes the maximum of 5000 and is refused for that, although the gold is 0 as well.
TEST_P(CardGameTest, AChipIsCheckedForTheMaximumThenTheOtherSideThenTheGold) {
  awaitOpening();
  struct Case {
    Amount onPlayer, onBanker;
    double gold;
    std::string refusal;
  };
  const TextTable texts = cardTexts();
  session().slip.chooseChip(4);  // 1,000, put on the banker
  // The gold must cover the whole slip, not just the new chip: 10 + 1000 needs 1010, so 1009 is
  // refused and 1010 is enough.
  for (const Case& one : {Case{0, 4500, 0, texts.format("betError202_format", 5000)},
                          Case{10, 0, 0, texts.message("betRuleError_msg")},
                          Case{0, 10, 1009, texts.message("betError203_msg")}, Case{0, 10, 1010, ""}}) {
    dropMessages();
    session().slip.place({{CardAreas::Player, one.onPlayer}, {CardAreas::Banker, one.onBanker}}, 5000);
    session().player.gold = one.gold;
    scene().controls().onClickTableBet(CardAreas::Banker);
    EXPECT_EQ(message(), one.refusal);
    // A refused chip leaves the stake as it was; the accepted one makes it 10 + 1000 = 1010.
    EXPECT_EQ(session().slip.amount(CardAreas::Banker), one.onBanker + (one.refusal.empty() ? 1000 : 0));
  }

  // Under these limits a chip of 1000 breaks the banker's maximum of 500 while the player's side
  // holds 10. Both rules are broken, and the maximum has to be the one reported.
  session().slip.setLimits(
      {.chips = {1000}, .areas = {{10, 50}, {10, 500}, {10, 500}}, .minTotal = 10, .maxTotal = 550});
  session().slip.chooseChip(0);
  session().slip.place({{CardAreas::Player, 10}}, 5000);
  scene().controls().onClickTableBet(CardAreas::Banker);
  EXPECT_EQ(message(), texts.format("betError202_format", 500)) << "though it is the other side, too";

  dropMessages();
  session().slip.place({{CardAreas::Banker, 500}}, 5000);
  // The stake of 500 was affordable when laid. Confirming has to check the gold again, or 500
  // would be sent with 499 in hand.
  session().player.gold = 499;  // the rest is in the safe by now
  scene().controls().onClickBetOkEvent();
  closeMessage(texts.message("betError203_msg"));

  // An empty slip falls short of the minimum total of 10 set above, and with no bet taken so far
  // there is nothing to repeat.
  session().slip.clear();
  scene().controls().onClickBetOkEvent();
  closeMessage(texts.format("betError201_format", 10));
  scene().controls().onClickBetAgain();
  closeMessage(texts.message("firstReBetError_msg"));
  EXPECT_FALSE(isPlaying());
  // The refusals come from the client itself: no bet request has reached the service.
  EXPECT_EQ(seen(routes().betTable), 0);
}

// One round push is withheld while a bet runs. The client has to fetch the result by a single
// sync, with no message to the player, and the payment has to come out as if the push had arrived.
TEST_P(CardGameTest, AWithheldResultBringsOneSyncAndIsShownAndPaid) {
  awaitOpening();
  bet(CardAreas::Player);
  next("player");
  order("silence", {{"route", "ROUNDINFO"}});
  // Taken before the result, so the counts below cover this round alone.
  const int reports = seen(routes().betFinish);
  tap("info_btn");
  pass(1);
  tap("close_btn");
  pass(1);
  // Opening and closing a window must not enable the top bar again while the bet is running.
  EXPECT_FALSE(topUI().topIsEnabled());

  await([&] { return shown("score"); });
  // The score is up before the win is added: 50,000 less the stake of 100. The end of the round
  // brings it to 50,100.
  EXPECT_EQ(topUI().gold_value(), 49900);
  awaitRoundEnd();
  expectGold(50100);
  EXPECT_EQ(seen(routes().betFinish), reports + 1);
  awaitOpening();
  EXPECT_EQ(seen(routes().syncRoundInfo), 1);
  // One report belongs to the end of the round; a game with `reportsAtBetting` sends another when
  // betting opens again.
  EXPECT_EQ(seen(routes().betFinish), reports + (session().game.reportsAtBetting ? 2 : 1));
  EXPECT_EQ(WindowManager::count(), 0);
}

TEST_P(CardGameTest, GoldThatArrivesWhileAWinRollsInIsAddedToIt) {
  awaitOpening();
  bet(CardAreas::Player);
  next("player");
  await([&] { return topUI().isRolling(); });
  // Sent in the middle of the roll, so the roll's target is out of date when it ends: 50,000 + 100
  // won + 700 sent must give 50,800.
  practice.order(R"({"do": "transfer", "gold": 700})");
  awaitRoundEnd();
  expectGold(50800);
}

TEST_P(CardGameTest, WhileAResultIsLateTheTableStaysShutAndAsksEveryFewSeconds) {
  awaitOpening();
  const CardRecord open = record(Phase::Betting, 5, 1);
  order("silence", {{"route", "ROUNDINFO"}, {"times", 0}});
  round().reset();
  round().setBaccaratState(open, Source::Entry);
  await([&] { return round().getBaccaratState() == State::WAIT_CHECK; }, 5);
  const int syncs = seen(routes().syncRoundInfo);
  // Answers the syncs with the betting record that has already run out. Its history has no new
  // result, so it must neither reopen the table nor stop the asking.
  session().onCheckNowStateCallBack = [&](int, const JSON&) { round().setBaccaratState(open, Source::Sync); };
  for (int second = 0; second < 20; ++second) {
    pass(1);
    EXPECT_EQ(round().getBaccaratState(), State::WAIT_CHECK);
    EXPECT_FALSE(shown("chips"));
  }
  // Three to five syncs in 20 seconds, which is about one in five seconds.
  EXPECT_NEAR(seen(routes().syncRoundInfo) - syncs, 4, 1);
}

// The player can sit at table C without the right to bet. The level reaches him while seated, and
// the chips have to appear without his sitting down anew.
TEST_P(CardGameTest, WhoBuysTheLevelForATableMayBetThere) {
  scene().exitTable();
  await([&] { return !session().player.isAtTable(); });
  sitDown("C");
  EXPECT_FALSE(session().checkPlayerCanBet());
  practice.order(R"({"do": "player", "vip": 1})");
  await([&] { return shown("chips"); }, 60);
  session().slip.chooseChip(2);  // 1,000
  scene().controls().onClickTableBet(CardAreas::Player);
  scene().controls().onClickBetOkEvent();
  await([&] { return round().getBetState() == BetState::HAVEBET; }, 2);
  expectGold(49000);
}

// A sync during the result brings nothing new. The next push is then withheld, so betting can open
// again in time only if that sync did not switch off the watch for a late record.
TEST_P(CardGameTest, ASyncWithNothingNewLeavesTheWatchOn) {
  awaitOpening();
  await([&] { return shown("score"); });
  ASSERT_TRUE(session().sync());
  pass(0.5);
  order("silence", {{"route", "ROUNDINFO"}});
  await([&] { return round().checkNowCanBet(); }, 35);
}

// The connection is gone for 110 seconds while a bet runs. Two messages are expected in this order
// and none after them, and the window then names the winner of the round he bet on, not of a later
// one.
TEST_P(CardGameTest, AwayForTwoRoundsThePlayerIsToldOnceAndSeesHisRound) {
  awaitOpening();
  bet(CardAreas::Player);
  next("player");
  engine.device().setNetwork(false);
  order("cut");
  pass(110);
  engine.device().setNetwork(true);
  closeMessage(text("noNetWork_msg"));
  closeMessage(cardTexts().message("reconnect_msg"));
  EXPECT_EQ(WindowManager::count(), 0);
  EXPECT_THAT(textOf("winner_lab"), testing::HasSubstr(cardAreaName(scene().node(), CardAreas::Player)));
  expectGold(50100);

  tap("close_btn");
  pass(1);
  global().navigation.PreviousEvent();
  await([&] { return shown("table_A"); }, 2);
}

// The server has freed his seat already, and refuses whatever he asks about the table.
TEST_P(CardGameTest, WhoLeavesTheTableOfASlowServerSeesTheListWhateverHeDoesMeanwhile) {
  // Leaves a sync and an exit unanswered together. What happens in between, a report and a loss of
  // focus, falls into the wait for the exit and must not bring up a message.
  order("late", {{"route", routes().syncRoundInfo}, {"seconds", 1}});
  order("late", {{"route", routes().exitTable}, {"seconds", 8}});
  ASSERT_TRUE(session().sync());
  global().navigation.PreviousEvent();
  pass(2);
  EXPECT_FALSE(session().betFinish());
  engine.setFocus(false);
  pass(1);
  engine.setFocus(true);
  await([&] { return shown("table_A"); }, 10);
  EXPECT_EQ(message(), "");
  // Sitting down again shows that the slow exit left the client able to enter a table.
  sitDown("A");
}

TEST_P(CardGameTest, HomeLeadsOutOfTheGameThoughTheWayToTheListIsStillOpen) {
  order("late", {{"route", routes().syncRoundInfo}, {"seconds", 1}});
  // The delay covers two exits, so one sent on the way home would be as slow as the first. Home is
  // pressed after 2 of the 3 seconds, before the first reply is in.
  order("late", {{"route", routes().exitTable}, {"seconds", 3}, {"times", 2}});
  ASSERT_TRUE(session().sync());
  ASSERT_TRUE(scene().exitTable());
  pass(2);
  global().navigation.HomeEvent();
  awaitScene(SceneConfig::LOBBY);
  EXPECT_EQ(topUI().gold_value(), 50000);
}

TEST_P(CardGameTest, ABetWhoseReplyComesAfterTheCountdownStandsIsPaidAndIsStored) {
  awaitOpening();
  next("banker");
  await([&] { return textOf("counter_lab") == "r0"; });
  // Sent at the end of the countdown, the bet is answered 1.3 seconds later, when betting has
  // closed. It must then go straight to WAIT_CHECK and count as placed.
  order("late", {{"route", routes().betTable}, {"seconds", 1.3}});
  confirm(CardAreas::Banker);
  await([&] { return round().getBetState() != BetState::IDLE; });
  EXPECT_EQ(round().getBetState(), BetState::WAIT_CHECK);
  EXPECT_TRUE(shown("own"));
  awaitRoundEnd();
  // A winning banker stake of 100 brings 95 in the game that uses the full set of areas, and 100
  // in the other.
  expectGold(session().reader.game.areas == CardAreas::Count ? 50095 : 50100);
  EXPECT_EQ(engine.settings().text(session().game.lastBetKey),
            R"({"banker":100,"player":0,"bankerPairs":0,"playerPairs":0,"tie":0})");
}

TEST_P(CardGameTest, ABetWhoseReplyComesInTheNextRoundIsTheOneToRepeat) {
  awaitOpening();
  bet(CardAreas::Player);
  awaitOpening();
  order("late", {{"route", routes().betTable}, {"seconds", 50}});
  confirm(CardAreas::Banker);
  // From here on this number hides the fixture's round(), which can't be called further down in
  // this test.
  const int round = session().slip.roundsOver();
  await([&] { return session().betsTaken == 2; });
  // Makes sure that the reply really crossed into a later round; otherwise the check below would
  // prove nothing about late replies.
  ASSERT_GT(session().slip.roundsOver(), round);
  EXPECT_EQ(stakeOn(session().slip.last(), CardAreas::Banker), 100);
}

TEST_P(CardGameTest, AMissedRoundIsToldOnceAndThatOfALaterShoeToo) {
  CardLastInfo info{.roundNO = 3, .totalWin = 0, .deal = CardDeal{{0, 1}, {2, 3}, {.winner = CardAreas::Banker}}};
  // Closes the window again after looking, so a later call can't mistake an old window for a new
  // one.
  const auto isTold = [&] {
    scene().showLastInfo(info);
    const bool isOpen = scene().windows().window<CardLastRound>()->isShowing();
    scene().windows().closeAllWindow();
    return isOpen;
  };
  EXPECT_TRUE(isTold());
  EXPECT_FALSE(isTold());
  // The round number stays 3 and just the cards differ, as in another shoe. The number alone must
  // not decide whether the player has been told.
  info.deal->banker = {2, 4};
  EXPECT_TRUE(isTold());
}

TEST_P(CardGameTest, ALoginDuringTheSameBettingFindsTheBetAndTakesNoSecond) {
  awaitOpening();
  bet(CardAreas::Player);
  next("player");
  global().doubleLogin();
  closeMessage(text("doubleLogin_msg"));
  awaitScene(SceneConfig::AUTH);
  awaitScene(GetParam().gameID);
  pass(0.5);

  // The second login has to be through while the same betting still runs, or the checks that
  // follow would look at another round.
  ASSERT_EQ(round().getBaccaratState(), State::BET);
  EXPECT_THAT(textOf("myGold_lab"), testing::StartsWith("100"));
  EXPECT_THAT(textOf("totalBet_lab"), testing::StartsWith("100"));
  EXPECT_TRUE(isPlaying());
  // Tries a second bet on top of the one found again. The count of 1 below shows that it was never
  // sent.
  confirm(CardAreas::Tie);
  awaitRoundEnd();
  EXPECT_EQ(seen(routes().betTable), 1);
  expectGold(50100);
}

TEST_P(CardGameTest, SentAwayInAResultNothingOfThatTableFollowsToTheNext) {
  awaitOpening();
  bet(CardAreas::Player);
  next("player");
  await([&] { return round().getBaccaratState() == State::CHECK; });
  order("unseat");
  await([&] { return shown("table_B"); });
  const int reports = seen(routes().betFinish);
  // Long enough for a forgotten watch to ask for a sync or for a late report to go out; neither
  // count may move. The win is credited all the same.
  pass(40);
  EXPECT_EQ(seen(routes().syncRoundInfo), 0);
  EXPECT_EQ(seen(routes().betFinish), reports);
  expectGold(50100);

  sitDown("B");
  EXPECT_FALSE(shown("own") || shown("score") || shown("winner_lab") || isPlaying());
  // The road has to be drawn from the history of table B, with no beads left from table A.
  EXPECT_EQ(shown("recordUI")->getInDescendants<BeadPlate>()->beads(), session().cardTable()->history);
  awaitOpening();
  const double opened = engine.clock().realTime();
  await([&] { return !round().checkNowCanBet(); });
  // Measures the whole betting time at B. A timer surviving from table A would close it early.
  EXPECT_NEAR(engine.clock().realTime() - opened, session().reader.game.areas == CardAreas::Count ? 21 : 16, 0.1);
}

INSTANTIATE_TEST_SUITE_P(Games, CardGameTest, testing::Values(baccaratGame, dragonTigerGame),
                         testing::PrintToStringParamName());

using BaccaratTest = CardTableTest;

TEST_F(BaccaratTest, WishesBringTheirCardsAndBothPairsArePaid) {
  enter(baccaratGame);
  sitDown("A");
  // Cards are counted from 0, so `card_2` is the third card of a hand.
  const auto hasThird = [&](const char* hand) { return shown(hand)->findDescendant("card_2")->isShown(); };
  for (const auto& [wish, player, banker] :
       {std::tuple{"playerThird", true, false}, {"bankerThird", false, true}, {"bothThird", true, true}}) {
    awaitOpening();
    next(wish);
    await([&] { return shown("ribbon"); });
    EXPECT_EQ(std::pair(hasThird("playerHand"), hasThird("bankerHand")), std::pair(player, banker)) << wish;
  }
  awaitOpening();
  next("pairs");
  // Adds 10 on one pair to the 100 that bet() lays on the other, and both go out together. At 11
  // to 1 the win is 11 × 110 = 1210.
  scene().controls().onClickTableBet(CardAreas::PlayerPairs);  // 10
  bet(CardAreas::BankerPairs);
  awaitRoundEnd();
  EXPECT_EQ(topUI().gold_value(), 50000 + 11 * 110);
}

}  // namespace
