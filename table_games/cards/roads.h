// The road maps of a shoe: history to columns, columns to derived roads and ask roads, columns to the cells of a grid.
#pragma once

#include "table_games/cards/card_record.h"

namespace Roads {

inline constexpr int maxLine = 108;  // a road ends with the first mark of this column
inline constexpr int rows = 6;
inline constexpr int noMark = -1;
// How many columns of the big road a derived road looks back.
enum Offset : int { Eye = 1, Small, Cockroach };

// A mark is a result: its `winner` is the colour, and on the big road it has its pairs.
using Column = std::vector<CardResult>;  // a streak of one colour, never empty
using Road = std::vector<Column>;

// Ties are left out.
Road bigRoad(const CardHistory& history);
// The banker's colour where the big road repeats itself, else the player's.
Road derivedRoad(const Road& big, int offset);
// The colour that the derived road gets if that side wins next, or `noMark`.
int askRoad(const Road& big, int offset, int side);

struct Cell {
  int column = 0, row = 0;
  CardResult mark;
};
// A streak runs down, and steps right at the bottom or above a cell that is taken. In the order of the marks.
std::vector<Cell> cellsOf(const Road& road);

}  // namespace Roads
