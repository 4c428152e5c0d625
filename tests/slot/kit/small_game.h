// A plate of five reels and four rows with few symbols, for tests of the kit's rules.
#pragma once

#include "slot/kit/reply/plate_reply.h"

inline constexpr int wild = 20, scatter = 21;

inline GameSettings smallGame() {
  GameSettings game{.wild = wild, .holdWildsFrom = 2, .scatter = scatter, .scatterReels = {2}};
  for (const int symbol : {0, 1, 2, 3, scatter}) game.paytable[symbol] = {};
  return game;
}

// All cells show symbol 0, but for the scatters.
inline SlotData plateWithScatters(const std::vector<int>& cells) {
  SlotData plate(4, 5);
  for (const int cell : cells) plate.reels[cell] = scatter;
  findScatters(smallGame(), plate);
  return plate;
}
