// Reads the plate of a spin reply, and the strips of a theme. `SpinParser` puts these pieces together with those of
// prize_reply.h, and so can a game's own parser.
#pragma once

#include "slot/kit/reply/spin_data.h"
#include "slot/kit/settings/game_settings.h"

#include <optional>
#include <span>

class Random;

// A spin with a symbol that game.json lacks is paid for and must be shown: its cell shows a tile with the name of the
// missing picture, and the log names it.
void logUnknown(std::span<const int> symbols, const GameSettings& game);

// A list of symbols for each reel, as one symbol for each cell. Nothing if a size is wrong.
std::optional<std::vector<int>> readSymbols(const JSON::Value& reels, const GameSettings& game);

// A plain list of so many numbers, each from 0 to `kinds` - 1. Nothing if it is no such list.
std::optional<std::vector<int>> readCells(const JSON::Value& list, int count, int kinds);

// {"ids", "sticks"}: each stick counts how often each of the ids stands on its strip. They come shuffled.
SlotGameData::Strips readSticks(const JSON& theme, Random& random);

// {"reels", "strips"} with a strip for each cell or column, or where the theme has sticks, {"reels", "sid"} with one
// for all. False if a size is wrong or a strip unknown.
bool readPlate(const JSON::Value& plate, const GameSettings& game, const SlotGameData::Strips& strips, SlotData& into);

// {"strips": [[strip, start, stop], …]} with one for each column, whose symbols are read from the stop downwards.
// False if a size is wrong or a strip unknown.
using ShowsSymbol = std::function<bool(int reel, int symbol)>;
bool readPlateAtStops(const JSON::Value& plate, const GameSettings& game, const SlotGameData::Strips& strips,
                      const ShowsSymbol& shows, SlotData& into);

// Counts the scatters of a plate, on the reels where they count, and numbers those reels from 1. It marks all of them,
// or where they go in a row, those on the first reel and those behind another.
void findScatters(const GameSettings& game, SlotData& plate);
