/*
 * Turns each line into a strip of four-cornered pieces, one between each two neighbouring points.
 * `add` and `clear` change the list, `step` ages the lines until they are grown, and `build` makes
 * the mesh from their ages.
 */
#include "slot/kit/show/pay_lines.h"

#include "engine/engine.h"
#include "engine/time/clock.h"

namespace {

Vec2 normalOf(Vec2 from, Vec2 to) {
  const Vec2 way = to - from;
  // The lower bound keeps two equal points from dividing by zero.
  return Vec2{-way.y, way.x} * (1 / std::max(std::hypot(way.x, way.y), 0.001f));
}

// From a point of the line to its edge, for a width of 2. At a bend both pieces share it, so they meet without a gap.
Vec2 sideAt(const std::vector<Vec2>& points, std::size_t place) {
  const std::size_t last = points.size() - 1;
  const Vec2 before = place > 0 ? normalOf(points[place - 1], points[place]) : normalOf(points[0], points[1]);
  const Vec2 after = place < last ? normalOf(points[place], points[place + 1]) : before;
  // On a straight stretch this is the normal itself, 2n / 2. At a right angle its length is about
  // 1.41, which reaches the corner. The bound of 0.3 keeps sharp turns from growing long spikes.
  return (before + after) * (1 / std::max(1 + before.x * after.x + before.y * after.y, 0.3f));
}

}  // namespace

void PayLines::describe(ClassTable<PayLines>& table) {
  table.base<Widget>()
      .field("picture", &PayLines::picture_)
      .field("beam", &PayLines::width_)
      .field("growSeconds", &PayLines::growSeconds_);
}

void PayLines::add(std::vector<Vec2> points, Colour colour) {
  // A single point makes no piece, and `sideAt` reads the second one unasked.
  if (points.size() >= 2) lines_.push_back({std::move(points), colour});
  changed();
}

void PayLines::clear() {
  lines_.clear();
  changed();
}

void PayLines::step() {
  for (Line& line : lines_) {
    if (line.age >= growSeconds_) continue;
    line.age += engine().clock().frameTime();
    changed();
  }
}

void PayLines::build(Mesh& mesh) {
  if (!picture_) return;
  for (const Line& line : lines_) {
    addBeam(mesh, line, width_, line.colour);
    // A core a third as wide, added after the beam in its own colour.
    addBeam(mesh, line, width_ / 3, mix(line.colour, Colour(), 0.8f));
  }
}

void PayLines::addBeam(Mesh& mesh, const Line& line, float width, Colour colour) const {
  const std::vector<Vec2>& points = line.points;
  const Rect& part = picture_->part;
  const Vec2 lower{part.centre().x, part.top()}, upper{part.centre().x, part.y};
  // Counted in pieces: with seven points, half the time gives 3 of 6. A value of 3.5 draws three
  // whole pieces and half of the fourth.
  const double grown = (line.age < growSeconds_ ? line.age / growSeconds_ : 1) * (points.size() - 1);
  for (std::size_t piece = 0; piece < grown; ++piece) {
    const auto share = static_cast<float>(std::min(grown - piece, 1.0));
    const Vec2 from = points[piece], to = mix(from, points[piece + 1], share);
    const Vec2 fromSide = sideAt(points, piece) * (width / 2);
    // The edge is cut at the same share as the middle, so a growing piece keeps its final slant.
    const Vec2 toSide = mix(fromSide, sideAt(points, piece + 1) * (width / 2), share);
    mesh.add({.corners = {{{from - fromSide, lower, colour},
                           {to - toSide, lower, colour},
                           {to + toSide, upper, colour},
                           {from + fromSide, upper, colour}}},
              .texture = picture_->texture});
  }
}
