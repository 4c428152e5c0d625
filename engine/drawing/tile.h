// What stands for a picture that nobody has drawn yet, or whose file is damaged: a tile with the name on it.
#pragma once

#include "engine/base/geometry.h"
#include "engine/drawing/image.h"

inline constexpr Vec2 tileSize{96, 96};
Image drawTile(const std::string& name, Vec2 size, float density);
