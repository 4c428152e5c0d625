// The squares of the picture against those of the library that has made them. Whether a reader finds the address in a
// screenshot is tried by hand: tests/scripts/samples_services.script saves one.
#include "shell/services/qr_code.h"

#include <gtest/gtest.h>

#include <memory>

#include <qrencode.h>

namespace {

TEST(QRCode, ShowsEverySquareInsideAWhiteBorder) {
  for (const std::size_t length : {1, 40, 200}) {
    const std::string text = "https://a.example/" + std::string(length, 'x');
    const std::unique_ptr<QRcode, decltype(&QRcode_free)> code(QRcode_encodeString8bit(text.c_str(), 0, QR_ECLEVEL_M),
                                                               QRcode_free);
    const Image image = QRCode::Create(text, 256, 256);
    ASSERT_EQ(image.width, 256);
    ASSERT_EQ(image.height, 256);
    const int all = code->width + 8;
    for (int i = 0; i < all * all; ++i) {
      const int column = i % all, row = i / all, x = column - 4, y = row - 4;
      const auto middle = [all](int square) { return (2 * square + 1) * 256 / (2 * all); };
      const bool isInside = x >= 0 && y >= 0 && x < code->width && y < code->width;
      const bool isDark = isInside && code->data[y * code->width + x] & 1;
      ASSERT_EQ(image.at(middle(column), middle(row))[0], isDark ? 0 : 255) << length << ": " << x << " " << y;
    }
  }
}

TEST(QRCode, StaysWhiteWithoutAText) {
  for (const std::string& text : {std::string(), std::string(5000, 'x')}) {
    const Image image = QRCode::Create(text, 8, 8);
    EXPECT_EQ(image.pixels, std::vector<std::uint8_t>(256, 255));
  }
}

}  // namespace
