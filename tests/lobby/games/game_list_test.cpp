// The cards of the lobby, and what a tap on each leads to.
#include "lobby/games/outside_games.h"
#include "lobby/games/refusals.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "tests/lobby/in_the_lobby.h"

namespace {

using testing::HasSubstr;

struct GameListTest : InTheLobby {
  using InTheLobby::InTheLobby;
  TextTable texts() const { return global().tool.texts("lobby", "LobbyGameInfoUI"); }
  ScrollView& row() const { return *shown("cards")->get<ScrollView>(); }
  // Card and part must both exist, since neither lookup is checked; this tells a hidden part from
  // a visible one. Whether there is a card at all is asked with shown().
  bool cardShows(const std::string& id, const char* part) const {
    return shown("game_" + id)->findDescendant(part)->isShown();
  }
  // True while x lies between -385 and 535, the bounds excluded.
  bool isInView(const std::string& id) const { return std::abs(shown("game_" + id)->placement().origin.x - 75) < 460; }
  void addOutsideGame(int direction) {
    auto& game = pluginGame().pluginGame_data["7001"];
    game.name = "Far away", game.lobbyBanner = "lobby_btn_game8000", game.state = 0;
    game.gameCode = "AB", game.gameCodeID = "9", game.direction = direction;
  }
};

TEST_F(GameListTest, ACardsStateFollowsCatalogueAndRoom) {
  // Shows which reason wins: a closed game (2) stays closed even if its room is locked too, and a
  // negative state counts as coming. A level still to be reached does not change the state here,
  // and an unknown state such as 7 is handed on as it is.
  const struct {
    int state;
    const char* scene;
    int unlockRoom, unlockLevel, expected;
  } cases[] = {
      {0, "x", 0, 0, gameOpen},   {0, "x", 0, 99, gameOpen},  {0, "x", 1, 0, gameRoomLocked}, {0, "", 0, 0, gameComing},
      {-1, "x", 0, 0, gameComing}, {2, "x", 1, 0, gameClosed}, {2, "", 0, 0, gameComing},      {7, "x", 0, 0, 7},
  };
  for (const auto& one : cases) {
    auto& game = slot().slots_data.at("1001");
    game.state = one.state, game.scene = one.scene;
    game.unlockRoom = one.unlockRoom, game.unlockLevel = one.unlockLevel;
    EXPECT_EQ(GameCard::of("1001")->state, one.expected) << &one - cases;
  }
  slot().slots_data.at("1001").lobbyBannerName = "";
  pluginGame().barGame_data["2000"].lobbyBanner = "x";
  for (const char* leftOut : {"1001", "2000", "1999", "8999", ""}) EXPECT_FALSE(GameCard::of(leftOut)) << leftOut;
}

TEST_F(GameListTest, EachRefusalHasItsText) {
  // Holds the values for all codes at once, so each text must pick out its own: code 3 the room, 4
  // and 400 the level, 401 the VIP rank, 402 the gold. The gold is too large for 32 bits.
  const JSON data{{"room", 2}, {"level", 12}, {"vip", 3}, {"unlockGold", 5'000'000'000}};
  const std::pair<int, std::string> cases[] = {
      {-1, texts().message("commingSoon_msg")},
      {2, texts().message("close_msg")},
      {3, texts().format("roomLock_format", common().returnRoomName(2))},
      {4, texts().format("levelLock_format", 12)},
      {400, texts().format("levelLock_format", 12)},
      {401, texts().format("vipLock_format", common().returnVipName(3, false))},
      {402, texts().format("assetLock_format", "5,000,000,000")},
      {77, texts().message("error_msg")},
  };
  for (const auto& [code, expected] : cases) {
    gameCloseMsg(code, data);
    EXPECT_EQ(takeMessage(), expected) << code;
  }
  // Without data the same code 2 that said "closed" above gives the text for games still to come.
  gameCloseMsg(2);
  EXPECT_EQ(takeMessage(), texts().message("commingSoon_msg"));
}

TEST_F(GameListTest, CardsThatAreNotOpenSayWhy) {
  openGame("1001").state = 1;
  openGame("1002").state = 2;
  openGame("1004").unlockRoom = 2;
  addOutsideGame(0);
  list({"1001", "1002", "1004", "7001"});
  rebuild();
  const std::pair<const char*, std::string> cases[] = {
      {"game_1001", texts().message("commingSoon_msg")},
      {"game_1002", texts().message("close_msg")},
      {"game_1004", texts().format("roomLock_format", common().returnRoomName(2))},
      {"game_7001", "Far away"},
  };
  for (const auto& [card, expected] : cases) {
    tap(card);
    EXPECT_THAT(takeMessage(), HasSubstr(expected));
    EXPECT_FALSE(SceneLoader::now().loading());
  }
  // The ribbon has to go with the change of room alone; nothing here rebuilds the cards.
  lobbyBackground().SetRoom("0", 2);
  EXPECT_FALSE(cardShows("1004", "ribbon"));
}

TEST_F(GameListTest, OpenCardsLeadIntoTheirGamesAndBackToThemselves) {
  // Each row prepares a game so that its card bears another mark, and all three can still be
  // entered. Only the kept machine is entered with isAuto set.
  const struct {
    const char *id, *mark;
    bool isAuto;
    std::function<void(Slot::InfoData&)> prepare;
  } cases[] = {
      {"1013", "new_obj", false, [](auto& game) { game.newFlag = 1; }},
      {"1025", "lock_obj", false, [](auto& game) { game.unlockLevel = 99; }},
      {"1009", "keep_obj", true, [](auto&) { slot().AddKeepList("1009", 0, 4, global().QOR->timestamp() + 3600); }},
  };
  auto& all = slot().lobbyFilters[0].lobbyPriority_list;
  // Six entries without a card stand before all others, so a game's place in the list is not its
  // place in the row. A view reckoned from the list would miss the card by six places.
  all.insert(all.begin(), 6, {"1999"});  // no cards
  for (const auto& one : cases) {
    SCOPED_TRACE(one.id);
    one.prepare(openGame(one.id));
    rebuild();
    games().setTargetGameView(one.id);
    pass(0.1);
    EXPECT_TRUE(cardShows(one.id, one.mark));
    EXPECT_TRUE(cardShows(one.id, "jackpots"));
    // Two taps in a row must lead into the game once: after the first entry no further scene may
    // be waiting.
    tap(joined("game_", one.id).c_str());
    tap(joined("game_", one.id).c_str());
    const JSON entered = awaitGame();
    EXPECT_EQ(entered["gameID"].str(), one.id);
    EXPECT_EQ(entered["isAuto"].boolean(), one.isAuto);
    EXPECT_FALSE(SceneLoader::now().hasMore());
    returnToLobby();
    EXPECT_TRUE(isInView(one.id));
    slot().slots_data.at(one.id).scene = "";
  }
}

TEST_F(GameListTest, AKeptMachineCountsDownAndLetsGo) {
  openGame("1001");
  // The machine is kept for five more seconds, so the label is compared only up to the last digit,
  // which may already have moved on. Setting the clock six seconds ahead then passes the end by
  // one.
  slot().AddKeepList("1001", 0, 4, global().QOR->timestamp() + 5);
  list({"1001"});
  rebuild();
  EXPECT_THAT(label("keep_lab"), testing::StartsWith("00:00:0"));
  global().QOR->setTimestamp(global().QOR->timestamp() + 6);
  pass(0.1);
  EXPECT_FALSE(cardShows("1001", "keep_obj"));
}

// The two answers come after 4 and after 8 seconds. The gap lets the test see the kept machine on
// the card while the activity is still unknown; with equal delays the check between the two waits
// could fail.
struct LateListsTest : GameListTest {
  LateListsTest()
      : GameListTest({R"({"do": "reply", "route": "lobby.centerHandler.getReserved", "seconds": 4, "body": {"error": 0,
                          "data": {"reservedList": [{"gameID": "1000", "roomNO": 0, "macNO": 4, "expire": 2000000000}]}}})",
                      R"({"do": "late", "route": "activity/getActivity", "seconds": 8})"}) {}
};

