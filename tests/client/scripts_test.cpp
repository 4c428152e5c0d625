// Plays scripts through the whole client, as a person would, and looks at what they saved.
#include "client/program.h"
#include "tests/support/folder.h"

#include <gmock/gmock.h>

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

TEST(Scripts, TheGalleryLooksTheSameEachTime) {
  const auto first = play("gallery", {.scene = "Gallery"});
  EXPECT_EQ(first.size(), 11u);
  EXPECT_TRUE(first == play("gallery", {.scene = "Gallery"}));
}

}  // namespace
