// The shape of a widget: quads in its node's own pixels. It is kept until the widget says that it changed; moving,
// turning, fading and clipping need no new one.
#pragma once

#include "engine/drawing/picture.h"

#include <array>

class Mesh {
public:
  struct Vertex {
    Vec2 at;
    Vec2 part;      // in the texture, from 0 to 1, y downwards
    Colour colour;  // plain, not premultiplied
  };
  struct Quad {
    std::array<Vertex, 4> corners;  // lower left, lower right, upper right, upper left
    TexturePtr texture;             // none: plain colour
    bool glow = false;              // adds its light to what lies below
  };

  void add(Quad quad) { quads_.push_back(std::move(quad)); }
  // The picture, or the given part of it (0 to 1, y upwards), fills `place`.
  void add(const Picture& picture, Rect place, Colour colour, Rect part = {0, 0, 1, 1}, bool glow = false);
  void addPlain(Rect place, Colour colour);
  void clear() { quads_.clear(); }
  const std::vector<Quad>& quads() const { return quads_; }

private:
  std::vector<Quad> quads_;
};
