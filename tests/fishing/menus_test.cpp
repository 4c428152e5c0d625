// The game's messages, the panels and buttons of the field, and kept seats.
#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "tests/support/fishing_test.h"

namespace {

struct FishingMenus : FishingTest {
  void tapInTurn(std::initializer_list<const char*> buttons) {
    for (const char* button : buttons) {
      tap(button);
      // Leaves a panel time to move, and keeps two taps on the same button apart, so that they do
      // not count as a double tap.
      pass(0.6);
    }
  }
  void enterRoomAs(const char* sample) {
    // The order has to be in place before the room is entered, because it decides how the request
    // for the entry is answered.
    order({{"do", "reply"}, {"route", "fishing.gameHandler.entryGame"}, {"sample", sample}});
    enterRoom();
  }
  void pressBackKey() {
    engine.touches().key({Key::Back});
    pass(1);
  }
  // What one touch of the water costs.
  double booksForATouch() {
    // Compares the booked gold, not the shown one, so a shot that was only drawn would count as 0.
    // A booked shot costs 10 in these tests.
    const double before = bookedGold();
    fireFor(0.05);
    return before - bookedGold();
  }
};

TEST_F(FishingMenus, AFatalMessageLiesAboveTheLoadingScreenAndGivesWayToNoOther) {
  order({{"do", "refuse"}, {"route", "fishing.roomHandler.getRoomRules"}, {"code", 1}});
  enterGame();
  await([&] { return shown("messageWindow"); }, 30);
  // Makes sure that the message really came while the scene was still loading, which is the case
  // this test is about.
  ASSERT_TRUE(SceneLoader::now().loading());
  // Three ways to bring up another message or to clear the present one. The fatal one must outlast
  // them all.
  fsm().showMessage("another");
  fsm().OnShowErrorMsg("a second failure");
  fsm().fishingMgr->onReconnectFinish();
  pass(1);
  EXPECT_EQ(message(), "getRoomRules error");
  tapInTurn({"close_btn", "ok_btn"});  // the game's own, then the shell's
  awaitScene(SceneConfig::AUTH);
}

TEST_F(FishingMenus, ARoomsTileTellsItsBetsWithTheirDecimals) {
  // One bet with a decimal and one with thousands: the tile has to keep the first as it is and to
  // group the second.
  const JSON rules{{"ruleList", std::array{JSON{{"minBet", 0.5}, {"maxBet", 1500}}}}};
  const JSON body{{"error", 0}, {"data", rules}};
  order({{"do", "reply"}, {"route", "fishing.roomHandler.getRoomRules"}, {"body", body}});
  enterGame();
  awaitScene("8004");
  EXPECT_EQ(shown("bet_lab")->get<Label>()->text(), "0.5 – 1,500");
}

TEST_F(FishingMenus, WithoutANetworkTheMessagesButtonAsksForTheConnectionAgain) {
  sitDown();
  // The network goes before the connection is cut, so the message is the one about the missing
  // network.
  engine.device().setNetwork(false);
  order({{"do", "cut"}});
  await([&] { return message() == ownText("system_msg_NoNetwork"); }, 20);
  engine.device().setNetwork(true);
  pass(0.5);
  tap("ok_btn");
  // The first entry came from sitting down, the second from the button. The shot below then shows
  // that the seat works again.
  await([&] { return seen(entryRoute) == 2 && fsm().isAtTable(); }, 20);
  pass(1);
  EXPECT_EQ(booksForATouch(), 10);
}

TEST_F(FishingMenus, ATapOnTheWaterClosesAPanelAndFiresNothing) {
  sitDown();
  for (const char* tab : {"menu_tab", "upgrade_tab", "ticket_tab"}) {
    tapInTurn({tab});
    ASSERT_TRUE(shown("contentObj")) << tab;
    // The touch is spent on closing the panel, so nothing is booked for it.
    EXPECT_EQ(booksForATouch(), 0) << tab;
    EXPECT_FALSE(shown("contentObj")) << tab;
  }
  EXPECT_FALSE(shown("itemIce") || shown("itemLock")) << "the configuration lists no skills";
}

TEST_F(FishingMenus, ADoubleTapOnATabPullsItsPanelOutAndLeavesItThere) {
  sitDown();
  for (const char* tab : {"menu_tab", "upgrade_tab", "ticket_tab"}) {
    // Two separate taps would open the panel and shut it again. Taken as a double tap they leave
    // it open, and one more tap closes it.
    for (int press = 0; press < 2; ++press, pass(0.1)) tap(tab);
    pass(0.5);
    EXPECT_TRUE(shown("contentObj")) << tab;
    tapInTurn({tab});
    EXPECT_FALSE(shown("contentObj")) << tab;
  }
}

TEST_F(FishingMenus, AnUnlockHasNoPriceUntilOneIsToldAndEndsWithTheLastBet) {
  practice.order(R"({"do": "player", "gem": 20})");  // for the four that are left: 2, 4, 6 and 8
  sitDown();
  tapInTurn({"upgrade_tab"});
  // The price comes with the answer to an unlock, so the first one is pressed without a price
  // being known.
  EXPECT_TRUE(shown("unpriced") && !shown("priced") && !shown("allUnlocked"));
  tapInTurn({"unlock_btn"});
  EXPECT_TRUE(shown("priced") && !shown("unpriced"));
  // The first unlock took 2 of the 20 gems, and the next one costs 4.
  EXPECT_EQ(shown("needsLabel")->get<Label>()->text(), "18/4");
  leaveTable();
  takeSeat(bottomSeat);
  tapInTurn({"upgrade_tab"});
  EXPECT_EQ(shown("needsLabel")->get<Label>()->text(), "18/4") << "an entry that names no price has changed it";
  // 18 less 4, 6 and 8 leaves nothing, and with the last bet unlocked the button goes as well.
  tapInTurn({"unlock_btn", "unlock_btn", "unlock_btn"});
  EXPECT_TRUE(shown("allUnlocked") && !shown("unlock_btn"));
  EXPECT_EQ(fsm().game.betSpacing.size(), 10u);
}

TEST_F(FishingMenus, TheNextPriceIsLearntWhereverAnUnlockIsAnsweredButNotInAnotherRoom) {
  constexpr const char* unlockRoute = "fishing.gameHandler.upgrateBarbette";
  const auto told = [&] {
    // The tab opens and closes its panel in turn, so this is for a moment when the panel is
    // closed.
    tapInTurn({"upgrade_tab"});
    return shown("needsLabel") ? shown("needsLabel")->get<Label>()->text() : "";
  };
  practice.order(R"({"do": "player", "gem": 20})");
  sitDown();
  tapInTurn({"upgrade_tab", "unlock_btn"});
  // The answer is held back until the player has left the table; its price must be learnt all the
  // same. 18 less 4 leaves 14, and the next unlock costs 6.
  order({{"do", "late"}, {"route", unlockRoute}, {"seconds", 2}});
  tapInTurn({"unlock_btn"});
  leaveTable();
  pass(2);
  takeSeat(bottomSeat);
  EXPECT_EQ(told(), "14/6");

  // This time the connection breaks at the unlock. After the return the player has paid 6 of his
  // 14 gems and sees the next price, 8.
  order({{"do", "cut"}, {"route", unlockRoute}});
  tap("unlock_btn");
  await([&] { return !fsm().isAtTable(); }, 10);
  await([&] { return fsm().isAtTable(); }, 20);
  pass(2);
  EXPECT_EQ(shown("needsLabel")->get<Label>()->text(), "8/8");
  EXPECT_EQ(shownGold(), bookedGold());

  order({{"do", "late"}, {"route", unlockRoute}, {"seconds", 6}});
  tapInTurn({"unlock_btn"});
  leaveTable();
  tapInTurn({"back_btn", "room_1"});
  takeSeat(bottomSeat);
  // Together with the pauses between the taps this is longer than the six seconds of delay, so the
  // answer is in before the check. It belongs to the first room, and in this one the price has to
  // stay unknown.
  pass(5);
  told();
  EXPECT_TRUE(shown("unpriced"));
}

TEST_F(FishingMenus, TheWayOutTellsWhatItWaitsForAndIsFreeInAnEmptySea) {
  sitDown();
  const auto told = [&] { return shown("exitHint") ? shown("exitHint")->get<Label>()->text() : ""; };
  const auto mayLeave = [&] { return shown("exitBtn")->get<Button>()->isEnabled(); };
  // A fish has to be in the sea, since an empty one lets the player leave even while shots are on
  // their way.
  FishingFish& whale = send({{"type", "F06"}, {"ago", 0}, {"speed", 1}});  // far from every shot
  tap("auto_btn");
  pass(1);
  tapInTurn({"menu_tab"});
  EXPECT_FALSE(mayLeave());
  EXPECT_EQ(told(), ownText("autoHoldsSeat"));
  tap("auto_btn");
  // Kept short, so that shots fired before the automatic fire was switched off are still flying.
  pass(0.1);
  EXPECT_FALSE(fsm().game.isAuto || mayLeave());
  EXPECT_EQ(told(), ownText("shotsHoldSeat"));
  // Ends the fish's way by hand. The sea is now empty, and the seat is free to leave although a
  // bullet can still be seen.
  whale.OnSwimFinish();
  pass(0.1);
  EXPECT_TRUE(shown("bullet_0") && mayLeave());
  EXPECT_EQ(told(), "");
}

TEST_F(FishingMenus, APurchaseReachesTheSeatAndAfterTheStoreTheGunFires) {
  sitDown();
  tapInTurn({"menu_tab", "shop_btn"});
  await([&] { return shown("product_2"); }, 10);
  pass(0.5);
  tapInTurn({"product_2", "confirm_btn"});
  // With the table's events silenced, the gold can reach the seat through the purchase alone.
  order({{"do", "silence"}, {"route", "TABLE_EVENTS"}, {"times", 0}});  // they would tell of the gold as well
  practice.order(R"({"do": "pay"})");
  pass(2);
  EXPECT_GT(shownGold(), 50000);
  EXPECT_EQ(shownGold(), bookedGold());
  pressBackKey();
  ASSERT_TRUE(common().commonAllClose());
  // A touch that costs 10 again shows that the closed store holds back neither the touch nor the
  // gun.
  EXPECT_EQ(booksForATouch(), 10);
}

TEST_F(FishingMenus, ASkillCountsDownOnceForEachCooling) {
  practice.order(R"({"do": "reply", "route": "GetFishingInfo.json", "sample": "skillItems"})");
  sitDown();
  ASSERT_TRUE(shown("itemIce"));
  const Node& ice = *shown("itemIce");
  // Each round taps the skill twice within its cooling time, and only the first tap may count. The
  // last round finds none left, and the label stays at 0.
  for (const char* left : {"1", "0", "0"}) {
    for (int press = 0; press < 2; ++press) fireFor(0.05, fieldPosition(ice));
    EXPECT_EQ(ice.find("label")->get<Label>()->text(), left);
    pass(4);
  }
  // The taps land on the water's side of the screen as well, but a tap on a skill must not fire a
  // shot.
  EXPECT_EQ(bookedGold(), 50000);
}

TEST_F(FishingMenus, AfterARefusedPasswordThePlayerStaysAndHisShotsAreBooked) {
  enterRoomAs("vip");
  takeSeat(bottomSeat);
  tapInTurn({"menu_tab", "exitBtn"});
  shown("input")->get<Input>()->setText("12");
  tapInTurn({"keepSeat_btn"});
  EXPECT_EQ(message(), ownText("sys_msg_pawTypeErr"));
  tapInTurn({"ok_btn", "close_btn"});
  // The refused password must not leave the player half gone: his seat still books a shot as
  // usual.
  EXPECT_EQ(booksForATouch(), 10);
}

TEST_F(FishingMenus, WhoKeepsASeatIsAskedBeforeHeTakesAnother) {
  enterRoomAs("vip_kept");
  ASSERT_TRUE(shown("keep_btn"));
  // Chooses a seat directly, without a tap on it.
  fsm().macLobbyUI->SetMacInfo(bottomSeat);
  pressBackKey();
  // The Back key has not closed the question; it still waits for one of its own buttons.
  EXPECT_EQ(message(), ownText("haveKeepMac_msg"));
  tapInTurn({"cancel_btn"});
  EXPECT_TRUE(shown("keep_btn")) << "the room or the seat was given up";
  fsm().macLobbyUI->SetMacInfo(bottomSeat);
  pass(0.5);
  tapInTurn({"ok_btn"});
  EXPECT_TRUE(fsm().isAtTable());
  // The seat is taken by retrieving the kept one, and that is asked for once, although the
  // question came up twice.
  EXPECT_EQ(seen("fishing.tableHandler.retrieve"), 1);
}

TEST_F(FishingMenus, OnceBackWasPressedNoSeatIsTakenNotEvenOneThatWaited) {
  enterRoomAs("vip_kept");
  // Both answers are late, so Back is pressed while the kept seat is still being fetched, and the
  // room is still being left when another seat is chosen.
  order({{"do", "late"}, {"route", "fishing.tableHandler.retrieve"}, {"seconds", 2}});
  order({{"do", "late"}, {"route", "fishing.gameHandler.exitGame"}, {"seconds", 3}});
  fsm().macLobbyUI->SetMacInfo(bottomSeat);
  pass(0.5);
  tapInTurn({"ok_btn", "back_btn"});
  await([&] { return shown("play_btn"); }, 2);  // the kept seat is given up
  tapInTurn({"play_btn"});
  fsm().macLobbyUI->SetMacInfo(topSeat);
  await([&] { return shown("room_0"); }, 5);
  pass(1);
  // Neither the seat that was waited for nor the one chosen on the way out may lead to an entry.
  EXPECT_EQ(seen(entryRoute), 0);
  EXPECT_EQ(message(), "");
}

TEST_F(FishingMenus, WhenASeatChangesHandsThePageAndThePasswordWindowStay) {
  const auto page = [&] { return shown("page_num")->get<Label>()->text(); };
  // All 48 are free but the first, if it is taken, and number 36, which somebody keeps.
  const auto tellSeats = [&](char first) {
    // One character for each seat: the first, 35 free ones, the kept one at index 36 and 11 free
    // ones, 48 in all.
    push("TABLE_STATE", "[[\"" + std::string(1, first) + std::string(35, '0') + "2" + std::string(11, '0') + "\"]]");
    pass(1);
  };
  enterRoom();
  press({200, 0});
  // Drags to the left in small steps with a little time between them, as a finger would, which
  // turns to the second page.
  for (const float x : {100.0f, 0.0f, -100.0f}) {
    engine.touches().move(Touches::mouse, engine.screen().toWindow({x, 0}));
    pass(0.05);
  }
  engine.touches().release(Touches::mouse, engine.screen().toWindow({-100, 0}));
  // Too short for the page to come to rest, so the news about the seats arrives in the middle of
  // its movement.
  pass(0.1);
  tellSeats('0');  // while the page slides
  EXPECT_EQ(page(), "2/2");
  tapInTurn({"seat_36"});
  shown("entryKeep_input")->get<Input>()->setText("12");
  // The news concerns another seat, so the window and what has been typed into it must survive it.
  tellSeats('1');
  ASSERT_TRUE(shown("pw_window"));
  EXPECT_EQ(shown("entryKeep_input")->get<Input>()->text(), "12");
  shown("entryKeep_input")->get<Input>()->setText("");
  pressBackKey();
  EXPECT_FALSE(shown("pw_window"));
  // Shows the empty seats alone and starts from the first page. The next news about the seats ends
  // this choice, and the page goes back to the first with it.
  tapInTurn({"empty_btn"});
  EXPECT_EQ(page(), "1/2");
  tapInTurn({"right_btn"});
  pass(1);
  tellSeats('1');
  EXPECT_EQ(page(), "1/2") << "all seats are shown again";
}

TEST_F(FishingMenus, WrongPasswordsForAnothersSeatAreCountedDown) {
  enterRoom();
  const std::string wrong = ownText("sys_msg_enterKeepPawErr");
  // The number of tries left is added to the text: 2, 1 and 0. The fourth wrong password gets a
  // message of its own.
  for (const std::string& told : {wrong + "2", wrong + "1", wrong + "0", ownText("sys_msg_enterKeepPawErrMax")}) {
    tapInTurn({"keep_spr"});
    shown("entryKeep_input")->get<Input>()->setText("0000");
    fsm().macLobbyUI->EnterKeep();
    pass(0.5);
    EXPECT_EQ(message(), told);
    // The message has to be closed before the next round can reach the seat below it.
    tapInTurn({"ok_btn"});
  }
}

}  // namespace
