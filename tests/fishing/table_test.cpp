// At the table, with the practice server: where fish stand, what shots cost, and what goes wrong.
#include "fishing/guns/fishing_gun.h"
#include "fishing/guns/gun_controller.h"
#include "lobby/top_bar/top_ui.h"
#include "tests/support/fishing_test.h"

namespace {

constexpr const char* batchRoute = "fishing.tableHandler.syncEvents";

struct FishingTable : FishingTest {
  using FishingTest::FishingTest;

  // Not those that were sent a second time.
  int reportedShots() const {
    int shots = 0;
    // A batch puts its bullets first, so looking at the first event is enough. A batch that was
    // sent again after a cut holds shots that have been counted already.
    for (const auto& request : practice.seen(batchRoute)) {
      if (!request.again) shots += JSON::Parse(request.body)["tableEvents"][0]["bullets"]["data"].count();
    }
    return shots;
  }
};

TEST_F(FishingTable, AFishStandsWhereTheServersClockPutsIt) {
  enterRoom();
  for (const int seat : {bottomSeat, topSeat}) {
    takeSeat(seat);
    for (const int dir : {1, 0}) {
      // The same moment as the age of 6 seconds in the order below; it has to be read before the
      // fish is sent.
      const std::int64_t start = fsm().fishingMgr->timestamp() - 6;
      const FishingFish& turtle = send({{"type", "F06"}, {"speed", 2}, {"ago", 6}, {"dir", dir}});
      const BezierSpline& path = fsm().aquarium->chart.path("L07")->spline;
      const auto secondsOff = [&] {
        // Speed 2 is 60 units a second, so length / 60 is the whole journey in seconds. On a path
        // of 2400 units, 10 seconds after the start give a share of 0.25.
        const double share = (fsm().fishingMgr->clock.milliseconds() / 1000.0 - start) / (path.totalDistance() / 60);
        // Direction 1 runs along the path and 0 against it. From the top seat the table is seen
        // turned by half, which changes the sign of both coordinates.
        const Vec2 due = path.GetPoint(dir == 1 ? share : 1 - share) * (seat == topSeat ? -1 : 1);
        return (turtle.node().position() - due).length() / 60;
      };
      pass(2);
      // A fish may lag by up to a second before it hurries, and the rest is tolerance.
      EXPECT_LT(secondsOff(), 1.1) << seat << dir;
      // The server's clock goes on while the game stands still, so the fish must make up 8 seconds
      // at once instead of swimming after them.
      engine.setSuspended(true);
      pass(8);
      engine.setSuspended(false);
      pass(0.1);
      EXPECT_LT(secondsOff(), 1.1) << seat << dir;
    }
    leaveTable();
  }
}

TEST_F(FishingTable, GoldFallsWithTheShotAndRisesWhenTheCoinsArrive) {
  sitDown();
  FishingFish& turtle = send({{"type", "F06"}, {"ago", 15}});
  order({{"do", "next"}, {"outcome", "catch"}});
  press(turtle.CenterPosition());
  release();
  pass(0.05);
  EXPECT_EQ(shownGold(), 49990);
  await([&] { return turtle.isDead; }, 2);
  // The server has booked the win, 49990 + 150, when the fish dies, but the seat waits for the
  // coins.
  EXPECT_EQ(bookedGold(), 50140);
  // Waiting for whichever comes first and then checking both shows that the label and the new gold
  // appear together.
  await([&] { return shownGold() != 49990 || shown("WinLabelMineSelf"); }, 5);
  EXPECT_TRUE(shown("WinLabelMineSelf"));
  EXPECT_EQ(shownGold(), 50140);
  EXPECT_TRUE(fsm().aquarium->curFishes().empty());
}

TEST_F(FishingTable, GoldThatArrivesIsSeenInBothListsAndAtATable) {
  enterRoom();
  // Each transfer adds 700 to the 50000 at the start: 50700 in the list of seats, 51400 at the
  // table and 52100 in the list of rooms.
  const auto receive = [&] {
    practice.order(R"({"do": "transfer", "gold": 700})");
    pass(1);
    WindowManager::Reset();
  };
  receive();
  EXPECT_EQ(topUI().gold_value(), 50700);
  takeSeat(bottomSeat);
  receive();
  EXPECT_EQ(shownGold(), 51400);
  leaveTable();
  global().navigation.PreviousEvent();
  pass(1);
  receive();
  EXPECT_EQ(topUI().gold_value(), 52100);
}

TEST_F(FishingTable, AFishThatIsCaughtOutOfSightIsParkedWithoutAShow) {
  sitDown();
  // With an age of 0 the fish is at the start of its path, which lies out of sight.
  const std::string group = send({{"type", "F06"}, {"ago", 0}}).groupID;
  // An entry without a basket and a group that nobody knows come first; the catch behind them must
  // still be carried out.
  push("TABLE_EVENTS", R"({"list": [{"index": 9}, {"index": 1, "fishBasket": [{"groupID": "unknown"},
       {"groupID": ")" + group + R"(", "type": "F06", "number": 0, "winGold": 150, "bet": 10}]}]})");
  EXPECT_TRUE(fsm().aquarium->curFishes().empty());
  EXPECT_EQ(fsm().seat(0).winEffectCount(), 0);
}

