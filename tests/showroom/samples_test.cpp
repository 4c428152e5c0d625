// What the scene "Samples" leaves on the device.
#include "tests/support/play_script.h"

namespace {

TEST(Samples, ThePlatformServesThePlayer) {
  // Both scripts play against the same servers and picture folder, so the count covers what is
  // there after the two.
  const Servers servers("en-us", false, PackedContent::withSamples());
  const UserPictures pictures;
  play("samples_players", {.scene = "Samples", .pictures = pictures.path});
  play("samples_services", {.scene = "Samples", .pictures = pictures.path});
  EXPECT_EQ(std::distance(std::filesystem::directory_iterator(pictures.path), {}), 3);  // with the screenshot
}

TEST(Samples, AreInNoListThatAPlayerGets) {
  const JSON list = JSON::Parse(contentOf(PackedContent::folder() / "en-us/AssetFileHash.json"));
  // Finding this entry shows that the list has content, so the two missing names mean something.
  EXPECT_TRUE(list.has("common"));
  EXPECT_FALSE(list.has("samples") || list.has("gallery"));
}

}  // namespace
