/*
 * Groups results into streaks, derives further roads by comparing the lengths of those streaks,
 * and lays any road out on a grid of six rows. The derived roads and the ask roads use the same
 * rule for a mark, so a forecast agrees with what is drawn later.
 */
#include "table_games/cards/roads.h"

#include <set>

namespace Roads {
namespace {

void append(Road& road, const CardResult& mark) {
  if (std::ssize(road) >= maxLine) return;
  if (road.empty() || road.back().front().winner != mark.winner) road.emplace_back();
  road.back().push_back(mark);
}

// The derived mark for a cell of the big road, which need not be there yet.
int markAt(const Road& big, int offset, int column, int row) {
  const auto length = [&](int of) { return std::ssize(big[static_cast<std::size_t>(of)]); };
  // Too early to compare: for Eye the first mark comes from row 1 of column 1, or else from row 0
  // of column 2.
  if (column < offset + (row == 0 ? 1 : 0)) return noMark;
  // A new streak compares the two lengths before it. Further down, a compared streak of 3 gives
  // the banker's colour at rows 1 and 2, the player's at 3, and the banker's again from 4.
  const bool repeats = row == 0 ? length(column - 1) == length(column - 1 - offset) : length(column - offset) != row;
  return repeats ? CardAreas::Banker : CardAreas::Player;
}

}  // namespace

Road bigRoad(const CardHistory& history) {
  Road road;
  for (const CardResult& result : history) {
    if (result.winner == CardAreas::Banker || result.winner == CardAreas::Player) append(road, result);
  }
  return road;
}

Road derivedRoad(const Road& big, int offset) {
  Road road;
  for (int column = 0; const Column& streak : big) {
    for (int row = 0; row < std::ssize(streak); ++row) {
      if (const int mark = markAt(big, offset, column, row); mark != noMark) append(road, {.winner = mark});
    }
    ++column;
  }
  return road;
}

int askRoad(const Road& big, int offset, int side) {
  if (big.empty()) return noMark;
  const int last = static_cast<int>(big.size()) - 1;
  // The other side would open a new column. It is not in the road yet, but the rule reads only
  // columns before it.
  if (big.back().front().winner != side) return markAt(big, offset, last + 1, 0);
  return markAt(big, offset, last, static_cast<int>(big.back().size()));
}

std::vector<Cell> cellsOf(const Road& road) {
  std::vector<Cell> cells;
  std::set<std::pair<int, int>> taken;
  int start = 0;
  for (const Column& streak : road) {
    int column = start++, row = -1;
    for (const CardResult& mark : streak) {
      // A free streak of 8 fills rows 0 to 5, then takes two more cells to the right in row 5.
      const bool isBlocked = row >= 0 && (row + 1 == rows || taken.contains({column, row + 1}));
      if (isBlocked) ++column;
      else ++row;
      if (isBlocked && row == 0) ++start;  // a tail in the top row pushes all later streaks on
      taken.emplace(column, row);
      cells.push_back({column, row, mark});
    }
  }
  return cells;
}

}  // namespace Roads
