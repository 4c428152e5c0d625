/*
 * Turns a text into an image by asking libqrencode for a grid of squares and looking up the square
 * under each pixel. The image starts all white, so neither the border nor a failed encoding needs
 * any drawing.
 */
#include "shell/services/qr_code.h"

#include "engine/base/log.h"

#include <algorithm>
#include <memory>

#include <qrencode.h>

Image QRCode::Create(const std::string& text, int width, int height) {
  Image image(width, height);
  std::ranges::fill(image.pixels, 255);
  const std::unique_ptr<::QRcode, decltype(&QRcode_free)> code(
      QRcode_encodeString8bit(text.c_str(), 0, QR_ECLEVEL_M), QRcode_free);
  if (!code) {
    logWarning("a text of ", text.size(), " bytes makes no QR code");
    return image;
  }
  constexpr int border = 4;  // squares on each side
  const int all = code->width + 2 * border;
  const auto isInside = [&](int square) { return square >= 0 && square < code->width; };
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // Whole division finds the square, and the border is then taken off. For a code 25 squares
      // wide in 256 pixels, all is 33, so x = 31 gives column -1, still border, and x = 32 gives
      // column 0.
      const int column = x * all / width - border, row = y * all / height - border;
      // Only the lowest bit of a square tells dark from light; the library keeps other flags in
      // the rest of the byte.
      const bool isDark = isInside(column) && isInside(row) && code->data[row * code->width + column] & 1;
      if (isDark) std::fill_n(image.at(x, y), 3, std::uint8_t{0});
    }
  }
  return image;
}
