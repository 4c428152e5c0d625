#include "shell/scenes/wide_scene.h"
#include "tests/support/shell_test.h"

namespace {

struct WideSceneTest : ShellTest {};

TEST_F(WideSceneTest, TheWindowIsFreeAroundItForAsLongAsItIsSeen) {
  const auto covered = [](const char* side) { return global().node().find("frame")->find(side)->isShown(); };
  for (const bool tall : {false, true}) {
    Node& scene = engine.stage().root().add("scene");
    scene.setShown(false);
    scene.add<WideScene>().tall = tall;
    for (const bool isShown : {true, false}) {
      scene.setShown(isShown);
      for (const char* side : {"left", "right"}) EXPECT_EQ(covered(side), !isShown) << side;
      for (const char* side : {"above", "below"}) EXPECT_EQ(covered(side), !(isShown && tall)) << side;
    }
  }
}

}  // namespace
