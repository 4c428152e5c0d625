/*
 * Draws the worth of each pick from the tables, held to what is left, so that the picks add up to
 * the bonus.
 */
#include "slot/jackpots/jp_points.h"

#include "engine/time/random.h"

#include <algorithm>

namespace {

constexpr int smallPicks = 3, lastPick = 9, wholePot = 100;

int anyOf(const std::vector<int>& table, Random& random) {
  return table.empty() ? 0 : table[random.whole(0, static_cast<int>(table.size()))];
}

}  // namespace

void JpPoints::Tables::describe(RecordTable<Tables>& table) {
  table.member("pick_base_min", &Tables::pick_base_min)
      .member("pick_base", &Tables::pick_base)
      .member("pick_base100", &Tables::pick_base100)
      .member("pick_rand", &Tables::pick_rand);
}

int JpPoints::pick(Random& random) {
  // With 12 points left, a draw of 20 becomes 12; at index 9 nothing is drawn.
  const int points = pick_idx_ == lastPick ? percent_left_ : std::min(GetRandPercent(random), percent_left_);
  percent_left_ -= points;
  ++pick_idx_;
  return points;
}

int JpPoints::GetRandPercent(Random& random) const {
  const std::vector<int>& later = percent_ >= wholePot ? tables_.pick_base100 : tables_.pick_base;
  const int base = anyOf(pick_idx_ < smallPicks ? tables_.pick_base_min : later, random);
  // At least 1, even with empty tables, so that each pick brings the end nearer.
  return std::max(base + anyOf(tables_.pick_rand, random), 1);
}
