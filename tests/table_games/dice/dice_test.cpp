// What goes wrong around a round, in both dice games.
#include "engine/device/settings.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/solid.h"
#include "engine/drawing/sprite.h"
#include "shell/windows/window_manager.h"
#include "table_games/dice/dice_shaker.h"
#include "table_games/dice/dice_texts.h"
#include "table_games/dice/dice_windows.h"
#include "table_games/kit/table_scene.h"
#include "tests/table_games/dice/at_the_dice_table.h"

namespace {

// Checks both dice games through rounds that go wrong: a result or reply that is late, missing or
// broken, a lost line, an app that slept. DiceTest runs each case for both games and starts seated
// at table_1 with fresh betting, while SicboTest and KlaKloukTest leave entering to the test,
// which can then prepare the server first. Orders set the dice and the fault, presses act for the
// player, and labels, counted requests and gold tell the outcome. Dice of 1 2 4 pay 100 on a
// bet100, so gold goes from 50000 to 50100.
struct DiceTest : AtTheDiceTable, testing::WithParamInterface<DiceGameNames> {
  DiceTest() : AtTheDiceTable(GetParam()) {
    enterGame();
    sitDown();
    awaitFreshBetting();
  }

  void expectBetIsDown() {
    EXPECT_TRUE(shown("betPlaced"));
    ASSERT_TRUE(shown("ownCoin_obj"));
    EXPECT_EQ(label("ownCoin_obj"), "100");
    // Another chip and another start must change neither the total nor the request count, so the
    // check also shows that the board is closed to a second bet.
    const int before = bets();
    press(game.area);
    press("start_btn");
    EXPECT_EQ(label("totalBet_lab"), "100");
    EXPECT_EQ(bets(), before);
  }
  void expectOpenAndClean() {
    EXPECT_TRUE(shown("betOpen"));
    for (const char* old : {"ownCoin_obj", "winBoardUI", "bottomWinStateBg_obj"}) EXPECT_FALSE(shown(old)) << old;
    EXPECT_EQ(label("totalWin_lab"), "0");
    EXPECT_EQ(global().navigation.state, NOWSTATE::PLUGINGAME_IDLE);
  }
  void pushNewRound() {
    const auto now = session().timestamp();
    // State 0 opens betting. The numbers count up from 9001, apart from the server's own, so a
    // test can tell when a real round has replaced the invented one.
    const JSON record{{"state", 0}, {"roundNO", ++inventedRound}, {"timestamp", now}, {"expire", now + 28},
                      {"stateDelayTime", 4}, {"countdownTime", 28}};
    order("push", {{"route", "ROUNDINFO"}, {"body", record}});
  }
  // Asleep until the next betting. Neither the result nor that is pushed.
  void sleepThroughTheResult() {
    // Two pushes are withheld, the result and the next betting, so after waking the client has to
    // ask.
    order("silence", {{"route", "ROUNDINFO"}, {"times", 2}});
    part<TableScene>().focusChanged(false);
    session().watch.rest();
    await([&] { return !shown("dial"); });
    pass(24);
    part<TableScene>().focusChanged(true);
  }
  int inventedRound = 9000;
};

TEST_P(DiceTest, AKeyThatWorksHasItsFullColour) {
  const Sprite& sign = *shownNode("lastBet_btn/icon")->get<Sprite>();
  EXPECT_EQ(sign.colour(), Colour());
  await([&] { return !shown("betOpen"); });
  EXPECT_NE(sign.colour(), Colour());
}

TEST_P(DiceTest, ABettingRecordCutsAPayoutOffWhereverItStands) {
  const auto isLooping = [&] { return shown("se_audioSource")->get<SoundSource>()->isPlaying(); };
  // Two points of the payout: 1.2 seconds after the win bar appears, which the condition itself
  // lets pass, and while the gold figure is still rolling.
  const std::function<bool()> moments[] = {[&] { return shown("bottomWinStateBg_obj") && (pass(1.2), true); },
                                           [&] { return topUI().isRolling(); }};
  double gold = 50000;
  for (const auto& hasCome : moments) {
    bet100();
    next("1 2 4");
    await(hasCome);
    pushNewRound();
    pass(0.3);
    // The figure goes to its final value when the payout is cut: 50100 in the first turn, 50200 in
    // the second.
    EXPECT_EQ(label("gold"), formatNumber(gold += 100, "N0"));
    press(game.area);
    pass(2.5);
    EXPECT_EQ(shown("ownCoin_obj")->alpha(), 1);  // no step of the old payout has taken the new chip
    press("clean_btn");
    expectOpenAndClean();
    await([&] { return !isLooping(); }, 2);
    EXPECT_EQ(label("gold"), formatNumber(gold, "N0"));
    await([&] { return session().watch.round() != inventedRound; });
    awaitFreshBetting();
  }
}

TEST_P(DiceTest, WhoComesBackToABetSeesItAndBetsAgainInTheNextRound) {
  bet100();
  global().doubleLogin();
  pass(1);
  tap("ok_btn");
  awaitScene(SceneConfig::AUTH);
  awaitScene(game.id.c_str());
  pass(1);
  expectBetIsDown();

  ASSERT_TRUE(session().sync());
  pass(1);
  expectBetIsDown();

  // Neither the result nor the next round is pushed, and the player has been away meanwhile.
  next("1 2 4");
  order("silence", {{"route", "ROUNDINFO"}, {"times", 2}});
  part<TableScene>().focusChanged(false);
  awaitFreshBetting();
  // Both pushes were withheld, so the client must have asked on its own; the sync above is one of
  // the three.
  EXPECT_GE(seen(route("syncRoundInfo").c_str()), 3);
  expectOpenAndClean();
  EXPECT_EQ(topUI().gold_value(), 50100);
  bet100();
  EXPECT_EQ(bets(), 2);
  expectBetIsDown();
}

TEST_P(DiceTest, ARoundThatWasMissedIsToldOnce) {
  bet100();
  next("1 2 4");
  order("silence", {{"route", "ROUNDINFO"}});
  part<TableScene>().focusChanged(false);
  session().watch.rest();  // as if the app slept
  await([&] { return !shown("dial"); });
  pass(9);
  part<TableScene>().focusChanged(true);
  // The player returns before the next betting, so the missed round is told while waitNext is up.
  // The 200 are the stake of 100 and the win of 100.
  awaitShown("lastOk_btn");
  EXPECT_TRUE(shown("waitNext"));
  EXPECT_EQ(label("win_lab"), "200");
  pass(1);
  press("lastOk_btn");
  awaitShown("betOpen");
  EXPECT_FALSE(shown("lastOk_btn"));
  EXPECT_EQ(topUI().gold_value(), 50100);
}

// Both rounds are alike, down to the dice.
TEST_P(DiceTest, ASecondMissedRoundIsToldThoughItIsLikeTheFirst) {
  // Same bet, same dice, twice: a client that knew a round by its content would keep silent about
  // the second.
  for (const double gold : {50100.0, 50200.0}) {
    bet100();
    next("1 2 4");
    sleepThroughTheResult();
    awaitShown("lastOk_btn", 3);
    pass(1);
    press("lastOk_btn");
    EXPECT_TRUE(shown("betOpen"));
    EXPECT_EQ(topUI().gold_value(), gold);
    // sync() can decline, so it is tried until one goes out. Its reply must not bring the window
    // back.
    await([&] { return session().sync(); });
    pass(1);
    EXPECT_FALSE(shown("lastOk_btn"));
  }
}

// The server repeats it, since none of the rounds that were slept through is reported as shown.
TEST_P(DiceTest, AMissedRoundIsNotToldAgainAfterOneWithoutABet) {
  bet100();
  sleepThroughTheResult();
  awaitShown("lastOk_btn", 3);
  pass(1);
  press("lastOk_btn");
  sleepThroughTheResult();
  pass(3);
  EXPECT_TRUE(shown("betOpen"));
  EXPECT_FALSE(shown("lastOk_btn"));
}

TEST_P(DiceTest, AMissedRoundIsNotToldAgainAfterTheNextThoughTheServerRepeatsIt) {
  JSON last = nullptr;
  // The old callback is kept in hear and still gets each reply. The wrapper remembers the newest
  // lastInfo and puts it into replies that have none, which plays a server that repeats itself.
  session().onCheckNowStateCallBack = [&, hear = session().onCheckNowStateCallBack](int code, const JSON& reply) {
    if (!reply["lastInfo"].empty()) last = reply["lastInfo"].json();
    else if (last) reply.Set("lastInfo", last);
    hear(code, reply);
  };
  // Outcomes queue up: 1 1 4 falls in the round that is missed, 1 2 4 in the one after.
  next("1 1 4");
  next("1 2 4");
  bet100();
  sleepThroughTheResult();
  awaitShown("lastOk_btn", 3);
  pass(1);
  press("lastOk_btn");
  const double before = ledger();
  bet100();
  // The amount was noted before the bet, so it is passed only once the second round has paid.
  await([&] { return ledger() > before; });
  pass(1);
  part<TableScene>().focusChanged(false);
  pass(1);
  part<TableScene>().focusChanged(true);
  pass(35);
  EXPECT_FALSE(shown("lastOk_btn"));
}

TEST_P(DiceTest, ABetThatTheServerHasTakenIsNotCalledTooLateHoweverLateItsReply) {
  order("late", {{"route", route("bet")}, {"seconds", 50}});
  next("1 2 4");
  bet100();
  await([&] {
    // Checked on each poll, so a warning that comes and goes during the wait is caught too.
    EXPECT_FALSE(shown("promptWindow"));
    return session().state == TableSession::State::Idle;
  });
  pass(0.2);
  EXPECT_FALSE(shown("promptWindow"));
  EXPECT_EQ(topUI().gold_value(), 50100);
}

TEST_P(DiceTest, AutoBetWaitsForABusySessionAndEndsWithTheTable) {
  order("late", {{"route", route("syncRoundInfo")}, {"seconds", 3}});
  press("chip_2");
  press(game.area);
  // With this sync open the session is busy for three seconds; the auto-bet has to wait and not
  // get lost.
  ASSERT_TRUE(session().sync());
  press("auto_btn");
  EXPECT_EQ(bets(), 0);
  pass(4);
  expectBetIsDown();
  const bool isSicbo = game.id == sicboNames.id;
  // Sic bo stores pairs of place and amount, the other game one amount for each of six places.
  EXPECT_EQ(engine.settings().text((isSicbo ? "SICBO_BETINFO" : "KLAKLOUK_BETINFO") + session().player.gid),
            isSicbo ? "[[0,100]]" : "[100,0,0,0,0,0]");

  order("unseat");
  awaitShown("ok_btn");
  pass(1);
  press("ok_btn");
  sitDown();
  awaitFreshBetting();
  // Still the one bet from before: auto-bet did not outlive the table, and the 100 were given
  // back.
  EXPECT_EQ(bets(), 1);
  EXPECT_EQ(topUI().gold_value(), 50000);
}

// The line is lost with an auto-bet, and back in the next betting.
TEST_P(DiceTest, AutoBetIsMadeOnceAfterALostLineThoughTheSyncIsSlow) {
  for (const char* name : {"chip_2", game.area, "auto_btn"}) press(name);
  await([&] { return !shown("dial"); });
  order("late", {{"route", route("syncRoundInfo")}, {"seconds", 1.5}, {"times", 0}});
  engine.device().setNetwork(false);
  order("cut", {{"route", route("bet")}});
  await([&] { return bets() == 2; });
  pass(46);
  engine.device().setNetwork(true);
  press("ok_btn");
  pass(8);
  EXPECT_EQ(message(), "");
  // The first bet, the one that met the cut, and one after the line is back.
  EXPECT_EQ(bets(), 3);
  expectBetIsDown();
}

TEST_P(DiceTest, ChipsThatWereNeverSentLeaveAndABrokenResultIsSkipped) {
  press(game.area);
  await([&] { return !shown("dial"); });
  EXPECT_FALSE(shown("ownCoin_obj"));
  const auto now = session().timestamp();
  // No die shows 0 or 9. The record must be passed over, and the round must still run on to the
  // next betting.
  const JSON opt{{"showType", -7}, {"winItem", JSON::Parse({0, 9, 2})}};
  const JSON record{{"state", 1}, {"roundNO", session().watch.round()}, {"timestamp", now}, {"expire", now + 16},
                    {"stateDelayTime", 4}, {"opt", opt}};
  order("push", {{"route", "ROUNDINFO"}, {"body", record}});
  await([&] { return shown("waitNext"); }, 3);
  awaitShown("betOpen");
}

TEST_P(DiceTest, TheLongestShowIsReportedWithin14Seconds) {
  press(game.id == sicboNames.id ? "area_44" : "symbol_1");
  press(game.id == sicboNames.id ? "area_1" : "symbol_2");
  press("start_btn");
  next("1 1 1");
  await([&] { return session().player.gold > 50000; });
  const int before = seen(route("performanceFinish").c_str());
  await([&] { return seen(route("performanceFinish").c_str()) > before; }, 14);
}

TEST_P(DiceTest, BelowTheVipLimitARoundIsWatchedUntilThePlayerBuysTheLevel) {
  ASSERT_TRUE(part<TableScene>().exitTable());
  awaitShown("table_1");
  // Set in the client's own table data, after leaving and before sitting down again, so that a
  // player below level 1 meets the limit on entry.
  session().tables.getTableInfo("1")->limitBetVIP = 1;
  sitDown();
  pass(1);
  for (const char* name : {game.area, "auto_btn", "start_btn"}) press(name);
  EXPECT_FALSE(shown("chip_2") || shown("betOpen") || shown("ownCoin_obj"));
  EXPECT_EQ(message(), "");
  awaitShown("bottomWinStateBg_obj");
  awaitShown("dial");
  pass(1);
  EXPECT_EQ(bets(), 0);

  practice.order(R"({"do": "player", "vip": 1})");
  awaitFreshBetting();
  bet100();
  EXPECT_EQ(bets(), 1);
  expectBetIsDown();
}

TEST_P(DiceTest, NewsOfThePlayerChangesOnlyWhatItNames) {
  const auto push = [&](const JSON& body) {
    order("push", {{"route", "UPDATEPLAYERINFO"}, {"body", body}});
    pass(0.1);
  };
  push({{"curPlayer", 42}});
  EXPECT_EQ(label("playerCount_lab"), "42");
  push({{"gid", "30001"}, {"gold", 1}});
  EXPECT_EQ(topUI().gold_value(), 50000);
  push({{"gid", session().player.gid}, {"gold", 777}, {"vip", 0}, {"level", 1}});
  EXPECT_EQ(topUI().gold_value(), 777);
}

// The top is the face that the camera sees largest.
TEST_P(DiceTest, EachFaceComesToTheTopAtAnyTurn) {
  ASSERT_TRUE(engine.screen().open("", 1280, 720));
  Solid& solid = part<Solid>();
  // With these two hidden, one die remains to be measured.
  solid.node().child(1).hide();
  solid.node().child(2).hide();
  for (int trial = 0; trial < 120; ++trial) {
    // With six faces, 120 trials show each face at the turns 0 to 19; trial 13 is face 2 at turn
    // 2.
    const int face = trial % diceFaces + 1;
    part<DiceShaker>().playOpenAni({.faces = {face, face, face}}, trial / diceFaces);
    Mesh mesh;
    solid.build(mesh);
    float largest = 0;
    Vec2 middle;  // of that quad, in its texture
    for (auto quad = mesh.points().begin(); quad != mesh.points().end(); quad += 4) {
      const Vec2 rising = quad[2].at - quad[0].at, falling = quad[3].at - quad[1].at;
      // The cross product of the diagonals is twice the signed area. Quads that face away come out
      // negative and never beat the 0 that largest starts with.
      const float area = rising.x * falling.y - rising.y * falling.x;
      if (area > largest) std::tie(largest, middle) = std::pair(area, (quad[0].part + quad[2].part) * 0.5f);
    }
    EXPECT_TRUE(engine.pictures().find("die_" + std::to_string(face), game.id)->part.contains(middle)) << trial;
  }
}

// The server name ends each test's name, as in Both/DiceTest.ARoundThatWasMissedIsToldOnce/sicBo.
INSTANTIATE_TEST_SUITE_P(Both, DiceTest, testing::Values(sicboNames, klaKloukNames),
                         [](const auto& one) { return one.param.server; });

struct SicboTest : AtTheDiceTable {
  SicboTest() : AtTheDiceTable(sicboNames) {}
};

TEST_F(SicboTest, AFixedBetListCountsOnlyIfItIsWhole) {
  const auto serve = [&](const char* file, const JSON& list) {
    practice.order(JSON{{"do", "reply"}, {"route", file}, {"body", list}});
  };
  // Ordered before enterGame, so that the client meets the lists on its way in. Fifty values make
  // a whole list, so 777 holds; three do not, so the quick table keeps its 40000.
  serve("fixedBets.json", JSON::Parse(std::vector(50, 777)));
  serve("quickFixedBets.json", JSON::Parse({1, 2, 3}));
  enterGame();
  const auto mostAt = [&](const char* id) { return session().tables.getTableInfo(id)->limitsFor(0)->areas[0].max; };
  EXPECT_EQ(mostAt("1"), 777);
  EXPECT_EQ(mostAt("QUICK"), 40000);
}

TEST_F(SicboTest, TheListNamesEachTableAndTellsWhereThePlayerCanSit) {
  enterGame();
  const std::string quick = global().tool.texts("8001", "Game").message("typeName_1");
  const std::pair<const char*, std::string> names[] = {{"table_1", diceTexts().format("table_format", 1)},
                                                       {"table_QUICK", quick},
                                                       {"table_6", quick + " 6"},
                                                       {"table_7", diceTexts().format("table_format", 7)}};
  for (const auto& [table, name] : names) {
    EXPECT_EQ(shownNode(joined(table, "/name_lab"))->get<Label>()->text(), name);
  }
  for (const char* door : {"table_1/door/sit", "table_3/door/full", "table_4/door/locked"}) EXPECT_TRUE(shownNode(door)) << door;
  EXPECT_FALSE(shownNode("table_3/door/sit") || shownNode("table_4/door/sit"));

  const JSON rich{{"gid", session().player.gid}, {"gold", 300'000}, {"vip", 1}, {"level", 1}};
  order("push", {{"route", "UPDATEPLAYERINFO"}, {"body", rich}});
  pass(0.2);
  EXPECT_TRUE(shownNode("table_4/door/sit"));
}

TEST_F(SicboTest, TheLimitsOfATableNameNoLessThanItTakes) {
  enterGame();
  for (int place = 0; place < session().tables.getTablesCount(); ++place) {
    const auto& table = static_cast<const DiceTableInfo&>(session().tables[place]);
    const JSON::Value& named = table.betRuleJSON["ranges"][0]["rangeByVIP"];
    for (int area = 0; const BetLimits::Range& taken : table.limitsFor(0)->areas) {
      // The rule text has two groups: areas 0, 1 and from 44 on, and the rest. The last index, 1,
      // picks the upper bound of a range.
      const bool isSingle = area < 2 || area >= 44;
      EXPECT_GE(named[isSingle ? "smallBigSingle" : "other"][0][1].l(), taken.max) << table.id << " " << area;
      ++area;
    }
  }
}

TEST_F(SicboTest, WhoTurnsToAnotherTableAsksOnceForEach) {
  enterGame();
  // A press takes half a second, so the second table is asked for while the first reply is still
  // out.
  order("late", {{"route", route("getTableInfo")}, {"seconds", 2}});
  press("table_1");
  press("close_btn");
  press("table_2");
  EXPECT_TRUE(shown("loading_obj"));
  pass(4);
  EXPECT_FALSE(shown("loading_obj"));
  EXPECT_EQ(seen(route("getTableInfo").c_str()), 2);
}

TEST_F(SicboTest, ARefusedChipNamesWhatTheAreaTakes) {
  enterGame();
  sitDown();
  awaitFreshBetting();
  // The total stops at 2000 because another chip_4 would pass the 2500 that the area takes.
  for (const char* name : {"chip_4", "area_31", "area_31", "area_31"}) press(name);
  EXPECT_EQ(session().slip.total(), 2000);
  ASSERT_TRUE(shown("promptWindow"));
  EXPECT_TRUE(holdsText(*shown("promptWindow"), diceTexts().format("bet_306", 10, 2500)));
}

TEST_F(SicboTest, AutoBetKeepsUpWithTheQuickTable) {
  enterGame();
  sitDown("table_QUICK");
  awaitFreshBetting();
  // Three paying rounds are queued first, one for each auto-bet: 50000 + 3 * 100 = 50300.
  for (int round = 0; round < 3; ++round) next("1 2 4");
  for (const char* name : {"chip_1", "area_0", "auto_btn"}) press(name);
  await([&] { return bets() == 3; }, 65);
  press("stopAuto_btn");
  awaitShown("betOpen");
  EXPECT_EQ(topUI().gold_value(), 50300);
  EXPECT_FALSE(isPlaying());
}

TEST_F(SicboTest, OnATabletTheEnlargedBoardReachesDownToTheBar) {
  // Resized before entering, so that the table is laid out at 4 to 3 from the start.
  engine.screen().resize(1280, 960);
  enterGame();
  sitDown();
  awaitFreshBetting();
  press("zoomIn_btn");
  const auto bounds = [&](const char* name) { return boundsOf(shown(name)->bounds(), shown(name)->placement()); };
  EXPECT_NEAR(bounds("zoom").y, bounds("consoleEdge").y, 2);
}

struct KlaKloukTest : AtTheDiceTable {
  KlaKloukTest() : AtTheDiceTable(klaKloukNames) {}
};

TEST_F(KlaKloukTest, OnceItIsAcceptedTheOwnBetIsNoLongerAmongTheOthers) {
  enterGame();
  sitDown();
  awaitFreshBetting();
  order("silence", {{"route", "BETINFO"}, {"times", 0}});
  order("late", {{"route", route("bet")}, {"seconds", 2}});
  bet100();
  // The table total already holds the own 100 while the reply is still out, so it looks like a bet
  // of others. Once the bet is accepted, 100 - 100 leaves no chip there.
  session().onReceiveBetInfo({{"tableBetted", JSON::Parse({100, 0, 0, 0, 0, 0})}});
  EXPECT_TRUE(shown("otherCoin_obj"));
  await([&] { return shown("betPlaced"); }, 5);
  EXPECT_FALSE(shown("otherCoin_obj"));
  EXPECT_FALSE(shown("betHint_obj"));
}

TEST_F(KlaKloukTest, AnOpenHistoryTakesARoundOnceItIsShownAndAForcedKickEndsTheSession) {
  enterGame();
  sitDown();
  awaitFreshBetting();
  next("6 6 6");
  press("history_btn");
  const auto showsTheTriple = [&] {
    const Node& newest = *shownNode("rows/item_obj/haveData_obj/dice_spr");
    return std::ranges::all_of(newest.children(), [](Node* die) { return die->get<Sprite>()->picture() == "face_6"; });
  };
  awaitShown("bottomWinStateBg_obj");
  // The round enters the open list when the show is finished, not while the win bar is up.
  EXPECT_FALSE(showsTheTriple());
  awaitShown("finished");
  EXPECT_TRUE(showsTheTriple());

  order("push", {{"route", "FORCE_KICKED"}});
  await([&] { return message() == text("error_msg"); }, 2);
  EXPECT_TRUE(session().isClosed());
}

}  // namespace
