// The roads that all five live tables share, walked in each of them: focus, home, a lost connection, a refusal, a kick,
// and unordered play.
#include <set>

#include "engine/widgets/touch_area.h"
#include "models/bank/bank.h"
#include "table_games/kit/table_scene.h"
#include "table_games/kit/table_texts.h"
#include "table_games/kit/table_windows.h"
#include "tests/support/live_game_test.h"

namespace {

struct Game {
  const char *name, *id;
  std::vector<const char*> toTable, toBet;  // what is tapped; the bet is 100
  const char* openSign;                     // shown while chips are taken
  const char* winning;                      // an outcome that pays the bet
  double roundTime;                         // in seconds, roughly
  const char *betRoute, *syncRoute, *roundPush, *entryRoute;
};
void PrintTo(const Game& game, std::ostream* out) { *out << game.name; }

const Game games[] = {
    {"baccarat", "8000", {"table_A"}, {"chip_2", "player_area", "confirm_btn"}, "chips", "player", 53,
     "baccarat.tableHandler.bet", "baccarat.tableHandler.syncRoundInfo", "ROUNDINFO", "baccarat.tableHandler.entry"},
    {"sicbo", "8001", {"table_1", "enter_btn"}, {"chip_2", "area_0", "start_btn"}, "betOpen", "1 2 4", 46,
     "sicBo.tableHandler.bet", "sicBo.tableHandler.syncRoundInfo", "ROUNDINFO", "sicBo.tableHandler.entry"},
    {"dragonTiger", "8002", {"table_A"}, {"chip_2", "player_area", "confirm_btn"}, "chips", "player", 40,
     "dragonTiger.tableHandler.bet", "dragonTiger.tableHandler.syncRoundInfo", "ROUNDINFO",
     "dragonTiger.tableHandler.entryTable"},
    {"partyAnimal", "8003", {"partyRoom_0", "table_0/enter_btn"}, {"chip_2", "area_0"}, "betOpen", "plain 0 0", 51,
     "ririvaRuzov.tableHandler.bet", "ririvaRuzov.tableHandler.entryTable", "PARTY_STATE",
     "ririvaRuzov.tableHandler.entryTable"},
    {"klaklouk", "8005", {"table_1"}, {"chip_2", "symbol_1", "start_btn"}, "betOpen", "1 2 4", 46,
     "klaKlouk.tableHandler.bet", "klaKlouk.tableHandler.syncRoundInfo", "ROUNDINFO",
     "klaKlouk.tableHandler.entryTable"},
};

struct TableRoadTest : LiveGameTest, testing::WithParamInterface<Game> {
  static constexpr double gold = 50'000;
  const Game& game = GetParam();

  TableRoadTest() : LiveGameTest({R"({"do": "player", "chip": 70, "gem": 30})"}) {
    enterGame(game.id);
    sitDown();
    awaitOpening();
  }

  TableSession& session() const { return part<TableSession>(); }

  void touch(Vec2 place) {
    engine.touches().press(Touches::mouse, engine.screen().toWindow(place));
    engine.touches().release(Touches::mouse, engine.screen().toWindow(place));
  }
  // Once nothing lies above it, and twice in a row if the player is in a hurry.
  void press(const char* path, int times = 1) {
    pass(0.4);
    await([&] { return shownNode(path) && whatBlocks(*shownNode(path)).empty(); }, 10);
    if (!shownNode(path)) return;
    for (const Vec2 place = middleOf(*shownNode(path)); times > 0; --times) touch(place), pass(0.05);
  }
  // Sic bo's preview may still be open, and at the wheel he may still be in the room.
  void chooseTable() {
    await([&] { return shownNode(game.toTable.front()) || shownNode(game.toTable.back()); }, 10);
    if (shownNode(game.toTable.back())) return press(game.toTable.back(), 2);
    for (const char* path : game.toTable) press(path, 2);
  }
  void sitDown() {
    chooseTable();
    awaitShown("tableView", 5);
    pass(1);
  }
  void awaitOpening() {
    await([&] { return !shown(game.openSign); });
    awaitShown(game.openSign);
  }
  void bet() {
    for (const char* path : game.toBet) press(path);
    pass(2);
  }
  void closeMessage(const std::string& expected) {
    await([&] { return message() == expected; }, 30);
    press("ok_btn");
    pass(1);
  }
  void closeWindows() {
    for (int tries = 0; tries < 5 && !part<TableScene>().returnHaveWindow(); ++tries) {
      part<TableWindows>().closeAllWindow();
      common().CloseAll();
      if (shown("ok_btn")) tap("ok_btn");
      pass(1);
    }
  }

