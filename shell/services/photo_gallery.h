// The photo gallery of the device, as far as the client needs it. Each platform has its own.
#pragma once

#include "engine/drawing/image.h"

#include <functional>
#include <memory>

class PhotoGallery {
public:
  virtual ~PhotoGallery() = default;

  // Lets the player choose a picture, which comes back with no side longer than `maxSize`. The file is empty when
  // nothing was chosen; there is no picture when the file can't be read. A second call takes the place of the first,
  // which is not answered any more.
  using Chosen = std::function<void(const std::string& file, std::optional<Image> picture)>;
  virtual void choose(int maxSize, Chosen answer) = 0;

  // Adds a picture, without ever replacing another one. False when it can't be stored.
  virtual bool add(const std::string& name, const Image& picture) = 0;
};

// The one of this platform.
std::unique_ptr<PhotoGallery> photoGallery();
