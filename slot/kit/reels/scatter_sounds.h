// Which stops of a roll sound a scatter. The sounds rise with each one: "scatter_1", "scatter_2" and so on.
#pragma once

#include "slot/kit/reels/roll_plan.h"

// By the `scatterRule`. It is the last step of `planRoll`; a game that changes the order of its stops repeats it.
void addScatterSounds(std::vector<ReelStop>& plan, const GameSettings& game, const SpinData& spin);

// Whether this reel shows a scatter, as do all before it on which they count.
bool isInScatterRun(const GameSettings& game, const SlotData& result, int reel);