TEST_F(FishingTable, GoldIsRightAgainAfterTheCountOfShotsHasTurnedOver) {
  sitDown();
  // Slow and well along its path, so that it can be shot at for the whole test.
  FishingFish& shark = send({{"type", "F08"}, {"speed", 1}, {"ago", 25}});
  // Some 400 shots must fit into the 30 seconds below.
  fsm().game.bulletSpeedLocked = 0.02;
  // With lock-on the gun goes on firing after the release.
  fsm().mySeat().SetLockFlipFlop();
  press(shark.CenterPosition());
  release();
  await([&] { return fsm().fishingMgr->shots.bulletID() == 400; }, 30);
  pass(1);
  // The server is behind, so this holds only if both sides count alike.
  for (int look = 0; look < 10; ++look, pass(0.05)) {
    // The numbers run from 0 to 400, so one round is 401 shots. At number 20 of the second round
    // 421 shots have been fired, and 45790 must be shown.
    EXPECT_EQ(shownGold(), 50000 - 10 * (401 + fsm().fishingMgr->shots.bulletID()));
  }
  fsm().mySeat().SetLockFlipFlop();
  pass(1);
  EXPECT_EQ(shownGold(), bookedGold());
}

TEST_F(FishingTable, LockOnTakesOnlyWorthyFishAndThenTheNextOfTheirKind) {
  sitDown();
  const FishingFish& puffer = send({{"type", "F04"}, {"ago", 15}, {"path", "L02"}});
  const FishingFish& first = send({{"type", "F06"}, {"ago", 15}, {"path", "L01"}});
  const FishingFish& second = send({{"type", "F06"}, {"ago", 8}});
  // A reference, so that the waiting at the end sees the target change.
  const std::string& target = fsm().mySeat().fishingGun->lockTarget;
  // Lock-on and automatic fire exclude each other: switching the first on must switch the second
  // off.
  fsm().SetAuto(true);
  fsm().mySeat().SetLockFlipFlop();
  EXPECT_FALSE(fsm().game.isAuto);
  // F04 is no worthy target, so pressing on it with lock-on fires nothing.
  fireFor(0.3, puffer.CenterPosition());
  EXPECT_EQ(reportedShots(), 0);
  press(first.CenterPosition());
  pass(0.05);
  EXPECT_LT(shown("bullet_0")->find("bullet")->alpha(), 1) << "it fades in";
  release();
  pass(1);
  EXPECT_EQ(target, first.id);
  order({{"do", "next"}, {"outcome", "catch"}});
  // After the catch the gun moves on by itself to the other F06, though the F04 is still there.
  await([&] { return target == second.id; }, 2);
}

