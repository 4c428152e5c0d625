/*
 * Plays the gallery script twice and expects the same eleven results.
 */
#include "tests/support/play_script.h"

namespace {

TEST(Scripts, TheGalleryLooksTheSameEachTime) {
  const auto first = play("gallery", {.scene = "Gallery"});
  EXPECT_EQ(first.size(), 11u);
  EXPECT_TRUE(first == play("gallery", {.scene = "Gallery"}));
}

}  // namespace
