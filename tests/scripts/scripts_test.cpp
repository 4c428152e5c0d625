// Plays every script of this folder against the practice servers, and keeps its pictures in "build/shots/NAME".
//
// Language and shape follow from a script's name, so that together they go through all of them.
// A script may say in comment lines how it is to be played, and `./test NAME --language … --size …` overrides that:
//   # scene: Samples      opened directly; without it the client starts as for a player
//   # language: th-th     of the device
//   # size: 1600x720      of the window
//   # rough: late:7       in that weather
//   # time: real          frames and servers follow real time; without it the client leads the clock
#include "shell/root/language_manager.h"
#include "tests/support/play_script.h"

#include <numeric>

namespace fs = std::filesystem;

namespace {

fs::path scriptFolder() { return sourceFolder() / "tests/scripts"; }

std::vector<std::string> scriptNames() {
  std::vector<std::string> names;
  for (const auto& entry : fs::directory_iterator(scriptFolder())) {
    if (entry.path().extension() == ".script") names.push_back(entry.path().stem());
  }
  std::ranges::sort(names);
  return names;
}

class Scripts : public testing::TestWithParam<std::string> {
protected:
  void playIn(const std::string& weather, const fs::path& shots) const;

  std::string setting(const std::string& name, const std::string& usual) const {
    if (const char* given = std::getenv(("script_" + name).c_str())) return given;
    const std::string start = "# " + name + ": ";
    std::ifstream script(scriptFolder() / (GetParam() + ".script"));
    for (std::string line; std::getline(script, line);) {
      if (line.starts_with(start)) return line.substr(start.size());
    }
    return usual;
  }
  const char* byName(std::span<const char* const> choices) const {
    return choices[std::accumulate(GetParam().begin(), GetParam().end(), 0u) % choices.size()];
  }
};

void Scripts::playIn(const std::string& weather, const fs::path& shots) const {
  fs::remove_all(shots);
  fs::create_directories(shots);

  const std::string scene = setting("scene", "");
  const Servers servers(setting("language", byName(languageManager::languages)).c_str(), setting("time", "") == "real",
                        scene.empty() ? PackedContent::folder() : PackedContent::withSamples(), weather);
  const UserPictures pictures;
  ProgramOptions options{.scene = scene, .pictures = pictures.path, .weather = weather};
  const std::string size = setting("size", byName(std::array{"1280x720", "1600x720", "1280x960"}));
  ASSERT_EQ(std::sscanf(size.c_str(), "%dx%d", &options.width, &options.height), 2);
  ::playIn(shots, GetParam(), options);
}

TEST_P(Scripts, Play) { playIn(setting("rough", ""), sourceFolder() / "build/shots" / GetParam()); }

// The roads on which money moves, against servers that are late, sparing, repetitive and cut off.
class RoughScripts : public Scripts {};
TEST_P(RoughScripts, Play) { playIn("1", sourceFolder() / "build/shots/rough" / GetParam()); }
INSTANTIATE_TEST_SUITE_P(, RoughScripts, testing::Values("bank", "slot_xx", "sicbo"),
                         [](const auto& script) { return script.param; });

TEST(OneClock, AScriptGivesTheSamePicturesTwice) {
  const auto pictures = [] {
    const Servers servers("en-us");
    return play("first_start");
  };
  const auto first = pictures(), second = pictures();
  EXPECT_THAT(first, testing::SizeIs(testing::Gt(5u)));
  for (const auto& [name, picture] : first) EXPECT_TRUE(picture == second.at(name)) << name;
}

INSTANTIATE_TEST_SUITE_P(, Scripts, testing::ValuesIn(scriptNames()), [](const auto& script) { return script.param; });

}  // namespace
