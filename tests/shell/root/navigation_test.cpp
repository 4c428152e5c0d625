/*
 * Follows the player's position through Navigation. SetNowPosition sets the shared screens and the
 * frame rate for a state and takes the scene's handlers, the first for PreviousEvent and the
 * second for HomeEvent. A handler is given an answer to call, at once or later, with data for the
 * next scene and whether the player may go. Where a scene is entered, EmptyScene notes it in
 * enteredScenes, which the tests compare after letting time pass.
 */
#include "shell/root/navigation.h"

#include "engine/widgets/touches.h"
#include "tests/shell/root/root_test.h"
#include "tests/support/one_slot_game.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct NavigationTest : RootTest {
  NavigationTest() { global().QOR->slot = &catalogue; }
  OneSlotGame catalogue{"1005", "Lions"};

  // Joins the names of the shown screens in a fixed order with the frame rate, as in "top common
  // 60", so that one comparison covers a whole state.
  std::string shared() const {
    std::string shown;
    if (global().top->isShown()) shown += "top ";
    if (global().lobbyBG->isShown()) shown += "background ";
    if (global().common->isShown()) shown += "common ";
    return shown + std::to_string(engine.frameRate());
  }

  // A scene that lets the player go, and one that doesn't.
  static Navigation::LeaveHandler agree(const JSON& data = nullptr) {
    return [data](const Navigation::Leave& answer) { answer(data, true); };
  }
  static void refuse(const Navigation::Leave& answer) { answer(nullptr, false); }

  Navigation& way = global().navigation;
};

TEST_F(NavigationTest, SharedScreensFollowThePosition) {
  const std::vector<std::pair<NOWSTATE, std::string>> cases{
      {NOWSTATE::AUTH, "30"},
      {NOWSTATE::LOBBY, "top background common 30"},
      {NOWSTATE::MAC_IDLE, "top common 60"},
      {NOWSTATE::QOMARY_PLAY, "top common 60"},
      {NOWSTATE::MACLOBBY, "top background common 30"},
      {NOWSTATE::PLUGINGAME_IDLE, "top common 30"},
      {NOWSTATE::PLUGINGAME_PLAY, "30"},
      {NOWSTATE::H5, "common 30"},
  };
  for (const auto& [state, expected] : cases) {
    way.SetNowPosition(state);
    EXPECT_EQ(shared(), expected) << static_cast<int>(state);
  }
  // The last argument brings the top bar and the common screen into a state that otherwise hides
  // both.
  way.SetNowPosition(NOWSTATE::PLUGINGAME_PLAY, {}, {}, true);
  EXPECT_EQ(shared(), "top common 30");
}

TEST_F(NavigationTest, BackAsksTheSceneFirst) {
  way.SetNowPosition(NOWSTATE::MACLOBBY, refuse, refuse, true);
  way.PreviousEvent();
  // Asked twice, as a refusal must neither let the player go nor block the next question.
  way.PreviousEvent();
  pass(2);
  EXPECT_THAT(enteredScenes, IsEmpty());

  way.SetNowPosition(NOWSTATE::MAC_IDLE, agree(), agree(), true);
  way.PreviousEvent();
  // From a machine the way back leads to the machine lobby, which is a change of state within the
  // scene; so no scene is entered.
  EXPECT_EQ(way.state, NOWSTATE::MACLOBBY);
  pass(2);
  EXPECT_THAT(enteredScenes, IsEmpty());

  way.PreviousEvent();
  // A second call while the change is under way must not enter the lobby twice.
  way.PreviousEvent();
  pass(3);
  EXPECT_THAT(enteredScenes, ElementsAre("Lobby null"));
}

TEST_F(NavigationTest, ALateAnswerOfAnEarlierSceneIsIgnored) {
  Navigation::Leave late;
  // Keeps the answer instead of giving it, so that it can be given after the position has changed.
  way.SetNowPosition(NOWSTATE::MACLOBBY, [&](const Navigation::Leave& answer) { late = answer; }, {}, true);
  way.PreviousEvent();
  way.SetNowPosition(NOWSTATE::LOBBY, refuse, refuse, true);
  late(nullptr, true);
  pass(2);
  EXPECT_THAT(enteredScenes, IsEmpty());
}

TEST_F(NavigationTest, TheLobbyHearsOfALargeWinOnce) {
  way.over300 = true;
  way.nowGameID = "1005";
  way.SetNowPosition(NOWSTATE::MAC_IDLE, agree(), agree(), true);
  way.HomeEvent();
  pass(3);
  // Leaving clears the game, and the large win has been handed to the lobby. The second way home
  // therefore carries only what the scene gave.
  EXPECT_EQ(way.nowGameID, "");
  way.SetNowPosition(NOWSTATE::LOBBY, {}, agree(JSON{{"window", "mail"}}), true);
  way.HomeEvent();
  pass(3);
  EXPECT_THAT(enteredScenes, ElementsAre(R"(Lobby {"over300":true})", R"(Lobby {"window":"mail"})"));
}

TEST_F(NavigationTest, TheBackKeyAsksAgainAfterNo) {
  const auto quit = [](const Navigation::Leave& answer) { global().exitQOR(answer); };
  way.SetNowPosition(NOWSTATE::LOBBY, quit, quit, true);
  // No scene was loaded here, so the flag that a finished load would set is set by hand.
  global().canClickBackBtn = true;
  const auto press = [&] {
    engine.touches().key({.key = Key::Back});
    pass(0.5);
  };
  for (int time = 0; time < 2; ++time) {
    press();
    press();  // does nothing while the question is open
    EXPECT_EQ(WindowManager::count(), 1);
    // Ok is the button that stays in the client: the engine is not quitting after it.
    answer(&Window::Ok);
    EXPECT_EQ(WindowManager::count(), 0);
  }
  EXPECT_FALSE(engine.isQuitting());
}

TEST_F(NavigationTest, EntersSlotGamesAndReplays) {
  std::vector<bool> answers;
  const auto note = [&](bool entered) { answers.push_back(entered); };
  way.EnterSlotGame("1005", true, nullptr, note);
  pass(3);
  EXPECT_EQ(way.nowGameID, "1005");
  // Emptied so that the check below can show that a replay leaves it alone. A replay also turns
  // isAuto off, although true is passed.
  way.nowGameID = "";
  way.EnterSlotGame("1005", true, {{"round", 7}}, note);
  pass(3);
  EXPECT_EQ(way.nowGameID, "");
  EXPECT_THAT(enteredScenes, ElementsAre(R"(1005 {"isAuto":true,"gameID":"1005","macNO":-1,"macStatus":null})",
                                  R"(1005 {"replay":{"round":7},"gameID":"1005","isAuto":false})"));
  global().QOR->user->userdata.state = 99;
  way.EnterSlotGame("1005", true, nullptr, note);
  // In this user state the entry is refused at once: the third answer is there without any time
  // passing.
  EXPECT_THAT(answers, ElementsAre(true, true, false));
}

TEST_F(NavigationTest, TableGamesKeepTheTopBarUpToDate) {
  way.otherGameUpdateUserInfo(JSON::Parse(R"({"gold": 1500.75, "level": 8, "openTopView": 0})"));
  // The bar gets whole gold: 1500.75 is cut to 1500, not rounded to 1501.
  EXPECT_EQ(global().top->get<TestBar>()->gold, 1500);
  EXPECT_EQ(global().QOR->user->userdata.lv(), 8);
  EXPECT_EQ(way.state, NOWSTATE::PLUGINGAME_PLAY);
}

}  // namespace
