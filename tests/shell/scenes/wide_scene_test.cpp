/*
 * Checks that showing a scene with a WideScene hides the shell's frame, and that hiding the scene
 * brings the frame back.
 */
#include "shell/scenes/wide_scene.h"
#include "tests/support/shell_test.h"

namespace {

struct WideSceneTest : ShellTest {};

TEST_F(WideSceneTest, TheWholeWindowIsFreeForAsLongAsItIsSeen) {
  const Node& frame = *global().node().find("frame");
  Node& scene = engine.stage().root().add("scene");
  scene.add<WideScene>();
  for (const bool isShown : {true, false}) {
    scene.setShown(isShown);
    EXPECT_EQ(frame.isShown(), !isShown);
  }
}

}  // namespace