TEST_F(FishingTable, ATouchThatBeginsOnAButtonFiresNothingAndBulletsAreLimited) {
  sitDown();
  press(fieldPosition(*shown("more_btn")));
  pass(0.3);
  // What counts is where the touch began: sliding from the button to open water must not start the
  // gun.
  engine.touches().move(Touches::mouse, engine.screen().toWindow(openWater));
  pass(1);
  release();
  pass(1);
  EXPECT_EQ(reportedShots(), 0);
  fireFor(6);
  // Over open water no bullet is used up by a hit, so holding the trigger for 6 seconds ends at
  // the limit of 15 in flight.
  EXPECT_EQ(reportedShots(), 15);
  // The field is 1280 by 720, and 30 units are allowed on each side. After so long a flight a
  // bullet that did not bounce would be far outside.
  EXPECT_TRUE(Rect::around({}, {1340, 780}).contains(fieldPosition(*shown("bullet_0")))) << "it has not bounced";
}

// 20 gold pay for two shots of 10.
struct FishingEmptyPurse : FishingTable {
  FishingEmptyPurse() : FishingTable(R"({"do": "player", "gold": 20})") {}
};

TEST_F(FishingEmptyPurse, GivesOneOfferAPress) {
  sitDown();
  // The first press fires both shots and then brings the offer, the second brings it without a
  // shot. Although the trigger is still held, nothing new may open once the offer is closed.
  for (int turn = 0; turn < 2; ++turn) {
    fireFor(2);
    EXPECT_EQ(message(), ownText("goldInsufficient"));
    tap("ok_btn");
    pass(1);
    EXPECT_EQ(message(), "");
  }
  EXPECT_EQ(reportedShots(), 2);
  EXPECT_EQ(shownGold(), 0);
}

TEST_F(FishingEmptyPurse, IsFilledAtTheTableByTheBankruptOffer) {
  practice.order(R"({"do": "offers"})");
  // Both orders come before the table is entered, so that the offer is there when the gold runs
  // out.
  practice.order(R"({"do": "newGift"})");
  sitDown();
  fireFor(2);
  // The comma makes the wait part of the loop, so each window has a second to open before the next
  // tap.
  for (const char* button : {"buy_comeback", "confirm_btn"}) tap(button), pass(1);
  practice.order(R"({"do": "pay"})");
  pass(2);
  // The amount depends on the offer, so it is read from the server and compared with what the seat
  // shows.
  const double bought = bookedGold();
  EXPECT_GT(bought, 0);
  EXPECT_EQ(shownGold(), bought);
  if (shown("thanks_btn")) tap("thanks_btn"), pass(1);
  fireFor(1);
  EXPECT_LT(shownGold(), bought);
}

TEST_F(FishingTable, AfterACutInMidFireThePlayerSitsInTheSameSeatAndNoShotIsChargedTwice) {
  sitDown(topSeat);
  // The first cut strikes when a batch is under way, so its answer is lost; the second comes at
  // whatever moment it is.
  for (const JSON& cut : {JSON{{"do", "cut"}, {"route", batchRoute}}, JSON{{"do", "cut"}}}) {
    press(openWater);
    pass(0.7);
    reenter(cut);
    // The trigger is held through the whole cut and let go at the table that was entered anew.
    release();
    fireFor(0.5);
    EXPECT_EQ(fsm().game.nowMac, FishingPlace::of(topSeat));
    EXPECT_EQ(message(), "");
    EXPECT_EQ(shownGold(), bookedGold());
  }
  // Without a batch that was sent twice the test would prove nothing about charging twice.
  EXPECT_GT(seenAgain(batchRoute), 0);
  // If 40 different shots were reported, at least 49600 must be left; a batch booked twice would
  // push the gold below that.
  EXPECT_GE(bookedGold(), 50000 - 10 * reportedShots());
}

