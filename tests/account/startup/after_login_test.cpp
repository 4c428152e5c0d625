/*
 * Checks which scene goWherePlayerIs leads to, and with what argument, for the location in the
 * player's profile. The fixture supplies two bare scenes, Lobby and 1005, whose Place component
 * writes its name and argument into entered. enter sets the profile, starts the way there and
 * returns that text, so each test compares one string.
 */
#include "account/startup/after_login.h"

#include "account/login_memory.h"
#include "engine/layouts/files.h"
#include "models/models.h"
#include "models/slots/slot.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/scenes/scene_loader.h"
#include "shell/scenes/scene_root.h"
#include "shell/windows/window_manager.h"
#include "tests/support/shell_test.h"

namespace {

// Shared by the whole file, because the scene loader makes the Place and a test has no other hold
// on it.
std::string entered;  // the scene that was entered last, and with what

struct Place : SceneRoot {
  static void describe(ClassTable<Place>& table) { table.base<SceneRoot>(); }
  Routine Prepare(std::string, JSON arg) override {
    entered = node().name() + " " + arg.ToString();
    co_return;
  }
  void OnRelease(const std::string&) override {}
};

struct AfterLoginTest : ShellTest {
  AfterLoginTest() {
    registerComponent<Place>("Place");
    std::map<std::string, std::string> layouts;
    for (const std::string scene : {"Lobby", "1005"}) {
      layouts[scene + ".layout.xml"] = "<node name='" + scene + "' tag='SCENEROOT'><Place/></node>";
    }
    engine.content().load("places", std::make_unique<Files>(layouts), Sharing::Common);
    registerModels();
    global().QORInit();
    Slot::InfoData& game = slot().slots_data["1005"];
    game.name = "Pearls";
    game.scene = "1005";
  }

  std::string enter(const std::string& location) {
    // Cleared first, so that an empty result means no scene was entered in the time given.
    entered.clear();
    global().QOR->user->setProfile(JSON::Parse(R"({"location": )" + location + "}"));
    goWherePlayerIs({.type = UserService::LOGINTYPE::playNow, .reply = JSON()});
    pass(3);
    return entered;
  }
};

TEST_F(AfterLoginTest, LeadsToThePlaceWhereTheServerHoldsThePlayer) {
  LoginMemory::logOut();
  EXPECT_EQ(enter(R"({"locate": 0, "id": ""})"), R"(Lobby {"isLogin":true,"from":0})");
  EXPECT_FALSE(global().haveEnterGame);
  LoginMemory::setType(UserService::LOGINTYPE::playNow);
  LoginMemory::setGuestCode("code");
  EXPECT_TRUE(LoginMemory::canRepeat());

  // The id holds game, room and machine: 1005, 2 and 17. With locate 1 the machine is left out as
  // -1 and isAuto is false; with locate 2 it is 17 and isAuto is true.
  EXPECT_EQ(enter(R"({"locate": 1, "id": "1005_2_17"})"),
            R"(1005 {"isLogin":true,"isAuto":false,"gameID":"1005","macNO":-1,"macStatus":null,"over300":null})");
  EXPECT_EQ(global().QOR->user->room, 2);
  EXPECT_TRUE(global().haveEnterGame);
  EXPECT_EQ(enter(R"({"locate": 2, "id": "1005_2_17"})"),
            R"(1005 {"isLogin":true,"isAuto":true,"gameID":"1005","macNO":17,"macStatus":null,"over300":null})");
}

TEST_F(AfterLoginTest, APlaceThatCantBeEnteredLeadsToTheLobbyAfterAMessage) {
  // In turn: a game that slots_data lacks, an id of one part, one without a machine, a machine
  // that is no number, nothing at all, and a name that looks like a path.
  for (const char* id : {"1006_2_17", "8001", "1005_2", "1005_2_x", "", "../x_1_1"}) {
    EXPECT_EQ(enter(joined(R"({"locate": 2, "id": ")", id, R"("})")), "") << id;
    ASSERT_EQ(WindowManager::count(), 1) << id;
    Window* window = engine.stage().persistent().findDescendant("windows")->findDescendant("alertWindow")->get<Window>();
    // The open message may be any of the siblings, so the one that is shown is looked for and
    // confirmed.
    for (const Node* node : window->node().parent()->children()) {
      if (node->isShown()) node->get<Window>()->Ok();
    }
    pass(25);  // no server tells what it has of his money
    EXPECT_EQ(entered, R"(Lobby {"isLogin":true,"from":0})") << id;
  }
}

}  // namespace