TEST_F(LateListsTest, CardsShowKeptMachinesAndActivitiesAsSoonAsTheyAreKnown) {
  const auto isActive = [this] { return shown("game_1000")->findDescendant("activity_icons")->child(0).isShown(); };
  EXPECT_FALSE(cardShows("1000", "keep_obj") || isActive());
  await([this] { return cardShows("1000", "keep_obj"); });
  EXPECT_FALSE(isActive());
  await(isActive);
}

TEST_F(GameListTest, ADeclinedDownloadIsAskedForAgain) {
  const std::string name = openGame("1000").name;
  // Without its bundle the game has to ask before it downloads. The loop declines twice, as the
  // first refusal must leave neither a window nor a load behind that would stop the second
  // question.
  global().ab_manager->deleteBundle("lobby");
  list({"1000"});
  rebuild();
  for (int turn = 0; turn < 2; ++turn) {
    press("game_1000");
    EXPECT_THAT(message(), HasSubstr(name));
    press("cancel_btn");
    EXPECT_EQ(WindowManager::count(), 0);
    EXPECT_FALSE(SceneLoader::now().loading());
  }
}

TEST_F(GameListTest, ATableGameIsEnteredOnceTheServerAgrees) {
  auto& game = pluginGame().pluginGame_data.at("8001");
  game.scene = emptyScene, game.state = 0;
  list({"8001"});
  rebuild();
  // The first round is refused: the second tap comes while the question is still open and must not
  // send another request. The count is taken before the second round, which asks again.
  practice.order(R"({"do": "refuse", "route": "game/entryGame", "code": 203})");
  tap("game_8001");
  tap("game_8001");
  await([this] { return !message().empty(); });
  EXPECT_EQ(takeMessage(), texts().message("commingSoon_msg"));
  EXPECT_EQ(seen("game/entryGame"), 1);

  practice.order(R"({"do": "reply", "route": "game/entryGame",
                     "body": {"error": 0, "data": {"opt": {"token": "T"}}}})");
  // The second round enters the same game by another button. The server's token must reach the
  // game, and the "from" of 0 is the number that From::FrontPage has in the log lines of the next
  // test.
  press("sicbo_btn");
  press("ok_btn");
  const JSON entered = awaitGame();
  EXPECT_EQ(entered["token"].str(), "T");
  EXPECT_EQ(entered["enterData"].ToString(), R"({"from":0,"window":""})");
  EXPECT_EQ(global().navigation.nowGameID, "8001");
}

