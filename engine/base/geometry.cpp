/*
 * Does the arithmetic of turns and placements in space. Rotation is a quaternion made from degrees
 * and read back into them; Placement::of() joins turn, scale and position into three axes and an
 * origin. In products of either type the right-hand side acts first. Turns about z alone take
 * shorter ways with the same result.
 */
#include "engine/base/geometry.h"

#include <algorithm>
#include <numbers>

namespace {

constexpr float degree = std::numbers::pi_v<float> / 180;

// Gives degrees from 0 up to but not including 360: a quarter turn backwards comes out as 270.
float wrapped(float radians) {
  const float degrees = std::fmod(radians / degree, 360.0f);
  const float positive = degrees < 0 ? degrees + 360 : degrees;
  // A tiny negative angle plus 360 can round to 360 itself, which has to become 0. Adding 0.0f
  // turns a negative zero into a plain one.
  return positive >= 360 ? 0 : positive + 0.0f;
}

float dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
Vec3 cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

}  // namespace

Rotation Rotation::about(Vec3 axis, float degrees) {
  const float half = degrees * degree / 2;
  const float length = axis.length();
  // An axis without length has no direction and would divide by zero below. Any other length will
  // do, as it is divided out.
  if (length == 0) return {};
  const Vec3 part = axis * (std::sin(half) / length);
  return {part.x, part.y, part.z, std::cos(half)};
}

Rotation Rotation::fromAngles(Vec3 degrees) {
  if (degrees.x == 0 && degrees.y == 0) {
    const float half = degrees.z * degree / 2;
    return {0, 0, std::sin(half), std::cos(half)};
  }
  // A vector is turned about z first, then x, then y. angles() takes turns apart in this same
  // order, so the two must change together.
  return about({0, 1, 0}, degrees.y) * about({1, 0, 0}, degrees.x) * about({0, 0, 1}, degrees.z);
}

Vec3 Rotation::angles() const {
  // Rounding can push the sine slightly beyond 1, where asin would give NaN.
  const float sine = std::clamp(2 * (w * x - y * z), -1.0f, 1.0f);
  // Looking straight up or down, y and z turn about the same axis: all of it is given to y.
  if (std::abs(sine) > 0.99999f) return {wrapped(std::asin(sine)), wrapped(2 * std::atan2(y, w)), 0};
  return {wrapped(std::asin(sine)), wrapped(std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y))),
          wrapped(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)))};
}

// Holds for quaternions of length 1 only; it saves the two full products of the usual form.
Vec3 Rotation::turn(Vec3 v) const {
  const Vec3 axis{x, y, z};
  const Vec3 twice = cross(axis, v) * 2;
  return v + twice * w + cross(axis, twice);
}

Rotation operator*(Rotation a, Rotation b) {
  return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x,
          a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Placement Placement::of(Vec3 position, Rotation turn, Vec3 scale) {
  if (turn.x == 0 && turn.y == 0) {
    // z and w are the sine and cosine of half the angle, from which these formulas give the whole
    // one. At 90 degrees both are about 0.707, so cosine is 0 and sine is 1.
    const float cosine = 1 - 2 * turn.z * turn.z, sine = 2 * turn.z * turn.w;
    return {{cosine * scale.x, sine * scale.x}, {-sine * scale.y, cosine * scale.y}, {0, 0, scale.z}, position};
  }
  return {turn.turn({scale.x, 0, 0}), turn.turn({0, scale.y, 0}), turn.turn({0, 0, scale.z}), position};
}

Placement Placement::inverse() const {
  const Vec3 a = cross(up, forward), b = cross(forward, right), c = cross(right, up);
  const float volume = dot(right, a);
  // A scale of 0 on one axis flattens the volume to 0 and can't be undone. All axes then become
  // zero instead of infinite.
  const float by = volume == 0 ? 0 : 1 / volume;
  Placement result{{a.x * by, b.x * by, c.x * by}, {a.y * by, b.y * by, c.y * by}, {a.z * by, b.z * by, c.z * by}, {}};
  // The axes must be in place before this, because direction() uses them to carry the old origin
  // back.
  result.origin = result.direction(origin) * -1;
  return result;
}

Placement operator*(const Placement& outer, const Placement& inner) {
  return {outer.direction(inner.right), outer.direction(inner.up), outer.direction(inner.forward),
          outer.point(inner.origin)};
}

Rect boundsOf(const Rect& rect, const Placement& placement) {
  // The limits start inside out, so the first corner sets them all. All four corners count, as a
  // turn can make any of them outermost: a unit square turned by 45 degrees gets bounds about 1.41
  // wide.
  Vec2 low{INFINITY, INFINITY}, high{-INFINITY, -INFINITY};
  for (const float x : {rect.x, rect.right()}) {
    for (const float y : {rect.y, rect.top()}) {
      const Vec3 at = placement.point({x, y});
      low = {std::min(low.x, at.x), std::min(low.y, at.y)};
      high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}
