/*
 * Checks the life of nodes and components by the order of their events, and the sums that place
 * nodes in the tree. A Reporter writes its node's name and the event into a shared list; a test
 * changes the tree or runs a frame, then takes the list and compares it. Reporters can also run a
 * function when they step or are hidden, which lets a test change the tree while the engine is
 * walking it.
 */
#include "engine/nodes/node.h"

#include "engine/engine.h"
#include "engine/nodes/stage.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

std::vector<std::string> events;

struct Reporter : Component {
  std::function<void()> onHidden, onStep;
  void say(const char* what) { events.push_back(node().name() + " " + what); }
  void created() override { say("created"); }
  void shown() override { say("shown"); }
  void started() override { say("started"); }
  void step() override {
    say("step");
    if (onStep) onStep();
  }
  void hidden() override {
    say("hidden");
    if (onHidden) onHidden();
  }
  void destroyed() override { say("destroyed"); }
};

struct NodeTest : testing::Test {
  // The list is global and outlives the fixture, so whatever an earlier test left in it has to go.
  NodeTest() { events.clear(); }
  Engine engine;
  Node& scene = engine.stage().scene();
  // Taking also empties the list, so a check sees just what happened since the last one.
  std::vector<std::string> taken() { return std::exchange(events, {}); }
};

TEST_F(NodeTest, AComponentLivesInAFixedOrder) {
  Node& window = scene.add("window");
  window.hide();
  Node& lamp = window.add("lamp");
  lamp.add<Reporter>();
  EXPECT_THAT(taken(), ElementsAre("lamp created"));
  window.show();
  EXPECT_THAT(taken(), ElementsAre("lamp shown"));
  engine.frame(0.02);
  engine.frame(0.02);
  EXPECT_THAT(taken(), ElementsAre("lamp started", "lamp step", "lamp step"));
  window.hide();
  EXPECT_TRUE(lamp.isShown());
  EXPECT_FALSE(lamp.isActive());
  // Runs while the lamp is inactive: a step here would show up in the last check. That check also
  // proves that destroying a hidden lamp does not report it hidden twice.
  engine.frame(0.02);
  window.destroy();
  EXPECT_THAT(taken(), ElementsAre("lamp hidden", "lamp destroyed"));
}

TEST_F(NodeTest, WhatIsBuiltAsleepRunsOnlyOnceAllOfItStands) {
  Node& layout = scene.addAsleep("layout");
  layout.add("one").add<Reporter>();
  layout.add("two").add<Reporter>();
  EXPECT_THAT(taken(), ElementsAre());
  layout.wake();
  EXPECT_THAT(taken(), ElementsAre("one created", "two created", "one shown", "two shown"));
}

TEST_F(NodeTest, WhatAComponentAddsWhileItsLayoutWakesIsCompleteAtOnce) {
  struct Maker : Component {
    void created() override {
      // The helper is created within this call, before the maker goes on, but its shown waits
      // until the maker's created has returned.
      node().add("helper").add<Reporter>();
      events.push_back("maker goes on");
    }
  };
  Node& layout = scene.addAsleep("layout");
  layout.add<Maker>();
  layout.wake();
  EXPECT_THAT(taken(), ElementsAre("helper created", "maker goes on", "helper shown"));
}

TEST_F(NodeTest, DestructionEmptiesReferencesAtOnceAndStopsStepsInTheSameWalk) {
  Node& first = scene.add("first");
  Node& second = scene.add("second");
  Ref<Reporter> victim = second.add<Reporter>();
  Reporter& killer = first.add<Reporter>();
  // The victim steps first, so it is killed by the second walk at the latest, from the killer's own step.
  killer.onStep = [&] {
    if (victim) second.destroy();
    // The killer destroys its own node while its step is still running.
    first.destroy();
  };
  engine.frame(0.02);
  EXPECT_FALSE(victim);
  // Drops the events of the first frame, so that the check below speaks of the second alone.
  taken();
  engine.frame(0.02);
  EXPECT_THAT(taken(), ElementsAre());
}

