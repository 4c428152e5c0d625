/*
 * Checks what the client builds from the service's lists: the slot games with their servers, bets
 * and pay tables, the other games, the order of the lobby, the money a room accepts and the
 * jackpots. Most tests put JSON straight into the session or the models and read the result back,
 * while the reload and the viewer run against the practice service. take() makes a trial game with
 * chosen faults, and everything() turns the whole catalogue into strings that can be compared
 * before and after a reload.
 */
#include "engine/base/log.h"
#include "models/slots/jackpot.h"
#include "models/slots/jackpot_viewer.h"
#include "models/tables/plugin_game.h"
#include "tests/models/models_test.h"

using testing::ElementsAre;

namespace {

struct CatalogueTest : ModelsTest {
  QOR& session = *global().QOR;

  void setRatios(const char* ratios) { session.sysConfig_json["roomInfo"]["ratio"] = JSON::Parse(ratios); }

  // A game with a scene and one room, but for the changes.
  const Slot::InfoData& take(const char* changes) {
    const JSON data = JSON::Parse(R"({"state": 0, "lineBets": [[1]], "gemPayouts": [[1, 1]], "macNumbers": [5],
      "servers": [{"roomNO": 0, "serverID": "a", "macFrom": 0, "macTo": 4}]})");
    // A change replaces the whole value of its key, so a test that names servers loses the default
    // one.
    for (const auto& [key, value] : JSON::Parse(changes)) data.Set(key, value);
    // Without this, values of an earlier trial game could remain. It also means that the reference
    // returned below is good only until the next call.
    slot().slots_data.erase("1098");
    slot().InitLobbyData("1098", {{"name", "Trial"}, {"scene", "1098"}});
    slot().InitServerData("1098", data, false);
    return *slot().getGameData("1098");
  }

  // All that the lobby and the launcher ask of the games.
  static std::vector<std::string> everything() {
    std::vector<std::string> told;
    for (const auto& [id, one] : slot().slots_data) {
      told.push_back(joined(id, one.name, one.scene, one.state, JSON::Parse(one.serverID_ary).ToString(),
                            slot().machineServer(id, 0, 12)));
    }
    for (const auto& [id, one] : pluginGame().pluginGame_data) {
      told.push_back(joined(id, one.name, one.scene, one.state, one.lobbyBanner));
    }
    for (const auto& tab : slot().lobbyFilters) told.push_back(joined(tab.title_key, tab.lobbyPriority_list.size()));
    return told;
  }
};

TEST_F(CatalogueTest, AllGamesAreAsTheyWereAfterTheListIsReloaded) {
  EXPECT_EQ(slot().slots_data.size(), 26u);
  EXPECT_EQ(slot().getGameData("8000"), nullptr);
  EXPECT_NE(slot().getGameData("1020")->name, "");
  EXPECT_EQ(slot().getGameData("1020")->direction, 1);
  EXPECT_EQ(slot().getGameData(game)->state, 1) << "the client has no scene for it";
  EXPECT_EQ(pluginGame().getGameData("8000")->name, "Baccarat");
  EXPECT_EQ(pluginGame().getGameData("8000")->lobbyBanner, "lobby_btn_game8000");
  EXPECT_EQ(slot().lobbyFilters.at(0).lobbyPriority_list.size(), 32u);

  const auto before = everything();
  // The reload is expected to change nothing else, so this mark is what shows that it has
  // happened: once it is 0 again, the entry was rebuilt.
  pluginGame().pluginGame_data["8000"].newFlag = 7;
  practice.order(R"({"do": "push", "route": "UPDATECONFIG", "body": {"key": "getGameInfo"}})");
  await([&] { return pluginGame().getGameData("8000")->newFlag == 0; });
  EXPECT_EQ(everything(), before);
}

