/*
 * Derives a ring's geometry and the light's targets from nothing but the list of ids. Counting the
 * exits passed so far gives both the side of a cell and the heading of the way there, so the order
 * of the list matters.
 */
#include "slot/kit/ring/ring_cells.h"

#include "engine/time/random.h"
#include "slot/kit/ring/ring_reply.h"

#include <algorithm>
#include <cmath>
#include <numbers>

bool RingCells::isCorner(int cell) const { return ids_[cell] == bonusExitIDX; }

int RingCells::cornersUpTo(int cell) const {
  return static_cast<int>(std::count(ids_.begin(), ids_.begin() + cell + 1, bonusExitIDX));
}

bool RingCells::shareSide(int one, int other) const {
  return !isCorner(one) && !isCorner(other) && cornersUpTo(one) == cornersUpTo(other);
}

// The way round turns right at each corner, and the opposite cell lies half a lap ahead.
Vec2 RingCells::placeOf(int cell) const {
  const auto wayTo = [this](int last) {
    const Vec2 headings[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
    Vec2 way;
    for (int passed = 0; passed < last; ++passed) way = way + headings[cornersUpTo(passed) % std::size(headings)];
    return way;
  };
  // With 12 cells and corners at 0, 3, 6 and 9, cell 6 lies at (3, -3) from cell 0. Half of that
  // is the middle, which puts cell 0 at (-1.5, 1.5).
  return wayTo(cell) - wayTo(size() / 2) * 0.5f;
}

Vec2 RingCells::placeOnTrack(int cell, Vec2 track) const {
  const float radius = track.y / 2, straight = track.x - track.y, bend = std::numbers::pi_v<float> * radius;
  const float halfLap = straight + bend;
  // From the left end of the upper straight. The second half of the lap is the first, turned about the middle.
  const float lapsFromTop = static_cast<float>(cell) / size() - 0.125f;
  // The added lap keeps fmod's argument positive, as cell 0 starts an eighth of a lap before the
  // top.
  const float way = std::fmod(straight / 2 + (lapsFromTop + 1) * 2 * halfLap, 2 * halfLap);
  const float inHalf = std::fmod(way, halfLap), angle = std::max(inHalf - straight, 0.0f) / radius;
  const Vec2 place{std::min(inHalf, straight) - straight / 2 + radius * std::sin(angle), radius * std::cos(angle)};
  return way < halfLap ? place : place * -1.0f;
}

std::optional<int> RingCells::cellOf(int id, int draw) const {
  std::vector<int> cells;
  for (int cell = 0; cell < size(); ++cell) {
    if (ids_[cell] == id) cells.push_back(cell);
  }
  if (cells.empty()) return std::nullopt;
  const int count = static_cast<int>(cells.size());
  // Two cells get two draws each. Of three, the last gets draws 2 and 3; beyond four, the later
  // cells are never taken.
  return cells[count == 2 ? draw / 2 : std::min(draw, count - 1)];
}

int RingCells::drawTarget(int id, int lastTarget, Random& random) const {
  if (!cellOf(id, 0)) return lastTarget;
  std::vector<int> elsewhere;
  for (int draw = 0; draw < draws; ++draw) {
    // A cell is listed once for each draw that leads to it, which keeps those weights.
    if (const int cell = *cellOf(id, draw); !shareSide(cell, lastTarget)) elsewhere.push_back(cell);
  }
  if (elsewhere.empty()) return *cellOf(id, random.whole(0, draws));
  return elsewhere[random.whole(0, static_cast<int>(elsewhere.size()))];
}