TEST_F(FishingTable, WhoLosesHisSeatInACutInMidFireChoosesAnother) {
  sitDown();
  press(openWater);
  pass(0.7);
  order({{"do", "cut"}, {"route", batchRoute}, {"seconds", 2}, {"body", JSON{}}});  // it has not got through
  await([&] { return !fsm().fishingMgr->isConnected(); }, 5);
  release();
  // The seat is taken away while the line is down, so the client learns of it when it returns.
  order({{"do", "unseat"}});
  await([&] { return shown("play_btn"); }, 20);
  pass(2);
  // The batch is sent again although the seat is gone, and its refusal must not bring up a
  // message.
  EXPECT_GT(seenAgain(batchRoute), 0);
  EXPECT_EQ(message(), "");
  takeSeat(topSeat);
  EXPECT_EQ(shownGold(), bookedGold());
}

// Automatic fire keeps its aim, and lock-on the kind of its fish.
TEST_F(FishingTable, AfterACutTheGunGoesOnAsItWasButNotAtTheNextTable) {
  sitDown(topSeat);
  // Two seconds without a touch: whatever is fired then comes from automatic fire or lock-on.
  const auto firesAlone = [&] {
    const int shots = reportedShots();
    pass(2);
    return reportedShots() > shots;
  };
  const auto aim = [&] { return fsm().mySeat().fishingGun->node().angles().z; };
  const auto lightIsOn = [&] { return shown("autoLight") != nullptr; };
  // Turns the gun to a known angle before automatic fire takes over.
  fireFor(0.1, {-300, 100});
  const float angle = aim();
  fsm().SetAuto(true);
  for (int turn = 0; turn < 2; ++turn) {
    reenter();
    EXPECT_TRUE(firesAlone() && lightIsOn());
    EXPECT_EQ(aim(), angle);
  }
  fsm().mySeat().SetLockFlipFlop();
  fireFor(0.1, send({{"type", "F08"}, {"ago", 12}}).CenterPosition());
  ASSERT_TRUE(firesAlone());
  reenter();
  // Lock-on fires without a touch too, and the light tells the two apart.
  EXPECT_TRUE(firesAlone() && !lightIsOn()) << "at the same fish";
  order({{"do", "sea"}, {"hold", true}});
  fsm().fishingMgr->ExitTable();
  pass(1);
  takeSeat(bottomSeat);
  // A fish of the same kind as the old target. If the lock had come along, the gun would open fire
  // at it.
  send({{"type", "F08"}, {"ago", 12}});
  EXPECT_FALSE(firesAlone() || lightIsOn());
}

// The server has not heard of the last change when the line drops or while the table is entered anew.
TEST_F(FishingTable, AfterACutTheBetIsTheChosenOneButNotAtTheNextTable) {
  sitDown();
  // The bet is checked on both sides: what the seat shows, and what the server takes off for a
  // single shot.
  const auto expectBet = [&](double bet) {
    pass(0.5);
    const double before = bookedGold();
    EXPECT_EQ(fsm().mySeat().barbetteBet(), bet);
    fireFor(0.05);
    EXPECT_EQ(before - bookedGold(), bet);
  };
  // The line is cut right after the change, so the server may still hold the old bet of 10.
  fsm().mySeat().AddBet();
  reenter();
  expectBet(20);
  // The late answer leaves 2 seconds in which the bet can be raised from 20 to 30 while the player
  // is at no table.
  order({{"do", "late"}, {"route", entryRoute}, {"seconds", 2}});
  order({{"do", "cut"}});
  await([&] { return !fsm().isAtTable(); }, 20);
  fsm().mySeat().AddBet();
  await([&] { return fsm().isAtTable(); }, 20);
  expectBet(30);

  order({{"do", "reply"}, {"route", entryRoute}, {"sample", "ten_bets"}});
  reenter();
  // Below the lowest bet it goes round to the highest: 30, 20, 10 and then 500.
  for (int step = 0; step < 3; ++step) fsm().mySeat().SubBet();
  expectBet(500);
  reenter();
  expectBet(100);  // the highest that he may bet now

  order({{"do", "unseat"}});
  order({{"do", "cut"}});
  await([&] { return shown("play_btn"); }, 20);
  // After the loss of the seat this is a new table, so the bet starts at 10 again and not at the
  // 100 of before.
  takeSeat(topSeat);
  expectBet(10);

  fsm().mySeat().AddBet();
  // This time the session places the player in another room after the cut. The raised bet belonged
  // to the old one and must not be carried over.
  const JSON otherRoom{{"locate", 2}, {"id", "8004_1"}, {"timestamp", fsm().fishingMgr->timestamp()}};
  order({{"do", "reply"}, {"route", "center.sessionHandler.get"}, {"body", JSON{{"error", 0}, {"data", otherRoom}}}});
  order({{"do", "reply"}, {"route", "fishing.gameHandler.entryGame"}, {"sample", "seated"}});
  reenter();
  expectBet(100);
}

