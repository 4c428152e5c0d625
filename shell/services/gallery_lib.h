// The player's photo gallery: a picture out of it, a screenshot into it.
//
//   GalleryLib::PickImage(512, [](int code, std::optional<Image> picture) { … });
//   GalleryLib::SaveScreenShot(global().QOR->timestamp(), [](bool saved) { … });
#pragma once

#include "engine/drawing/image.h"

#include <cstdint>
#include <functional>
#include <optional>

class GalleryLib {
public:
  // Lets the player choose a picture, which comes with no side longer than `maxSize`. The code is 0 with a picture, 1
  // when that failed, and 2 when nothing was chosen. One choice is open at a time: a second request takes the place of
  // the first, which is not answered any more.
  using Picked = std::function<void(int code, std::optional<Image> picture)>;
  static void PickImage(int maxSize, Picked callback);

  // The picture gets its name from `time`, the server's time in seconds. It never replaces another one.
  static void SaveScreenShot(std::int64_t time, const std::function<void(bool saved)>& callback);
};
