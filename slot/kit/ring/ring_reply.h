// What a spin reply says of its ring bonus.
#pragma once

#include "slot/kit/spin_reply.h"

inline constexpr int bonusExitIDX = 88;  // the id of the exits
inline constexpr int innerReelCount = 4;

// One round of the ring. Amounts are money.
struct MaryData {
  int id = 0;              // of the cell on which the light rests
  std::vector<int> reels;  // the inner symbols
  double win = 0, flush_win = 0;           // for those that match the cell; for four of a kind
  double lastTotalWin = 0, total_win = 0;  // of the spin, before and after this round
  int times = 0;                           // exits left after it

  double now_win() const { return win + flush_win; }
  bool isExit() const { return id == bonusExitIDX; }
};

// {"times", "prizes": [[inner symbols, id, win, win of four of a kind], …]}, with wins in total bets. The rounds end
// with the last exit, or with the list. Nothing if inner symbols are missing or unknown; an unknown id is no mistake.
std::optional<std::vector<MaryData>> readRingRounds(const JSON::Value& bonus, const GameSettings& game, double totalBet,
                                                    double lastWin);

// In the order in which they are tried: all or some inner reels match the cell, four of another kind, nothing.
enum class RingResult { All, Some, Four, Miss, Exit };
RingResult judge(const MaryData& round);

// For each cell the wild, if it is one of three or more in a row on a winning line; else -1.
std::vector<int> wildRunsOf(const SlotData& plate, const std::vector<std::vector<int>>& routes, int wild);
