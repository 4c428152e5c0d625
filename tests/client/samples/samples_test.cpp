// Every page of the scene "Samples", in one language or another.
#include "engine/drawing/image.h"
#include "tests/support/play_script.h"

namespace {

struct Walk {
  const char* script;
  const char* language;
};

class SamplesWalk : public testing::TestWithParam<Walk> {};

TEST_P(SamplesWalk, ComesToItsEnd) {
  const Servers servers(GetParam().language);
  play(GetParam().script, {.scene = "Samples"});
}

INSTANTIATE_TEST_SUITE_P(, SamplesWalk,
                         testing::Values(Walk{"samples", "en-us"}, Walk{"samples_wins", "en-us"},
                                         Walk{"samples_animations", "th-th"}, Walk{"samples_lights", "th-th"},
                                         Walk{"samples_numbers", "vi-vn"}, Walk{"samples_sound", "zh-tw"},
                                         Walk{"samples_console", "km-kh"}, Walk{"tour", "km-kh"}),
                         [](const auto& walk) { return std::string(walk.param.script); });

TEST(Samples, ThePlatformServesThePlayer) {
  const Servers servers("en-us");
  const TestFolder pictures;
  std::ofstream(pictures.path / "new.png", std::ios::binary) << writePng(Image(300, 200));
  std::ofstream(pictures.path / "broken.jpg") << "no picture";
  play("samples_players", {.scene = "Samples", .pictures = pictures.path});
  play("samples_services", {.scene = "Samples", .pictures = pictures.path});
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(pictures.path), {}), 3);  // with the screenshot
}

}  // namespace
