/*
 * Plays whole rounds at a table against the practice game and compares what the player sees with
 * the ledger kept there. A test usually fixes the outcome with next(), lays chips with tap(), and
 * moves on with pass() for a set time or await() for a condition. Orders such as "late", "silence"
 * and "unseat" disturb the exchange of messages, mostly just before the step they are meant to
 * hit. The tests begin with betting just opened, and those that play several rounds have to get
 * back to that point before the next chip.
 */
#include "tests/table_games/party_animal/party_test.h"

#include "table_games/kit/table_texts.h"
#include "table_games/kit/table_windows.h"
#include "table_games/party_animal/table/pa_show.h"
#include "table_games/party_animal/table/pa_tickets.h"
#include "table_games/party_animal/table/pa_wheel.h"
#include "table_games/party_animal/ui/pa_pay_table.h"

namespace {

constexpr const char* finished = "ririvaRuzov.tableHandler.performanceFinished";
constexpr const char* entry = "ririvaRuzov.tableHandler.entryTable";

TEST_F(PartyTest, EachOutcomeIsShownToItsEndBeforeTheNextRound) {
  struct Case {
    const char* outcome;
    int colour, cell;  // of the last prize
    int onBoard;       // areas and multiplier
  };
  const Case cases[] = {{"plain 1 2", 1, 2, 2},        {"double 0 3", 0, 3, 3},  {"betDouble 2 0", 2, 0, 3},
                        {"threeDragons 0 1", 2, 1, 4}, {"fourWinds 1", 1, 3, 5}, {"grandSlam", 2, 3, 5}};
  for (const Case& one : cases) {
    SCOPED_TRACE(one.outcome);
    next(one.outcome);
    // The bet lies on the area of the last prize, so each of the outcomes wins and the gold has to
    // rise.
    tap(joined("area_", pa::areaOf(one.colour, one.cell)).c_str());
    pass(2);
    // Read after the stake has had time to leave the bar, so that a later rise can only be the
    // win.
    const double before = topUI().gold_value();
    // seen() goes on counting over all rounds, so only a rise above this number belongs to the
    // current one.
    const int reports = seen(finished);
    await([&] { return shown("start_lab"); });
    EXPECT_EQ(topUI().gold_value(), before) << "the top bar must not give the result away";
    // The next betting ends the wait as well, so a report that does not come cannot hold it up.
    // The prize must still be on show at that moment.
    await([&] { return seen(finished) > reports || isOpen(); });
    ASSERT_TRUE(shown("prize"));
    EXPECT_EQ(std::ranges::count_if(shown("prize")->children(), &Node::isShown), one.onBoard);

    const paWheel& wheel = part<paWheel>();
    EXPECT_EQ(part<paTicketColorController>().ReturnColor(wheel.ticketUnderArrow()), one.colour);
    EXPECT_EQ(wheel.itemUnderArrow(), pa::itemOfCell(one.cell));
    EXPECT_EQ(wheel.rollType(), part<paTableModelManager>().gameData().targetRollType);
    EXPECT_GT(topUI().gold_value(), before);
    EXPECT_EQ(topUI().gold_value(), ledger());
    awaitBetting();
  }
}

// The 900 gold do not pay for a chip_3, which is worth 1'000, so the tap on the area leads to the
// offer. The order runs before the table is entered, because the base class takes it first.
struct PoorPartyTest : PartyTest {
  PoorPartyTest() : PartyTest({R"({"do": "player", "gold": 900})"}) {}
};

TEST_F(PoorPartyTest, AChipWithoutGoldOpensTheOfferAndThePurchaseLandsAtTheTable) {
  practice.order(R"({"do": "offers"})");
  practice.order(R"({"do": "newGift"})");
  // The pause comes before each tap and gives the window that the last tap opened time to appear.
  for (const char* button : {"chip_3", "area_0", "buy_comeback", "confirm_btn"}) pass(0.8), tap(button);
  pass(1);
  practice.order(R"({"do": "pay"})");
  pass(2);
  EXPECT_GT(ledger(), 900);
  EXPECT_EQ(topUI().gold_value(), ledger());
}

TEST_F(PartyTest, TheOwnBetsStayInSightDuringTheShowAndTheWinnerIsLit) {
  next("plain 1 2");
  for (const char* area : {"area_0", "area_6", "area_6"}) tap(area);
  await([&] { return shown("stakeRow"); });
  EXPECT_TRUE(holdsText(*shown("stakeRow"), "10") && holdsText(*shown("stakeRow"), "20"));
  // The light must still be off when the row appears, or the wait for it below would prove
  // nothing.
  EXPECT_FALSE(shownNode("stake_6/light"));
  await([&] { return shownNode("stake_6/light"); });
  await([&] { return shown("prize"); });
  // The payout is read from the pay table on show instead of being written here, so the expected
  // text follows whatever this round pays.
  const std::string payout = std::to_string(part<paTablePayTableUI>().payOutAry().of(6));
  EXPECT_TRUE(holdsText(*shown("prize"), "20 x " + payout));
  awaitBetting();
  EXPECT_FALSE(shown("stakeRow"));
}

TEST_F(PartyTest, AGrandSlamLightsEveryAnimal) {
  next("grandSlam");
  const double before = ledger();
  for (const char* area : {"area_0", "area_6"}) tap(area);
  await([&] { return shown("stakeRow"); });
  // Waiting for either light and then asking for both shows that they go on together.
  await([&] { return shownNode("stake_0/light") || shownNode("stake_6/light"); });
  EXPECT_TRUE(shownNode("stake_0/light") && shownNode("stake_6/light"));
  const pa::Grid& payouts = part<paTablePayTableUI>().payOutAry();
  // Two chips of 10 cost 20, and each brings back 10 times its payout. Payouts of 8 and 5 would
  // give 130, a gain of 110.
  EXPECT_EQ(ledger(), before - 20 + 10.0 * static_cast<double>(payouts.of(0) + payouts.of(6)));
}

struct ForestTest : PartyTest {
  ForestTest() : PartyTest({R"({"do": "player", "vip": 1})"}, "partyRoom_1") {}
};

TEST_F(ForestTest, BettingOpensHoweverLongItLasts) {
  EXPECT_TRUE(holdsText(*shownNode("counter"), "b6") || holdsText(*shownNode("counter"), "b7"));
}

TEST_F(PartyTest, QuickChipsUpToTheMaximumAndOneInTheLastSecondAllCount) {
  const double gold = ledger();
  tap("chip_3");
  // Ten chips of 1'000 land on area 4 and nine on area 0, in turn, which makes 19'000 and leaves
  // room for one more.
  for (int chip = 0; chip < 19; ++chip) {
    tap(chip % 2 ? "area_0" : "area_4");
    pass(0.15);
  }
  await([&] { return holdsText(*shownNode("counter"), "r1") && !holdsText(*shownNode("counter"), "r0"); });
  pass(0.8);
  tap("area_1");
  // The first chip on area 1 fills the 20'000, and this one is too many. It must neither count nor
  // open an alert.
  tap("area_1");
  pass(1.2);
  EXPECT_EQ(session().slip.acceptedTotal(), 20'000);
  EXPECT_EQ(ledger(), gold - 20'000);
  EXPECT_EQ(topUI().gold_value(), ledger());
  EXPECT_FALSE(shown("alertWindow"));
}

TEST_F(PartyTest, ABettingPushInMidShowLeavesACleanTableThatOpens) {
  next("fourWinds 0");
  await([&] { return shown("specialCard"); });
  const std::int64_t now = session().timestamp();
  // A betting record made by hand cuts into the show. It lasts 20 seconds, so the 17 that pass
  // below stay within its betting and no new show can blur the checks.
  session().onPartyState({{"state", 0}, {"time", now}, {"expire", now + 20}, {"stateDelayTime", 2}});
  pass(2);
  EXPECT_TRUE(isOpen());
  const int reports = seen(finished);
  pass(15);
  for (const char* left : {"specialCard", "fourWindController", "prize"}) EXPECT_FALSE(shown(left)) << left;
  // This show was cut off before its prize board, so no report may follow, unlike in the next
  // test, where the board was seen.
  EXPECT_EQ(seen(finished), reports);
}

TEST_F(PartyTest, ARoundWhoseBoardWasSeenIsReportedThoughTheNextBettingCutsItOff) {
  for (const char* bet : {"area_5", "area_0"}) {  // the second wins, and its sum is still rolling
    SCOPED_TRACE(bet);
    next("plain 0 0");
    tap(bet);
    await([&] { return shown("prize"); });
    // Long enough for the board to count as seen, yet short enough that the win on area 0 is still
    // rolling.
    pass(1.5);
    const int reports = seen(finished);
    const std::int64_t now = session().timestamp();
    session().onPartyState({{"state", 0}, {"time", now}, {"expire", now + 20}, {"stateDelayTime", 2}});
    pass(4);
    EXPECT_EQ(seen(finished), reports + 1);
    // The betting that was pushed in is still open, so awaitBetting() alone would return at once
    // and the next pass would start in the wrong round.
    await([&] { return !isOpen(); });
    awaitBetting();
  }
}

TEST_F(PartyTest, ABettingPushThatComesTwiceTakesNoChipsAway) {
  tap("area_0");
  const std::int64_t now = session().timestamp();
  // The expiry is that of the running round, which makes this a repeat of it and not a new round.
  session().onPartyState({{"state", 0}, {"time", now}, {"expire", session().watch.round()}, {"stateDelayTime", 2}});
  EXPECT_TRUE(isOpen());
  pass(2);
  EXPECT_EQ(session().slip.acceptedTotal(), 10);
}

TEST_F(PartyTest, AWinWithoutFocusStillArrives) {
  next("plain 0 0");
  tap("area_0");
  pass(2);
  const double before = ledger();
  engine.setFocus(false);
  await([&] { return ledger() > before; });
  // The top bar gets time to follow the ledger, although the game has no focus.
  pass(2);
  EXPECT_FALSE(shown("start_lab"));
  EXPECT_EQ(topUI().gold_value(), ledger());
}

TEST_F(PartyTest, AnAutoBetThatPassesASyncOnItsWayIsMadeOnce) {
  tap("area_0");
  tap("auto_btn");
  await([&] { return !isOpen(); });
  // An empty slip and an idle table mark the gap between two rounds, before the auto bet of the
  // next one is laid.
  await([&] { return session().slip.total() == 0 && session().state == TableSession::State::Idle; });
  const double gold = ledger();
  order("late", {{"route", entry}, {"seconds", 3}});
  order("late", {{"route", "ririvaRuzov.tableHandler.bet"}, {"seconds", 3}});
  // The sync is asked for while its own reply and that to the bet are both set to come 3 seconds
  // late. Were the auto bet made twice, 20 would be gone instead of 10.
  ASSERT_TRUE(session().sync());
  pass(10);
  EXPECT_EQ(ledger(), gold - 10);
  EXPECT_EQ(session().slip.total(), 10);
  EXPECT_EQ(topUI().gold_value(), ledger());
}

TEST_F(PartyTest, GlancesAwayFromTheGameDoNotRaiseAnAutoBet) {
  for (const char* name : {"chip_2", "area_0", "auto_btn"}) tap(name);
  order("late", {{"route", entry}, {"seconds", 1.5}, {"times", 0}});
  const double gold = ledger();
  for (int round = 0; round < 4; ++round) next("plain 1 2");  // loses
  Amount most = 0;
  const auto glanceAway = [&] {
    // The focus is away for the first 0.3 of every 2 seconds, so the glances fall at many points
    // of the rounds.
    engine.setFocus(std::fmod(engine.clock().realTime(), 2) > 0.3);
    // The highest total is kept because a raised bet might be on the slip only for a while. One
    // chip_2 is 100, and four lost rounds make the 400 that end the wait.
    most = std::max(most, session().slip.total());
    return ledger() <= gold - 400;
  };
  await(glanceAway, 200);
  EXPECT_EQ(most, 100);
}

TEST_F(PartyTest, ACancelIsNotUndoneByTheLateReplyToABetOrASync) {
  const double gold = ledger();
  for (const std::string late : {"ririvaRuzov.tableHandler.bet", entry}) {
    SCOPED_TRACE(late);
    order("late", {{"route", late}, {"seconds", 2}});
    tap("area_0");
    // Once the ledger has fallen the bet is booked, while its reply may still be on the way. Only
    // then does the cancel cross with it.
    await([&] { return ledger() < gold; });
    if (late == entry) ASSERT_TRUE(session().syncRoundInfo(true));
    tap("cancel_btn");
    // Longer than the 2 seconds of delay, so the late reply has come in before the checks.
    pass(3);
    EXPECT_EQ(ledger(), gold);
    EXPECT_EQ(topUI().gold_value(), gold);
    EXPECT_FALSE(shownNode("area_0/frame") || isPlaying());
  }
}

// The reply to the cancel comes before the next chips go out, and after the reply to them.
TEST_F(PartyTest, ChipsThatAreLaidAfterACancelStay) {
  const double gold = ledger();
  for (const double late : {0.5, 4.0}) {
    SCOPED_TRACE(late);
    tap("area_0");
    pass(2);
    order("late", {{"route", "ririvaRuzov.tableHandler.cancelBetted"}, {"seconds", late}});
    for (const char* name : {"area_1", "cancel_btn", "area_2", "area_2"}) tap(name);
    // The cancel clears the area at once, without waiting for its reply.
    EXPECT_FALSE(shownNode("area_1/frame"));
    pass(late + 2);
    EXPECT_EQ(session().slip.total(), 20);
    EXPECT_EQ(session().slip.amount(2), 20);
    EXPECT_EQ(ledger(), gold - 20);
    EXPECT_EQ(topUI().gold_value(), ledger());
    // Gives the last 20 back, so that the second delay starts from the same gold, which is read
    // only once.
    tap("cancel_btn");
    pass(2);
    EXPECT_EQ(topUI().gold_value(), gold);
  }
}

TEST_F(PartyTest, AMissedRoundIsToldOnceAndItsBetIsTheOneToRepeat) {
  next("plain 0 0");
  tap("area_0");
  pass(2);
  const double before = ledger();
  // With the pushes silenced and the watch at rest, nothing tells the table of the result until
  // the sync below asks.
  order("silence", {{"route", "PARTY_STATE"}, {"times", 2}});
  session().watch.rest();  // as if the app slept
  pass(52);
  ASSERT_TRUE(session().sync());
  await([&] { return part<LastRoundWindow>().isShowing(); }, 2);
  EXPECT_TRUE(holdsText(*shownNode("win_lab"), formatNumber(ledger() - before, "N0")));
  EXPECT_EQ(topUI().gold_value(), ledger());
  pass(1);
  part<TableWindows>().closeAllWindow();
  press("lastBet_btn");
  pass(2);
  EXPECT_EQ(session().slip.acceptedTotal(), 10);

  // A second sync must not open the window again for a round that has been told.
  ASSERT_TRUE(session().sync());
  pass(1);
  EXPECT_EQ(part<TableWindows>().returnTableUiOpenCount(), 0);
}

TEST_F(PartyTest, EachRoundWhoseShowWasMissedIsToldThoughTheyAreAlike) {
  for (int round = 0; round < 2; ++round) {
    SCOPED_TRACE(round);
    // Outcome and bet are the same both times, so the rounds cannot be told apart by their
    // results.
    next("plain 1 2");
    tap("area_0");
    await([&] { return !isOpen(); });
    pass(5);
    // The focus is lost 5 seconds after the betting has closed, in the middle of the show, and
    // returns 2 seconds later.
    engine.setFocus(false);
    pass(2);
    engine.setFocus(true);
    pass(2);
    EXPECT_TRUE(part<LastRoundWindow>().isShowing());
    part<TableWindows>().closeAllWindow();
    awaitBetting();
    pass(1);
  }
}

TEST_F(PartyTest, HomeLeadsToTheLobbyThoughHeIsSentAwayMeanwhile) {
  order("late", {{"route", "ririvaRuzov.tableHandler.exitTable"}, {"seconds", 3}});
  global().navigation.HomeEvent();
  pass(1);
  order("push", {{"route", "KICKED_TABLE"}, {"body", JSON()}});
  awaitScene(SceneConfig::LOBBY);
}

// The exit that home has asked for waits for another answer, and by then there is no table to leave.
TEST_F(PartyTest, HomeLeadsToTheLobbyThoughHeIsSentAwayBeforeTheExitGoesOut) {
  order("late", {{"route", "ririvaRuzov.tableHandler.getHistories"}, {"seconds", 3}});
  session().getHistories("", "0", [](const JSON&) {});
  global().navigation.HomeEvent();
  pass(1);
  order("unseat");
  awaitScene(SceneConfig::LOBBY);
  EXPECT_EQ(message(), tableTexts().message("leavePush_msg"));
  press("ok_btn");
  // He has left the table, so the bar is compared with the wallet.
  EXPECT_EQ(topUI().gold_value(), ledger("wallet"));
}

TEST_F(PartyTest, AnotherSeatIsNoMoreAskedForOnceHeLeaves) {
  order("late", {{"route", "ririvaRuzov.tableHandler.exitTable"}, {"seconds", 2}});
  global().navigation.PreviousEvent();
  for (int seat = 0; seat < 8; ++seat) session().changeSeat(seat);
  awaitShown("table_0", 4);
  EXPECT_EQ(message(), "");
}

TEST_F(PartyTest, WhoGoesOnToTheLobbyWhileTheLineIsAwayGetsThere) {
  global().navigation.PreviousEvent();
  awaitShown("table_0");
  order("cut", {{"route", "ririvaRuzov.gameHandler.exitGame"}, {"seconds", 4}});
  // The line is cut for 4 seconds at the exit and the second step back comes 2 seconds after the
  // first, so asking again must not spoil the way out.
  for (int i = 0; i < 2; ++i) global().navigation.PreviousEvent(), pass(2);
  awaitScene(SceneConfig::LOBBY);
}

TEST_F(PartyTest, ALoginFindsRoomTableAndBetsAndMoreMayBeAdded) {
  const double gold = ledger();
  tap("area_0");
  pass(2);
  global().doubleLogin();
  press("ok_btn");
  awaitScene(SceneConfig::AUTH);
  awaitScene("8003");
  pass(1);
  EXPECT_TRUE(shownNode("area_0/frame") && isPlaying());
  tap("area_1");
  pass(2);
  // The 10 from before the login and the 10 added after it count together.
  EXPECT_EQ(session().slip.acceptedTotal(), 20);
  EXPECT_EQ(ledger(), gold - 20);
  EXPECT_EQ(topUI().gold_value(), ledger());
}

TEST_F(PartyTest, AWrongClockIsSetAndTheRoundGoesOn) {
  tap("area_0");
  pass(3);
  const std::int64_t now = session().timestamp();
  session().clock.setSeconds(now + 5);
  order("reply", {{"route", entry}, {"body", JSON{{"error", 310}, {"data", JSON{{"timestamp", now}}}}}});
  await([&] { return session().sync(); });
  pass(0.5);
  // Half a second passes after the sync, hence the one second of leeway. A clock left uncorrected
  // would stand at least 5 ahead.
  EXPECT_LE(session().timestamp(), now + 1);
  EXPECT_TRUE(isOpen());
  EXPECT_EQ(session().slip.acceptedTotal(), 10);
}

TEST_F(PartyTest, ARoomsNumberFormatEndsWithIt) {
  // The format belongs to game 8003: the list of its tables still shows two decimals, and the list
  // of rooms after it none.
  common().InstallValueFormat(JSON::Parse(R"([{"gameID": "8003", "value": ["N2"]}])"));
  global().navigation.PreviousEvent();
  awaitShown("table_0", 3);
  EXPECT_EQ(topUI().goldText(), formatNumber(ledger(), "N2"));
  pass(1);
  global().navigation.PreviousEvent();
  awaitShown("partyRoom_1", 3);
  EXPECT_EQ(topUI().goldText(), formatNumber(ledger(), "N0"));
}

TEST_F(PartyTest, WhoBuysTheLevelForARoomMayEnterIt) {
  const auto goBack = [&](const char* next) {
    global().navigation.PreviousEvent();
    await([&] { return shown(next); }, 3);
    pass(1);
  };
  goBack("table_0");
  goBack("partyRoom_1");
  EXPECT_TRUE(shownNode("partyRoom_1/lock"));
  practice.order(R"({"do": "player", "vip": 1})");
  pass(2);
  // The lock has to go while the list stays open, without entering it anew.
  EXPECT_FALSE(shownNode("partyRoom_1/lock"));
  press("partyRoom_1");
  await([&] { return shown("table_0"); }, 3);
}

TEST_F(PartyTest, WhoIsKickedBetsNoMoreAndSeesTheTables) {
  tap("area_0");
  tap("auto_btn");
  pass(2);
  order("unseat");
  press("ok_btn");
  // Counted after the kick with the auto bet still switched on, so a bet in one of the following
  // rounds would raise the number.
  const int bets = seen("ririvaRuzov.tableHandler.bet");
  pass(60);
  EXPECT_TRUE(shown("table_0"));
  EXPECT_EQ(seen("ririvaRuzov.tableHandler.bet"), bets);
  EXPECT_EQ(topUI().gold_value(), ledger());
}

}  // namespace
