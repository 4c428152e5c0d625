// The kit and the practice frame together: a whole client plays the coin toss.
#include <fstream>

#include "engine/device/settings.h"
#include "lobby/top_bar/top_ui.h"
#include "models/bank/bank.h"
#include "models/player/user.h"
#include "models/tables/plugin_game.h"
#include "practice/slots/catalogue.h"
#include "shell/root/idle_watch.h"
#include "table_games/kit/table_lobby.h"
#include "table_games/kit/table_texts.h"
#include "tests/support/client_test.h"
#include "tests/table_games/coin_toss/coin_client.h"
#include "tests/table_games/coin_toss/coin_service.h"

namespace {

namespace fs = std::filesystem;

// Plays the coin toss with a whole client against a scripted practice world. The fixture packs the
// content and logs in as a guest; a test then goes from lobby to list to table with launch,
// enterGame, sitDown, bet and playRound. Orders to the practice side fix outcomes, delay or
// withhold replies, cut the line and send gold, and a test waits for a state before it checks it.
// Gold at hand lies in the wallet or in the game, and expectMoney compares both amounts on the
// server and in the client.
JSON coinRow() {
  return {{"gameID", "8900"}, {"kind", "table"}, {"scene", "8900"}, {"names", JSON{{"en-us", "Coin toss"}}}};
}

// The client's content without its games, and a list that has only this one.
struct CoinContent : TestFolder {
  CoinContent() {
    const fs::path real = sourceFolder() / "content";
    for (const char* folder : {"app", "common", "lobby"}) {
      fs::copy(real / folder, path / folder, fs::copy_options::recursive);
    }
    // The stream is a temporary, so the file is written and closed at the end of this statement,
    // before PackedContent is made from the folder in coinOptions.
    std::ofstream(path / "games.json") << JSON::Parse({coinRow()}).ToString();
  }
};

practice::Options coinOptions(const fs::path& device) {
  // Both are built once, on the first call, and shared by the tests of a run. content has to stand
  // first, because packed is made from its folder.
  static const CoinContent content;
  static const PackedContent packed(sourceFolder() / "tests/table_games/coin_toss/8900", content.path);
  const auto addGame = [](practice::World& world) {
    world.domain<practice::Catalogue>().list(coinRow());
    world.add<practice::CoinGame>();
  };
  return {.data = device / "practice", .bundles = packed.path, .scripted = true, .domains = addGame};
}

// TestFolder has to stay the first base: bases are built in the order written here, and ClientTest
// is given TestFolder::path, which would not exist yet the other way round.
struct CoinTossTest : TestFolder, ClientTest {
  CoinTossTest() : ClientTest(coinOptions(TestFolder::path)) {
    registerComponent<CoinScene>("CoinScene");
    registerComponent<CoinSession>("CoinSession");
    registerComponent<TableLobbyItem>("TableLobbyItem");
    SceneLoader::Load(SceneConfig::AUTH, true);
    playAsGuest();
  }

  // From the lobby, which may ask before it downloads the game.
  void launch() {
    await([&] { return shown("game_8900"); });
    pass(1);
    tap("game_8900");
    // The wait also acts: when the question is up, it is answered with ok. It ends as soon as
    // loading starts, so launch returns while the game is still opening and a test can send gold
    // in between.
    await([&] {
      if (shown("ok_btn")) tap("ok_btn");
      return SceneLoader::now().loading();
    });
  }
  void enterGame() {
    launch();
    awaitScene("8900");
    pass(1);
  }
  // With most of a betting time ahead.
  void sitDown() {
    tap("table_open");
    await([&] { return shown("heads_btn"); });
    // Betting may be half over on arrival, so the wait is for its end and then for the next start.
    await([&] { return !scene().isBetting; });
    await([&] { return scene().isBetting; });
  }
  void bet() {
    tap("heads_btn");
    await([&] { return session().slip.acceptedTotal() == 100; });
  }
  void playRound(const char* outcome) {
    // Call it while betting is open. The outcome is then set before the round is decided, and the
    // two waits lead through its result to the next betting.
    order("next", {{"outcome", outcome}});
    await([&] { return !scene().isBetting; });
    await([&] { return scene().isBetting; });
  }

