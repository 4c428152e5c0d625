// The ways to a seat and from it, against the practice service.
#include "lobby/lobby_background.h"
#include "models/player/setting.h"
#include "models/slots/slot.h"
#include "shell/scenes/scene_change_texture.h"
#include "slot/machine_lobby/mac_info_ui.h"
#include "slot/machine_lobby/mac_lobby_ui.h"
#include "tests/support/machine_test.h"

namespace {

constexpr const char* entry = "slotGame.macHandler.entryMAC";

// Tests tell the practice service beforehand how to answer, then let time run with pass and await
// before they look at the screen.
struct MachineLobbyTest : MachineTest {
  // Waits half a second and not for the scene, so that a test can meet a window that comes up
  // while the game is still loading.
  void open(JSON arg = JSON()) {
    arg.Set("gameID", "1000");
    SceneLoader::Load("1000", arg);
    pass(0.5);
  }
  void look() {
    open();
    awaitScene("1000");
    pass(1);
  }
  void leave() {
    SceneLoader::Load(SceneConfig::LOBBY);
    awaitScene(SceneConfig::LOBBY);
  }
  // The status has one character for each machine, counted from 0, and '1' means that somebody
  // plays there: "00000000001" occupies machine 10. An empty status frees the room.
  void neighbours(const std::string& status, int room = 0) {
    practice.order(JSON{{"do", "neighbours"}, {"gameID", "1000"}, {"roomNO", room}, {"macStatus", status}});
  }
  void refuse(int code) { practice.order(JSON{{"do", "refuse"}, {"route", entry}, {"code", code}}); }
  void answer(const char* button) {
    pass(0.5);
    tap(button);
    pass(0.5);
  }
  // Needs the machine lobby to be open. Sits down, steps back, answers the question with "keep"
  // and returns only when the player is in the lobby again.
  void keep(int machine) {
    lobby().attempt().start({.macNO = machine});
    pass(1);
    global().navigation.PreviousEvent();
    answer("keepMac_btn");
    await([] { return position() == NOWSTATE::MACLOBBY; });
  }
  // Needs at least one entry request to have been sent, since back() has no meaning on an empty
  // list.
  JSON lastEntry() const { return JSON::Parse(practice.seen(entry).back().body); }
  int stateOf(int machine) const { return lobby().maclobby().machine(machine)->macState; }
  static MacLobbyUI& lobby() { return *global().slotMacLobby->get<MacLobbyUI>(); }
  static NOWSTATE position() { return global().navigation.state; }
  static SlotCatalogue::InfoData& game() { return slot().slots_data["1000"]; }
  // Changes the rule of the first room in the configuration that the client holds; the service is
  // not told.
  static void demand(const char* key, int value) {
    global().QOR->sysConfig_json["roomRule"][0][0].json().Set(key, value);
  }

