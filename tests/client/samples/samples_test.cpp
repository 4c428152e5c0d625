// Every page of the scene "Samples", each in one of the languages.
#include "engine/drawing/image.h"
#include "tests/support/play_script.h"

namespace {

TEST(Scripts, EveryMessageBoxAndButtonCanBeTried) {
  const Servers servers("en-us");
  EXPECT_GT(play("samples", {.scene = "Samples"}).size(), 10u);
}

TEST(Scripts, EveryLevelOfWinsIsCelebratedAndEnds) {
  const Servers servers("en-us");
  EXPECT_EQ(play("samples_wins", {.scene = "Samples"}).size(), 11u);
}

TEST(Scripts, AnimationsAndLightsCanBeTried) {
  const Servers servers("th-th");
  EXPECT_EQ(play("samples_animations", {.scene = "Samples"}).size(), 3u);
  EXPECT_EQ(play("samples_lights", {.scene = "Samples"}).size(), 2u);
}

TEST(Scripts, NumbersRollAndTheTopUpWindowLeadsOn) {
  const Servers servers("th-th");
  EXPECT_EQ(play("samples_numbers", {.scene = "Samples"}).size(), 6u);
}

TEST(Scripts, MusicAndEffectsFollowThePlayersChoice) {
  const Servers servers("zh-tw");
  EXPECT_EQ(play("samples_sound", {.scene = "Samples"}).size(), 3u);
}

TEST(Scripts, TheConsolesShowAndSaveTheLog) {
  const Servers servers("km-kh");
  EXPECT_EQ(play("samples_console", {.scene = "Samples"}).size(), 6u);
}

TEST(Scripts, ThePlatformServesThePlayer) {
  const Servers servers("en-us");
  const TestFolder pictures;
  std::ofstream(pictures.path / "new.png", std::ios::binary) << writePng(Image(300, 200));
  std::ofstream(pictures.path / "broken.jpg") << "no picture";
  EXPECT_EQ(play("samples_players", {.scene = "Samples", .pictures = pictures.path}).size(), 4u);
  EXPECT_EQ(play("samples_services", {.scene = "Samples", .pictures = pictures.path}).size(), 9u);
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(pictures.path), {}), 3);  // with the screenshot
}

}  // namespace
