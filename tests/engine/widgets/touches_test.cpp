#include "engine/widgets/touches.h"

#include "engine/engine.h"
#include "engine/nodes/stage.h"
#include "engine/widgets/touch_area.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct FixedReader : Component {
  std::vector<bool> seen;
  void fixedStep() override { seen.push_back(engine().touches().wasPressed(Key::Back)); }
};

struct TouchesTest : testing::Test {
  Engine engine;
  Node& scene = engine.stage().scene();
  Touches& touches = engine.touches();
  std::vector<std::string> heard;

  TouchArea& area(const std::string& name, Vec2 at, Vec2 size = {100, 50}) {
    Node& node = scene.add(name);
    node.setPosition(at);
    node.setSize(size);
    auto& area = node.add<TouchArea>();
    area.click.code = [this, name] { heard.push_back(name); };
    return area;
  }
  static Vec2 pixel(Vec2 design) { return {design.x + 640, 360 - design.y}; }
  void tap(Vec2 at, int finger = 0) {
    touches.press(finger, pixel(at));
    touches.release(finger, pixel(at));
  }
};

TEST_F(TouchesTest, APressIsReadableUntilExactlyOneFixedStepHasSeenIt) {
  auto& reader = scene.add("reader").add<FixedReader>();
  touches.key({Key::Back});
  engine.frame(0.005);
  EXPECT_THAT(reader.seen, ElementsAre());
  EXPECT_TRUE(touches.wasPressed(Key::Back));
  engine.frame(0.055);
  EXPECT_THAT(reader.seen, ElementsAre(true, false, false));
}

TEST_F(TouchesTest, EveryOneOfTenPressesInAFrameCounts) {
  area("button", {0, 0});
  for (int i = 0; i < 10; ++i) tap({10, 10});
  engine.frame(0.02);
  EXPECT_EQ(heard.size(), 10u);
  EXPECT_EQ(touches.count(), 1);
  engine.frame(0.02);
  EXPECT_EQ(touches.count(), 0);
  EXPECT_EQ(touches.lastCount(), 1);
}

TEST_F(TouchesTest, AMaskBlocksWhatLiesBelow) {
  area("button", {0, 0});
  TouchArea& mask = area("mask", {0, 0}, {1280, 720});
  tap({0, 0});
  engine.frame(0.02);
  EXPECT_THAT(std::exchange(heard, {}), ElementsAre("mask"));
  mask.setEnabled(false);
  tap({0, 0});
  engine.frame(0.02);
  EXPECT_THAT(std::exchange(heard, {}), ElementsAre("button"));
}

}  // namespace
