// The cells of a ring, as they follow from the list of their ids. Exits are the corners, and the runs between them the
// sides. Cell 0 is the top left corner; from there they go round clockwise.
#pragma once

#include "engine/base/geometry.h"

#include <optional>
#include <vector>

class Random;

class RingCells {
public:
  static constexpr int draws = 4;

  explicit RingCells(std::vector<int> ids = {}) : ids_(std::move(ids)) {}

  int size() const { return static_cast<int>(ids_.size()); }
  int idOf(int cell) const { return ids_[cell]; }
  // In cells, from the middle of the ring.
  Vec2 placeOf(int cell) const;
  // At equal distances on a track of that size with round ends; the middle of the first side lies at its top.
  Vec2 placeOnTrack(int cell, Vec2 track) const;

  // The cell of that id which a draw from 0 to 3 takes; none for an id that the ring lacks.
  std::optional<int> cellOf(int id, int draw) const;
  // Where the light is to rest: not on the side of the last target, if the id has a cell elsewhere. An unknown id keeps
  // the last target.
  int drawTarget(int id, int lastTarget, Random& random) const;

private:
  bool isCorner(int cell) const;
  int cornersUpTo(int cell) const;
  bool shareSide(int one, int other) const;

  std::vector<int> ids_;
};
