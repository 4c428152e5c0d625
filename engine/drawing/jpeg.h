// Photos.
#pragma once

#include "engine/drawing/image.h"

// Reads a JPEG, turned upright as the camera tells. Nothing comes back from a damaged one, nor from one whose sides are
// longer than that many pixels.
std::optional<Image> readJpeg(std::string_view file, int largestSide);
