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
  particles.spread = 90;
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

TEST_F(ParticlesTest, TheExampleOfTheReferenceWorks) {
  std::vector<std::string> messages;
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