TEST_F(CatalogueTest, MissingListsCloseAGameUntilTheyCome) {
  int warnings = 0;
  // The comparison adds 1 for a warning and 0 for other levels.
  const LogListener listener([&](LogLevel level, const std::string&) { warnings += level == LogLevel::Warning; });
  for (const char* broken : {R"({"lineBets": null})", R"({"lineBets": [[]]})", R"({"gemPayouts": []})",
                             R"({"macNumbers": []})", R"({"macNumbers": [-1]})", R"({"servers": null})",
                             R"({"servers": [{"roomNO": 1}]})"}) {
    warnings = 0;
    const Slot::InfoData& info = take(broken);
    // The service calls the game open, which must not override the missing list. The count below
    // covers this step too, so the fault is reported once and not again here.
    session.updateGameState({{"gameID", "1098"}, {"state", 0}});
    EXPECT_EQ(info.state, 1) << broken;
    EXPECT_EQ(warnings, 1) << broken;
  }
  const Slot::InfoData& whole = take("{}");
  EXPECT_EQ(whole.state, 0);
  session.updateGameState({{"gameID", "1098"}, {"state", 2}});
  EXPECT_EQ(whole.state, 2);
  // News of an unknown game must not create an entry for it.
  session.updateGameState({{"gameID", "1097"}, {"state", 0}});
  EXPECT_EQ(slot().getGameData("1097"), nullptr);
}

TEST_F(CatalogueTest, ReadsServersBetsAndPayTables) {
  take(R"({"servers": [{"roomNO": 0, "serverID": "a", "macFrom": 1, "macTo": 2},
                       {"roomNO": 0, "serverID": "b", "macFrom": 2, "macTo": 99}]})");
  std::vector<std::string> servers;
  for (int machine = 0; machine < 6; ++machine) servers.push_back(slot().machineServer("1098", 0, machine));
  // Machine 0 lies in no range, and 2 is claimed by both servers and so goes to neither. The room
  // has five machines, 0 to 4, so 5 has no server although the second range runs to 99.
  EXPECT_THAT(servers, ElementsAre("", "a", "", "b", "b", ""));

  struct Bets {
    const char* ratio;
    double ofDecimals, ofWhole;  // 0.05 and 5
  };
  // A bet with decimals is kept to two of them after the ratio: 0.05 * 0.25 = 0.0125 becomes 0.01,
  // and 0.05 * 0.001 becomes 0. A whole bet keeps more, as 5 * 0.001 stays 0.005.
  for (const Bets& one : {Bets{"[1]", 0.05, 5}, {"[0.25]", 0.01, 1.25}, {"[0.001]", 0, 0.005}, {"[100]", 5, 500}}) {
    setRatios(one.ratio);
    EXPECT_THAT(take(R"({"lineBets": [[0.05, 5]]})").lineBets.at(0), ElementsAre(one.ofDecimals, one.ofWhole));
  }

  // The first number of a pair is the row. Row 0 isn't given and is filled with a 0, and the pair
  // with the negative row is dropped.
  slot().InitPaytableData("1098", JSON::Parse(R"({"paytable": [[1, [2]], [-4, [3]]], "freePaytable": [[0, [7]]]})"));
  EXPECT_EQ(slot().getGameData("1098")->paytable, (Slot::PayTable{{0}, {2}}));
  EXPECT_EQ(slot().getGameData("1098")->fgPaytable, (Slot::PayTable{{7}}));
}

TEST_F(CatalogueTest, OrdersTheLobbyByChannelByListOrByIntroduction) {
  const auto order = [&](const char* channel, const char* tabs) {
    // The callback stands in for the source of channel and tabs; updateServerData() asks it while
    // it rebuilds the filters.
    session.updateLobbyPriority_callback = [=](QOR::TakePriority next) { next(channel, JSON::Parse(tabs)); };
    slot().updateServerData([] {});
    std::string ids;
    for (const auto& one : slot().lobbyFilters.at(0).lobbyPriority_list) ids += one.gameID;
    return ids;
  };
  const char* tabs = R"([{"priority": ["a", "b", "a", "c"], "replacePriority": {"shop": ["c", "a"]}}])";
  // The game named twice keeps its later place. A channel with a list of its own gets that list
  // instead, as the next line shows.
  EXPECT_EQ(order("other", tabs), "bac");
  EXPECT_EQ(order("shop", tabs), "ca");
  session.gameIntroduce_json = JSON::Parse(R"([{"gameID": "a", "priority": 5}, {"gameID": "b"},
    {"gameID": "c", "priority": 0}, {"gameID": "d", "priority": -1}])");
  // Without tabs the introduction decides, the lowest priority first. A game without a priority or
  // with a negative one is left out.
  EXPECT_EQ(order("", ""), "ca");
}

