/*
 * Lays out nodes with particles and sprites, lets one frame pass and reads the screen's draw
 * order, to see that a render queue or a target node decides an effect's place in it.
 */
#include "engine/drawing/screen.h"
#include "engine/layouts/files.h"
#include "engine/motion/particles.h"
#include "tests/support/shell_test.h"

using testing::ElementsAre;

namespace {

using RenderQueueTest = ShellTest;

TEST_F(RenderQueueTest, EffectsAreDrawnWhereTheyAreToldTo) {
  const std::map<std::string, std::string> files{{"screen.layout.xml", R"(
    <node name="screen"><Panel sortingOrder="100" depth="4"/>
      <node name="queued"><Particles/><SetRenderQueue renderQueue="3005"/></node>
      <node name="back"><RenderQueueModifier m_target="middle" m_type="BACK"/>
        <node name="smoke" depth="9"><Particles/></node>
      </node>
      <node name="front"><RenderQueueModifier m_target="middle"/><node name="sparks"><Particles/></node></node>
      <node name="low"><Sprite/></node>
      <node name="middle" depth="1"><Sprite/></node>
      <node name="high" depth="2"><Sprite/></node>
    </node>)"}};
  engine.content().load("box", std::make_unique<Files>(files));
  Node& screen = loadLayout(engine.stage().scene(), "screen", "box");
  engine.frame(0.02);
  std::vector<std::string> names;
  for (const auto& entry : engine.screen().order().entries()) {
    if (entry.region->node().path().starts_with(screen.path())) names.push_back(entry.region->node().name());
  }
  // By depth come low, middle and high; smoke goes just behind middle despite its depth of 9,
  // sparks just in front, as without an m_type, and the queue of 3005 comes last.
  EXPECT_THAT(names, ElementsAre("low", "smoke", "middle", "sparks", "high", "queued"));
}

}  // namespace
