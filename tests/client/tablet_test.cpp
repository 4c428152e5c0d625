// The scenery around each machine, as a tablet shows it: the control bar lies further down there.
#include "client/rooms.h"
#include "engine/drawing/image.h"
#include "engine/drawing/panel.h"
#include "engine/drawing/screen.h"
#include "practice/game_list.h"
#include "shell/scenes/wide_scene.h"
#include "tests/support/shell_test.h"

namespace {

const DataElement* within(const DataElement& element, const std::function<bool(const DataElement&)>& isMeant) {
  if (isMeant(element)) return &element;
  for (const DataElement& child : element.children) {
    if (const DataElement* found = within(child, isMeant)) return found;
  }
  return nullptr;
}

struct TabletTest : ShellTest {
  TabletTest() {
    registerRooms();
    engine.content().load("common", sourceFolder() / "content/common", Sharing::Common);
    engine.screen().resize(640, 480);
  }

  // Its scenery is what the main look includes first.
  Image sceneryOf(const std::string& game) {
    engine.content().load(game, sourceFolder() / "content" / game);
    const auto layout = engine.content().data(game, "layout", game);
    const auto* look = within(*layout, [](const auto& element) { return element.text("name") == "main_look"; });
    const auto* scenery = within(*look, [](const auto& element) { return element.name == "include"; });
    Node& stage = engine.stage().scene().add("stage");
    stage.add<Panel>();
    stage.add<WideScene>();
    loadLayout(stage, scenery->text("file"), game);
    engine.frame(0);
    Image picture = engine.screen().capture();
    stage.destroy();
    engine.frame(0);
    return picture;
  }
};

TEST_F(TabletTest, TheGroundReachesTheBar) {
  for (const auto& [name, game] : practice::readGameList(sourceFolder() / "content")) {
    if (!practice::isSlotGame(game) || game["direction"].i() != 0) continue;
    const Image picture = sceneryOf(game["gameID"].str());
    // What is painted for phones ends 60 pixels above the lower edge, and the bar begins 8 below that.
    int jumps = 0;
    for (int x = 0; x < picture.width; ++x) {
      const auto *above = picture.at(x, 416), *below = picture.at(x, 424);
      jumps += std::abs(above[0] - below[0]) + std::abs(above[1] - below[1]) + std::abs(above[2] - below[2]) > 24;
    }
    EXPECT_LT(jumps, picture.width / 2) << game["gameID"].str() << " shows a stripe above its bar";
  }
}

}  // namespace