TEST_F(NodeTest, AListenerMayDestroyItsParentWhileItIsDestroyed) {
  Node& window = scene.add("window");
  Node& lamp = window.add("lamp");
  // Called from within lamp.destroy(), so the parent's destruction meets a child that is already
  // being destroyed.
  lamp.add<Reporter>().onHidden = [&] { window.destroy(); };
  lamp.destroy();
  engine.frame(0.02);
  EXPECT_EQ(scene.childCount(), 0);
}

TEST_F(NodeTest, NewcomersTakePartFromTheNextWalkOn) {
  Reporter& first = scene.add("first").add<Reporter>();
  first.onStep = [&] {
    // Without this condition a further node would be added with each step. The newcomer is started
    // in the same frame, but its first step has to wait.
    if (scene.childCount() == 1) scene.add("second").add<Reporter>();
  };
  engine.frame(0.02);
  EXPECT_THAT(taken(), ElementsAre("first created", "first shown", "first started", "first step", "second created",
                                   "second shown", "second started"));
}

TEST_F(NodeTest, PointsAndDirectionsConvertThroughTheTree) {
  Node& table = scene.add("table");
  table.setPosition({360, 0});
  table.setAngle(90);
  table.setScale({-2, 2, 1});
  Node& card = table.add("card");
  card.setPosition({10, 0});
  // Scale turns (10, 0) into (-20, 0), the quarter turn into (0, -20), and the table moves it to
  // (360, -20). A world unit is 360 of these, hence 1 and -20 / 360.
  const Vec3 world = card.worldPosition();
  EXPECT_NEAR(world.x, 1, 1e-5);
  EXPECT_NEAR(world.y, -20.0 / 360, 1e-5);
  EXPECT_NEAR(card.toLocal(card.toWorld({3, 4, 0})).y, 4, 1e-3);
  card.setWorldPosition({0, 0, 0});
  EXPECT_NEAR(card.worldPosition().x, 0, 1e-5);
  card.setWorldUp({1, 0, 0});
  EXPECT_NEAR(card.worldUp().x, 1, 1e-5);
}

TEST_F(NodeTest, AnglesReadBackFrom0To360) {
  struct Case {
    Vec3 set, read;
  };
  for (const auto& [set, read] : {Case{{0, 0, -90}, {0, 0, 270}}, Case{{30, 40, 50}, {30, 40, 50}},
                                  Case{{0, 720, 0}, {0, 0, 0}}, Case{{-45, 0, 200}, {315, 0, 200}}}) {
    scene.setAngles(set);
    const Vec3 back = scene.angles();
    // The difference is taken around the circle, so that 359.999 counts as close to 0. The range
    // is therefore checked separately below.
    const auto apart = [](float a, float b) { return std::abs(std::remainder(a - b, 360.0f)); };
    EXPECT_LT(apart(back.x, read.x) + apart(back.y, read.y) + apart(back.z, read.z), 0.01) << set.x << " " << set.y;
    EXPECT_TRUE(back.x >= 0 && back.x < 360 && back.y >= 0 && back.y < 360 && back.z >= 0 && back.z < 360);
  }
}

TEST_F(NodeTest, MovingKeepsThePlaceOnScreenOnlyWhenAsked) {
  Node& left = scene.add("left");
  left.setPosition({-100, 0});
  left.setScale(2);
  Node& coin = left.add("coin");
  coin.setPosition({10, 0});
  // On screen the coin is at -100 + 2 * 10 = -80 with scale 2, and it takes both over as its own
  // values in the scene.
  coin.moveTo(scene, true);
  EXPECT_NEAR(coin.position().x, -80, 1e-3);
  EXPECT_NEAR(coin.scale().x, 2, 1e-5);
  // Without the flag the local position stays at -80, and the coin jumps on screen to -100 + 2 *
  // -80 = -260.
  coin.moveTo(left);
  EXPECT_NEAR(coin.position().x, -80, 1e-3);
}

}  // namespace
