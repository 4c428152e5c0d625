// Reads a spin of DZ: its plate, and up to three respins, on which the reels that were full of wilds stand still.
//
// A plate has six rows, of which the upper ones may be closed. The first open row shows the strip at the stop; closed
// rows show what lies above that, and take part in nothing.
#pragma once

#include "slot/kit/reply/prize_reply.h"

namespace dz {

inline constexpr int reels = 5, rows = 6;
inline constexpr int lockedRows = 3;  // closed in the base game, and when free games begin

// `into` brings the win of the round so far. False if a strip or symbol is unknown.
bool readPlates(const JSON& result, const GameSettings& game, const SlotGameData::Strips& strips, Stake stake,
                int closedRows, SpinData& into);

}  // namespace dz
