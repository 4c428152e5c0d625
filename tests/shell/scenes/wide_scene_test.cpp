#include "shell/scenes/wide_scene.h"
#include "tests/support/shell_test.h"

namespace {

struct WideSceneTest : ShellTest {};

TEST_F(WideSceneTest, BothSidesOfTheWindowAreFreeForAsLongAsItIsSeen) {
  const auto covered = [](const char* side) { return global().node().find("frame")->find(side)->isShown(); };
  Node& scene = engine.stage().root().add("scene");
  scene.add<WideScene>();
  for (const bool isShown : {true, false}) {
    scene.setShown(isShown);
    EXPECT_EQ(covered("left"), !isShown);
    EXPECT_EQ(covered("right"), !isShown);
    EXPECT_TRUE(covered("above") && covered("below"));
  }
}

}  // namespace
