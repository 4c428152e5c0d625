#include "engine/drawing/mesh.h"

namespace {

std::uint8_t byte(float share) { return static_cast<std::uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f); }

}  // namespace

void Mesh::add(const Quad& quad) {
  if (runs_.empty() || runs_.back().texture != quad.texture) runs_.push_back({quad.texture, 0});
  runs_.back().points += 4;
  for (const Vertex& corner : quad.corners) {
    const auto [r, g, b, a] = corner.colour;
    const std::uint8_t cover = quad.glow ? 0 : byte(a);
    points_.push_back({corner.at, {byte(r * a), byte(g * a), byte(b * a), cover}, corner.part});
  }
}

void Mesh::add(const Picture& picture, Rect place, Colour colour, Rect part, bool glow) {
  const Rect& in = picture.part;
  const float left = in.x + in.width * part.x, right = in.x + in.width * part.right();
  const float bottom = in.y + in.height * (1 - part.y), top = in.y + in.height * (1 - part.top());
  add({{{{{place.x, place.y}, {left, bottom}, colour},
         {{place.right(), place.y}, {right, bottom}, colour},
         {{place.right(), place.top()}, {right, top}, colour},
         {{place.x, place.top()}, {left, top}, colour}}},
       picture.texture,
       glow});
}

void Mesh::addPlain(Rect place, Colour colour) {
  add({{{{{place.x, place.y}, {}, colour},
         {{place.right(), place.y}, {}, colour},
         {{place.right(), place.top()}, {}, colour},
         {{place.x, place.top()}, {}, colour}}},
       nullptr});
}

void Mesh::clear() {
  points_.clear();
  runs_.clear();
}
