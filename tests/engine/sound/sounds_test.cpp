// Hears what reaches the sound card: the device writes it to a file.
#include "engine/sound/sounds.h"

#include "engine/base/read_file.h"
#include "engine/engine.h"
#include "engine/sound/synth.h"
#include "tests/support/folder.h"

#include <gtest/gtest.h>

#include <cmath>
#include <thread>

namespace {

struct SoundsTest : testing::Test {
  TestFolder folder;
  Engine engine;

  static void SetUpTestSuite() {
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIODELAY", "1", 1);
  }
  static void TearDownTestSuite() { setenv("SDL_AUDIODRIVER", "dummy", 1); }
  void SetUp() override { setenv("SDL_DISKAUDIOFILE", (folder.path / "heard").c_str(), 1); }

  std::vector<std::int16_t> heard() const {
    const std::string bytes = readFile(folder.path / "heard").value_or("");
    const auto* first = reinterpret_cast<const std::int16_t*>(bytes.data());
    return {first, first + bytes.size() / 2};
  }
  void hearMore() const {
    const std::size_t before = heard().size();
    for (int tries = 0; tries < 5000 && heard().size() < before + 40'000; ++tries) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  }
};

// As loud at any moment, so that a cut shows wherever it falls.
SoundPtr steady(float level) {
  Wave wave;
  wave.samples.assign(Wave::rate, level);
  return readSound("steady", toWavFile(wave));
}

TEST_F(SoundsTest, AStoppedSoundFadesInsteadOfBeingCut) {
  const Voice voice = engine.sounds().play(steady(0.5f), 1, true);
  hearMore();
  const std::size_t stopped = heard().size();
  engine.sounds().stop(voice);
  hearMore();

  const auto samples = heard();
  int deepest = 0;
  for (std::size_t i = stopped; i < samples.size(); ++i) deepest = std::max(deepest, samples[i - 2] - samples[i]);
  EXPECT_GT(samples[stopped - 1], 10'000);
  EXPECT_EQ(samples.back(), 0);
  EXPECT_LT(deepest, 100);
}

TEST_F(SoundsTest, EqualSoundsOfOneFrameAreOneVoice) {
  const SoundPtr sound = steady(0.2f);
  engine.frame(0.01);
  for (const double volume : {0.5, 1.0, 0.7}) engine.sounds().play(sound, volume, false);
  hearMore();
  const auto samples = heard();
  EXPECT_NEAR(*std::max_element(samples.begin(), samples.end()), std::tanh(0.2) * 32767, 400);
}

}  // namespace
