// The prizes of a plate, gathered by the symbol that wins.
#pragma once

#include "slot/kit/reply/spin_data.h"

// Its lists of cells hold a symbol for each cell of the group, and -1 for all others.
struct Mydict {
  int winItem = -1;          // -1 for the whole plate
  std::vector<int> prizes;   // with each wild as the symbol that it stands for
  std::vector<int> wildpos;  // those wilds alone
  std::vector<int> line;     // the lines to draw, in the order of the reply
  double line_win = 0;

  bool haveWild() const;
};

// In the order in which each symbol first wins; together they have the whole win of the plate. A whole plate is a group
// of its own, the last. Only one with an id below 7 joins a single other group, which then draws no lines.
std::vector<Mydict> groupPrizes(const SlotData& plate, int wild);
