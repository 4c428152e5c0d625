/*
 * Turns quads into points with premultiplied byte colours and keeps them in one list, next to a
 * list of runs that counts how many points in a row share a texture. The picture and plain
 * variants build a quad and pass it on, and all of them end in `append`. A run holds only a count,
 * so its first point is found by adding up the runs before it; both lists must therefore grow and
 * be cleared together.
 */
#include "engine/drawing/mesh.h"

#include "engine/drawing/clip.h"

namespace {

// Rounds to the nearest: 0.5 becomes 127.5 + 0.5 = 128.
std::uint8_t byte(float share) { return static_cast<std::uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f); }

std::array<Mesh::Point, 4> pointsOf(const Mesh::Quad& quad) {
  std::array<Mesh::Point, 4> points;
  for (std::size_t i = 0; i < 4; ++i) {
    const auto& [at, part, colour] = quad.corners[i];
    const auto [r, g, b, a] = colour;
    // In premultiplied blending alpha 0 takes nothing away from what lies below, so a glowing quad
    // only adds its colour.
    points[i] = {at, {byte(r * a), byte(g * a), byte(b * a), quad.glow ? std::uint8_t(0) : byte(a)}, part};
  }
  return points;
}

}  // namespace

void Mesh::append(std::span<const Point> quads, const TexturePtr& texture) {
  if (runs_.empty() || runs_.back().texture != texture) runs_.push_back({texture, 0});
  runs_.back().points += quads.size();
  points_.insert(points_.end(), quads.begin(), quads.end());
}

void Mesh::add(const Quad& quad) { append(pointsOf(quad), quad.texture); }

void Mesh::add(const Quad& quad, std::span<const ClipEdge> within) {
  std::vector<Point> left;
  cutQuad(pointsOf(quad), within, left);
  // Where the texture ends, a cut may lie a hair beyond it, and then nothing of the mesh would be drawn.
  for (Point& point : left) point.part = {std::clamp(point.part.x, 0.0f, 1.0f), std::clamp(point.part.y, 0.0f, 1.0f)};
  append(left, quad.texture);
}

void Mesh::add(const Picture& picture, Rect place, Colour colour, Rect part, bool glow) {
  const Rect& in = picture.part;
  // `part` counts y upwards but the texture downwards, hence the 1 - y: the part {0, 0, 1, 0.5}
  // takes the lower half of the picture.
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
