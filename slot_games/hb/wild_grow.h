// The rules of HB's wild grow. The reels land on what their strips have (`first_reels`); then the tiger strikes, and
// each middle reel that shows a wild turns wild in all its rows.
#pragma once

#include "slot/kit/reply/spin_data.h"
#include "slot/kit/settings/game_settings.h"

enum class WildGrow { None, Small, Large };

// Flags and counts the reels with a wild. The first one counts too; the last never does.
void findWildReels(const GameSettings& game, SlotData& plate);

// Three wild reels always grow; fewer only where a line has won.
WildGrow wildGrowOf(const SlotData& plate);

std::vector<int> growingReels(const SlotData& plate);
// `first_reels` with those turned wild.
std::vector<int> grownPlate(const GameSettings& game, const SlotData& plate);
