/*
 * Drives lamps and a picture through an engine frame by frame and compares what is lit. The lamp
 * tests write the row as a string of signs, so with frame lengths set against the step time an
 * expected string also tells when a step falls. The sweep test measures brightness in captured
 * images instead.
 */
#include "engine/drawing/picture_view.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/nodes/stage.h"
#include "shell/lights/neon_controller.h"
#include "shell/lights/run_light.h"
#include "shell/lights/switch_lights.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::Gt;

namespace {

struct LightsTest : testing::Test {
  Engine engine;
  Node& row = engine.stage().scene().add("row");

  void addLamps(int count) {
    for (int i = 0; i < count; ++i) row.add("lamp").add("light");
  }
  // A sign for each lamp: "*" lit, "." unlit.
  std::string lit() const {
    std::string signs;
    // Lit means an alpha of exactly 1; the neon leaves its unlit lamps at 0.003 and SwitchLights
    // at 0, and both read as a dot.
    for (const Node* lamp : row.children()) signs += lamp->child(0).alpha() == 1 ? '*' : '.';
    return signs;
  }
  // What is to be seen after each of so many frames.
  std::string pass(int frames, double seconds) {
    std::string seen;
    for (int i = 0; i < frames; ++i) engine.frame(seconds), seen += lit() + " ";
    return seen;
  }
};

TEST_F(LightsTest, ANeonRunsInGroupsOfThree) {
  addLamps(8);
  row.add<NeonController>([](NeonController& neon) { neon.long_count = 4, neon.changeTime_float = 0.1f; });
  EXPECT_EQ(lit(), "***.***.");
  // Frames of 0.11 outlast the 0.1 of a step, so each moves the row by one, and with a cycle of 4
  // the fourth frame is back at the start.
  EXPECT_EQ(pass(4, 0.11), ".***.*** *.***.** **.***.* ***.***. ");
  EXPECT_EQ(row.child(3).child(0).alpha(), 0.003f);
}

TEST_F(LightsTest, ANeonEndsAsItIsTold) {
  addLamps(4);
  auto& neon = row.add<NeonController>([](NeonController& made) {
    made.long_count = 4, made.changeTime_float = 0.1f, made.forward = false;
  });
  EXPECT_EQ(lit(), "**.*");
  neon.Play(NeonController::STATE::JUMP);
  // JUMP runs on to the end of the cycle, "***.", and stays there, while IDLE below holds the row
  // where it is.
  EXPECT_EQ(pass(6, 0.11), "*.** .*** ***. ***. ***. ***. ") << "with the cycle";
  neon.Play(NeonController::STATE::CIRCLE);
  neon.Play(NeonController::STATE::IDLE);
  EXPECT_EQ(pass(2, 0.11), "**.* **.* ") << "at once";
}

TEST_F(LightsTest, ANeonSwitchedOffAndOnRunsOnce) {
  addLamps(8);
  auto& neon = row.add<NeonController>([](NeonController& made) { made.changeTime_float = 0.1f; });
  pass(1, 0.05);
  neon.setEnabled(false);
  neon.setEnabled(true);
  // Had the 0.05 from before the switch still counted, the first 0.06 would reach 0.11 and make a
  // step at once.
  EXPECT_EQ(pass(4, 0.06), "***..... .***.... .***.... ..***... ");
}

TEST_F(LightsTest, SwitchLightsFollowTheFrames) {
  addLamps(8);
  auto& lights = row.add<SwitchLights>();
  EXPECT_EQ(pass(3, 0.04), "******** ******** .***.... ") << "the rest of the time is dropped";
  // The next step again takes three frames of 0.04, since time left over from the last one isn't
  // carried on.
  EXPECT_EQ(pass(3, 0.04), ".***.... .***.... ..***... ");
  EXPECT_EQ(row.child(0).child(0).alpha(), 0);
  lights.PlayLight();
  lights.forward = false;
  lights.PlayLight();
  EXPECT_EQ(lit(), "..***...");
}

TEST_F(LightsTest, BackwardsTheFirstStepShowsTheLastPosition) {
  addLamps(8);
  row.add<SwitchLights>([](SwitchLights& made) { made.forward = false; }).PlayLight();
  // The last of the eight positions lights lamps 7, 0 and 1, for the group of three wraps round
  // the end.
  EXPECT_EQ(lit(), "**.....*");
}

TEST_F(LightsTest, WithoutACycleNoLampIsLit) {
  addLamps(3);
  row.add<NeonController>([](NeonController& made) { made.long_count = 0; });
  row.add<SwitchLights>([](SwitchLights& made) { made.long_count = -2, made.forward = false; });
  EXPECT_EQ(pass(2, 0.11), "... ... ");
}

TEST_F(LightsTest, ALightThatSweepsOverAPictureStaysWithinItsShape) {
  const std::string ring =
      "<pictures><picture name='ring' size='200 200'><ring width='40' fill='#606060'/></picture></pictures>";
  engine.content().load("box", std::make_unique<Files>(std::map<std::string, std::string>{{"ring.pictures.xml", ring}}));
  row.setSize({200, 200});
  row.add<PictureView>().setPicture(engine.pictures().find("ring", "box"));
  // On the ring, in its hole and beside it.
  const auto brightness = [&] {
    const Image shot = engine.screen().capture();
    std::vector<int> found;
    // The ring covers 60 to 100 from the middle: the first point lies 93 from it, the last 127.
    for (const Vec2 point : {Vec2{48, 80}, Vec2{0, 0}, Vec2{90, 90}}) {
      const Vec2 pixel = engine.screen().toWindow(point);
      found.push_back(shot.at(int(pixel.x), int(pixel.y))[0]);
    }
    return found;
  };
  const auto plain = brightness();
  const auto isLit = ElementsAre(Gt(plain[0] + 30), plain[1], plain[2]);
  RunLight::begin(row, 1, 1);
  engine.frame(0.01);
  engine.frame(0.5);
  EXPECT_THAT(brightness(), isLit);
  engine.frame(0.6);
  EXPECT_EQ(brightness(), plain);
  // A sweep to 1 ends with the picture plain again, so this one ends at 0.5, where the light is
  // over the ring.
  RunLight::begin(row, 0.5f, 0);
  EXPECT_THAT(brightness(), isLit) << "without a duration it stands at its end at once";
}

}  // namespace
