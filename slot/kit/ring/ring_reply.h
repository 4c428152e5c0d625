// What a spin reply says of its ring bonus.
#pragma once

#include "slot/kit/reply/spin_data.h"
#include "slot/kit/settings/game_settings.h"

inline constexpr int bonusExitIDX = 88;  // the id of the exits
inline constexpr int innerReelCount = 4;

// One run of the light: a round of the ring, or one of its further runs. Amounts are money.
struct MaryData {
  int id = 0;              // of the cell on which the light rests
  std::vector<int> reels;  // the inner symbols
  double win = 0, flush_win = 0;           // for those that match the cell; for four of a kind
  double lastTotalWin = 0, total_win = 0;  // of the spin, before and after this round
  int times = 0;                           // exits left after it
  int dragonCurTime = -1;                  // its place among the further runs; they share their round's `lastTotalWin`

  bool inDragon() const { return dragonCurTime >= 0; }
  double now_win() const { return win + flush_win; }
  bool isExit() const { return id == bonusExitIDX; }
};

// {"times", "prizes": [[inner symbols, id, win, win of four of a kind], …]}, with wins in total bets. The rounds end
// with the last exit, or with the list. Nothing if inner symbols are missing or unknown; an unknown id is no mistake.
// With further runs a round is [inner symbols, id, win, unused, win of equal symbols, [id, win, id, win …]], and each
// of these pairs becomes a record of its own.
std::optional<std::vector<MaryData>> readRingRounds(const JSON::Value& bonus, const GameSettings& game, double totalBet,
                                                    double lastWin);

// All or some inner reels match the cell; four, the left or the right three are equal; nothing.
enum class RingResult { All, Some, Four, LeftThree, RightThree, Miss, Exit };
// A match comes before four of another kind. Where threes are shown, equal symbols come before a match, but in a
// further run they count only if they are the cell's.
RingResult judge(const MaryData& round, bool showsThrees = false);

// For each cell the wild, if it is one of three or more in a row on a winning line; else -1.
std::vector<int> wildRunsOf(const SlotData& plate, const std::vector<std::vector<int>>& routes, int wild);
