// Atlas pages that small pictures and glyphs share, so that they can be drawn in one call.
//
// A picture's room is given to others when its last owner lets go of it. Larger pictures get a texture of their own.
#pragma once

#include "engine/drawing/picture.h"

#include <span>

class Pages {
public:
  Pages();

  struct Page;
  using PagePtr = std::shared_ptr<Page>;

  // `density`: pixels of the image for one of the design. An image without pixels gives a picture that shows nothing.
  PicturePtr add(Image image, std::string name, float density) {
    PagePtr any;
    return add(std::move(image), std::move(name), density, any);
  }
  // What is shown together is best drawn from one page: `home` is the page to try first, then the one that was taken.
  PicturePtr add(Image image, std::string name, float density, PagePtr& home);
  // A page with room for pictures of these sizes. None if they are too many.
  PagePtr pageFor(std::span<const Vec2> sizes);

  // A page; like all of them it has a white point.
  const TexturePtr& first();
  // A texture that shows nothing.
  const TexturePtr& nothing() const { return nothing_; }

  // Pixels for one of the design in which atlases draw their pictures at present; 0: they draw none yet.
  float density() const { return density_; }
  void setDensity(float density) { density_ = density; }

private:
  static constexpr int side = 2048, largestSide = 510;
  struct Placed;
  const PagePtr& addPage();

  std::vector<PagePtr> pages_;
  TexturePtr nothing_ = std::make_shared<Texture>(1, 1);
  float density_ = 1;
};
