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
    // Set for the whole suite because the fixture's engine is built before SetUp() runs. The file
    // name follows in SetUp(), so the device may open its file only after that.
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIODELAY", "5", 1);  // ms between buffers, in which the others get at it
  }
  static void TearDownTestSuite() { setenv("SDL_AUDIODRIVER", "dummy", 1); }
  void SetUp() override { setenv("SDL_DISKAUDIOFILE", (folder.path / "heard").c_str(), 1); }

  // The file holds raw 16-bit samples. Half a sample at the end, caught while the device is
  // writing, is dropped by the division; a file that cannot be read counts as silence of no
  // length.
  std::vector<std::int16_t> heard() const {
    const std::string bytes = readFile(folder.path / "heard").value_or("");
    const auto* first = reinterpret_cast<const std::int16_t*>(bytes.data());
    return {first, first + bytes.size() / 2};
  }
  // Waits for 20,000 new samples, so that a change made just before has reached the file and its
  // fade is over. After 5000 tries it returns anyway and leaves the failure to the caller's
  // expectations.
  void hearMore() const {
    const std::size_t before = heard().size();
    for (int tries = 0; tries < 5000 && heard().size() < before + 20'000; ++tries) {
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

TEST_F(SoundsTest, NoChangeCutsTheWave) {
  Sounds& sounds = engine.sounds();
  const Voice voice = sounds.play(steady(0.5f), 1, true);
  // The rows build on each other and must stay in this order: "goes on" returns to the 0.3 set two
  // rows earlier, and the volume set while suspended is heard only at "back".
  const struct {
    const char* what;
    std::function<void()> change;
    double volume;
  } changes[] = {
      {"begins", [] {}, 1},
      {"softer", [&] { sounds.setVolume(voice, 0.3); }, 0.3},
      {"paused", [&] { sounds.pause(voice); }, 0},
      {"goes on", [&] { sounds.resume(voice); }, 0.3},
      {"suspended", [&] { sounds.setSuspended(true); }, 0},
      {"louder meanwhile", [&] { sounds.setVolume(voice, 1); }, 0},
      {"back", [&] { sounds.setSuspended(false); }, 1},
      {"stopped", [&] { sounds.stop(voice); }, 0},
  };
  for (const auto& [what, change, volume] : changes) {
    SCOPED_TRACE(what);
    change();
    hearMore();
    // Samples pass through tanh, so a level of 0.5 arrives as about 0.462 * 32767 = 15,142 at full
    // volume and as about 4,543 at 0.3.
    EXPECT_NEAR(heard().back(), std::tanh(0.5) * 32767 * volume, 10);
  }
  const auto samples = heard();
  // Starting from the first sample counts the step out of silence as well. A hard start would be a
  // jump of about 15,000.
  int steepest = samples[0];
  for (std::size_t i = 1; i < samples.size(); ++i) steepest = std::max(steepest, std::abs(samples[i - 1] - samples[i]));
  EXPECT_LT(steepest, 100);
}

TEST_F(SoundsTest, APausedSoundGoesOnWhereItWas) {
  const Voice voice = engine.sounds().play(steady(0.5f), 1, false);
  engine.sounds().pause(voice);
  for (int i = 0; i < 3; ++i) hearMore();  // longer than it lasts
  EXPECT_EQ(heard().back(), 0);
  engine.sounds().resume(voice);
  for (int i = 0; i < 3; ++i) hearMore();
  const auto samples = heard();
  // The threshold lies below the full level of about 15,142, so silence and the quiet ends of
  // fades are left out.
  const auto loud = std::count_if(samples.begin(), samples.end(), [](int sample) { return sample > 10'000; });
  // One second of sound was made, and one second must be loud in total, however long the pause
  // was. The tolerance leaves room for the fades.
  EXPECT_NEAR(loud, Wave::rate, 2000);
}

TEST_F(SoundsTest, EqualSoundsOfOneFrameAreOneVoice) {
  const SoundPtr sound = steady(0.2f);
  engine.frame(0.01);
  // The loudest request comes second, so neither the first nor the last one decides. One voice at
  // volume 1 peaks at about 6,467; three added up to 2.2 would reach about 13,500.
  for (const double volume : {0.5, 1.0, 0.7}) engine.sounds().play(sound, volume, false);
  hearMore();
  const auto samples = heard();
  EXPECT_NEAR(*std::max_element(samples.begin(), samples.end()), std::tanh(0.2) * 32767, 400);
}

}  // namespace
