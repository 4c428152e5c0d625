// What the kit knows of one spin. `SpinParser` fills it; plate, show and features only read it.
#pragma once

#include "slot/kit/reply/slot_game_data.h"

#include <memory>

using SlotData = SlotGameData::SlotData;

inline constexpr int allPlatePrize = 1;  // the `type` of a prize for the whole plate

// One spin of a round: the first, or a free one. Each further plate of a spin is such a record too.
struct SpinData {
  SlotData slotdata;

  // ---- its place in the round
  int total_times = 0;         // free spins won in this round
  int now_times = 0;           // the number of this one, from 1; 0 for the spin that was paid for
  double lastTotalWin = 0;     // of the round before it
  int addedTimes = 0;          // free spins won in this free one
  int pendingTimes = 0;        // free spins won in this set that follow when it is over; `total_times` lacks them
  int multiplier = 0;          // of a free spin, to be shown: its wins have it already
  int nextMode = 0;            // above 0: the player's choice of free games follows it
  bool endsFreeGames = false;  // however many are left

  // ---- its roll
  int hook = -1;                   // the variant; -1 for the usual one
  std::vector<int> revealedReels;  // turn wild during the clip "wildReveal", while the others roll on
  std::vector<int> standingReels;  // these don't roll
  JSON plate = nullptr;            // as the reply has it, for what only a game's own classes read

  // ---- its further plates; a game's own parser fills them
  std::shared_ptr<SpinData> changed;  // where the plate changes after its show: the spin from then on
  std::vector<SpinData> respins;      // in order

  bool hasNextFreeSpin() const { return now_times < total_times && !endsFreeGames; }
  SpinData& last() { return changed ? *changed : respins.empty() ? *this : respins.back(); }
};
