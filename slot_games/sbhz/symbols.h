// The symbols that mean something to SBHZ's own classes.
#pragma once

namespace sbhz {

// Each part of the monkey has the number of its row.
inline constexpr int head = 0, belly = 1, feet = 2, monkeyRows = 3;
inline constexpr int firstFruit = 3;
inline constexpr int emptyIDX = 10;
inline constexpr int replaceIDX = 11;  // stands for the fruit that the roulette has drawn

constexpr bool IsMonkey(int symbol) { return symbol >= head && symbol <= feet; }

}  // namespace sbhz
