// Points, colours and placements. Lengths are pixels of the 1280 x 720 design, the origin is its centre, y points up.
#pragma once

#include <cmath>

struct Vec2 {
  float x = 0, y = 0;
  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator*(Vec2 a, float by) { return {a.x * by, a.y * by}; }
  friend bool operator==(Vec2, Vec2) = default;
};

struct Vec3 {
  float x = 0, y = 0, z = 0;
  constexpr Vec3() = default;
  constexpr Vec3(float x_, float y_, float z_ = 0) : x(x_), y(y_), z(z_) {}
  constexpr Vec3(Vec2 flat) : x(flat.x), y(flat.y) {}
  Vec2 flat() const { return {x, y}; }
  float length() const { return std::sqrt(x * x + y * y + z * z); }
  friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vec3 operator*(Vec3 a, float by) { return {a.x * by, a.y * by, a.z * by}; }
  friend bool operator==(Vec3, Vec3) = default;
};

struct Colour {
  float r = 1, g = 1, b = 1, a = 1;
  friend Colour operator*(Colour one, Colour two) {
    return {one.r * two.r, one.g * two.g, one.b * two.b, one.a * two.a};
  }
  friend bool operator==(Colour, Colour) = default;
};

// Left, bottom, width and height.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;
  float right() const { return x + width; }
  float top() const { return y + height; }
  Vec2 centre() const { return {x + width / 2, y + height / 2}; }
  bool contains(Vec2 point) const { return point.x >= x && point.x <= right() && point.y >= y && point.y <= top(); }
  static Rect around(Vec2 centre, Vec2 size) {
    return {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y};
  }
  friend bool operator==(Rect, Rect) = default;
};

template <class T> T mix(T from, T to, float share) { return from + (to - from) * share; }
inline Colour mix(Colour from, Colour to, float share) {
  return {std::lerp(from.r, to.r, share), std::lerp(from.g, to.g, share), std::lerp(from.b, to.b, share),
          std::lerp(from.a, to.a, share)};
}

// A turn in space. Angles are degrees about x, y and z, always put together in the order z, x, y.
struct Rotation {
  float x = 0, y = 0, z = 0, w = 1;

  static Rotation fromAngles(Vec3 degrees);
  static Rotation about(Vec3 axis, float degrees);
  Vec3 angles() const;  // each from 0 up to 360
  Vec3 turn(Vec3 direction) const;
  Rotation inverse() const { return {-x, -y, -z, w}; }
  friend Rotation operator*(Rotation first, Rotation second);  // turns by `second`, then by `first`
  friend bool operator==(Rotation, Rotation) = default;
};

// Moves, turns and scales points: three columns for the axes and one for the origin.
struct Placement {
  Vec3 right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1}, origin{};

  static Placement of(Vec3 position, Rotation rotation, Vec3 scale);
  Vec3 point(Vec3 local) const { return direction(local) + origin; }
  Vec3 direction(Vec3 local) const { return right * local.x + up * local.y + forward * local.z; }
  Placement inverse() const;  // a scale of 0 gives 0 back
  bool isFlat() const { return right.x * up.y == right.y * up.x; }  // nothing of it is left in the plane
  friend Placement operator*(const Placement& outer, const Placement& inner);
};

// The bounds of a rectangle once it is placed elsewhere.
Rect boundsOf(const Rect& rect, const Placement& placement);