  // The cause makes the next attempt at a seat fail, the code is what the attempt reports when it
  // ends, and the button is the one that closes the message.
  struct Refusal {
    const char* name;
    std::function<void()> cause;
    int code;
    const char* button = "ok_btn";
  };
  // The assignment in the "missing phone" row does two things: it sets the player's flag and hands
  // the same value on as the rule.
  std::vector<Refusal> refusals() {
    return {
        {"room rule", [] { demand("level", 99); }, 201},
        {"missing phone", [] { demand("phone", user().userdata.needCheckBindPhone = true); }, 201, "cancel_btn"},
        {"level", [] { game().unlockLevel = 99; }, 210},
        {"warned", [this] { practice.order(JSON{{"do", "reply"}, {"route", entry}, {"sample", "warned"}}); }, 205},
        {"keeps another", [this] { refuse(206); }, 206, "cancel_btn"},
        {"keeps an unknown one", [this] { refuse(206); }, 206},
        {"taken", [this] { refuse(209); }, 209},
        {"full", [this] { neighbours(std::string(23, '1')); }, -1},
    };
  }
  // Takes back the rules and the occupied machines, which would outlast an attempt. An ordered
  // answer to the entry route needs no undoing: it is used up by the attempt that it refuses.
  void mend() {
    demand("level", 0);
    demand("phone", -1);
    game().unlockLevel = 0;
    neighbours("");
  }
};

TEST_F(MachineLobbyTest, EachRefusalGivesOneMessageAndOneAnswerAndLeavesNoCover) {
  look();
  std::vector<int> codes;
  lobby().attempt().ended.add([&](int code) { codes.push_back(code); });
  for (const Refusal& refusal : refusals()) {
    SCOPED_TRACE(refusal.name);
    refusal.cause();
    pass(0.5);
    // The two taps follow each other with no time between them, and still there may be only one
    // attempt, one window and one code.
    tap("play_btn");
    tap("play_btn");
    pass(1);
    EXPECT_EQ(WindowManager::count(), 1);
    answer(refusal.button);
    // The exchange empties the list, so a code that came twice or late shows up as a wrong list
    // instead of passing for the next refusal's.
    EXPECT_THAT(std::exchange(codes, {}), testing::ElementsAre(refusal.code));
    EXPECT_EQ(WindowManager::count(), 0);
    mend();
  }
  pass(0.5);
  // With nothing in the way any more, this tap must reach the button, which it could not do under
  // a cover that was left behind.
  tap("play_btn");
  await([] { return position() == NOWSTATE::MAC_IDLE; });
}

TEST_F(MachineLobbyTest, ARefusedAutomaticSeatLetsTheLoadingScreenClose) {
  for (const Refusal& refusal : refusals()) {
    SCOPED_TRACE(refusal.name);
    refusal.cause();
    // With isAuto the seat is asked for on arrival, so the message appears while the loading
    // screen may still be up. Once it is answered, the loading has to end in the machine lobby,
    // without a seat.
    open({{"isAuto", true}});
    await([] { return WindowManager::count() > 0; });
    answer(refusal.button);
    await([] { return !SceneChangeTexture::now().isLoading(); });
    EXPECT_EQ(position(), NOWSTATE::MACLOBBY);
    mend();
    leave();
  }
}

TEST_F(MachineLobbyTest, NobodyWaitsForTheNamesOfOtherPlayers) {
  practice.order(R"({"do": "silence", "route": "slotGame.gameHandler.getThemePlayer"})");
  look();
  // Eight seconds give a request without an answer time to raise a message, if it were one that
  // the player has to wait for.
  pass(8);
  EXPECT_EQ(message(), "");
  tap("play_btn");
  await([] { return position() == NOWSTATE::MAC_IDLE; });
}

TEST_F(MachineLobbyTest, WhoHasNoTriesLeftIsLoggedOut) {
  look();
  practice.order(JSON{{"do", "reply"}, {"route", entry}, {"sample", "barred"}});
  tap("play_btn");
  pass(1);
  answer("ok_btn");
  await([] { return SceneLoader::now().currentScene() == SceneConfig::AUTH; });
}

TEST_F(MachineLobbyTest, TheKeptMachineComesBeforeTheNamedOneAndBeforeAnother) {
  look();
  keep(7);
  EXPECT_EQ(stateOf(7), MacLobby::MyKeep);
  // Machine 2 is asked for, but the player still keeps 7 and is led there after the message.
  lobby().attempt().start({.macNO = 2});
  pass(1);
  answer("ok_btn");
  EXPECT_EQ(bar().mac_no, 7);
  EXPECT_EQ(position(), NOWSTATE::MAC_IDLE);

  global().navigation.HomeEvent();
  answer("keepMac_btn");
  awaitScene(SceneConfig::LOBBY);
  // Now machine 4 is named on the way in, and the request still asks for 7, with reEntryFlag 0.
  // After exitMac_btn has given the machine up, the same arguments ask for 4, with reEntryFlag 1.
  open({{"isAuto", true}, {"macNO", 4}});
  awaitScene("1000");
  EXPECT_EQ(lastEntry()["macNO"].i(), 7);
  EXPECT_EQ(lastEntry()["reEntryFlag"].i(), 0);

  pass(1);
  global().navigation.HomeEvent();
  answer("exitMac_btn");
  awaitScene(SceneConfig::LOBBY);
  open({{"isAuto", true}, {"macNO", 4}});
  awaitScene("1000");
  EXPECT_EQ(lastEntry()["macNO"].i(), 4);
  EXPECT_EQ(lastEntry()["reEntryFlag"].i(), 1);
}

TEST_F(MachineLobbyTest, APushChangesOnlyItsRangeAndATakenMachineEndsTheKeep) {
  look();
  keep(12);
  // Hands the message straight to the model, with no detour through the service, so ranges can be
  // tried that lie outside the room.
  const auto push = [this](int from, int to, const std::string& status) {
    slot().onRoomMacStatus({{"macFrom", from}, {"macTo", to}, {"macStatus", status}});
    pass(0.5);
  };
  // The status is longer than the range: 23 characters for machines 1 and 2. Machines 0 and 3 must
  // not take anything from it.
  push(1, 2, std::string(23, '1'));
  EXPECT_EQ(stateOf(0), MacLobby::Free);
  EXPECT_EQ(stateOf(2), MacLobby::Played);
  EXPECT_EQ(stateOf(3), MacLobby::Free);
  // A range beyond both ends of the room must do no harm. Machine 0 becomes unavailable, but the
  // player's own machine 12 stays kept.
  push(-5, 500, "x");
  EXPECT_EQ(stateOf(0), MacLobby::Unavailable);
  EXPECT_EQ(stateOf(12), MacLobby::MyKeep);
  EXPECT_TRUE(shown("keep_btn"));
  // This range covers 12 and says that it is played, which ends the keep: the button offers to
  // play again.
  push(10, 19, std::string(23, '1'));
  EXPECT_TRUE(shown("play_btn"));
}

TEST_F(MachineLobbyTest, AKeepEndsWithItsTime) {
  practice.order(R"({"do": "keepFor", "seconds": 20})");
  look();
  // Machine 0 is kept on purpose: the number 0 has to count as a machine and not as "none".
  keep(0);
  EXPECT_TRUE(shown("keep_btn"));
  pass(21);
  EXPECT_TRUE(shown("play_btn"));
  EXPECT_EQ(stateOf(0), MacLobby::Free);
}

TEST_F(MachineLobbyTest, AKeepThatTheServerTakesAwayIsNoLongerOffered) {
  look();
  keep(4);
  answer("keep_btn");
  EXPECT_TRUE(shown("entryMyKeep_btn"));
  // The push comes while the window with the offer is open, so the button in the lobby and the
  // open window both have to follow it.
  practice.order(R"({"do": "push", "route": "RESERVEDMAC", "body": {"gameID": "1000", "roomNO": 0}})");
  await([this] { return shown("play_btn") != nullptr; }, 1);
  EXPECT_FALSE(shown("entryMyKeep_btn"));
}

TEST_F(MachineLobbyTest, WhoComesInThroughAFullRoomThreeIsLedToTheFirstRoomThatTheGameOpens) {
  neighbours(std::string(23, '1'), 3);
  // Room 0 lies below the first room that the game opens, so the way out of the full room 3 leads
  // to 1. All of this has to be set before the lobby opens.
  game().unlockRoom = 1;
  user().room = 3;
  look();
  lobby().ClickRandomMac();
  pass(2);
  EXPECT_EQ(lobbyBackground().current_room(), 1);
}

TEST_F(MachineLobbyTest, AFullRoomThreeSaysSoAndReturns) {
  neighbours(std::string(23, '1'), 3);
  look();
  lobbyBackground().SetRoomByTab(1);
  pass(1);
  lobbyBackground().SetRoomByTab(3);
  pass(2);
  EXPECT_EQ(message(), lobby().macInfoUI().texts().message("fullMac_msg"));
  EXPECT_EQ(lobbyBackground().current_room(), 1);
  // The service has to agree with the screen: its place is the game and the room, here game 1000
  // in room 1.
  EXPECT_EQ(practice.order(R"({"do": "ledger"})")["data"]["place"]["id"].str(), "1000_1");
}

TEST_F(MachineLobbyTest, ALogoutAtAMachineAsksTheKeepQuestion) {
  sitDown("1000");
  pass(1);
  bool isOut = false;
  setting().Logout([&] { isOut = true; });
  // Closing the question calls the logout off: the player keeps the seat, and the callback of this
  // first attempt is not run.
  answer("close_btn");
  EXPECT_FALSE(isOut);
  EXPECT_TRUE(user().isAtMachine());
  setting().Logout([&] { isOut = true; });
  answer("exitMac_btn");
  EXPECT_TRUE(isOut);
}

TEST_F(MachineLobbyTest, WhoWantsToLinkAPhoneDoesSoInTheMachineLobbyWhateverWayHeWasOn) {
  const std::pair<const char*, std::function<void()>> ways[] = {
      {"back", [] { global().navigation.PreviousEvent(); }},
      {"home", [] { global().navigation.HomeEvent(); }},
      {"logout", [] { setting().Logout([] { ADD_FAILURE() << "is out"; }); }},
      {"to another room", [this] { common().GoTargetGame(owner, "1000", 1, nullptr, {}); }},
  };
  look();
  for (const auto& [way, go] : ways) {
    SCOPED_TRACE(way);
    // Every way needs a seat of its own, because the one before ended in the machine lobby.
    lobby().attempt().start({.macNO = 3, .lastInfoFlag = 1, .isBackKeep = true});
    await([] { return position() == NOWSTATE::MAC_IDLE; });
    go();
    answer("goBind_btn");
    answer("ok_btn");
    pass(2);
    // The way that was begun is dropped: the player stays in this lobby with the phone window
    // open, and a logout that went through would fail the test by its callback.
    EXPECT_EQ(position(), NOWSTATE::MACLOBBY);
    EXPECT_TRUE(common().window("bindPhone")->isShowing());
    common().CloseAll();
  }
}

TEST_F(MachineLobbyTest, AWindowThatStepsToAnotherPageLearnsWhoPlaysThere) {
  neighbours("00000000001");
  look();
  // The nodes count from 1 and the machines from 0: mac_10 is machine 9, and one step to the right
  // opens machine 10, where somebody plays.
  tap("mac_10");
  answer("right_btn");
  EXPECT_NE(label("playerName_lab"), "");
}

TEST_F(MachineLobbyTest, ALateHistoryNeverShowsUnderAnotherMachine) {
  look();
  // The delay takes only the first request, so the history of the second machine arrives before
  // that of the first. Three seconds later the late one has come in and must not replace the text.
  practice.order(R"({"do": "late", "route": "slotGame.macHandler.getMacInfo", "seconds": 2})");
  tap("mac_1");
  answer("right_btn");
  const std::string second = shown("right_1")->get<Label>()->text();
  EXPECT_NE(second, "");
  pass(3);
  EXPECT_EQ(shown("right_1")->get<Label>()->text(), second);
}

TEST_F(MachineLobbyTest, AReplayOfOtherReelsIsExplainedWithoutARequestAndLeavesTheWindowWorking) {
  look();
  practice.order(R"({"do": "reply", "route": "slotGame.macHandler.getMacInfo", "sample": "stale"})");
  tap("mac_1");
  answer("replay_0");
  pass(1);
  EXPECT_EQ(message(), bar().msg_json.message("errorReel_msg"));
  EXPECT_EQ(WindowManager::count(), 1);
  answer("ok_btn");
  // The client sees by itself that the reels differ, so no replay is requested, and the seat can
  // still be taken from the same window.
  EXPECT_EQ(seen("slotGame.macHandler.replay"), 0);
  EXPECT_EQ(position(), NOWSTATE::MACLOBBY);
  answer("entryMac_btn");
  EXPECT_EQ(position(), NOWSTATE::MAC_IDLE);
}

TEST_F(MachineLobbyTest, ANewcomerWhoIsRefusedIsLedToASeatInTheRoomForEveryone) {
  look();
  user().updateArchive(owner, "rookie", JSON::Parse("[0,0,0,0,0,0,0,0,0,0,0,0,0]"), [] {});
  tap("mac_1");
  answer("entryMac_btn");
  // The newcomer is turned away before any request goes out. Only the answer to the message sends
  // one, and it asks for room 3.
  EXPECT_EQ(seen(entry), 0);
  answer("ok_btn");
  await([] { return position() == NOWSTATE::MAC_IDLE; }, 5);
  EXPECT_EQ(lastEntry()["roomNO"].i(), 3);
  EXPECT_FALSE(shown("entryMac_btn"));
}

TEST_F(MachineLobbyTest, OnlyOneOfBackAndTheWayIntoAnotherGameGoesOn) {
  const auto goOn = [this] {
    if (shown("ok_btn")) tap("ok_btn");  // it may have to be downloaded
    return seen("slotGame.gameHandler.exitTheme") > 0;
  };
  look();
  // Both exits are held up for half a second, so that the step back falls into the time in which
  // the way to the other game still waits for its answer.
  practice.order(R"({"do": "late", "route": "slotGame.gameHandler.exitTheme", "seconds": 0.5, "times": 2})");
  common().GoTargetGame(owner, "1001", 0, nullptr, {});
  await(goOn);
  global().navigation.PreviousEvent();
  awaitScene("1001");
  awaitBar(BarState::IDLE);
  // Long enough for the second exit to be answered as well; it must not pull the player out of
  // game 1001.
  pass(3);
  EXPECT_EQ(SceneLoader::now().currentScene(), "1001");
  expectLedgerShown();
}

TEST_F(MachineLobbyTest, APortraitGameTurnsTheTopBarAtTheSeat) {
  // Has to be set before the player sits down, as the bar is expected to have turned by the time
  // the seat is reached.
  game().direction = 1;
  sitDown("1000");
  pass(1);
  EXPECT_EQ(topUI().viewType(), TopBar::TYPE::Portrait);
  global().navigation.PreviousEvent();
  answer("exitMac_btn");
  EXPECT_EQ(topUI().viewType(), TopBar::TYPE::Landscape);
}

}  // namespace
