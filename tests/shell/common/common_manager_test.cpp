/*
 * Builds the common windows from a table of entries and two tiny layouts, then checks how the
 * manager installs, opens and closes them. The test windows write what happens to them into one
 * shared list, which the tests compare with the expected order. Further tests cover the texts the
 * manager looks up, the messages for a refused outside game, and how a row of the game history is
 * filled.
 */
#include "shell/common/common_manager.h"

#include "engine/drawing/sprite.h"
#include "shell/common/game_history_item_ui.h"
#include "shell/door.h"
#include "tests/shell/root/root_test.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Shared by the windows and the tests; the fixture empties it, and a test that looks twice takes
// the first part out with std::exchange.
std::vector<std::string> calls;

// Install only leaves its mark, but Close must also call the base, or the window would stay open
// and commonAllClose would not become true again.
struct TestWindow : SharedWindow {
  static void describe(ClassTable<TestWindow>& table) { table.base<SharedWindow>(); }
  void Install() override { calls.push_back("install " + node().name()); }
  void Close() override {
    calls.push_back("close " + node().name());
    SharedWindow::Close();
  }
};

// Answers at once with code 0 and a secret, and hands over a callback that notes the caller's
// reply.
struct TestSecurity : SharedWindow, SecurityWindow {
  static void describe(ClassTable<TestSecurity>& table) { table.base<SharedWindow>(); }
  void OpenSecurityUI(Next next) override {
    next(0, "secret", [](int code) { calls.push_back("answered " + std::to_string(code)); });
  }
};

struct CommonManagerTest : RootTest {
  CommonManagerTest() {
    calls.clear();
    registerComponent<TestWindow>("TestWindow");
    registerComponent<TestSecurity>("TestSecurity");
    engine.content().load("panels", std::make_unique<Files>(std::map<std::string, std::string>{
        {"plain.layout.xml", "<node><TestWindow/><node name='window' hidden='yes'/></node>"},
        {"check.layout.xml", "<node><TestSecurity/><node name='window' hidden='yes'/></node>"}}), Sharing::Common);
    using enum WindowEntry::Counts;
    // The entries are out of order on purpose of the first test: the installed number decides the
    // order, not the place in the table. Entries without a number are not installed at all.
    global().windows = {
        {.name = "chat", .layout = "plain", .installed = 6},
        {.name = "chooseWindow", .layout = "plain"},
        {.name = "chooseWindow_p", .layout = "plain", .closes = false},
        {.name = "rank", .layout = "plain", .assistant = true, .installed = 3, .counts = Common},
        {.name = "store", .layout = "plain", .installed = 2},
        {.name = "setting", .layout = "plain", .installed = 1},
        {.name = "lsUI", .layout = "plain", .assistant = true, .installed = 8},
        {.name = "bindPhone", .layout = "plain", .assistant = true, .installed = 1, .counts = Both},
        {.name = "activityWebviewUI", .layout = "plain", .assistant = true, .installed = 5},
        {.name = "security", .layout = "check", .assistant = true, .counts = Both},
    };
    common().place(global().windows);
    common().msg_json = {"Common", JSON::Parse(R"({
        "message": {"commingSoon_msg": "soon", "anotherLogin_msg": "elsewhere", "urlCommingSoon_msg": "closed",
                    "vip0_str": "Member", "vip5_str": "Diamond", "room3_title": "Royal"},
        "format": {"vip_format": "<{0}>"}})")};
  }
};

TEST_F(CommonManagerTest, WindowsAreInstalledInTheirOrderAndClosedTogether) {
  common().assistCommon->node().hide();
  common().Install();
  // The windows of the common part come first, then those of the assistant, each by number:
  // bindPhone has 1 but follows chat with 6.
  EXPECT_THAT(std::exchange(calls, {}),
              ElementsAre("install setting", "install store", "install chat", "install bindPhone", "install rank",
                          "install activityWebviewUI", "install lsUI"));
  EXPECT_TRUE(common().assistCommon->node().isShown());
  common().CloseAll();
  // chooseWindow is closed although it was not installed; chooseWindow_p is left out because its
  // entry says closes = false.
  EXPECT_THAT(calls, testing::UnorderedElementsAre("close setting", "close chat", "close chooseWindow", "close store",
                                                   "close rank", "close bindPhone", "close activityWebviewUI",
                                                   "close lsUI"));
}

TEST_F(CommonManagerTest, OpenWindowsKeepOthersFromActing) {
  EXPECT_TRUE(common().commonAllClose());
  common().window("chooseWindow_p")->Open();
  EXPECT_FALSE(common().commonAllClose());
  common().window("chooseWindow_p")->Close();
  // The rank window belongs to the assistant but counts as Common, so it blocks the common side
  // and not its own. The activity window below has no such setting and does the reverse.
  common().OpenRank();
  EXPECT_FALSE(common().commonAllClose());
  EXPECT_TRUE(common().assistCommon->assistCommonAllClose());
  common().CloseAll();
  common().OpenActivity();
  EXPECT_TRUE(common().commonAllClose());
  EXPECT_FALSE(common().assistCommon->assistCommonAllClose());
}

