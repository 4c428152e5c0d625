// The photo gallery of the device, as far as the client needs it. A layout that stays for the whole run holds the one
// for this platform.
#pragma once

#include "engine/drawing/image.h"
#include "engine/nodes/component.h"

#include <functional>

class PhotoGallery : public Component {
public:
  // Lets the player choose a picture, which comes back with no side longer than `maxSize`. The file is empty when
  // nothing was chosen; there is no picture when the file can't be read.
  using Chosen = std::function<void(const std::string& file, std::optional<Image> picture)>;
  virtual void choose(int maxSize, Chosen answer) = 0;

  // Adds what the screen shows now. False when it can't be stored.
  virtual bool addScreenshot(const std::string& name) = 0;
};
