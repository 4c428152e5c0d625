#include "engine/drawing/projection.h"

#include <algorithm>

namespace {

// As the camera has it: x to the right, y up, z towards itself.
Vec3 seenFrom(float tilt, Vec3 point) { return Rotation::about({1, 0, 0}, -tilt).turn(point); }

}  // namespace

float Projection::depthOf(Vec3 point) const { return distance - seenFrom(tilt, point).z; }

Vec2 Projection::project(Vec3 point) const {
  constexpr float nearest = 1;  // what lies behind the camera is held in front of it
  const Vec3 seen = seenFrom(tilt, point);
  return seen.flat() * (distance / std::max(distance - seen.z, nearest));
}

bool Projection::seesFront(const Corners& corners) const {
  const Vec2 rising = project(corners[2]) - project(corners[0]), falling = project(corners[3]) - project(corners[1]);
  return rising.x * falling.y > rising.y * falling.x;
}

Mesh::Quad Projection::quad(const Corners& corners, const Picture& picture, Colour colour, Rect part) const {
  const Rect& in = picture.part;
  const auto vertex = [&](Vec3 corner, float across, float up) {
    return Mesh::Vertex{project(corner), {in.x + in.width * across, in.y + in.height * (1 - up)}, colour};
  };
  return {{vertex(corners[0], part.x, part.y), vertex(corners[1], part.right(), part.y),
           vertex(corners[2], part.right(), part.top()), vertex(corners[3], part.x, part.top())},
          picture.texture};
}
