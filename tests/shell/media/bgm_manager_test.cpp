/*
 * Plays made-up sounds through the shell's music and effects sources and checks what runs and how
 * loud. Two things meet in a source's volume: the stored setting, changed through AudioController,
 * and the level asked of the BgmManager meanwhile. The last test builds two engines over one
 * folder to see the setting outlive a run.
 */
#include "shell/media/bgm_manager.h"

#include "engine/base/places.h"
#include "engine/device/settings.h"
#include "engine/layouts/files.h"
#include "shell/media/audio_controller.h"
#include "tests/support/shell_test.h"

namespace {

SoundPtr lasting(double seconds) { return std::make_shared<Sound>(Sound{"tone", "", seconds}); }

struct MusicTest : ShellTest {
  SoundSource& source(const char* name) { return *global().node().find(name)->get<SoundSource>(); }
  BgmManager& bgm = *global().bgmManager;
  SoundSource &music = source("music"), &effects = source("effects");
};

TEST_F(MusicTest, APieceGoesOnUntilAnotherComes) {
  const SoundPtr lobby = lasting(10), game = lasting(10);
  bgm.playBGM(lobby);
  pass(1);
  bgm.playBGM(lobby);
  EXPECT_TRUE(music.isPlaying());
  bgm.stopBGM();
  EXPECT_FALSE(music.isPlaying());
  // This is the same piece as before the stop, so being the latest one must not be enough to skip
  // the start.
  bgm.playBGM(lobby);
  EXPECT_TRUE(music.isPlaying());
  bgm.stopBGM();
  bgm.playBGM(game);
  EXPECT_TRUE(music.isPlaying());
  EXPECT_EQ(music.clip(), game);
}

TEST_F(MusicTest, OneLoopedEffectAtATime) {
  const SoundPtr coins = lasting(1), gems = lasting(1);
  bgm.playSE(coins, true);
  bgm.playSE(lasting(0.2));
  bgm.playSE(gems, true);
  pass(3);
  // Three seconds outlast each sound, so what still plays is a loop; the silence after stopSE
  // shows that gems replaced the loop of coins.
  EXPECT_TRUE(effects.isPlaying());
  bgm.stopSE();
  EXPECT_FALSE(effects.isPlaying());
  bgm.playSE(gems, true);
  EXPECT_TRUE(effects.isPlaying());
}

TEST_F(MusicTest, WhatIsSwitchedOffStaysSilent) {
  EXPECT_EQ(AudioController::bgmVolume(), 1);
  EXPECT_EQ(engine.settings().number("BGMKEY"), 1);
  AudioController::setBgmVolume(0);
  EXPECT_EQ(music.volume(), 0);
  EXPECT_EQ(effects.volume(), 1);

  // As a win does while it counts, and a change of scenes.
  bgm.SetAudioVolume(0.3);
  EXPECT_EQ(music.volume(), 0);
  bgm.setVolume(0.5);
  EXPECT_EQ(music.volume(), 0);
  EXPECT_EQ(effects.volume(), 0.5);
  bgm.ResetAudioVolume();
  bgm.playBGM(lasting(10));
  EXPECT_EQ(music.volume(), 0);
  EXPECT_EQ(effects.volume(), 1);

  AudioController::setBgmVolume(1);
  EXPECT_EQ(music.volume(), 1);
}

TEST_F(MusicTest, AStoredVolumeIsNeverBeyondTheRange) {
  // Written past the setter, so the range has to be kept on reading; 1e300 is even beyond a float.
  engine.settings().set("BGMKEY", 1e300);
  EXPECT_EQ(AudioController::bgmVolume(), 1);
  engine.settings().set("BGMKEY", -5);
  EXPECT_EQ(AudioController::bgmVolume(), 0);
}

TEST_F(MusicTest, ASourceHasALevelOfItsOwn) {
  engine.content().load("birds", std::make_unique<Files>(std::map<std::string, std::string>{
      {"bird.layout.xml", R"(<node name="bird"><SoundSource/><AudioController type="SOUND" volume="0.5"/></node>)"}}));
  Node& node = loadLayout(engine.stage().scene(), "bird", "birds");
  const SoundSource& bird = *node.get<SoundSource>();
  EXPECT_EQ(bird.volume(), 0.5);
  AudioController::setSoundVolume(0);
  EXPECT_EQ(bird.volume(), 0);
  AudioController::setSoundVolume(1);
  // A new setting replaces the 0.5 of the layout and doesn't scale it.
  EXPECT_EQ(bird.volume(), 1);
  node.destroy();
  // A change of volume must no longer reach the destroyed source; a crash would be the failure
  // here.
  AudioController::setSoundVolume(0);
}

TEST(Music, StaysOffInTheNextRun) {
  const TestFolder data;
  const auto run = [&](bool switchesOff) {
    Engine engine(data.path);
    engine.content().load(QORTool::app, sourceFolder() / "content/app", Sharing::Common);
    registerShell();
    loadLayout(engine.stage().persistent(), "root", QORTool::app);
    engine.frame(0);
    if (switchesOff) AudioController::setBgmVolume(0);
    global().bgmManager->playBGM(lasting(10));
    return global().node().find("music")->get<SoundSource>()->volume();
  };
  EXPECT_EQ(run(true), 0);
  // This run changes nothing itself and gets its silence from the folder, so it has to come after
  // the run that switches off.
  EXPECT_EQ(run(false), 0);
}

}  // namespace
