// For games whose player chooses the free games: the round that waits for that choice is kept in the spin's memory.
#pragma once

#include "practice/slots/slot_game.h"

namespace practice {

inline bool isChoice(const Spin& spin) { return !spin.request["modeOpts"].empty(); }
inline int optionOf(const Spin& spin) { return spin.request["modeOpts"]["type"].i(); }

// The "spinResult" that waits.
inline JSON openRoundOf(const Spin& spin) { return spin.memory["open"].json(); }

// A choice needs a round that waits, at the same bet, and must be one of so many options.
inline bool isRefusedChoice(const Spin& spin, int options) {
  const bool mayChoose = spin.memory.has("open") && spin.memory["lineBet"].d() == spin.lineBet;
  return isChoice(spin) && (!mayChoose || optionOf(spin) < 0 || optionOf(spin) >= options);
}

// Keeps an outcome that has a "nextMode", and forgets the one before.
inline void keepOpenRound(const JSON& outcome, const Spin& spin) {
  spin.memory.Remove("open");
  if (!outcome["spinResult"].has("nextMode")) return;
  spin.memory.Add("open", outcome["spinResult"]);
  spin.memory.Set("lineBet", spin.lineBet);
}

}  // namespace practice