TEST_F(FishingTable, AWaveOfATableThatWasLostInACutDoesNotComeToTheNext) {
  sitDown();
  // The wave is announced but still 30 seconds away, so the client has to drop something that has
  // not begun.
  push("MIGRATION", R"({"groupID": "W1", "start": )" + std::to_string(fsm().fishingMgr->timestamp() + 30) + "}");
  order({{"do", "unseat"}});
  order({{"do", "cut"}});
  await([&] { return shown("play_btn"); }, 20);
  takeSeat(topSeat);
  // The cut has used up part of the 30 seconds, so these looks go past the moment at which the
  // wave was due.
  for (int look = 0; look < 30; ++look, pass(1)) ASSERT_FALSE(fsm().game.isWaving) << look;
}

TEST_F(FishingTable, WhoPlaysAtWhichSeatIsNothingToWaitFor) {
  constexpr const char* route = "fishing.gameHandler.getGamePlayers";
  enterGame();
  awaitScene("8004");
  // No answer at all, and an answer with an error. Both last for the whole turn because the number
  // of times is 0.
  for (const JSON& trouble : {JSON{{"do", "silence"}}, JSON{{"do", "reply"}, {"body", JSON{{"code", 500}}}}}) {
    trouble.Set("route", route);
    trouble.Set("times", 0);
    order(trouble);
    pass(1);
    fsm().clickRoom(0);
    // A minute and a half, to catch a message or a new connection that comes after a long wait.
    for (int look = 0; look < 90; ++look, pass(1)) ASSERT_EQ(message(), "") << look;
    EXPECT_EQ(seen("center.sessionHandler.get"), 1) << "it has lost its connection";
    ASSERT_TRUE(shown("play_btn"));
    // The order has no limit, so it must be lifted before the next kind of trouble.
    practice.order(R"({"do": "forget"})");
    tap("back_btn");
  }
}

TEST_F(FishingTable, WhoLeavesWhileTheLineIsAwayHasLeftWhenItIsBack) {
  sitDown();
  order({{"do", "cut"}, {"route", batchRoute}, {"seconds", 4}});
  // Firing sends the batch that sets off the cut.
  fireFor(0.7);
  ASSERT_FALSE(fsm().fishingMgr->isConnected());
  // The exit can't reach the server now, so the wish to leave has to outlast the new connection.
  fsm().fishingMgr->ExitTable();
  await([&] { return fsm().fishingMgr->isConnected(); }, 40);
  pass(5);
  EXPECT_FALSE(fsm().isAtTable());
  EXPECT_TRUE(shown("play_btn"));
}

