// One font file, as the typesetter found it: draws its glyphs as pictures.
#pragma once

#include "engine/base/geometry.h"
#include "engine/drawing/picture.h"

#include <cstdint>

struct _PangoFont;

class Face {
public:
  explicit Face(_PangoFont* font);
  ~Face();
  Face(const Face&) = delete;
  Face& operator=(const Face&) = delete;

  // Emoji bring their own colours and have no outline.
  bool isColoured() const { return coloured_; }

  struct Drawing {
    Image image;         // white where the glyph is
    Vec2 upperLeft;      // in whole pixels from the glyph's origin, y upwards
  };
  // `pixels` is the size of the letters and `shift` the part of a pixel that the glyph stands to the right. An outline
  // wider than 0 is drawn together with what it surrounds.
  Drawing draw(std::uint32_t glyph, float pixels, float shift, float outline) const;

private:
  _PangoFont* font_;
  bool coloured_;
};
