// How much of each pixel a shape covers, and what shadows and glows make of it.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

struct _cairo_surface;

class Coverage {
public:
  Coverage(int width, int height);

  _cairo_surface* surface() const { return surface_.get(); }

  // Spreads the edges by that many pixels, to both sides.
  Coverage blurred(int reach) const;
  // All that lies beyond the edge, spread inwards as far, and moved by an offset: light from the side, or a dent.
  Coverage outside(int reach, int dx, int dy) const;
  Coverage strengthened(float factor) const;

private:
  std::uint8_t* row(int y) const;
  template <class Change> Coverage changed(Change change) const;
  int width_, height_;
  std::shared_ptr<_cairo_surface> surface_;
};