TEST_F(GameListTest, OutsideGamesAskTheirQuestionsAndLoadNothing) {
  std::string entered;
  // Nothing is loaded for an outside game, so the log line is the only trace of what would have
  // been entered. The listener writes into the string above, which therefore has to outlive it.
  const LogListener hear([&](LogLevel, const std::string& line) {
    if (line.starts_with("outside game")) entered = line;
  });
  // The button means different things: for "761ThirdPartyGame" cancel enters nothing, while for
  // "ThirdPartyGameChoose" both buttons enter, ok with direction 0 and cancel with direction 1.
  const struct {
    From from;
    const char *way, *argument, *button, *expected;
  } cases[] = {
      {From::GameList, "ThirdPartyGamePortrait", "LOTTERY", "ok_btn", "LOTTERY/, from 1, window , direction 1"},
      {From::GameList, "761ThirdPartyGame", "1", "cancel_btn", ""},
      {From::FrontPage, "761ThirdPartyGameFish", "1", "ok_btn", "761/1, from 0, window fish, direction 0"},
      {From::FrontPage, "761GameForKorvu", "", "ok_btn", "761/, from 0, window , direction 0"},
      {From::FrontPage, "ThirdPartyGameChoose", "LIVE", "cancel_btn", "LIVE/, from 0, window , direction 1"},
      {From::FrontPage, "ThirdPartyGameChoose", "LIVE", "ok_btn", "LIVE/, from 0, window , direction 0"},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.way);
    // Emptied for each row, or a cancelled one would find the line of the row before.
    entered = "";
    clickEnterOutsideGame(owner, one.from, one.way, one.argument);
    press(one.button);
    EXPECT_EQ(entered, *one.expected ? joined("outside game ", one.expected) : "");
    EXPECT_EQ(takeMessage(), *one.expected ? text("noFunction_msg") : "");
    EXPECT_FALSE(SceneLoader::now().loading());
  }
}

TEST_F(GameListTest, ADragScrollsAndAPushLeavesTheRowWhereItIs) {
  for (auto& [id, game] : slot().slots_data) openGame(id);
  list({"1000", "1001", "1002", "1004", "1005", "1006", "1007", "1008"});
  rebuild();
  // Taken before the drag, since the card moves along with the row. Each move is reckoned from
  // this point, ten steps of 30 up to 300, and not from the card's present place.
  const Vec2 start = shown("game_1004")->placement().origin.flat();
  engine.touches().press(Touches::mouse, engine.screen().toWindow(start));
  for (float moved = 30; moved <= 300; moved += 30) {
    engine.touches().move(Touches::mouse, engine.screen().toWindow(start - Vec2{moved, 0}));
    pass(0.05);
  }
  pass(0.3);
  engine.touches().release(Touches::mouse, engine.screen().toWindow(start - Vec2{300, 0}));
  // The row must have come to rest before its offset is read, because the comparison after the
  // push is exact.
  pass(1);
  const float offset = row().offset();
  EXPECT_GT(offset, 200);
  EXPECT_FALSE(SceneLoader::now().loading());

  practice.order(R"({"do": "push", "route": "GAMESTATUS", "body": {"gameID": "1004", "state": 2}})");
  await([this] { return cardShows("1004", "ribbon"); });
  pass(0.5);
  EXPECT_EQ(row().offset(), offset);
  tap("game_1004");
  EXPECT_EQ(takeMessage(), texts().message("close_msg"));
}

struct ManyTabsTest : InTheLobby {
  ManyTabsTest()
      : InTheLobby({R"({"do": "reply", "route": "lobbyPriority3.json", "sample": "five_tabs", "times": 0})"}) {}
};

TEST_F(ManyTabsTest, AnEmptyTabStaysChosenThroughAPush) {
  EXPECT_TRUE(shown("arrow_obj"));
  press("tab_1");
  EXPECT_EQ(label("tab_1"), "Festival");
  practice.order(R"({"do": "push", "route": "GAMESTATUS", "body": {"gameID": "1001", "state": 2}})");
  bool wasPushed = false;
  global().QOR->updateGameStateAction.add(owner, [&](const JSON&) { wasPushed = true; });
  // Waits until the push has been handled; otherwise the checks below could pass before it had any
  // effect. The chosen tab must then still be the empty one, without the card of the game that was
  // pushed.
  await([&] { return wasPushed; });
  EXPECT_TRUE(shown("commingSoon_obj"));
  EXPECT_FALSE(shown("game_1001"));
}

}  // namespace