  void expectBetIsDown(double goldBefore) {
    EXPECT_EQ(ledger(), goldBefore - 100);
    EXPECT_EQ(topUI().gold_value(), goldBefore - 100);
    EXPECT_TRUE(holdsText(*shownNode("totalBet_lab"), "100"));
    EXPECT_TRUE(isPlaying());
  }
  // The next betting opens on a clean table, and the bet has been paid.
  void expectWin(double goldBefore) {
    await([&] { return ledger() > goldBefore; });
    awaitOpening();
    EXPECT_EQ(topUI().gold_value(), ledger());
    EXPECT_EQ(session().slip.total(), 0);
    EXPECT_FALSE(isPlaying());
  }
  // Else what lies on the board is bet by itself.
  bool confirms() const { return game.toBet.size() == 3; }
  // Another answer is open for that long.
  void keepBusy(double seconds) {
    await([&] { return session().state == TableSession::State::Idle; });
    order("late", {{"route", game.syncRoute}, {"seconds", seconds}});
    ASSERT_TRUE(session().send({.route = game.syncRoute, .passesAll = true}, {}));
  }
  void goBack() {
    await([&] { return session().state == TableSession::State::Idle; });
    global().navigation.PreviousEvent();
    awaitShown("lobbyView", 2);
  }
  // What the top bar shows from now until the next betting opens, each amount once in a row.
  std::vector<double> goldUntilNextRound() {
    std::vector<double> line{topUI().gold_value()};
    for (const bool isOpen : {false, true}) {
      await([&] {
        EXPECT_FALSE(shown("promptWindow")) << "the server has taken the bet";
        if (topUI().gold_value() != line.back()) line.push_back(topUI().gold_value());
        return (shownNode(game.openSign) != nullptr) == isOpen;
      });
    }
    return line;
  }
  void goHome() {
    await([&] { return session().state == TableSession::State::Idle; });
    if (shown("table_0")) global().navigation.HomeEvent(), pass(1);  // the wheel's tables lead to its rooms first
    global().navigation.HomeEvent();
    global().navigation.HomeEvent();
    awaitScene(SceneConfig::LOBBY);
    pass(2);
    EXPECT_EQ(ledger(), 0);
    EXPECT_EQ(topUI().gold_value(), ledger("wallet"));
  }
};

// The bet is made in the last second. Its reply names only the gold, and comes at once, or in the middle of the show:
// the stake leaves the top bar once, and what then comes in stays.
TEST_P(TableRoadTest, TheMoneyOfARoundIsRightHoweverLateTheReplyToTheBet) {
  for (const double late : {0.0, 0.15, 2.5, 6.0}) {
    SCOPED_TRACE(late);
    const double before = ledger();
    next(game.winning);
    order("late", {{"route", game.betRoute}, {"seconds", late}});
    for (const char* path : game.toBet) {
      if (path == game.toBet.back()) await([&] { return holdsText(*shownNode("counter_lab"), "r1"); });
      press(path);
    }
    std::vector<double> line = goldUntilNextRound();
    if (line.front() == before) line.erase(line.begin());
    EXPECT_EQ(line.front(), before - 100);
    EXPECT_TRUE(std::ranges::is_sorted(line)) << testing::PrintToString(line);
    pass(7 - late);
    EXPECT_GT(ledger(), before);
    EXPECT_EQ(topUI().gold_value(), ledger());
    EXPECT_EQ(std::pair(topUI().chip_value(), session().player.gem), std::pair(70.0, 30.0));
    EXPECT_EQ(session().slip.total(), 0);
    EXPECT_FALSE(isPlaying());
    awaitOpening();
  }
}

TEST_P(TableRoadTest, WhatIsPressedWhileAnotherAnswerIsOpenFollows) {
  for (const char* path : game.toBet) {
    if (path == game.toBet.back()) keepBusy(1.5);
    press(path);
  }
  EXPECT_EQ(seen(game.betRoute), 0);
  pass(3);
  expectBetIsDown(gold);

  awaitOpening();
  goBack();
  keepBusy(1.5);
  sitDown();
  EXPECT_TRUE(session().player.isAtTable());
}

TEST_P(TableRoadTest, ChipsThatAreLaidWhileASyncIsOnItsWayCanBeBet) {
  await([&] { return session().state == TableSession::State::Idle; });
  order("late", {{"route", game.syncRoute}, {"seconds", 1.5}});
  ASSERT_TRUE(session().sync());
  for (const char* path : game.toBet) {
    if (path == game.toBet.back() && confirms()) pass(2);
    press(path);
  }
  pass(3);
  expectBetIsDown(gold);
}

// It doesn't know of the bet yet, and later not of the win. Another sync takes its place.
TEST_P(TableRoadTest, TheLateAnswerToASyncTakesNothingBack) {
  const auto syncFor = [&](double seconds) {
    order("late", {{"route", game.syncRoute}, {"seconds", seconds}});
    ASSERT_TRUE(session().syncRoundInfo(true));
  };
  const int syncs = seen(game.syncRoute);
  syncFor(4.5);
  bet();
  for (const double later : {0, 3, 2}) {
    pass(later);
    expectBetIsDown(gold);
    EXPECT_EQ(session().player.gold, gold - 100);
  }
  EXPECT_EQ(seen(game.syncRoute), syncs + 2);

  next(game.winning);
  await([&] { return session().timestamp() >= session().watch.closing; });
  syncFor(4);
  pass(4.5);
  EXPECT_GT(ledger(), gold);
  EXPECT_EQ(session().player.gold, ledger());
  expectWin(gold - 100);
}

TEST_P(TableRoadTest, ATableThatHasJustFilledUpLeadsBackToTheList) {
  goBack();
  order("refuse", {{"route", game.entryRoute}, {"code", 101}});
  chooseTable();
  closeMessage(tableTexts().message("entryTable_101"));
  EXPECT_TRUE(shown("lobbyView"));
  sitDown();
  EXPECT_TRUE(session().player.isAtTable());

  order("refuse", {{"route", game.entryRoute}, {"code", 101}});
  global().doubleLogin();
  closeMessage(text("doubleLogin_msg"));
  awaitScene(SceneConfig::AUTH);
  awaitScene(game.id);
  closeMessage(tableTexts().message("entryTable_101"));
  EXPECT_TRUE(shown("lobbyView"));
  EXPECT_EQ(topUI().gold_value(), gold);
}

TEST_P(TableRoadTest, TheReturningFocusBringsOneSyncThatLeavesTheBetAndNoneInTheList) {
  const auto goAway = [&] {
    engine.setFocus(false);
    pass(2);
    if (session().player.isAtTable()) keepBusy(1);
    engine.setFocus(true);
    pass(4);
  };
  bet();
  next(game.winning);
  const int syncs = seen(game.syncRoute) + 1;  // that which keeps the session busy
  goAway();
  EXPECT_EQ(seen(game.syncRoute), syncs + 1);
  expectBetIsDown(gold);
  expectWin(gold);

  goBack();
  goAway();
  EXPECT_EQ(seen(game.syncRoute), syncs + 1);
}

TEST_P(TableRoadTest, HomeTakesAnOpenStakeBackAndAWinOnShowAlong) {
  bet();
  global().navigation.PreviousEvent();
  pass(1);
  expectBetIsDown(gold);
  goHome();
  EXPECT_EQ(topUI().gold_value(), gold);

  enterGame(game.id);
  sitDown();
  awaitOpening();
  bet();
  next(game.winning);
  await([&] { return ledger() > gold; });
  const double won = ledger();
  pass(4);
  goHome();
  pass(15);
  EXPECT_EQ(topUI().gold_value(), won);
}

// The news of it and his own exit cross on their way.
TEST_P(TableRoadTest, HomeLeadsToTheLobbyThoughHeIsSentAwayInThatMoment) {
  bet();
  await([&] { return session().state == TableSession::State::Idle; });
  order("unseat");
  global().navigation.HomeEvent();
  awaitScene(SceneConfig::LOBBY);
  EXPECT_EQ(message(), "");
  EXPECT_EQ(topUI().gold_value(), gold);
  EXPECT_EQ(ledger("wallet"), gold);
}

TEST_P(TableRoadTest, ABetCountsOnceThoughTheCableIsCutBeforeItsReply) {
  order("cut", {{"route", game.betRoute}});
  next(game.winning);
  bet();
  pass(3);
  EXPECT_EQ(seenAgain(game.betRoute), 1);
  expectBetIsDown(gold);
  expectWin(gold);
}

// The line is away until the next round takes bets, or the server never answers. Chips that were laid meanwhile share the
// bet's fate.
TEST_P(TableRoadTest, ABetThatIsLostCountsInItsOwnRoundOrInNone) {
  const std::string tooLate = tableTexts().message("tooLate_msg");
  for (const char* lost : {"the bet", "the reply", "both"}) {
    SCOPED_TRACE(lost);
    const bool isTaken = lost == std::string("the reply"), isAway = lost != std::string("both");
    const double before = ledger();
    for (int rounds = 0; rounds < 3; ++rounds) next(game.winning);
    await([&] { return session().state == TableSession::State::Idle; });
    if (isAway) engine.device().setNetwork(false);
    if (isTaken) order("cut", {{"route", game.betRoute}});
    else if (isAway) order("cut");
    else order("silence", {{"route", game.betRoute}, {"body", JSON()}});
    for (const char* path : game.toBet) tap(path), pass(0.1);
    pass(2);
    if (!confirms()) tap(game.toBet.back());
    pass(isAway ? game.roundTime - 3 : 58);
    order("late", {{"route", game.syncRoute}, {"seconds", 1.5}});
    engine.device().setNetwork(true);

    bool isToldSo = false;
    for (int i = 0; i < 50; ++i, pass(0.2)) {
      isToldSo = isToldSo || holdsText(engine.stage().root(), tooLate);
      if (shown("ok_btn")) tap("ok_btn");
    }
    closeWindows();
    EXPECT_EQ(isToldSo, !isTaken && confirms());
    EXPECT_EQ(ledger() > before, isTaken);
    EXPECT_GE(ledger(), before);
    EXPECT_EQ(topUI().gold_value(), ledger());
    EXPECT_EQ(session().slip.total(), 0);
    EXPECT_FALSE(isPlaying());

    awaitOpening();
    const double now = ledger();
    EXPECT_EQ(now > before, isTaken);
    bet();
    expectBetIsDown(now);
    expectWin(now);
  }
}

TEST_P(TableRoadTest, ARefusedBetEndsTheSessionAndTheNextLoginFindsTheTable) {
  order("refuse", {{"route", game.betRoute}, {"code", 306}});
  for (const char* path : game.toBet) {
    if (message().empty()) tap(path), pass(0.1);
  }
  closeMessage(text("error_msg"));
  awaitScene(SceneConfig::AUTH);
  awaitScene(game.id);
  EXPECT_TRUE(shown("tableView"));
  EXPECT_EQ(topUI().gold_value(), gold);
  awaitOpening();
  bet();
  expectBetIsDown(gold);
}

// The phone sleeps while another answer is open, and wakes in the next betting. Neither that nor the result is pushed.
TEST_P(TableRoadTest, ABetThatWaitedForItsTurnEndsWithItsBetting) {
  order("silence", {{"route", game.roundPush}, {"times", 2}});
  for (const char* path : game.toBet) {
    if (path == game.toBet.back()) keepBusy(5);
    press(path);
  }
  engine.frame(game.roundTime);
  if (confirms()) EXPECT_TRUE(shown("promptWindow"));
  pass(5);
  closeWindows();
  EXPECT_EQ(seen(game.betRoute), 0);
  EXPECT_EQ(ledger(), gold);
  EXPECT_EQ(topUI().gold_value(), gold);
  EXPECT_FALSE(isPlaying());
  bet();
  expectBetIsDown(gold);
}

// After a cut it may have waited until the betting had closed.
TEST_P(TableRoadTest, ABetThatTheServerFindsTooLateIsTakenBackAndThePlayerStays) {
  order("refuse", {{"route", game.betRoute}, {"code", int{TableSession::TooLate}}});
  for (const char* path : game.toBet) press(path);
  if (confirms()) awaitShown("promptWindow", 2);
  pass(2);
  EXPECT_EQ(message(), "");
  EXPECT_EQ(session().slip.total(), 0);
  EXPECT_EQ(topUI().gold_value(), gold);
  EXPECT_FALSE(isPlaying());
  awaitOpening();
  bet();
  expectBetIsDown(gold);

  // The box that asks for patience is still there when the line has just come back.
  if (!confirms()) return;
  const auto close = WindowManager::Loading("…");
  session().onBetCallback(TableSession::TooLate, nullptr);
  close();
  closeMessage(tableTexts().message("tooLate_msg"));
}

// The server has moved it into the wallet at once, but says so late. A gift that arrives meanwhile doesn't bring it back.
TEST_P(TableRoadTest, WhatTheSafeHasTakenOutOfTheGameCannotBeBet) {
  practice.order(R"({"do": "late", "route": "game/buyGame", "seconds": 4})");
  bool isSaved = false;
  bank().deposit(owner, 1000, [&](int, const JSON&) { isSaved = true; });
  pass(0.1);
  practice.order(R"({"do": "transfer", "gold": 700})");
  for (const char* path : game.toBet) press(path);
  pass(1.5);
  EXPECT_EQ(seen(game.betRoute), 0);
  EXPECT_EQ(session().slip.placedTotal(), 100);
  EXPECT_EQ(message().empty(), !confirms());
  closeWindows();
  await([&] { return isSaved; });
  closeWindows();
  if (confirms()) press(game.toBet.back());
  pass(2);
  expectBetIsDown(gold - 300);
}

// Its turn comes when the gold is out of the game.
TEST_P(TableRoadTest, ABetThatTheSafeHasOvertakenIsTakenBackAndThePlayerStays) {
  for (const char* path : game.toBet) {
    if (path == game.toBet.back()) keepBusy(1.5);
    press(path);
  }
  practice.order(R"({"do": "late", "route": "transaction/deposit", "seconds": 4})");
  bank().deposit(owner, 1000, [](int, const JSON&) {});
  pass(3);
  EXPECT_EQ(seen(game.betRoute), 0);
  EXPECT_EQ(message(), "");
  pass(3);
  if (confirms()) bet();
  expectBetIsDown(gold - 1000);
}

TEST_P(TableRoadTest, SentAwayWithABetDownThePlayerHasHisStakeAndSitsDownAgain) {
  bet();
  order("unseat", {{"sample", "leave"}});
  awaitShown("lobbyView", 2);
  closeWindows();
  EXPECT_EQ(topUI().gold_value(), gold);
  EXPECT_FALSE(isPlaying());
  sitDown();
  awaitOpening();
  bet();
  expectBetIsDown(gold);
}

// Taps by chance on whatever the game offers, with slow replies, cuts, lost pushes, kicks and a lost focus between.
struct UnorderedPlayTest : TableRoadTest {
  Random chance;