// Before the entry is asked for, or while its answer, or the room's, is on the way. None keeps him from another seat.
TEST_F(FishingTable, WhoLeavesWhileHisTableIsEnteredAnewHasLeftThen) {
  constexpr const char* roomRoute = "fishing.gameHandler.entryGame";
  enterRoom();
  // Route, entries seen there since the cut, and whether he then picks another seat. With 0 he
  // leaves before the seat is asked for, with 1 while the answer is on its way. The last case ends
  // at a table, so no other can follow it.
  for (const auto& [route, newEntries, chooses] :
       {std::tuple{roomRoute, 1, false}, {entryRoute, 0, false}, {entryRoute, 1, false}, {entryRoute, 1, true}}) {
    takeSeat(bottomSeat);
    const int entries = seen(route);
    order({{"do", "late"}, {"route", route}, {"seconds", 3}});
    order({{"do", "cut"}});
    // Waits for exactly the moment that the case is about; the delay of 3 seconds keeps it open
    // long enough.
    await([&] { return !fsm().isAtTable() && seen(route) == entries + newEntries; }, 20);
    fsm().fishingMgr->ExitTable();
    await([&] { return shown("play_btn"); }, 10);
    if (chooses) takeSeat(topSeat);
    // Longer than the delay, so the late answer has come in and could have put him back at the old
    // table.
    pass(4);
    EXPECT_EQ(fsm().isAtTable(), chooses);
    EXPECT_EQ(fsm().game.nowMac, FishingPlace::of(chooses ? topSeat : bottomSeat));
    EXPECT_EQ(message(), "");
  }
}

TEST_F(FishingTable, ARoomIsChangedThoughTheRequestWasLostInACut) {
  enterGame();
  awaitScene("8004");
  pass(1);
  // The second pair starts from where the first has led: into the room, then out of it again.
  for (const auto& [button, route, view] : {std::tuple{"room_0", "fishing.gameHandler.entryGame", "play_btn"},
                                            {"back_btn", "fishing.gameHandler.exitGame", "room_0"}}) {
    // The request sets off the cut and is lost with it, so the client has to ask again by itself.
    order({{"do", "cut"}, {"route", route}, {"seconds", 2}, {"body", JSON{}}});
    tap(button);
    pass(15);
    EXPECT_TRUE(shown(view)) << button;
  }
}

TEST_F(FishingTable, HomeFollowsWhenTheRoomHasBeenEnteredAnewAfterACut) {
  enterRoom();
  order({{"do", "late"}, {"route", "fishing.gameHandler.entryGame"}, {"seconds", 2}});
  order({{"do", "cut"}});
  // The first entry is from the beginning of the test. At the second its answer is still out, so
  // the wish to go home comes while the room is being entered.
  await([&] { return seen("fishing.gameHandler.entryGame") == 2; });
  global().navigation.HomeEvent();
  awaitScene(SceneConfig::LOBBY);
}

TEST_F(FishingTable, WhatIsQueuedAtTheExitIsBookedThereAndNothingComesAlongToTheNextTable) {
  sitDown();
  send({{"type", "F06"}, {"ago", 2}});
  press(openWater);
  release();
  // Too short for the queue to have been sent in the ordinary way, so the exit has to send it.
  pass(0.03);
  leaveTable();
  EXPECT_EQ(bookedGold(), 49990);
  order({{"do", "reply"}, {"route", entryRoute}, {"sample", "ten_bets"}});
  takeSeat(topSeat);
  // One report in all: the shot was sent at the exit and not again from the new table.
  EXPECT_EQ(reportedShots(), 1);
  EXPECT_FALSE(shown("bullet_0") || shown("F06"));
  // One step down from the lowest bet leads to the highest, which shows that the new table's own
  // bets are in use.
  fsm().mySeat().SubBet();
  EXPECT_EQ(fsm().mySeat().barbetteBet(), 500);
  EXPECT_EQ(fsm().mySeat().myPlayer.barbetteSkin, 2);
}

