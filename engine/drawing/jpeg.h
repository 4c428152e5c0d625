// Photos.
#pragma once

#include "engine/drawing/image.h"

// Reads a JPEG, turned upright as the camera tells. Nothing comes back from a damaged one, nor from one whose sides are
// longer than that many pixels. One that is to become small anyway is read in half, a quarter or an eighth of its size,
// which is much faster: its longer side then still has `wanted` pixels.
std::optional<Image> readJpeg(std::string_view file, int largestSide, int wanted);