  void tapAnything() {
    if (shown("ok_btn")) return tap("ok_btn");
    std::vector<Vec2> places = placesToTouch();
    std::erase_if(places, [&](Vec2 at) { return !engine.touches().areaAt(at)->node().getInParents<TableScene>(); });
    if (places.empty()) return closeWindows();
    touch(places[std::size_t(chance.whole(0, int(places.size())))]);
  }
  void betInAHurry() {
    part<TableWindows>().closeAllWindow();
    for (const char* name : game.toBet) {
      if (shown(name)) tap(name), pass(0.15);
    }
  }
  // A kick that is never heard ends in the error alert. The order fails for one who is just leaving by himself.
  void sendAway() {
    if (session().isConnected()) practice.order(JSON{{"do", "unseat"}, {"gameID", game.id}});
  }
  void suffer() {
    switch (chance.whole(0, 8)) {
      case 0: return order("cut");
      case 1: return order("cut", {{"route", game.betRoute}});
      case 2: return order("late", {{"route", game.betRoute}, {"seconds", 1.2}});
      case 3: return order("late", {{"route", game.syncRoute}, {"seconds", 1.2}});
      case 4: return engine.setFocus(false), pass(chance.real() * 8), engine.setFocus(true);
      case 5: return order("silence", {{"route", game.roundPush}});
      case 6: return sendAway();
      default: return global().navigation.PreviousEvent();
    }
  }
  // At the wheel, chips that are not sent yet are already taken off.
  bool showsTheLedger() {
    const double missing = ledger() - topUI().gold_value();
    return missing == 0 || missing == double(session().slip.placedTotal() + session().slip.sentTotal());
  }
};

TEST_P(UnorderedPlayTest, WhileBettingIsOpenTheTopBarIsNeverWrongForLong) {
  chance.seed(7);
  const auto now = [&] { return engine.clock().realTime(); };
  std::set<double> balances;
  for (double end = now() + 200, wasRight = now(); now() < end;) {
    const double whim = chance.real();
    if (whim < 0.04 && session().player.isAtTable()) suffer();
    else if (whim < 0.15 && shown(game.openSign)) betInAHurry();
    else tapAnything();
    pass(chance.real() * chance.real() * 1.5);

    ASSERT_FALSE(session().isClosed()) << message();
    if (!shown(game.openSign) || showsTheLedger()) wasRight = now();
    ASSERT_LT(now() - wasRight, 12) << topUI().gold_value() << " is shown, the ledger has " << ledger();
    balances.insert(ledger());
  }
  EXPECT_GT(balances.size(), 2u) << "hardly anything was bet";

  order("forget");
  session().Ack();  // notices a cut
  pass(3);
  closeWindows();
  goHome();
}

INSTANTIATE_TEST_SUITE_P(Games, TableRoadTest, testing::ValuesIn(games), testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(Games, UnorderedPlayTest, testing::ValuesIn(games), testing::PrintToStringParamName());

}  // namespace
