// The top bar in each of the player's positions, and the ranking that hangs from it.
#include "engine/device/settings.h"
#include "lobby/top_bar/jackpot_ranking.h"
#include "lobby/top_bar/top_menu.h"
#include "models/slots/jackpot_viewer.h"
#include "models/social/marquee.h"
#include "tests/lobby/in_the_lobby.h"

namespace {

using enum NOWSTATE;
using Position = User::USERSTATE;

// Moves the player from position to position through the navigation and checks what the top bar
// allows, shows and holds back in each. The server is told to keep silent on the JP route, so the
// jackpots stay as a test sets them. Gold and payments go from the user model to the bar, while
// the ranking and GoTargetGame lead on into a game and report the outcome through a code.
struct TopBarTest : InTheLobby {
  TopBarTest() : InTheLobby({R"({"do": "silence", "route": "JP", "times": 0})"}) {}

  static void goTo(NOWSTATE state, bool commonOpen = true) {
    global().navigation.SetNowPosition(state, {}, {}, commonOpen, true);
  }
  static std::string topText(const char* key) { return global().tool.texts("common", "Top").message(key); }
  TopUI& bar = topUI();
};

TEST_F(TopBarTest, FollowsThePosition) {
  // The two PLUGINGAME_PLAY rows differ only in commonOpen, which alone frees the buttons there,
  // whereas MAC_PLAY keeps them locked even with it. Room 3 hides the jackpot line that the same
  // position shows in room 0.
  const struct {
    NOWSTATE state;
    int room;
    bool commonOpen, buttons, back, jackpots;
  } cases[] = {
      {MACLOBBY, 0, true, true, true, true},         {MAC_PLAY, 0, true, false, true, true},
      {WAIT, 0, true, false, true, true},            {MAC_IDLE, 0, true, true, true, true},
      {MAC_IDLE, 3, true, true, true, false},        {PLUGINGAME_PLAY, 0, false, false, true, false},
      {PLUGINGAME_PLAY, 0, true, true, true, false}, {PLUGINGAME_IDLE, 0, false, true, true, false},
      {QOMARY_PLAY, 0, false, false, true, false},   {LOBBY, 0, false, true, false, false},
  };
  for (const auto& one : cases) {
    // The trace is the row's index, taken from its address, so the loop variable has to stay a
    // reference.
    SCOPED_TRACE(&one - cases);
    user().room = one.room;
    goTo(one.state, one.commonOpen);
    pass(0.2);
    EXPECT_EQ(bar.topIsEnabled(), one.buttons);
    EXPECT_EQ(shown("back_btn") != nullptr, one.back);
    EXPECT_EQ(shown("jackpot_line") != nullptr, one.jackpots);
  }
}

TEST_F(TopBarTest, StaysLockedBetweenQuickSpins) {
  goTo(MAC_PLAY);
  goTo(MAC_IDLE);
  // Unlocking comes with a delay: 0.05 seconds are too short for it, while the 0.2 in the test
  // above are enough. A new spin within the delay must call it off.
  pass(0.05);
  EXPECT_FALSE(bar.topIsEnabled());
  goTo(MAC_PLAY);
  pass(1);
  for (const char* button : {"buy_btn", "back_btn"}) {
    tap(button);
    EXPECT_EQ(takeMessage(), topText("isPlaying_msg")) << button;
  }
}

TEST_F(TopBarTest, KeepsEveryDigitAndTheBound) {
  bar.setGold(5e12);
  // 5,000,000,000,000 is cut to the highest value of twelve digits.
  EXPECT_EQ(bar.gold_value(), 999'999'999'999);
  EXPECT_EQ(bar.goldText(), "999,999,999,999");

  int ends = 0;
  std::string heard;
  bar.regGoldTweenChangeEvent(owner, [&](const std::string& text) { heard = text; });
  // A float can't hold this number: the nearest one is 123,456,792, so a tween that ended on a
  // float would show wrong last digits.
  bar.setGoldTweenRun(0, 123'456'789, 0.5f, [&] { ++ends; });
  pass(1);
  EXPECT_EQ(bar.goldText(), "123,456,789");
  EXPECT_EQ(heard, bar.goldText());
  bar.setGoldTweenRun(0, 1000, 1, [&] { ++ends; });
  pass(0.3);
  bar.stopGoldTweenRun();
  // Goes well past the tween's one second, so a stopped tween that still ran on would reach 1,000
  // and call back a second time.
  pass(2);
  EXPECT_NE(bar.goldText(), "1,000");
  EXPECT_EQ(ends, 1);
}

TEST_F(TopBarTest, HoldsTheJackpotLineForAJackpotGame) {
  jackpotViewer().StopJP();
  jackpot().showJp[Jackpot::powerJpKey] = {10, 20, 30, 40};
  jackpot().showJp[1001] = {1, 2, 3, 4};
  slot().local_game_id = "1001", slot().local_room_no = 1;
  // Room 1 picks the second value of each list, so the line shows 20 and 2 outside a jackpot game.
  bar.SetRoom(1);
  goTo(MAC_IDLE);
  pass(0.1);
  EXPECT_EQ(label("JP0_title"), topText("powerJP_title"));
  bar.startJpGame(5'000'000'001, 123'456'789);
  pass(0.1);
  EXPECT_EQ(label("JP0_value") + " " + label("JP1_value"), "5,000,000,001 123,456,789");
  EXPECT_EQ(label("JP0_title"), topText("room1JP_title"));
  // The line has to return to the values of the room and not keep those of the game.
  bar.exitJpGame();
  pass(0.1);
  EXPECT_EQ(label("JP0_value") + " " + label("JP1_value"), "20 2");
}

TEST_F(TopBarTest, APaymentWaitsUntilPlayHasStopped) {
  const double before = bar.gold_value();
  goTo(MAC_PLAY);
  user().player_gold += 500;
  bar.updateTopValue("BUY", nullptr);
  bar.sendTopEventMarquee();
  // The payment is only remembered during play: the user model already has the 500, the bar
  // doesn't.
  EXPECT_EQ(bar.gold_value(), before);
  goTo(MAC_IDLE);
  bar.sendTopEventMarquee();
  EXPECT_EQ(bar.gold_value(), before + 500);
  EXPECT_EQ(bar.topEvent, "");

  user().player_gold += 1;
  marquee().marqueeJSON["marquee"]["updateAsset"] = "Your balance has been updated.";
  // With play stopped the bar follows at once, without a call to sendTopEventMarquee, and the
  // marquee's text appears as a message.
  bar.updateTopValue("updateAsset", nullptr);
  EXPECT_EQ(bar.gold_value(), before + 501);
  EXPECT_EQ(takeMessage(), "Your balance has been updated.");
}

TEST_F(TopBarTest, TheMenuFoldsOnceAndItsDotStandsForItsEntries) {
  tap("menu_btn");
  // This tap comes while the menu is still unfolding and must not count, or the menu would be
  // closed again.
  tap("menu_btn");
  pass(0.5);
  EXPECT_TRUE(shown("quit_btn"));
  bar.menu().onSendMsgNew(2);
  // The received count of 0 must not clear the 2 from the other call, as both stand behind the
  // same chat dot.
  bar.menu().onReceiveMsgNew(0);
  EXPECT_TRUE(shown("chat_dot"));
  EXPECT_FALSE(shown("menu_dot"));
  // In portrait the dot moves to the menu button and to the entry inside it, and it goes out when
  // the count falls to 0.
  bar.setType(TopBar::TYPE::Portrait, false);
  EXPECT_TRUE(shown("menu_dot") && shown("menuChat_dot"));
  bar.menu().onSendMsgNew(0);
  EXPECT_FALSE(shown("menu_dot"));
  bar.menu().onMailNew(1);
  EXPECT_TRUE(shown("menu_dot") && shown("menuMail_dot"));
}

TEST_F(TopBarTest, RanksEqualMissingAndVeryLargeJackpots) {
  jackpotViewer().StopJP();
  list({"8000", "1001", "1002", "1004", "1005", "1006"});
  // The amounts test the order: 1006 leads 1002 by a single unit, which a float would lose at this
  // size, and 1001 and 1005 tie at 500 and keep their order in the list. 1004 has no jackpot and
  // 8000 isn't ranked, however large its amount.
  jackpot().showJp = {{8000, {9e15}}, {1001, {500, 7}}, {1002, {9e11}}, {1005, {500}}, {1006, {9e11 + 1, 8}}};
  EXPECT_THAT(gamesByJackpot(0), testing::ElementsAre("1006", "1002", "1001", "1005"));
  press("jackpots_btn");
  EXPECT_TRUE(shown("ranked_1005"));
  // Room 1 ranks by the second value, so 1005 and 1002, which have only one, drop out.
  press("rankingRoom_1");
  EXPECT_TRUE(shown("ranked_1001"));
  EXPECT_FALSE(shown("ranked_1005") || shown("ranked_1002"));

  openGame("1001");
  press("ranked_1001");
  press("ok_btn");
  EXPECT_EQ(awaitGame()["gameID"].str(), "1001");
  EXPECT_EQ(user().room, 1);
  EXPECT_FALSE(shown("ranked_1001"));
}

TEST_F(TopBarTest, AWayThatFailsLeavesThePlayerInHisRoom) {
  practice.order(R"({"do": "missing", "route": "1001/screens", "times": 0})");
  std::optional<int> code;
  common().GoTargetGame(owner, "1001", 1, nullptr, [&](int told) { code = told; });
  // Serves as the condition of the wait and also answers the boxes on the way: it declines another
  // download, agrees to anything else, and is done when the code has arrived.
  const auto goOn = [&] {
    const bool isAskedAgain = message() == text("reDownloadAct_msg");
    if (const char* button = isAskedAgain ? "cancel_btn" : "ok_btn"; shown(button)) tap(button);
    return code.has_value();
  };
  await(goOn);
  EXPECT_EQ(code, 1);
  awaitScene(SceneConfig::LOBBY);
  // Room 1 was asked for, but neither the player nor the saved setting may keep it after the
  // failure.
  EXPECT_EQ(user().room, 0);
  EXPECT_EQ(engine.settings().whole("ROOM" + user().gid), 0);
}

TEST_F(TopBarTest, GoesToAGameFromWhereverThatCanBeDone) {
  openGame("1001"), openGame("1002"), openGame("1004").state = 2;
  // Makes a leave handler that answers at once. The answer is captured by value, as the handler is
  // called after this function has returned.
  const auto agrees = [](bool back) { return [back](const Navigation::Leave& answer) { answer(nullptr, back); }; };
  const struct {
    NOWSTATE state;
    Position position;
    const char* target;
    Navigation::LeaveHandler home;
    const char* says;
    // 0 means that the player got there, 1 that he didn't, and -1 that he was already in the lobby
    // of that game. MAC_IDLE without a handler gives 1 and no message.
    int code;
  } cases[] = {
      {MAC_PLAY, Position::SLOT_MAC_PLAYING, "1002", {}, "playing_msg", 1},
      {MAC_IDLE, Position::SLOT_MAC, "1001", {}, "inGame_msg", 1},
      {MACLOBBY, Position::SLOT_LOBBY, "1001", {}, "", -1},
      {LOBBY, Position::LOBBY, "1999", {}, "commingSoon_msg", 1},
      {LOBBY, Position::LOBBY, "1004", {}, "gameClose_msg", 1},
      {PLUGINGAME_PLAY, Position::OTHER_PLAYING, "1002", agrees(true), "playing_msg", 1},
      {MAC_IDLE, Position::SLOT_MAC, "1002", {}, "", 1},
      {MAC_IDLE, Position::SLOT_MAC, "1002", agrees(false), "", 1},
      {PLUGINGAME_IDLE, Position::OTHER_LOBBY, "1002", agrees(true), "", 0},
      {MACLOBBY, Position::SLOT_LOBBY, "1002", {}, "", 0},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(&one - cases);
    // Set anew for each row, since a successful way changes the game and the position.
    slot().local_game_id = "1001", slot().local_room_no = 0;
    user().setUserState(one.position, "1001");
    global().navigation.SetNowPosition(one.state, {}, one.home, true);
    std::optional<int> code;
    common().GoTargetGame(owner, one.target, 0, nullptr, [&](int told) { code = told; });
    EXPECT_EQ(message(), *one.says ? common().msg_json.message(one.says) : "");
    if (shown("ok_btn")) press("ok_btn");
    // Waits for the loader too, so that no row begins during the load of the one before.
    await([&] { return code && !SceneLoader::now().loading(); });
    EXPECT_EQ(code, one.code);
    takeMessage();
  }
  EXPECT_EQ(seen("slotGame.gameHandler.exitTheme"), 1);
}

TEST_F(TopBarTest, BackAndHomeAreDeafOnlyWhileTheGameIsAskedWhetherThePlayerMayLeaveForAnother) {
  openGame("1002");
  std::vector<Navigation::Leave> asked;
  // Only stores the question, which leaves it open until the test answers it.
  const auto ask = [&](const Navigation::Leave& answer) { asked.push_back(answer); };
  Navigation& way = global().navigation;
  way.SetNowPosition(PLUGINGAME_IDLE, ask, ask, true);
  user().setUserState(Position::OTHER_LOBBY, "8000");
  std::vector<int> codes;
  const auto leave = [&] {
    common().GoTargetGame(owner, "1002", 0, nullptr, [&](int code) { codes.push_back(code); });
  };
  leave();
  way.PreviousEvent();
  way.HomeEvent();
  // While the first question is open, a second wish to leave is refused at once with 1 and the
  // game isn't asked again.
  leave();
  EXPECT_THAT(codes, testing::ElementsAre(1));
  ASSERT_EQ(asked.size(), 1u);

  asked[0](nullptr, false);
  EXPECT_THAT(codes, testing::ElementsAre(1, 1));
  // After the refusal the back button is heard again and asks its own question, which in turn
  // keeps the next wish from asking.
  way.PreviousEvent();
  EXPECT_EQ(asked.size(), 2u);
  leave();
  EXPECT_EQ(asked.size(), 2u);
  asked[1](nullptr, true);
  awaitScene(SceneConfig::LOBBY);
}

}  // namespace