TEST_F(CommonManagerTest, AWindowThatIsNotThereIsComingSoon) {
  common().OpenSafe();
  EXPECT_EQ(messageText(), "soon");
  // The call goes there and back: the window passes 0 and the secret, this callback notes them,
  // and its 204 returns to the window's own callback.
  common().OpenSecurity([](int code, const std::string& secret, const auto& answer) {
    calls.push_back(secret + " " + std::to_string(code));
    answer(204);
  });
  EXPECT_THAT(calls, ElementsAre("secret 0", "answered 204"));
}

TEST_F(CommonManagerTest, WithoutAWindowForAPlayersCardTheCallerGetsItsOwnBack) {
  // Of the two callbacks only the second is called, so the caller can show its former window
  // again.
  common().openData("7", [] { calls.push_back("close all"); }, [] { calls.push_back("back"); });
  EXPECT_THAT(calls, ElementsAre("back"));
  pass(0.1);
  EXPECT_TRUE(message());
}

TEST_F(CommonManagerTest, ANamedWindowWithoutALayoutIsAnError) {
  // The layout's name is misspelt so that none is found. Unlike a window without an entry, this
  // one brings a warning and no message to the player.
  registerWindow({.name = "mail", .layout = "mial"});
  common().place({global().windows.back()});
  EXPECT_THAT(std::exchange(warnings, {}), Contains(HasSubstr("the window \"mail\" is missing")));
  common().OpenMail();
  EXPECT_FALSE(message());
  EXPECT_THAT(warnings, ElementsAre(HasSubstr("mail")));
}

TEST_F(CommonManagerTest, NamesEndWithTheHighestLevelAndRoom) {
  // Six rules stand for the levels 0 to 5; level 6 and -1 give an empty name without a warning.
  global().QOR->user->updateUserVipData(JSON::Parse(R"({"vipRule": [{}, {}, {}, {}, {}, {}]})"));
  EXPECT_EQ(common().returnVipName(0, false), "Member");
  EXPECT_EQ(common().returnVipName(5, true), "<Diamond>");
  EXPECT_EQ(common().returnVipName(6, true), "");
  EXPECT_EQ(common().returnVipName(-1, false), "");
  EXPECT_EQ(common().returnRoomName(3), "Royal");
  EXPECT_EQ(common().returnRoomName(4), "");
  EXPECT_EQ(common().returnRoomName(-1), "");
  EXPECT_THAT(warnings, IsEmpty());
}

TEST_F(CommonManagerTest, ARefusedOutsideGameTellsWhy) {
  int told = 0;
  // The callback runs for every code, with a message or without one. By the third call told is 3
  // before the last message has been answered.
  const auto refuse = [&told](int error) { common().getSingleSignOnErrorEvent(error, [&told] { ++told; }); };
  refuse(100);
  EXPECT_FALSE(message());
  refuse(203);
  EXPECT_EQ(messageText(), "closed");
  answer(&Window::Ok);
  refuse(219);
  EXPECT_EQ(messageText(), "elsewhere");
  EXPECT_EQ(told, 3);
  answer(&Window::Ok);
  pass(2);
  EXPECT_THAT(enteredScenes, Contains(HasSubstr("Auth")));
}

TEST_F(CommonManagerTest, ARowOfTheHistoryIsWrittenInTheMoneyOfItsRoom) {
  std::string labels;
  for (const std::string name : {"room_lab", "game_lab", "mac_lab", "bet_lab", "win_lab", "time_lab"}) {
    labels += "<node name='" + name + "'><Label/></node>";
  }
  engine.content().load("rows", std::make_unique<Files>(std::map<std::string, std::string>{
      {"row.layout.xml", "<node hidden='yes'><gameHistoryItemUI background_str='dark light'/>"
                         "<node name='background_spr'><Sprite picture='own'/></node>" + labels + "</node>"},
      {"plain.layout.xml", "<node hidden='yes'><gameHistoryItemUI/>"
                           "<node name='background_spr'><Sprite picture='own'/></node>" + labels + "</node>"}}));
  global().QOR->sysConfig_json = JSON::Parse(R"({"roomInfo": {"ratio": [1, 1, 1, 0.01]}})");
  global().QOR->setTimeZoneHours(7);

  const auto row = [this](const char* layout, const char* game) -> Node& {
    Node& node = loadLayout(engine.stage().scene(), layout, "rows");
    // Room 3 has the ratio 0.01, so 250 is written as 2.50 and 123456789 as 1,234,567.89. The 0
    // becomes machine 1, and 13:05 UTC becomes 20:05 with the seven hours set above.
    node.get<gameHistoryItemUI>()->Init(3, game, 3, 0, 250, 123456789, 1'709'211'909, "yyyy/MM/dd HH:mm", "N2");
    return node;
  };
  Node& full = row("row", "Lions");
  std::string texts;
  for (const char* name : {"game_lab", "room_lab", "mac_lab", "bet_lab", "win_lab", "time_lab"}) {
    texts += full.find(name)->get<Label>()->text() + "|";
  }
  EXPECT_EQ(texts, "Lions|Royal|1|2.50|1,234,567.89|2024/02/29 20:05|");
  EXPECT_EQ(full.find("background_spr")->get<Sprite>()->picture(), "light");
  EXPECT_TRUE(full.isShown());

  // This layout names no backgrounds, so the sprite keeps the picture it came with.
  const Node& plain = row("plain", "");
  EXPECT_EQ(plain.find("background_spr")->get<Sprite>()->picture(), "own");
  EXPECT_FALSE(plain.isShown());
}

}  // namespace
