// From pixels to what Cairo paints on, and back.
#pragma once

#include "engine/drawing/image.h"

#include <memory>

struct _cairo_surface;

std::shared_ptr<_cairo_surface> surfaceOf(const Image& image);
Image imageOf(_cairo_surface* surface);
