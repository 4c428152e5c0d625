// The game's messages, the panels and buttons of the field, and kept seats.
#include "engine/widgets/input.h"
#include "tests/support/fishing_test.h"

namespace {

struct FishingMenus : FishingTest {
  void tapInTurn(std::initializer_list<const char*> buttons) {
    for (const char* button : buttons) {
      tap(button);
      pass(0.6);
    }
  }
  void enterRoomAs(const char* sample) {
    order({{"do", "reply"}, {"route", "fishing.gameHandler.entryGame"}, {"sample", sample}});
    enterRoom();
  }
  void pressBackKey() {
    engine.touches().key({Key::Back});
    pass(1);
  }
  // What one touch of the water costs.
  double booksForATouch() {
    const double before = bookedGold();
    fireFor(0.05);
    return before - bookedGold();
  }
};

TEST_F(FishingMenus, AFatalMessageLiesAboveTheLoadingScreenAndGivesWayToNoOther) {
  order({{"do", "refuse"}, {"route", "fishing.roomHandler.getRoomRules"}, {"code", 1}});
  enterGame();
  await([&] { return shown("messageWindow"); }, 30);
  ASSERT_TRUE(SceneLoader::now().loading());
  fsm().showMessage("another");
  fsm().OnShowErrorMsg("a second failure");
  fsm().fishingMgr->onReconnectFinish();
  pass(1);
  EXPECT_EQ(message(), "getRoomRules error");
  tapInTurn({"close_btn", "ok_btn"});  // the game's own, then the shell's
  awaitScene(SceneConfig::AUTH);
}

TEST_F(FishingMenus, WithoutANetworkTheMessagesButtonAsksForTheConnectionAgain) {
  sitDown();
  engine.device().setNetwork(false);
  order({{"do", "cut"}});
  await([&] { return message() == ownText("system_msg_NoNetwork"); }, 20);
  engine.device().setNetwork(true);
  pass(0.5);
  tap("ok_btn");
  await([&] { return seen(entryRoute) == 2 && fsm().isAtTable(); }, 20);
  pass(1);
  EXPECT_EQ(booksForATouch(), 10);
}

TEST_F(FishingMenus, ATapOnTheWaterClosesAPanelAndFiresNothing) {
  sitDown();
  for (const char* tab : {"menu_tab", "upgrade_tab", "ticket_tab"}) {
    tapInTurn({tab});
    ASSERT_TRUE(shown("contentObj")) << tab;
    EXPECT_EQ(booksForATouch(), 0) << tab;
    EXPECT_FALSE(shown("contentObj")) << tab;
  }
  EXPECT_FALSE(shown("itemIce") || shown("itemLock")) << "the configuration lists no skills";
}

TEST_F(FishingMenus, APurchaseReachesTheSeatAndAfterTheStoreTheGunFires) {
  sitDown();
  tapInTurn({"menu_tab", "shop_btn"});
  await([&] { return shown("product_2"); }, 10);
  pass(0.5);
  tapInTurn({"product_2", "confirm_btn"});
  order({{"do", "silence"}, {"route", "TABLE_EVENTS"}, {"times", 0}});  // they would tell of the gold as well
  practice.order(R"({"do": "pay"})");
  pass(2);
  EXPECT_GT(shownGold(), 50000);
  EXPECT_EQ(shownGold(), bookedGold());
  pressBackKey();
  ASSERT_TRUE(common().commonAllClose());
  EXPECT_EQ(booksForATouch(), 10);
}

TEST_F(FishingMenus, ASkillCountsDownOnceForEachCooling) {
  practice.order(R"({"do": "reply", "route": "GetFishingInfo.json", "sample": "skillItems"})");
  sitDown();
  ASSERT_TRUE(shown("itemIce"));
  const Node& ice = *shown("itemIce");
  for (const char* left : {"1", "0", "0"}) {
    for (int press = 0; press < 2; ++press) fireFor(0.05, fieldPosition(ice));
    EXPECT_EQ(ice.find("label")->get<Label>()->text(), left);
    pass(4);
  }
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
  EXPECT_EQ(booksForATouch(), 10);
}

TEST_F(FishingMenus, WhoKeepsASeatIsAskedBeforeHeTakesAnother) {
  enterRoomAs("vip_kept");
  ASSERT_TRUE(shown("keep_btn"));
  fsm().macLobbyUI->SetMacInfo(bottomSeat);
  pressBackKey();
  EXPECT_EQ(message(), ownText("haveKeepMac_msg"));
  tapInTurn({"cancel_btn"});
  EXPECT_TRUE(shown("keep_btn")) << "the room or the seat was given up";
  fsm().macLobbyUI->SetMacInfo(bottomSeat);
  pass(0.5);
  tapInTurn({"ok_btn"});
  EXPECT_TRUE(fsm().isAtTable());
  EXPECT_EQ(seen("fishing.tableHandler.retrieve"), 1);
}

TEST_F(FishingMenus, WrongPasswordsForAnothersSeatAreCountedDown) {
  enterRoom();
  const std::string wrong = ownText("sys_msg_enterKeepPawErr");
  for (const std::string& told : {wrong + "2", wrong + "1", wrong + "0", ownText("sys_msg_enterKeepPawErrMax")}) {
    tapInTurn({"keep_spr"});
    shown("entryKeep_input")->get<Input>()->setText("0000");
    fsm().macLobbyUI->EnterKeep();
    pass(0.5);
    EXPECT_EQ(message(), told);
    tapInTurn({"ok_btn"});
  }
}

}  // namespace
