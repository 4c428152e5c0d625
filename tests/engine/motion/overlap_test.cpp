/*
 * Places areas in a scene, runs frames and checks which sensing areas report that another one has
 * entered or left. Positions and visibility are changed between frames, and the reports come while
 * a frame runs. One test goes through the geometry of circles and turned boxes, the others through
 * the order and number of reports, also when a handler hides, moves or destroys nodes in the
 * middle of them.
 */
#include "engine/motion/overlap.h"

#include "engine/engine.h"
#include "engine/nodes/stage.h"

#include <gtest/gtest.h>

namespace {

struct OverlapTest : testing::Test {
  Engine engine;
  Node& scene = engine.stage().scene();
  std::string heard;

  // Without further arguments this is a circle with a radius of 10, so two of them overlap while
  // their centres are less than 20 apart.
  Area& add(const std::string& name, Vec2 at, Area::Shape shape = Area::Shape::Circle, Vec2 size = {20, 20}) {
    Node& node = scene.add(name);
    node.setPosition(at);
    node.setSize(size);
    return node.add<Area>([&](Area& area) { area.shape = shape; });
  }
  // Only an area made here reports anything; those from add() are merely noticed. "+" stands for
  // entering and "-" for leaving.
  Area& addSensing(const std::string& name, Vec2 at) {
    Area& area = add(name, at);
    area.senses = true;
    area.entered.add([&](Node& other) { heard += "+" + other.name() + " "; });
    area.left.add([&](Node& other) { heard += "-" + other.name() + " "; });
    return area;
  }
  // Clears the record first, so the result holds the reports of this one frame.
  std::string step() {
    heard.clear();
    engine.frame(0.02);
    return heard;
  }
};

TEST_F(OverlapTest, CirclesAndBoxesOverlapWhereTheyAreSeen) {
  constexpr auto box = Area::Shape::Box, circle = Area::Shape::Circle;
  struct Case {
    Area::Shape one, two;
    Vec2 way;         // from the one, 20 x 20, to the other, 40 x 10
    float angle;      // of the other
    bool overlap;
  };
  // A circle takes its radius from the longer side, so 40 x 10 gives 20: a distance of 29 lies
  // within 10 + 20, while (22, 22) is 31.1 away. For the box the corner is at (20, 5): (28, 13) is
  // 11.3 from it and misses the radius of 10, (27, 11) is 9.2 from it and touches.
  for (const auto& [one, two, way, angle, overlap] : {
           Case{circle, circle, {29, 0}, 0, true}, Case{circle, circle, {22, 22}, 0, false},
           Case{circle, box, {29, 0}, 0, true}, Case{circle, box, {31, 0}, 0, false},
           Case{circle, box, {28, 13}, 0, false}, Case{circle, box, {27, 11}, 0, true},  // past the corner, and at it
           Case{circle, box, {0, 29}, 90, true}, Case{circle, box, {0, 29}, 0, false},
           Case{box, box, {29, 14}, 0, true}, Case{box, box, {29, 16}, 0, false},
           Case{box, box, {24, 24}, -45, false}, Case{box, box, {22, 22}, 45, true},
           Case{box, circle, {29, 0}, 0, true}, Case{box, circle, {27, 27}, 0, false},
       }) {
    Area& sensing = add("one", {500, -70}, one);
    sensing.senses = true;
    bool entered = false;
    sensing.entered.add([&](Node&) { entered = true; });
    Area& other = add("two", Vec2{500, -70} + way, two, {40, 10});
    other.node().setAngle(angle);
    engine.frame(0.02);
    EXPECT_EQ(entered, overlap) << way.x << " " << way.y << " " << angle;
    // The next case uses the same place, so both must be gone by then.
    sensing.node().destroy();
    other.node().destroy();
  }
}

TEST_F(OverlapTest, EnteringAndLeavingAreToldOnce) {
  addSensing("net", {0, 0});
  Node& fish = add("fish", {100, 0}).node();
  EXPECT_EQ(step(), "");
  fish.setX(10);
  EXPECT_EQ(step(), "+fish ");
  EXPECT_EQ(step(), "");
  fish.setX(50);
  EXPECT_EQ(step(), "-fish ");
  add("crab", {5, 5});
  EXPECT_EQ(step(), "+crab ");  // shown inside
  fish.setX(0);
  // Inside but hidden before any frame has seen it there, so nothing is told.
  fish.hide();
  EXPECT_EQ(step(), "");
  fish.show();
  EXPECT_EQ(step(), "+fish ");
  // Hiding and showing between two frames counts as a new visit, although the fish has not moved.
  fish.hide();
  fish.show();  // a pool has used it again
  EXPECT_EQ(step(), "-fish +fish ");
  fish.hide();
  EXPECT_EQ(step(), "-fish ");
}

TEST_F(OverlapTest, WhoHearsOfItMayHideReuseOrDestroyEitherOne) {
  Area& net = addSensing("net", {0, 0});
  Area& second = addSensing("second", {0, 0});
  second.node().hide();
  Node& fish = add("fish", {0, 0}).node();
  Node& crab = add("crab", {0, 0}).node();
  // Catching the crab takes the net away and shows it again at 300. The eel is then not reported,
  // and in the next frame neither is the crab's leaving.
  net.entered.add([&](Node& caught) {
    if (&caught == &fish) fish.destroy();
    if (&caught == &crab) net.node().hide(), net.node().setX(300), net.node().show();
  });
  add("eel", {0, 0});
  EXPECT_EQ(step(), "+fish +crab ");  // the eel is out of reach by then
  EXPECT_EQ(step(), "");
  second.node().show();
  // The second area destroys itself at its first catch, so again the eel goes unreported.
  second.entered.add([&](Node&) { second.node().destroy(); });
  EXPECT_EQ(step(), "+crab ");
  EXPECT_EQ(step(), "");
}

}  // namespace
