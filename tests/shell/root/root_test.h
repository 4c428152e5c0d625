// The root with a session, empty scenes to go to, and the screens that they share.
#pragma once

#include "engine/device/device.h"
#include "engine/drawing/panel.h"
#include "engine/layouts/files.h"
#include "engine/text/label.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/common/window_entry.h"
#include "shell/door.h"
#include "shell/scenes/scene_root.h"
#include "shell/windows/window_manager.h"
#include "tests/support/shell_test.h"
#include "tests/support/stand_in_user.h"

// Scenes are made from layouts and don't know the test, so they write to this list, which the
// whole program shares. RootTest empties it for each test. An entry is the scene's node name, a
// space and its data, as in "Lobby null".
inline std::vector<std::string> enteredScenes;  // with what they were given

// Serves under every scene name of the fixture, as the node's name tells them apart. Prepare
// finishes at once, so entering never waits for content.
struct EmptyScene : SceneRoot, StartScene {
  static void describe(ClassTable<EmptyScene>& table) { table.base<SceneRoot>(); }
  Routine Prepare(std::string, JSON arg) override {
    enteredScenes.push_back(node().name() + " " + arg.ToString());
    co_return;
  }
  void OnRelease(const std::string&) override {}
  // Leaves a mark of its own, so that a login checked again differs from a scene entered again.
  void CheckLoginState() override { enteredScenes.push_back("login again"); }
};

struct TestBar : TopBar {
  static void describe(ClassTable<TestBar>&) {}
  double gold = 0;
  void setGold(double value) override { gold = value; }
};

class RootTest : public ShellTest {
protected:
  // The order counts: component classes and the user service are registered before the layouts and
  // the session that use them, and the bundle with the shared screens is in place before
  // InstanceTop and InstanceCommon look for it.
  RootTest() {
    enteredScenes.clear();
    registerComponent<EmptyScene>("EmptyScene");
    registerComponent<TestBar>("TestBar");
    std::map<std::string, std::string> rooms;
    for (const std::string scene : {"Auth", "Lobby", "1005"}) {
      rooms[scene + ".layout.xml"] = "<node name='" + scene + "' tag='SCENEROOT'><EmptyScene/></node>";
    }
    engine.content().load("rooms", std::make_unique<Files>(rooms), Sharing::Common);
    engine.device().setNetwork(true);
    registerService<StandInUser>("User");
    global().QORInit();
    const std::map<std::string, std::string> shared{{"Top.layout.xml", "<node><TestBar/></node>"},
                                                    {"LobbyBackGround.layout.xml", "<node/>"},
                                                    {"Common.layout.xml", "<node><CommonManager/></node>"}};
    global().ab_manager->common_ab.put("common/screens", std::make_shared<Files>(shared));
    global().InstanceTop();
    global().windows.clear();
    global().InstanceCommon();
  }

  // The message on top; null when there is none.
  Window* message() const {
    Window* top = nullptr;
    int order = 0;
    for (Node* box : engine.stage().findNamed("windows")->children()) {
      // Only a lower order is passed over, so among boxes of equal order the last child wins.
      if (!box->isShown() || (top && box->get<Panel>()->sortingOrder() < order)) continue;
      top = box->get<Window>();
      order = box->get<Panel>()->sortingOrder();
    }
    return top;
  }
  // Empty when no box is shown, which lets tests compare with "" to say that there is none.
  std::string messageText() const {
    const Window* top = message();
    return top ? top->node().findDescendant("content_lab")->getInDescendants<Label>()->text() : "";
  }
  // Presses a button of the topmost box, given as a member function such as &Window::Ok, and then
  // leaves it half a second to close or to lead on.
  void answer(void (Window::*button)()) {
    ASSERT_TRUE(message());
    (message()->*button)();
    pass(0.5);
  }
  static std::string text(const char* key) { return global().system_lan_json[key]; }
};
