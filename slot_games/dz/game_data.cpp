/*
 * Finds how many rows are closed in each spin of the round, and reads the plates with that number.
 */
#include "slot_games/dz/game_data.h"

#include "slot/kit/scene/slot_scene.h"

#include <algorithm>

// In free games the scatters are balls, and have no show as scatters.
bool DZ_GameData::readSpin(const JSON& result, const Strips& strips, SpinData& into) {
  const bool isFree = into.now_times > 0;
  // Keeps just the spins before this one: for spin 2, entries 0 and 1.
  closedRows_.resize(into.now_times);
  const int openBefore = dz::rows - (isFree ? closedRows_.back() : dz::lockedRows);
  // Open rows never close again within the round.
  const int open = isFree ? std::clamp(result["plate"]["h"].i(), openBefore, dz::rows) : openBefore;
  closedRows_.push_back(dz::rows - open);
  if (!dz::readPlates(result, scene().settings(), strips, stake(), closedRows_.back(), into)) return false;
  if (!isFree) return true;
  into.slotdata.scatter_count = 0;
  for (SpinData& respin : into.respins) respin.slotdata.scatter_count = 0;
  return true;
}
