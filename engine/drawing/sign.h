// A sign or a short text in a picture.
//
// Without a font size it is as large as its box allows. With one it keeps that size, and all pictures of one size share
// their baseline, as the digits of one set must.
#pragma once

#include "engine/drawing/recipe_values.h"

#include <memory>

struct _cairo;
struct _PangoLayout;

class Sign {
public:
  Sign(_cairo* pen, const Layer& layer, Vec2 size);

  // Writes it around the pen's origin, in the pen's colour; emoji keep their own.
  void write(_cairo* pen) const;
  // The same with a line of that width around it.
  void writeWide(_cairo* pen, float width) const;

private:
  void moveTo(_cairo* pen) const;

  std::shared_ptr<_PangoLayout> layout_;
  double scale_ = 1, x_ = 0, y_ = 0;
};
