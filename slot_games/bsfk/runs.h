// The runs of a spin, as its reply tells them. Cells are numbered row by row from the top left.
#pragma once

#include "slot/kit/reply/prize_reply.h"

namespace bsfk {

inline constexpr int side = 7, cells = side * side, symbolKinds = 36;
inline constexpr int apIDX = 34;        // shakes the board when it goes off
inline constexpr int deadBombIDX = 35;  // costs lives in the bonus round

constexpr bool isBonusItem(int symbol) { return symbol >= 12 && symbol <= 22; }
constexpr bool isBomb(int symbol) { return symbol >= 23 && symbol <= 35; }

enum class Bomb { Plain, Small, Medium, Large, Rainbow };
// How a bomb goes off beside the main blast. Within it, all are plain.
Bomb SelectBomb(int symbol);

struct Run {
  std::vector<int> first_reels, reels;     // the plate before its blast, and after it
  std::vector<int> mainBlast, otherBlast;  // the cells of the winning group, and those that blast with it
  double mainWin = 0;
  bool isBonus = false;   // it belongs to the bonus round
  bool isRefill = false;  // its plate comes from the blast before it, not from a roll
  int bonusNum = 0;       // bonus items that it collects
  int bonusLessNum = 0;   // what a dead bomb adds to their count
  bool haveBomb = false, haveAP = false;
};

// The ordinary runs, then those of the bonus round. Nothing if there is no run, or a plate or a cell is unknown.
std::optional<std::vector<Run>> readRuns(const JSON& spinResult, Stake stake);

}  // namespace bsfk