TEST_F(FishingTable, RefusedEntriesAreExplainedAndLeaveTheListUsable) {
  enterRoom();
  for (const auto& [sample, key] : {std::pair{"no_seat", "sys_msg_noSeat"}, {"taken", "sys_msg_seatHaveMan"}}) {
    // The reply holds for one request, so the second refusal needs an order of its own.
    order({{"do", "reply"}, {"route", entryRoute}, {"sample", sample}});
    fsm().macLobbyUI->SetMacInfo(bottomSeat);
    pass(1);
    EXPECT_EQ(message(), ownText(key));
    tap("ok_btn");
    pass(1);
  }
  // The last refusal has told of a seat that somebody keeps.
  tap("seat_10");
  pass(0.2);
  ASSERT_TRUE(shown("pw_window"));
  // Table and seat number are read one after the other: table 3, seat 3.
  EXPECT_EQ(shown("tableNum_lab")->get<Label>()->text() + shown("seatNum_lab")->get<Label>()->text(), "33");
  tap("pwCancel_btn");
  pass(0.2);
  tap("empty_btn");
  pass(0.2);
  // The filter leaves the free seats and hides the one that is kept.
  EXPECT_TRUE(shown("seat_6") && !shown("seat_10"));

  tap("back_btn");
  pass(1);
  order({{"do", "reply"}, {"route", "fishing.gameHandler.entryGame"}, {"sample", "full"}});
  tap("room_0");
  pass(1);
  // The button looks for any free seat, and in a full room there is none.
  tap("play_btn");
  pass(1);
  EXPECT_EQ(message(), ownText("sys_msg_randNoSeat"));
}

TEST_F(FishingTable, WhoWasDroppedAtATableComesBackToItAtTheNextLogin) {
  sitDown(topSeat);
  fireFor(0.5);
  push("LEAVE_GAME", "{}");
  pass(1);
  EXPECT_EQ(message(), ownText("disconnect"));
  order({{"do", "silence"}, {"route", "fishing.gameHandler.getGamePlayers"}});  // nothing waits for it
  for (int alert = 0; alert < 2; ++alert, pass(1)) tap("ok_btn");  // the game's own, then the shell's
  awaitScene(SceneConfig::AUTH);
  // Which of the two buttons comes first depends on how far the login has got.
  await([&] { return shown("guest_btn") || shown("auto_btn"); });
  pass(1);
  if (shown("guest_btn")) tap("guest_btn");
  await([&] { return shown("auto_btn"); });
  // The seat is found again from the session, without a choice in the list.
  EXPECT_EQ(fsm().game.nowMac, FishingPlace::of(topSeat));
  EXPECT_EQ(shownGold(), bookedGold());
}

TEST_F(FishingTable, AWaveFadesTheOldFishOutAndTheNextSnapshotEndsIt) {
  sitDown();
  const FishingFish& old = send({{"type", "F06"}, {"ago", 10}});
  const FishingFish& crab = send({{"type", "BS202"}, {"path", "L07"}, {"ago", 10}});
  const FishingFish& dragon = send({{"type", "BS203"}, {"path", "SL001"}, {"ago", 2}});
  // The wave starts in 4 seconds. The fish are untouched after 1 second, on their way out after
  // 2.5, and gone after 4.5.
  push("MIGRATION", R"({"groupID": "W1", "start": )" + std::to_string(fsm().fishingMgr->timestamp() + 4) + "}");
  pass(1);
  EXPECT_FALSE(old.isDead || crab.isDead || dragon.isDead || fsm().game.isWaving);
  pass(1.5);
  for (const FishingFish* fish : {&old, &crab, &dragon}) {
    // They are dead for the game before they have left the screen, a boss on a path of its own
    // included.
    EXPECT_TRUE(fish->isDead && fish->node().isShown() && fish->node().alpha() < 0.9f) << fish->kind.name;
  }
  pass(2);
  EXPECT_TRUE(fsm().aquarium->curFishes().empty());
  EXPECT_EQ(message(), "");
  push("AQUARIUM", R"({"list": []})");
  // No time passes after the push, so the snapshot itself must end the wave, even with an empty
  // list.
  EXPECT_FALSE(fsm().game.isWaving);
  EXPECT_TRUE(fsm().BGMIsPlaying(fsm().bgm2));
}

}  // namespace
