// A fixed camera above a table, for widgets that draw things in space as flat quads.
//
// The table is the plane of x and y, and z points up from it. The camera looks at the origin, where a length is as many
// pixels as it is on the table; what comes nearer grows.
#pragma once

#include <array>

#include "engine/drawing/mesh.h"

struct Projection {
  using Corners = std::array<Vec3, 4>;  // lower left, lower right, upper right, upper left, seen from the front

  float tilt = 0;         // degrees by which it has moved from straight above towards the player
  float distance = 1000;  // from the origin

  Vec2 project(Vec3 point) const;
  // How far a point lies along the line of sight: what is far has to be drawn first.
  float depthOf(Vec3 point) const;
  bool seesFront(const Corners& corners) const;
  // A part of a picture (0 to 1, y upwards) on a quad in space. Its inside is stretched evenly, so a quad that reaches
  // far into the depth has to be cut into several.
  Mesh::Quad quad(const Corners& corners, const Picture& picture, Colour colour, Rect part = {0, 0, 1, 1}) const;
};
