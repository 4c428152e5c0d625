// What the scene "Samples" leaves on the device.
#include "tests/support/play_script.h"

namespace {

TEST(Samples, ThePlatformServesThePlayer) {
  const Servers servers("en-us");
  const UserPictures pictures;
  play("samples_players", {.scene = "Samples", .pictures = pictures.path});
  play("samples_services", {.scene = "Samples", .pictures = pictures.path});
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(pictures.path), {}), 3);  // with the screenshot
}

}  // namespace
