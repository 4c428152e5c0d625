/*
 * Draws the picture as a grid of small cells whose corners are shifted and tinted one by one.
 * `step` only moves the time on; `build` derives drift, ripple and fading from it, so nothing else
 * is kept between frames. The grid covers the node's bounds and is cut anew each time.
 */
#include "fishing/fish/rippling_sprite.h"

#include <algorithm>

#include "engine/engine.h"
#include "engine/time/clock.h"

void RipplingSprite::describe(ClassTable<RipplingSprite>& table) {
  table.base<Sprite>()
      .field("tile", &RipplingSprite::tile_)
      .field("drift", &RipplingSprite::drift_)
      .field("ripple", &RipplingSprite::ripple_)
      .field("time", &RipplingSprite::time_);
}

void RipplingSprite::step() {
  time_ += engine().clock().frameTime();
  changed();
}

Mesh::Vertex RipplingSprite::corner(Vec2 place) const {
  // A wave depends on place and time alone, so neighbouring cells bend a common corner alike and
  // no gap opens.
  const auto wave = [&](double perX, double perY, double perSecond) {
    return static_cast<float>(std::sin(place.x * perX + place.y * perY + time_ * perSecond));
  };
  const Rect bounds = node().bounds();
  const Vec2 fromMiddle = place - bounds.centre();
  const float outside = std::hypot(fromMiddle.x / bounds.width, fromMiddle.y / bounds.height);
  Colour tint = colour();
  // The patches swing between 0.2 and 1. The second factor fades the rim: full near the middle,
  // 0.4 at the middle of a side, about 0.05 in a corner.
  tint.a *= (0.6f + 0.4f * wave(0.005, 0.007, 0.5)) * std::clamp(1.25f - 1.7f * outside, 0.0f, 1.0f);
  return {place + Vec2{wave(0.006, 0.021, 1.1), wave(0.019, -0.008, 0.9)} * ripple_, {}, tint};
}

void RipplingSprite::build(Mesh& mesh) {
  constexpr int cuts = 5;  // of a tile, each way
  const Picture* net = shownPicture();
  if (!net) return;
  const Rect bounds = node().bounds();
  const float cell = std::max(tile_, 100.0f) / cuts;
  // The pattern repeats after one tile, so only the rest counts: with tiles of 320, a drift of 400
  // pixels is drawn as 80.
  const Vec2 moved{static_cast<float>(std::fmod(drift_.x * time_, cell * cuts)),
                   static_cast<float>(std::fmod(drift_.y * time_, cell * cuts))};
  // Rounded down, not towards zero, or the cells on both sides of 0 would get the same number.
  const auto cellAt = [&](float distance) { return static_cast<int>(std::floor(distance / cell)); };
  // Stays within 0 to 0.8 for negative numbers too: cell -1 is the last fifth of a tile and gives
  // 0.8.
  const auto share = [](int index) { return static_cast<float>((index % cuts + cuts) % cuts) / cuts; };
  const int first = cellAt(bounds.x - moved.x), last = cellAt(bounds.right() - moved.x);
  // Cells that touch share their corners.
  const auto cornersOf = [&](int row) {
    std::vector<Mesh::Vertex> corners;
    for (int column = first; column <= last + 1; ++column) {
      corners.push_back(corner(moved + Vec2{static_cast<float>(column), static_cast<float>(row)} * cell));
    }
    return corners;
  };
  int row = cellAt(bounds.y - moved.y);
  auto below = cornersOf(row);
  for (; row <= cellAt(bounds.top() - moved.y); ++row) {
    const auto above = cornersOf(row + 1);
    for (int column = first; column <= last; ++column) {
      const auto at = [&](int right, int up) {
        Mesh::Vertex made = (up == 1 ? above : below)[static_cast<std::size_t>(column - first + right)];
        // A fifth is added to the left edge rather than asking for the next cell's share: the last
        // cell must end at 1, where its neighbour begins at 0.
        made.part = {net->part.x + net->part.width * (share(column) + static_cast<float>(right) / cuts),
                     net->part.y + net->part.height * (1 - share(row) - static_cast<float>(up) / cuts)};
        return made;
      };
      mesh.add({{at(0, 0), at(1, 0), at(1, 1), at(0, 1)}, net->texture, glows()});
    }
    below = above;
  }
}