TEST_F(CatalogueTest, PutsTheOtherGamesTogetherFromThreeSources) {
  session.gameInfo_json = JSON::Parse(R"({"gem": [{"gameID": "2001", "state": 0}],
    "otherGame": [{"gameID": "8000", "state": 0, "opt": {"connectorPort": 3010}}, {"gameID": "9001", "state": 0}]})");
  session.gameIntroduce_json = JSON::Parse(R"([{"gameID": "2002"}, {"gameID": "7001"}, {"gameID": "8002"}])");
  session.lobbyConfig_json = JSON::Parse(R"([{"gameID": "9001"}, {"gameID": "7001", "scene": "H5"},
    {"gameID": "8009"}])");
  PluginGame& games = pluginGame();
  games.updateServerData([] {});
  std::vector<std::string> told;
  for (const char* id : {"2001", "2002", "7001", "8000", "8002", "8009", "9001"}) {
    // 2002 and 8009 are each named by one source and get no entry, so they are missing below. 8002
    // is also named once, but is listed with state -1.
    if (const auto* one = games.getGameData(id)) told.push_back(joined(id, " type ", one->type, " state ", one->state));
  }
  EXPECT_THAT(told, ElementsAre("2001 type 0 state 0", "7001 type 0 state 0", "8000 type 8 state 0",
                                "8002 type 0 state -1", "9001 type 9 state 1"));
  EXPECT_EQ(games.getGameData("8000")->connectorPort, "3010");
}

// A server need not name what the game holds after a move.
TEST_F(CatalogueTest, WithoutAWordOnTheGamesMoneyWhatWasAskedForHasMoved) {
  std::string told;
  pluginGame().onUpdateGameAsset.add(owner, [&](const JSON& money) {
    told = joined(money["gold"].d(), " ", money["chip"].d(), " ", money["gem"].d());
  });
  // Each row starts with 1000 gold, 20 chips and 3 gems in the game. A purchase is added to that,
  // unless the gold has meanwhile risen to 1700, which already contains it. A cash-out leaves
  // nothing, whatever old news says. While a bet is down, nothing is announced.
  const struct {
    const char* what;
    bool isBuyIn;
    double gold, chip;
    double meanwhile;  // the game's server tells that it holds this much gold
    State state;       // when the answer comes
    const char* told;
  } cases[] = {
      {"a purchase", true, 700, 5, 1000, State::OTHER_LOBBY, "1700 25 3"},
      {"an empty wallet", true, 0, 0, 1000, State::OTHER_LOBBY, "1000 20 3"},
      {"it is told already", true, 700, 0, 1700, State::OTHER_LOBBY, "1700 20 3"},
      {"a bet is down", true, 700, 5, 900, State::OTHER_PLAYING, ""},
      {"a cash-out", false, 0, 0, 1000, State::OTHER_LOBBY, "0 0 0"},
      {"a cash-out overtaken by old news", false, 700, 5, 900, State::OTHER_LOBBY, "0 0 0"},
      {"a cash-out with a bet down", false, 0, 0, 900, State::OTHER_PLAYING, ""},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.what);
    told.clear();
    user().setUserState(State::OTHER_LOBBY, "8000");
    user().mac_gold = 1000, user().mac_chip = 20, user().mac_gem = 3;
    // A successful answer without data, so the model has to work out the money for itself.
    practice.order({{"do", "reply"}, {"route", "game/buyGame"}, {"body", practice::success(JSON())}});
    EXPECT_EQ(ask([&](const Completion& next) {
      pluginGame().buyGame(owner, one.isBuyIn, one.gold, one.chip, [next](int error) { next(error, nullptr); });
      // Set after the request has gone out and before ask() waits for its answer, so the model
      // finds the changed gold and state when the answer comes.
      user().mac_gold = one.meanwhile;
      user().setUserState(one.state, "8000");
    }).error, 0);
    EXPECT_EQ(told, one.told);
  }
}

