// Draws a text as a QR code: dark squares on white, with the quiet border that readers need.
#pragma once

#include "engine/drawing/image.h"

struct QRCode {
  // Stays white if there is no text, or too much of it for a code (more than some 2,000 bytes).
  static Image Create(const std::string& text, int width, int height);
};
