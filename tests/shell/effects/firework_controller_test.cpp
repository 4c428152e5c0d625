/*
 * Runs a firework over three places, each with a sprite and an animation, to see when one goes
 * off, in what colour, and how often a turn is a miss. A fixed seed makes the random draws the
 * same in each run.
 */
#include "engine/layouts/files.h"
#include "engine/motion/frame_animation.h"
#include "engine/time/random.h"
#include "shell/effects/firework_controller.h"
#include "tests/support/shell_test.h"

namespace {

struct FireworkTest : ShellTest {
  Node& open(const std::string& settings) {
    const std::string item = "<Sprite/><FireworkItemController/>"
                             "<FrameAnimation pictures='a b c' rate='10' passes='1' atEnd='hide' playing='no'/>";
    const std::string layout = "<node name='night'><Firework_Controller items='places/*' " + settings +
                               "/><node name='places'><repeat count='3'><node name='place_{i}'>" + item +
                               "</node></repeat></node></node>";
    const std::map<std::string, std::string> files{{"night.layout.xml", layout}};
    engine.content().load("box", std::make_unique<Files>(files));
    engine.random().seed(1);
    return loadLayout(engine.stage().scene(), "night", "box");
  }
};

TEST_F(FireworkTest, GoesOffOnceInTheColourAndVanishes) {
  Node& night = open("targetRandomTime='1' randomRange='5 5' colors='#ff0000'");
  const auto burning = [&] {
    std::vector<Sprite*> sprites;
    for (const Node* place : night.find("places")->children()) {
      if (place->get<FrameAnimation>()->isPlaying()) sprites.push_back(place->get<Sprite>());
    }
    return sprites;
  };
  // The time of 1 lies between the two looks: at 0.9 nothing burns, at 1.05 one does.
  pass(0.9);
  EXPECT_EQ(burning().size(), 0u);
  pass(0.15);
  ASSERT_EQ(burning().size(), 1u);
  Sprite& sprite = *burning()[0];
  EXPECT_EQ(sprite.colour(), (Colour{1, 0, 0, 1}));
  EXPECT_EQ(sprite.picture(), "a");
  sprite.node().get<FireworkItemController>()->playAni({0, 1, 0, 1});
  EXPECT_EQ(sprite.colour(), (Colour{1, 0, 0, 1})) << "one that burns is left alone";
  // Three pictures at a rate of 10 last 0.3 seconds, so after 0.5 the one pass is over and atEnd
  // has hidden the picture.
  pass(0.5);
  EXPECT_EQ(burning().size(), 0u);
  EXPECT_EQ(sprite.picture(), "");
}

TEST_F(FireworkTest, MissesNowAndThen) {
  open("targetRandomTime='0' randomRange='0 0' missCount='1'");
  int misses = 0;
  const LogListener hear([&](LogLevel, const std::string& text) { misses += text == ">> Miss"; });
  for (int i = 0; i < 1000; ++i) engine.frame(0.01);
  // One miss beside three places makes one chance in four, so 1000 frames without a wait between
  // turns give about 250.
  EXPECT_NEAR(misses, 250, 50);
}

}  // namespace
