/*
 * Tries small components that change a node over time: a fade, a shake and a restart of tweens.
 * Each pass step is a frame of 0.02 s, so the step counts below are times: 5 steps make 0.1 s.
 */
#include "engine/engine.h"
#include "engine/motion/tweens.h"
#include "engine/nodes/stage.h"
#include "shell/ui/object_fade_in_fade_out.h"
#include "shell/ui/shaker.h"
#include "shell/ui/small_components.h"
#include "shell/ui/ui.h"

namespace {

struct SmallComponentsTest : testing::Test {
  Engine engine;
  Node& node = engine.stage().scene().add("node");
  std::string heard;

  void pass(int steps) {
    for (int i = 0; i < steps; ++i) engine.frame(0.02);
  }
};

TEST_F(SmallComponentsTest, FadesInAndOutAndHidesAtTheEnd) {
  auto& fade = node.add<ObjectFadeInFadeOut>();
  node.hide();
  fade.StartFadeIn(0.2f, [&] { heard += "in"; });
  EXPECT_TRUE(node.isShown());
  EXPECT_EQ(node.alpha(), 0.0001f);
  // 6 steps are 0.12 s of 0.2 s, hence about 0.6; 5 more reach 0.22 s and the end.
  pass(6);
  EXPECT_NEAR(node.alpha(), 0.6f, 0.11f);
  EXPECT_EQ(heard, "");
  pass(5);
  EXPECT_EQ(node.alpha(), 1);
  EXPECT_EQ(heard, "in");

  // The callback runs while the node is still shown; the hiding comes after it.
  fade.StartFadeOut(0.2f, [&] { heard += node.isShown() ? " out" : " late"; });
  pass(11);
  EXPECT_EQ(heard, "in out");
  EXPECT_FALSE(node.isShown());
}

TEST_F(SmallComponentsTest, AFadeThatTakesOverDropsTheEndOfTheOther) {
  auto& fade = node.add<ObjectFadeInFadeOut>();
  fade.StartFadeOut(0.2f, [&] { heard += "out"; });
  pass(5);
  fade.StartFadeIn(0.2f, [&] { heard += "in"; });
  // Long enough for both fades, so a leftover end of the first would have been heard.
  pass(30);
  EXPECT_EQ(heard, "in");
  EXPECT_TRUE(node.isShown());
}

TEST_F(SmallComponentsTest, ShakesForItsTimeFromTheLastCallOn) {
  auto& shaker = node.add<Shaker>();
  shaker.target = node.add("view");
  shaker.curve = *Curve::parse("0:1 1:1");
  const auto isAway = [&] { return shaker.target->position().length() > 0; };
  shaker.Shake();
  pass(20);
  EXPECT_TRUE(isAway());
  EXPECT_LE(std::abs(shaker.target->worldPosition().x), shaker.amount);
  // The second call comes at 0.4 s and starts the time anew. The shake is still on 0.4 s later and
  // over by 0.52 s.
  shaker.Shake();
  pass(20);
  EXPECT_TRUE(isAway()) << "0.8 s after the first call";
  pass(6);
  EXPECT_FALSE(isAway());
}

TEST_F(SmallComponentsTest, TweensStartOverEachTimeTheirNodeIsShown) {
  registerUi();
  ComponentClass::find("TweenX")->addTo(node);
  auto& tween = *node.get<TweenX>();
  tween.to = 100;
  node.add<UITavroEnableRestartTween>();
  pass(60);
  EXPECT_EQ(node.x(), 100);
  node.hide();
  node.show();
  // Back at the start at once, without a frame in between.
  EXPECT_EQ(node.x(), 0);
  EXPECT_TRUE(tween.isEnabled());
}

}  // namespace
