// Plays scripts through the whole client, as a person would, and looks at what they saved.
#include "client/program.h"
#include "engine/drawing/image.h"
#include "tests/support/client_test.h"

#include <fstream>
#include <map>

namespace {

std::map<std::string, std::string> picturesIn(const std::filesystem::path& folder) {
  std::map<std::string, std::string> pictures;
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    if (entry.path().extension() != ".png") continue;
    std::ifstream file(entry.path(), std::ios::binary);
    pictures[entry.path().filename()] = {std::istreambuf_iterator<char>(file), {}};
  }
  return pictures;
}

// Runs a script in a folder of its own and gives the pictures that it saved.
std::map<std::string, std::string> play(const std::string& name, ProgramOptions options = {}) {
  const TestFolder folder;
  const auto before = std::filesystem::current_path();
  std::filesystem::current_path(folder.path);
  options.script = SOURCE_DIR "/tests/scripts/" + name + ".script";
  options.content = SOURCE_DIR "/content";
  options.data = folder.path / "data";
  const int status = runProgram(options);
  const auto pictures = picturesIn(folder.path);
  std::filesystem::current_path(before);
  EXPECT_EQ(status, 0) << name;
  return pictures;
}

// The practice servers, and the settings that lead the client to them.
struct Servers {
  PracticeService practice{{.bundles = PackedContent::folder()}};

  explicit Servers(const char* language) {
    practice.invite();
    setenv("CLIENT_LANGUAGE", language, 1);
  }
};

TEST(Scripts, AGuestLogsInAndIsBroughtBackAfterALostConnection) {
  const Servers servers("en-us");
  EXPECT_EQ(play("connection", {.scene = "Connection"}).size(), 3u);
}

TEST(Scripts, ScenesChangeAndTheirContentIsFetchedOnce) {
  const Servers servers("en-us");
  EXPECT_EQ(play("scenes", {.scene = "Connection"}).size(), 6u);
}

TEST(Scripts, ANewcomerReachesTheLobby) {
  const Servers servers("en-us");
  EXPECT_EQ(play("first_start").size(), 11u);
}

TEST(Scripts, TheLobbyComesBackWithTheNetworkAndMakesWayForAnotherDevice) {
  const Servers servers("en-us");
  EXPECT_EQ(play("lost").size(), 3u);
}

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
  EXPECT_EQ(picturesIn(pictures.path).size(), 2u);  // with the screenshot
}

TEST(Scripts, TheGalleryLooksTheSameEachTime) {
  const auto first = play("gallery", {.scene = "Gallery"});
  EXPECT_EQ(first.size(), 11u);
  EXPECT_TRUE(first == play("gallery", {.scene = "Gallery"}));
}

}  // namespace
