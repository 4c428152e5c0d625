// Atlas pages that small pictures and glyphs share, so that they can be drawn in one call.
//
// A picture's room is given to others when its last owner lets go of it.
#pragma once

#include "engine/drawing/picture.h"

class Pages {
public:
  // `density`: pixels of the image for one of the design.
  PicturePtr add(const Image& image, std::string name, float density);
  // The first page; like all of them it has a white point.
  TexturePtr first();

  static bool isSmall(const Image& image) { return image.width <= largestSide && image.height <= largestSide; }

private:
  static constexpr int side = 2048, largestSide = 510;
  struct Page;
  struct Placed;
  Page& addPage();
  std::vector<std::shared_ptr<Page>> pages_;
};