TEST_F(CatalogueTest, TheCreditOfARoomIsInItsKindsOfMoney) {
  session.sysConfig_json = JSON::Parse(R"({"roomInfo": {"ratio": [1, 1, 1, 0.5, 1],
    "betTypes": [["gold"], ["chip"], ["gold", "chip"], ["chip", "gold"], []]}})");
  slot().InitRoomRule(session.sysConfig_json);
  // 2^24 + 1, the first whole number that single precision can't hold; a sum in float would miss
  // the bounds below. Room 3 has (16777217 + 30) * 0.5 = 8388623.5.
  user().mac_gold = 16'777'217;
  user().mac_chip = 30;
  for (const auto& [room, credit] : {std::pair{0, 16'777'217.0}, {1, 30}, {2, 16'777'247}, {3, 8'388'623.5}}) {
    slot().local_room_no = room;
    EXPECT_TRUE(slot().checkCanBet(credit)) << room;
    EXPECT_FALSE(slot().checkCanBet(credit + 0.01)) << room;
  }
  // An empty list of kinds forbids even a bet of 0, whereas room 5 has no list and isn't limited.
  slot().local_room_no = 4;
  EXPECT_FALSE(slot().checkCanBet(0));
  slot().local_room_no = 5;
  EXPECT_TRUE(slot().checkCanBet(1e12));
}

TEST_F(CatalogueTest, JackpotsClimbToEachValueInTurnAndDropAtOnce) {
  setRatios("[1, 2]");
  Jackpot model(session);
  model.InitGameIdArray(JSON::Parse(R"([{"gameID": "1001"}])"));
  struct Moment {
    double time;
    int pushed;    // 0: nothing
    double shown;  // in room 1
  };
  // Room 1 doubles what is pushed. 1000 starts at 99.5 percent of 2000, which is 1990, and climbs
  // for ten seconds. The 2000 pushed halfway waits its turn, then climbs from 2000 to 4000 and
  // shows 3000 at 15. The 100 pushed there waits too and drops to 200 at once when that climb
  // ends. At 21 nothing is running, so 50 shows at once.
  for (const Moment& one : {Moment{0, 1000, 1990}, {5, 0, 1995}, {5, 2000, 1995}, {10, 0, 2000}, {15, 0, 3000},
                            {15, 100, 3000}, {20, 0, 200}, {21, 50, 100}}) {
    model.step(one.time);
    const JSON values = JSON::Parse({one.pushed, one.pushed});
    if (one.pushed) model.GetJackPotPush({{"jp1", JSON{{"1001", values}, {"1002", values}}}});
    model.CheckJpIsUp(1, one.time);
    EXPECT_EQ(model.shown(1001, 1), one.shown) << one.time;
    // The ratio must not be written back into the pushed values.
    EXPECT_EQ(values[1].i(), one.pushed);
  }
  EXPECT_FALSE(model.isRunning(1001, 1));
  // This game was pushed as well, but isn't in the list given to InitGameIdArray().
  EXPECT_FALSE(model.shown(1002, 1));

  EXPECT_EQ(model.boardKey(), Jackpot::lobbyJpKey);
  model.GetJackPotPush({{"jp2", 5000}});
  EXPECT_EQ(model.boardKey(), Jackpot::powerJpKey);
  // 99.5 percent of 5000. Room 3 has no ratio in the list, and the value isn't scaled.
  EXPECT_EQ(model.shown(Jackpot::powerJpKey, 3), 4975);
}

TEST_F(CatalogueTest, TheViewerRunsTheLoginsJackpotsUntilTheSessionEnds) {
  jackpotViewer().Install();
  // A missing jackpot reads as 0, so the check of first fails if the login brought none.
  const auto value = [] { return jackpot().shown(Jackpot::lobbyJpKey, 0).value_or(0); };
  const double first = value();
  pass(1);
  EXPECT_GT(first, 0);
  EXPECT_GT(value(), first);
  const std::int64_t told = jackpot().catchGameJp[1000].at(3);
  await([&] { return jackpot().catchGameJp[1000].at(3) > told; });

  // With the session over the value must stand still, though a climb may have been under way.
  session.isLogin = false;
  const double last = value();
  pass(1);
  EXPECT_EQ(value(), last);
}

}  // namespace
