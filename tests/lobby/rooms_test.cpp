// Changing rooms, being refused one, and the windows that greet the player.
#include "engine/device/settings.h"
#include "lobby/greeting.h"
#include "shell/door.h"
#include "tests/lobby/in_the_lobby.h"

namespace {

// Puts the player into room 1 of a game and checks how the hall changes rooms, how it words a
// refusal, and how the greeting windows follow each other. The listener notes each change as a
// pair of the old and the new room, while the hall itself writes the player's room and the saved
// setting. Refusals and greetings both go on through callbacks, so the tests count the calls and
// look at the state in which they come. The greeting tests use the plain lobby fixture and hold
// the callbacks back to choose the moment.
struct RoomsTest : InTheLobby {
  RoomsTest() {
    openGame("1001").unlockRoom = 1;
    global().navigation.SetNowPosition(NOWSTATE::MACLOBBY, {}, {}, true);
    hall.listenToRooms(owner, [this](int before, int room) { changes.emplace_back(before, room); });
    hall.SetRoom("1001", 1, true, false, false);
    pass(0.1);
  }

  LobbyBackgroundManager& hall = lobbyBackground();
  TextTable texts = global().tool.texts("common", "LobbyBackGround");
  std::vector<std::pair<int, int>> changes;
};

TEST_F(RoomsTest, TabsWaitOnlyForAChangeThatHappened) {
  tap("room_1");
  // Room 0 lies below the game's unlockRoom of 1, so the message names room 1. Neither this
  // refusal nor the tap on the present room may make the tabs wait.
  tap("room_0");
  EXPECT_EQ(takeMessage(), texts.format("gameRoomLock_format", common().returnRoomName(1)));
  tap("room_2");
  // Ignored, because the change to room 2 isn't finished until isSetRoom is true again; the test
  // sets that by hand below.
  press("room_3");
  EXPECT_THAT(changes, testing::ElementsAre(std::pair(1, 2)));
  hall.isSetRoom = true;
  press("room_3");
  EXPECT_EQ(user().room, 3);
  EXPECT_EQ(engine.settings().whole("ROOM" + user().gid), 3);
}

TEST_F(RoomsTest, ARefusalNamesWhatIsMissingAndAlwaysCallsBack) {
  const std::string room = common().returnRoomName(2), asks = texts.format("roomLock_format", room);
  const std::string vip = texts.format("roomLockVIP_format", common().returnVipName(2, false));
  // Each rule is paired with the full text it must give. The third has both limits and names only
  // the upper one, the fourth has a limit beyond 32 bits, and the last gives no text at all but
  // must still call back.
  const std::pair<const char*, std::string> cases[] = {
      {R"({"passMsg": "011", "vip": 2, "level": 9})", asks + vip + texts.format("roomLockLV_format", 9)},
      {R"({"passMsg": "101", "vip": 2, "assetLowerLimit": 50})",
       asks + vip + texts.format("roomLockLowerAsset_format", 50)},
      {R"({"passMsg": "000", "assetUpperLimit": 70, "assetLowerLimit": 5})",
       texts.format("assetUpperLock_format", 70, room)},
      {R"({"passMsg": "000", "assetLowerLimit": 5000000000})", texts.format("assetLowerLock_format", 5e9, room)},
      {R"({"passMsg": "100"})", global().tool.texts("common", "BindPhone").message("noBindPhone")},
      {R"({"passMsg": "0"})", ""},
  };
  for (const auto& [rule, expected] : cases) {
    SCOPED_TRACE(rule);
    int answers = 0;
    hall.ineligibleMsg(owner, 2, 1, JSON::Parse(rule), [&](bool) { ++answers; }, false);
    EXPECT_EQ(message(), expected);
    if (!expected.empty()) press("ok_btn");
    EXPECT_EQ(answers, 1);
  }
}

TEST_F(RoomsTest, ANewcomerIsAnsweredBeforeTheWholeHallTurnsToChips) {
  // Starts at -1 to tell a callback that never came from one that came in room 0.
  int roomAtAnswer = -1;
  hall.ineligibleMsg(owner, 1, 1, {{"statePass", 1}}, [&](bool) { roomAtAnswer = user().room; }, false);
  press("ok_btn");
  EXPECT_EQ(roomAtAnswer, 1);
  EXPECT_THAT(changes, testing::ElementsAre(std::pair(1, 3)));
  EXPECT_TRUE(shown("roomActive_3") && shown("roomLight_3"));
  EXPECT_FALSE(shown("roomActive_1") || shown("roomLight_1") || shown("jackpot_line"));
}

struct WaitingGreeter : SharedWindow, Greeter {
  static void describe(ClassTable<WaitingGreeter>&) {}
  // Keeps the continuation instead of calling it, so the test decides when this window's turn
  // ends.
  void greet(Step, Next next) override { waiting.push_back(std::move(next)); }
  std::vector<Next> waiting;
};

using GreetingTest = InTheLobby;

TEST_F(GreetingTest, WindowsTakeTurnsOnceAndMissingOnesAreSkipped) {
  registerComponent<WaitingGreeter>("WaitingGreeter");
  const std::map<std::string, std::string> files{{"greeter.layout.xml", "<node><WaitingGreeter/></node>"}};
  engine.content().load("greeter", std::make_unique<Files>(files), Sharing::Common);
  registerWindow({.name = "greeter", .layout = "greeter"});
  global().uiGoToGate();
  awaitScene(SceneConfig::AUTH);
  awaitPlayer();

  using enum Greeter::Step;
  // Only the two greeter turns may hold up the row: "none" is registered nowhere, and "qrCode" is
  // passed over on the way to the second greeter turn.
  static constexpr GreetingTurn turns[] = {{"none", Open}, {"greeter", Open}, {"qrCode", Open}, {"greeter", recheck}};
  auto& waiting = common().window<WaitingGreeter>("greeter")->waiting;
  int ends = 0;
  runGreeting(*shown("Lobby"), turns, [&] { ++ends; });
  ASSERT_EQ(waiting.size(), 1);
  // A copy, because the call makes the greeter add to the same vector, which may move its elements
  // while one of them is running.
  const auto first = waiting[0];
  first();
  // The second call of the same continuation must not start another turn, or the greeter would be
  // waiting three times.
  first();
  ASSERT_EQ(waiting.size(), 2);
  EXPECT_EQ(ends, 0);
  waiting[1]();
  EXPECT_EQ(ends, 1);

  runGreeting(*shown("Lobby"), turns, [&] { ++ends; });
  returnToLobby();
  // This continuation belongs to a greeting whose lobby has been left, so calling it must not open
  // the next turn.
  const auto late = waiting[2];
  late();
  EXPECT_EQ(waiting.size(), 3);
}

}  // namespace
