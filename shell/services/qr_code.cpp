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
  const int side = std::min(width, height) / (code->width + 2 * border);  // of a square, in whole pixels
  const int left = (width - code->width * side) / 2, top = (height - code->width * side) / 2;
  for (int y = 0; y < code->width * side; ++y) {
    for (int x = 0; x < code->width * side; ++x) {
      const bool isDark = code->data[y / side * code->width + x / side] & 1;
      if (isDark) std::fill_n(image.at(left + x, top + y), 3, std::uint8_t{0});
    }
  }
  return image;
}
