/*
 * Checks how pictures are read, made smaller and turned, mostly with one small photo from the
 * fuzzing examples. Its stored rows lie on their side, so size and colours show whether the reader
 * has set it upright. Broken files and ones that claim a huge size must give nothing.
 */
#include "engine/base/places.h"
#include "engine/drawing/image.h"

#include <gtest/gtest.h>

#include <fstream>

namespace {

// Taken with the camera held upright, so its rows lie on their side: red above blue.
std::string photo() {
  std::ifstream file(sourceFolder() / "tests/fuzz/pictures/photo", std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

TEST(Image, APhotoStandsUpright) {
  const auto image = readImage(photo());
  ASSERT_TRUE(image);
  EXPECT_EQ(image->width, 40);
  EXPECT_EQ(image->height, 60);
  const auto isRed = [&](int x, int y) { return image->at(x, y)[0] > 200 && image->at(x, y)[2] < 50; };
  EXPECT_TRUE(isRed(2, 2) && isRed(37, 2));
  EXPECT_FALSE(isRed(2, 57) || isRed(37, 57));
}

TEST(Image, APhotoOfAnySizeIsMadeToFit) {
  for (const int side : {1000, 60, 30, 7}) {
    const auto image = readPhoto(photo(), side);
    ASSERT_TRUE(image);
    EXPECT_EQ(image->height, std::min(side, 60));
    // The photo keeps its shape of 40 by 60 and is never enlarged: 1000 leaves it as it is, 30
    // gives 20 by 30, and 7 gives 4 by 7, rounded down.
    EXPECT_EQ(image->width, std::min(side, 60) * 2 / 3);
    EXPECT_GT(image->at(0, 0)[0], image->at(0, 0)[2]) << side;  // red above
  }
  const auto wide = readPhoto(writePng(Image(5000, 1)), 512);
  ASSERT_TRUE(wide);
  EXPECT_EQ(wide->width, 512);
  // In proportion the height would be a tenth of a pixel, but a picture needs at least one row.
  EXPECT_EQ(wide->height, 1);
}

TEST(Image, TurnsAgainstTheClock) {
  Image image(3, 2);
  image.at(2, 0)[0] = 7;  // upper right
  const auto place = [](const Image& in) {
    for (int y = 0; y < in.height; ++y) {
      for (int x = 0; x < in.width; ++x) {
        if (in.at(x, y)[0] == 7) return std::pair(x, y);
      }
    }
    return std::pair(-1, -1);
  };
  // A quarter turn makes 2 by 3 out of 3 by 2, and the upper right corner becomes the upper left.
  // Three turns bring it to the lower right, (1, 2).
  EXPECT_EQ(place(turned(image, 1)), std::pair(0, 0));
  EXPECT_EQ(place(turned(image, 2)), std::pair(0, 1));
  EXPECT_EQ(place(turned(image, 3)), std::pair(1, 2));
}

TEST(Image, NothingComesFromADamagedOrHugeFile) {
  const std::string whole = photo();
  for (const std::size_t size : {std::size_t(2), std::size_t(60), whole.size() / 2, whole.size() - 10}) {
    EXPECT_FALSE(readImage(whole.substr(0, size))) << size;
  }
  // The frame header tells height and width.
  const std::size_t header = whole.find("\xff\xc2");
  ASSERT_NE(header, whole.npos);
  std::string huge = whole;
  // Marker, length and precision take the first 5 bytes; then come height and width with two bytes
  // each. Both become 0x1001, which is 4097.
  huge.replace(header + 5, 4, "\x10\x01\x10\x01");
  EXPECT_FALSE(readImage(huge));
  EXPECT_FALSE(readImage("<html>not found</html>"));
}

}  // namespace
