// The runs of a spin, as its reply tells them. Cells are numbered row by row from the top left.
#pragma once

#include "slot/kit/reply/spin_data.h"

#include <array>
#include <bitset>

namespace ebwl {

inline constexpr int side = 3, cells = side * side, symbolKinds = 11;
inline constexpr int mostItems = 16;  // of the pay table: a mark names its item by one hexadecimal digit

using Cells = std::bitset<cells>;
using Items = std::bitset<mostItems>;
using Marks = std::array<int, mostItems>;  // by pay item; 0 for none

// "a32f": pairs of an item and its value. They are set over the marks that stand; what is no such pair is passed over.
Marks withMarks(Marks marks, std::string_view pairs);

struct Run {
  std::vector<int> reels;
  Cells showPos;    // that win
  Items payOutObj;  // that pay
  double mainWin = 0;
  bool haveHandsel = false;  // it sets marks
  Items addHaveChange;       // those that it gives a value
  Marks addPosAry{};         // as they stand after it
};

struct Spin {
  Marks plus{};  // the mark with which it starts
  std::vector<Run> runs;
};

// Nothing if there is no run, or a plate is unknown. A prize of an unknown line or item is paid, but not shown.
std::optional<Spin> readSpin(const JSON& spinResult, const std::vector<std::vector<int>>& routes, double lineBet);

// When these cells are emptied: for each cell the one whose tile it gets, or -1 for a new tile from above.
std::array<int, cells> sourcesAfter(Cells emptied);

}  // namespace ebwl
