// Pictures and where they come from.
//
// A Texture is an image in the graphics memory and has an identity: two widgets that show the same texture object show
// the same image. A Picture is a named part of one. An Atlas is a set of pictures under one name, painted (PNG with
// JSON) or drawn from recipes; both look alike from here. Colours are premultiplied with their alpha.
#pragma once

#include "engine/drawing/texture.h"

#include <string>
#include <string_view>

struct Picture {
  std::string name;
  TexturePtr texture;
  Rect part;          // within the texture, from 0 to 1, y downwards
  Vec2 size;          // in pixels of the design
  struct Border {
    float left = 0, bottom = 0, right = 0, top = 0;
  } border;           // the parts that keep their size when the picture is sliced
};
// Keep it for as long as it is shown: its place in the graphics memory is given to others when the last owner lets go.
using PicturePtr = std::shared_ptr<const Picture>;

class Atlas {
public:
  virtual ~Atlas() = default;
  virtual const std::string& name() const = 0;
  // Null when it holds no picture of that name.
  virtual PicturePtr find(std::string_view picture) const = 0;
  // The names that begin with the prefix, sorted.
  virtual std::vector<std::string> names(std::string_view prefix = "") const = 0;
};
using AtlasPtr = std::shared_ptr<const Atlas>;
