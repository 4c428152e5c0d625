/*
 * Runs particle effects for frames of known length and checks how many particles live and where
 * their corners lie. A fixture holds one effect with a steady rate and a fixed life, and the tests
 * change its fields before the frames that are to show the effect. The shape is read from the mesh
 * that build() fills. Two tests take their effects from layouts instead, one of them from an
 * example in the reference.
 */
#include "engine/layouts/files.h"
#include "engine/motion/particles.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "engine/time/random.h"
#include "tests/support/examples.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct ParticlesTest : testing::Test {
  Engine engine;
  Node& node = engine.stage().scene().add("effect");
  Particles& particles = node.add<Particles>([](Particles& made) {
    made.setPicture("spark");
    made.rate = 4;
    made.life = {0.9f, 0.9f};
  });
  // The numbers of living ones after frames of a quarter of a second.
  std::vector<int> counts(int frames) {
    std::vector<int> result;
    for (int i = 0; i < frames; ++i) engine.frame(0.25), result.push_back(particles.count());
    return result;
  }
};

// One particle comes at 0 and one each 0.25 s, so the first frame ends with 2. After the fourth,
// five have come but the first is 1.0 old, past its life of 0.9, and 4 remain. Paused ones do not
// age; after stop() one dies in each frame.
TEST_F(ParticlesTest, ComeAndGo) {
  EXPECT_THAT(counts(6), ElementsAre(2, 3, 4, 4, 4, 4));
  particles.pause();
  EXPECT_THAT(counts(2), ElementsAre(4, 4));
  particles.play();
  EXPECT_THAT(counts(1), ElementsAre(4));
  particles.stop();
  EXPECT_THAT(counts(4), ElementsAre(3, 2, 1, 0));
  particles.emit();
  EXPECT_THAT(counts(1), ElementsAre(1));
  particles.clear();
  EXPECT_EQ(particles.count(), 0);
}

// A burst has age 0 at the end of the frame that makes it. The first is thus 0.75 old after the
// fourth frame and gone after the fifth, which leaves the 7 of the second. A burst of a million
// ends at 1000.
TEST_F(ParticlesTest, WithoutARateEachPlayMakesOneBurst) {
  particles.rate = 0;
  particles.burst = 7;
  EXPECT_THAT(counts(2), ElementsAre(7, 7));
  particles.play();
  EXPECT_THAT(counts(4), ElementsAre(14, 14, 7, 7));
  particles.burst = 1'000'000;
  particles.play();
  EXPECT_THAT(counts(1), ElementsAre(1000));
}

TEST_F(ParticlesTest, LookTheSameAtAnyFrameRate) {
  particles.gravity = 300;
  particles.drag = 1.5f;
  particles.spread = 90;
  particles.spin = {-90, 90};
  // Clearing, stopping, playing and seeding again give both runs the same beginning and the same
  // random numbers. The 0.8 s stay below the life of 0.9, so no particle is lost. With 2 frames of
  // 0.4 s, particles come in the middle of a frame and must have moved for just the rest of it.
  const auto shapeAfter = [&](int frames) {
    particles.clear();
    particles.stop();
    particles.play();
    engine.random().seed(7);
    for (int i = 0; i < frames; ++i) engine.frame(0.8 / frames);
    Mesh mesh;
    particles.build(mesh);
    std::vector<Vec2> points;
    for (const Mesh::Point& point : mesh.points()) points.push_back(point.at);
    return points;
  };
  const auto smooth = shapeAfter(40), rough = shapeAfter(2);
  ASSERT_EQ(smooth.size(), rough.size());
  for (std::size_t i = 0; i < smooth.size(); ++i) {
    EXPECT_NEAR(smooth[i].x, rough[i].x, 0.01);
    EXPECT_NEAR(smooth[i].y, rough[i].y, 0.01);
  }
}

TEST_F(ParticlesTest, HiddenOnesAreGoneAndComeBackOnlyWhereTheyAreSentOut) {
  const std::map<std::string, std::string> files{
      {"rain.layout.xml", "<node name='rain'><Particles life='5' restartOnShow='yes'/></node>"}};
  engine.content().load("box", std::make_unique<Files>(files));
  Node& rain = loadLayout(engine.stage().scene(), "rain", "box");
  auto& drops = *rain.get<Particles>();
  // Hides the node for a frame and gives it only 0.01 s after showing it, too short for more than
  // the particle sent out at once.
  const auto afterAPause = [&] {
    rain.hide();
    engine.frame(0.1);
    rain.show();
    engine.frame(0.01);
    return drops.count();
  };
  engine.frame(1);
  EXPECT_EQ(drops.count(), 11);
  EXPECT_EQ(afterAPause(), 1);
  // Showing the node again does not restart an effect that was stopped.
  drops.stop();
  EXPECT_EQ(afterAPause(), 0);
}

// The corners of the only particle, from its lower left against the clock, after one second.
TEST_F(ParticlesTest, PointWhereTheyFlyAndSlowDownInTheAir) {
  particles.rate = 0;
  particles.life = {2, 2};
  particles.direction = 0;
  particles.speed = {200, 200};
  // The speed falls from 200 to 100, so the way is (200 - 100) / ln 2, about 144. Falling reaches
  // 50 / (ln 2)^2, about 104 downwards, which gives the expected angle together with the 100
  // sideways.
  particles.drag = std::log(2.0f);  // half of the speed is left after a second
  particles.gravity = 100 / std::log(2.0f);
  particles.ahead = true;
  particles.size = Curve({{0, 20}});
  // Sends out the burst at age 0, so the next frame makes it exactly one second old.
  engine.frame(0);
  engine.frame(1);
  Mesh mesh;
  particles.build(mesh);
  ASSERT_EQ(mesh.points().size(), 4u);
  // Points 0 and 3 are the rear edge and 1 and 2 the front one, so the line between their middles
  // shows where the particle points.
  const Vec2 back = (mesh.points()[0].at + mesh.points()[3].at) * 0.5f;
  const Vec2 front = (mesh.points()[1].at + mesh.points()[2].at) * 0.5f;
  const Vec2 middle = (back + front) * 0.5f, ahead = front - back;
  EXPECT_NEAR(middle.x, 100 / std::log(2.0f), 0.1);
  EXPECT_NEAR(std::atan2(ahead.y, ahead.x), std::atan2(-50 / std::pow(std::log(2.0f), 2), 100), 0.01);
  EXPECT_NEAR(std::hypot(ahead.x, ahead.y), 20, 0.01);
}

TEST_F(ParticlesTest, TheExampleOfTheReferenceWorks) {
  std::vector<std::string> messages;
  // Listens before the layout is loaded, so that a complaint from reading the example counts too.
  LogListener log([&](LogLevel, const std::string& text) { messages.push_back(text); });
  engine.content().load("box", std::make_unique<Files>(std::map<std::string, std::string>{
                                   {"effects.layout.xml", formatExamples("particles").at(0)}}));
  Node& effects = loadLayout(engine.stage().scene(), "effects", "box");
  engine.frame(1);
  EXPECT_EQ(effects.find("fountain")->get<Particles>()->count(), 31);
  EXPECT_EQ(effects.find("explosion")->get<Particles>()->count(), 0);
  EXPECT_THAT(messages, ElementsAre());
}

}  // namespace