  // Looked up anew on each call, since a test may leave the scene and return. The coin scene must
  // be loaded.
  CoinScene& scene() const { return *engine.stage().findTagged("SCENEROOT")->get<CoinScene>(); }
  CoinSession& session() const { return scene().session(); }
  void order(const char* what, const JSON& more = {}) {
    more.Add("do", what);
    more.Add("gameID", "8900");
    ASSERT_EQ(practice.order(more)["error"].i(), 0);
  }
  void expectMoney(double wallet, double inGame) {
    const JSON ledger = practice.order(R"({"do": "ledger"})")["data"].json();
    EXPECT_EQ(ledger["wallet"]["gold"].d(), wallet);
    EXPECT_EQ(ledger["credit"]["gold"].d(), inGame);
    EXPECT_EQ(user().player_gold, wallet);
    EXPECT_EQ(user().mac_gold, inGame);
    // The top bar has one figure for both amounts. With 49300 in the wallet and 700 in the game it
    // reads 700 inside scene 8900.
    EXPECT_EQ(topUI().gold_value(), SceneLoader::now().currentScene() == "8900" ? inGame : wallet);
  }
  void closeMessage(const std::string& expected) {
    await([&] { return message() == expected; });
    pass(1);
    tap("ok_btn");
    await([] { return WindowManager::count() == 0; });
    pass(1);
  }
};

TEST_F(CoinTossTest, TheMoneyGoesAlongIsPlayedWithAndComesHome) {
  enterGame();
  expectMoney(0, 50000);
  tap("table_full");
  closeMessage(tableTexts().message("entryTable_101"));
  tap("table_rich");
  closeMessage(tableTexts().format("entryTable_304", scene().returnVipName(0, false), 1'000'000));
  EXPECT_EQ(seen("coin.entry"), 0);

  sitDown();
  // This tap and the one in bet() follow each other at once, yet one request goes out and 100 is
  // staked, not 200.
  tap("heads_btn");
  bet();
  EXPECT_EQ(seen("coin.bet"), 1);
  expectMoney(0, 49900);
  playRound("heads");
  // Heads pays 200 for the stake of 100: 49900 + 200. The next stake is lost on tails, which leads
  // back to 50000.
  expectMoney(0, 50100);
  bet();
  playRound("tails");
  expectMoney(0, 50000);
  EXPECT_EQ(engine.settings().text("COIN_BETINFO" + user().gid), "[[0,100],[1,0]]");

  int moves = 0;
  // The flag gives the direction: false takes the gold out of the game, true brings it in. The
  // second call needs the wallet that the first has filled, hence the wait between them.
  pluginGame().allBuyGame(owner, false, [&](int) { ++moves; });
  await([&] { return moves == 1; });
  expectMoney(50000, 0);
  pluginGame().buyGame(owner, true, 700, 0, [&](int) { ++moves; });
  await([&] { return moves == 2; });
  expectMoney(49300, 700);
  EXPECT_EQ(session().player.gold, 700);

  global().navigation.HomeEvent();
  awaitScene(SceneConfig::LOBBY);
  expectMoney(50000, 0);
  EXPECT_EQ(pluginGame().local_game_id, "");
}

TEST_F(CoinTossTest, GoldThatArrivesOnTheWayHomeIsThereToo) {
  const JSON delays[] = {{{"route", "center.sessionHandler.del"}, {"gameID", "8900"}},
                         {{"route", "member/getProfile"}},
                         {{"route", "game/buyGame"}}};
  double gold = 50000;
  for (const JSON& delay : delays) {
    SCOPED_TRACE(delay.ToString());
    enterGame();
    delay.Add("do", "late");
    // The slowed step takes two seconds and the gold is sent after one, so it arrives in the
    // middle of the way home. For game/buyGame another 700 comes just before leaving, so that its
    // move into the game is still open. The wallet ends at 50700, 51400 and 52800.
    delay.Add("seconds", 2);
    practice.order(delay);
    const bool comesBefore = delay["route"].str() == "game/buyGame";
    if (comesBefore) practice.order(R"({"do": "transfer", "gold": 700})"), pass(0.2);
    global().navigation.HomeEvent();
    pass(1);
    practice.order(R"({"do": "transfer", "gold": 700})");
    awaitScene(SceneConfig::LOBBY);
    pass(3);
    EXPECT_EQ(SceneLoader::now().currentScene(), SceneConfig::LOBBY);
    gold += comesBefore ? 1400 : 700;
    expectMoney(gold, 0);
    WindowManager::Reset();
    pass(1);
  }
}

TEST_F(CoinTossTest, GoldThatArrivesInTheListOpensATableAlsoAfterAVisitToTheSafe) {
  enterGame();
  for (const int gold : {700, 50}) {
    practice.order(JSON{{"do", "transfer"}, {"gold", gold}});
    pass(1);
  }
  expectMoney(0, 50750);
  // Each deposit takes 1000 out of the gold in the game, from 50750 down to 47750. A further
  // 1000000 then lifts it over what the rich table asks.
  for (const double inGame : {49750, 48750, 47750}) {
    bool isSaved = false;
    bank().deposit(owner, 1000, [&](int, const JSON&) { isSaved = true; });
    await([&] { return isSaved; });
    expectMoney(0, inGame);
  }
  practice.order(R"({"do": "transfer", "gold": 1000000})");
  pass(1);
  expectMoney(0, 1'047'750);
  scene().entryTable("rich");
  await([&] { return session().player.isAtTable(); });
}

TEST_F(CoinTossTest, AllGoldComesToTheTableThoughItArrivesTwiceInARow) {
  enterGame();
  practice.order(R"({"do": "late", "route": "game/buyGame", "seconds": 2})");
  for (const int gold : {700, 50}) {
    practice.order(JSON{{"do", "transfer"}, {"gold", gold}});
    // Half a second is less than the two that the first move takes, so the second transfer falls
    // into it.
    pass(0.5);
  }
  pass(4);
  expectMoney(0, 50750);
}

TEST_F(CoinTossTest, GoldThatArrivesOnTheWayIntoTheGameIsThereToo) {
  double gold = 50000;
  for (const bool isRefused : {false, true}) {
    practice.order(R"({"do": "late", "route": "game/entryGame", "seconds": 2})");
    practice.order(JSON{{"do", isRefused ? "refuse" : "late"}, {"route", "game/buyGame"}, {"seconds", 2}});
    launch();
    await([&] { return seen("game/entryGame") > (isRefused ? 1 : 0); });
    practice.order(R"({"do": "transfer", "gold": 700})");
    if (!isRefused) {
      await([&] { return seen("game/buyGame") == 1; });
      practice.order(R"({"do": "transfer", "gold": 50})");
    }
    awaitScene("8900");
    pass(1);
    // In the first pass 50000 grows by 700 and 50 to 50750. In the second that sum goes in on
    // entry, but the move of the new 700 is refused, so they stay in the wallet.
    isRefused ? expectMoney(700, gold) : expectMoney(0, gold += 750);
    WindowManager::Reset();
    global().navigation.HomeEvent();
    awaitScene(SceneConfig::LOBBY);
    pass(1);
  }
}

TEST_F(CoinTossTest, GoldThatArrivesWhileTheGameOpensIsThereTooAndARefusalThenIsNoMatter) {
  for (const bool isRefused : {false, true}) {
    if (isRefused) practice.order(R"({"do": "refuse", "route": "game/buyGame"})");
    launch();
    await([] { return pluginGame().local_game_id == "8900"; });
    practice.order(R"({"do": "transfer", "gold": 700})");
    awaitScene("8900");
    pass(1);
    // Entry itself carries the 50700 in; the refusal hits just the later move of 700.
    isRefused ? expectMoney(700, 50700) : expectMoney(0, 50700);
    WindowManager::Reset();
    global().navigation.HomeEvent();
    awaitScene(SceneConfig::LOBBY);
    pass(1);
  }
}

TEST_F(CoinTossTest, GoldThatIsSavedOnTheWayIntoTheGameIsNotMovedInAsWell) {
  await([&] { return shown("game_8900"); });
  practice.order(R"({"do": "late", "route": "transaction/deposit", "seconds": 9})");
  bool isSaved = false;
  bank().deposit(owner, 1000, [&](int, const JSON&) { isSaved = true; });
  enterGame();
  // The game has to be open before the deposit is answered, or the two would not overlap.
  EXPECT_FALSE(isSaved);
  practice.order(R"({"do": "player", "gem": 3})");  // these stay outside
  await([&] { return isSaved; });
  expectMoney(0, 49000);
}

TEST_F(CoinTossTest, ATableWithoutLimitsForThePlayerIsWatchedAndAnUnknownOneIsNotEntered) {
  practice.order(R"({"do": "player", "vip": 2})");
  enterGame();
  std::vector<int> counts;
  session().onReceiveTableStatus = [&](const TableInfo& table) { counts.push_back(table.curPlayer); };
  // The unknown table goes first, so the wait for a count covers its push too; the one count is
  // that of rich.
  for (const char* table : {"nowhere", "rich"}) {
    order("push", {{"route", "TABLESTATUS"}, {"body", JSON{{"tableID", table}, {"curPlayer", 1}}}});
  }
  await([&] { return !counts.empty(); });
  EXPECT_THAT(counts, testing::ElementsAre(1));
  scene().entryTable("nowhere");
  closeMessage(tableTexts().message("entryTable_101"));

  sitDown();
  EXPECT_FALSE(session().checkPlayerCanBet());
  tap("heads_btn");
  pass(1);
  EXPECT_EQ(seen("coin.bet"), 0);
}

TEST_F(CoinTossTest, ACutWithTwoRequestsOpenBringsOneReconnectAndTheBetCountsOnce) {
  enterGame();
  sitDown();
  const int logins = seen("center.sessionHandler.get");
  // Silence withholds the reply, while the request still arrives and is counted. So both requests
  // are open when the line is cut.
  order("silence", {{"route", "coin.bet"}});
  order("silence", {{"route", "coin.sync"}});
  tap("heads_btn");
  await([&] { return seen("coin.bet") == 1; });
  ASSERT_TRUE(session().syncRoundInfo(true));
  pass(2);
  order("cut");
  await([&] { return scene().syncs == 1; });
  pass(3);
  EXPECT_EQ(scene().syncs, 1) << "the one sent again makes that after a reconnect needless";
  EXPECT_EQ(seen("center.sessionHandler.get"), logins + 1);
  EXPECT_EQ(seenAgain("coin.bet") + seenAgain("coin.sync"), 2);
  expectMoney(0, 49900);
  // Cleared so that the two left are the result and the next betting.
  scene().pushes.clear();
  playRound("heads");
  EXPECT_THAT(scene().pushes, testing::SizeIs(2));
  expectMoney(0, 50100);
  EXPECT_EQ(WindowManager::count(), 0);
}

TEST_F(CoinTossTest, AWithheldResultAndAWrongClockAreMendedBySyncs) {
  enterGame();
  sitDown();
  bet();
  order("silence", {{"route", "ROUNDINFO"}});
  playRound("heads");
  EXPECT_EQ(seen("coin.sync"), 1);
  expectMoney(0, 50100);

  const auto now = session().timestamp();
  // A clock 1000 seconds ahead must lead to a second sync, which sets it right to within 2
  // seconds.
  session().clock.setSeconds(now + 1000);
  await([&] { return scene().syncs == 2; });
  EXPECT_NEAR(session().timestamp(), now, 2);
}

TEST_F(CoinTossTest, WithoutNetworkTheBetWaitsBehindTheAlert) {
  enterGame();
  sitDown();
  engine.device().setNetwork(false);
  order("cut");
  await([&] { return !session().isConnected(); });
  tap("heads_btn");
  await([&] { return message() == text("noNetWork_msg"); });
  // The network is back before the alert is closed, and the bet then goes through without another
  // tap.
  engine.device().setNetwork(true);
  closeMessage(text("noNetWork_msg"));
  await([&] { return session().slip.acceptedTotal() == 100; });
  pass(5);
  expectMoney(0, 49900);
  EXPECT_EQ(message(), "");
}

TEST_F(CoinTossTest, AServerThatNeverTakesTheConnectionEndsInTheAlertAfterTenTries) {
  const int before = seen("handshake");
  // Zero times sets no limit: ten handshakes in a row are refused before the alert.
  order("refuse", {{"times", 0}});
  launch();
  await([&] { return message() == text("error_msg"); });
  EXPECT_EQ(seen("handshake"), before + 10);

  // The money lies in the game, so that is where the next login leads.
  practice.order(R"({"do": "forget"})");
  closeMessage(text("error_msg"));
  awaitScene("8900");
  expectMoney(0, 50000);
}

TEST_F(CoinTossTest, BackWhilePlayingAndThenHomeReachesTheLobbyThoughARoundBeginsBetween) {
  enterGame();
  sitDown();
  bet();
  order("next", {{"outcome", "heads"}});
  await([&] { return !scene().isBetting; });
  global().navigation.PreviousEvent();
  order("late", {{"route", "coin.exit"}, {"seconds", 1}});
  global().navigation.HomeEvent();
  pass(0.5);
  // The push falls into the second that coin.exit takes, while the player is still on the way out.
  order("push", {{"route", "ROUNDINFO"}, {"body", JSON{{"roundNO", 999}, {"state", 0}}}});
  await([&] { return scene().pushes.back() == "999/0"; });
  awaitScene(SceneConfig::LOBBY);
  expectMoney(50100, 0);
}

TEST_F(CoinTossTest, SentAwayOrBackThePlayerIsInTheListAndNothingIsAskedForTheOldTable) {
  enterGame();
  sitDown();
  bet();
  order("late", {{"route", "coin.sync"}, {"seconds", 1}});
  ASSERT_TRUE(session().syncRoundInfo(true));
  // The sync reply is still half a second away when the player is unseated, so it comes for a
  // table that was left. It must not reach the scene.
  pass(0.5);
  order("unseat");
  closeMessage(tableTexts().message("leavePush_msg"));
  pass(40);
  EXPECT_EQ(seen("coin.sync"), 1);
  EXPECT_EQ(scene().syncs, 0);
  expectMoney(0, 50000);

  sitDown();
  global().navigation.PreviousEvent();
  await([&] { return shown("table_open"); });
  global().navigation.PreviousEvent();
  awaitScene(SceneConfig::LOBBY);
  expectMoney(50000, 0);
}

TEST_F(CoinTossTest, AFatalAlertSilencesTheGameAndTheNextLoginFindsTableAndBet) {
  enterGame();
  sitDown();
  bet();
  global().doubleLogin();
  // Sync, idle watch and reconnect are each tried behind the alert, and the count of requests may
  // not move.
  const int requests = seen("");
  EXPECT_FALSE(session().syncRoundInfo(true));
  global().idle.onAck();
  global().reconnectToTarget();
  pass(1);
  EXPECT_EQ(seen(""), requests);
  EXPECT_FALSE(session().isConnected());

  closeMessage(text("doubleLogin_msg"));
  awaitScene(SceneConfig::AUTH);
  awaitScene("8900");
  EXPECT_EQ(session().player.tableID, "open");
  EXPECT_EQ(scene().pile->amount(), 100);
  EXPECT_EQ(global().navigation.state, NOWSTATE::PLUGINGAME_PLAY);
  expectMoney(0, 49900);
}

}  // namespace
