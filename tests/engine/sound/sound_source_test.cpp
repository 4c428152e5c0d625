/*
 * Steps a sound source through time with engine.frame() and asks isPlaying() after each stretch,
 * so these tests need no real waiting. The Synth tests go another way: readData() parses an XML
 * recipe, renderSound() turns it into samples, and the samples are measured by loudness() or by
 * counting zero crossings.
 */
#include "engine/sound/sound_source.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"
#include "engine/sound/synth.h"

#include <gmock/gmock.h>

namespace {

SoundPtr lasting(double seconds) { return std::make_shared<Sound>(Sound{"tone", "", seconds}); }

struct SoundSourceTest : testing::Test {
  Engine engine;
  Node& node = engine.stage().scene().add("music");
  SoundSource& source = node.add<SoundSource>();
};

TEST_F(SoundSourceTest, PlaysForTheLengthOfItsClipByTheClock) {
  source.setClip(lasting(1));
  source.play();
  engine.frame(0.75);
  EXPECT_TRUE(source.isPlaying());
  engine.frame(0.25);
  EXPECT_FALSE(source.isPlaying());
}

TEST_F(SoundSourceTest, GoesOnAfterAPauseAndThenStartsTheClipSetMeanwhile) {
  source.setClip(lasting(1));
  source.play();
  engine.frame(0.75);
  source.pause();
  engine.frame(5);
  EXPECT_FALSE(source.isPlaying());
  source.setClip(lasting(10));
  source.play();
  // The first clip had 0.25 s left when it was paused, and the 5 s of pause do not count. It
  // therefore still plays after 0.2 s and is over after 0.1 s more; the 10 s clip waits for the
  // play() after that.
  engine.frame(0.2);
  EXPECT_TRUE(source.isPlaying());
  engine.frame(0.1);
  EXPECT_FALSE(source.isPlaying());
  source.play();
  engine.frame(9);
  EXPECT_TRUE(source.isPlaying());
}

TEST_F(SoundSourceTest, OneShotsLeaveTheClipAloneAndSilenceIsHarmless) {
  source.setClip(lasting(2));
  source.play();
  source.playOnce(lasting(1));
  engine.frame(1.5);
  EXPECT_TRUE(source.isPlaying());
  // Hiding the node ends the playing, and play() on a hidden node does not start it.
  node.hide();
  EXPECT_FALSE(source.isPlaying());
  source.play();
  source.playOnce(lasting(1), 0.5);
  EXPECT_FALSE(source.isPlaying());
}

// Mean absolute sample from one second up to, but without, the other. The range must lie within
// the wave and must not be empty.
double loudness(const Wave& wave, double from, double to) {
  double sum = 0;
  for (auto i = static_cast<std::size_t>(from * Wave::rate); i < static_cast<std::size_t>(to * Wave::rate); ++i) {
    sum += std::abs(wave.samples[i]);
  }
  return sum / ((to - from) * Wave::rate);
}

TEST(Synth, TurnsARecipeIntoSound) {
  const auto recipe = readData(R"(<sound length="1"><tone pitch="A4" at="0.5" length="0.2" release="0.1"/></sound>)", "a");
  const Wave wave = renderSound(*recipe);
  EXPECT_DOUBLE_EQ(wave.seconds(), 1);
  EXPECT_EQ(loudness(wave, 0, 0.5), 0);
  EXPECT_GT(loudness(wave, 0.5, 0.7), 0.2);
  // With its release the tone ends at 0.5 + 0.2 + 0.1 = 0.8 s.
  EXPECT_EQ(loudness(wave, 0.81, 1), 0);
  int crossings = 0;
  for (std::size_t i = Wave::rate * 6 / 10; i < Wave::rate * 7 / 10; ++i) {
    crossings += wave.samples[i - 1] < 0 && wave.samples[i] >= 0;
  }
  // A4 is 440 Hz, which gives 44 rises through zero in 0.1 s, one more or less depending on where
  // the window cuts the wave.
  EXPECT_NEAR(crossings, 44, 1);
}

TEST(Synth, ALoopRingsIntoItsBeginning) {
  const Wave wave = renderSound(
      *readData(R"(<sound length="1" loop="yes"><tone at="0.8" length="0.2" release="0.5"/></sound>)", "a"));
  // The tone fills the sound up to 1 s, so its release of 0.5 s can only be heard by wrapping
  // round to the start.
  EXPECT_GT(loudness(wave, 0, 0.2), 0.1);
}

TEST(Synth, MistakesAreNamedAndTheRestIsHeard) {
  std::vector<std::string> messages;
  const LogListener listener([&](LogLevel, const std::string& text) { messages.push_back(text); });
  const Wave wave = renderSound(*readData(
      R"(<sound length="1"><tune/><melody notes="A4 H9" beat="0.1"/><tone length="-3" pitch="0"/></sound>)", "s.xml"));
  EXPECT_THAT(messages, testing::ElementsAre("s.xml:1: \"tune\" is no part of a sound", "s.xml:1: \"H9\" is no note"));
  EXPECT_GT(loudness(wave, 0, 0.1), 0.1);
}

}  // namespace
