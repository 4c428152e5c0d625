// Deals the bonus of a jackpot out over the picks, in percentage points. The first picks are small, and the tenth takes
// whatever is left.
#pragma once

#include "engine/layouts/field.h"

#include <vector>

class Random;

class JpPoints {
public:
  // A pick is worth an entry of one of the first three, and one of the last.
  struct Tables {
    std::vector<int> pick_base_min;  // for the first three picks
    std::vector<int> pick_base;
    std::vector<int> pick_base100;  // for a bonus as large as the pot
    std::vector<int> pick_rand;
    static void describe(RecordTable<Tables>& table);
  };

  JpPoints() = default;
  JpPoints(Tables tables, int percent) : tables_(std::move(tables)), percent_(percent), percent_left_(percent) {}

  bool isUsedUp() const { return percent_left_ < 1; }
  int pick(Random& random);
  // What a cell might hold now; nothing is used up by it.
  int GetRandPercent(Random& random) const;

private:
  Tables tables_;
  int percent_ = 0, percent_left_ = 0, pick_idx_ = 0;
};
