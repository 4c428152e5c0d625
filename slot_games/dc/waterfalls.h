// The rules of DC's waterfalls: reels whose cells are all wild, and that show it before the others have stopped.
#pragma once

#include "slot/kit/reels/roll_plan.h"

// Counts the full wild reels in `wild_count`, and names those that are revealed: of three or more the middle ones, and
// of fewer each one in free games and none outside.
void findWaterfalls(const GameSettings& game, SpinData& spin);

// Whether it has three or more.
bool isCascade(const SpinData& spin);

// In a cascade the middle reels stand at once. The outer cells follow slowly, one by one, each with a higher sound.
void planCascade(std::vector<ReelStop>& plan, const GameSettings& game);
