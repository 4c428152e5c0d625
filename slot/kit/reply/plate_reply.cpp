/*
 * Fills the plate part of a `SlotData` from a reply and refuses it by returning false or nothing.
 * The reply nests cells inside reels, while the record numbers cells row by row, so each reader
 * converts between the two. `readPlate` takes the symbols as sent, and `readPlateAtStops` derives
 * them from the strips. Both leave `scatter_pos` at -1, which `findScatters` needs, so it runs
 * after one of them. A refused record may already be partly written.
 */
#include "slot/kit/reply/plate_reply.h"

#include "engine/base/log.h"
#include "engine/time/random.h"
#include "slot/kit/reels/reel_strip.h"

#include <algorithm>

namespace {

// A reply lists its cells reel by reel, the top row first.
bool hasSizeOf(const JSON::Value& reels, const GameSettings& game) {
  const auto isFull = [&](const JSON::Pair& reel) { return reel.value.count() == game.rows; };
  return reels.count() == game.reels && std::all_of(reels.begin(), reels.end(), isFull);
}

// With 5 reels, cell 7 is reel 7 % 5 = 2 and row 7 / 5 = 1. The sizes must have passed
// `hasSizeOf`.
const JSON::Value& entryOf(const JSON::Value& reels, int cell, const GameSettings& game) {
  return reels[cell % game.reels][cell / game.reels];
}

// [strip, start, stop]
bool readStop(const JSON& triple, const SlotGameData::Strips& strips, int place, SlotData& into) {
  const int strip = triple[0].i();
  // `ribbon_idx` is later used as an index into `strips` without another test, so an unknown or
  // empty strip must be refused here.
  if (strip < 0 || strip >= std::ssize(strips) || strips[strip].empty()) return false;
  into.ribbon_idx[place] = strip;
  into.ribbon_start[place] = triple[1].i();
  into.ribbon_pos[place] = triple[2].i();
  return true;
}

bool readColumnStops(const JSON::Value& stops, const GameSettings& game, const SlotGameData::Strips& strips,
                     SlotData& into) {
  if (stops.count() != game.reels) return false;
  for (int reel = 0; reel < game.reels; ++reel) {
    if (!readStop(stops[reel].json(), strips, reel, into)) return false;
  }
  return true;
}

}  // namespace

void logUnknown(std::span<const int> symbols, const GameSettings& game) {
  for (const int symbol : symbols) {
    if (!game.knows(symbol)) logWarning("a symbol is shown without its picture, since game.json lacks it: ", symbol);
  }
}

std::optional<std::vector<int>> readSymbols(const JSON::Value& reels, const GameSettings& game) {
  if (!hasSizeOf(reels, game)) return std::nullopt;
  std::vector<int> symbols;
  for (int cell = 0; cell < game.cells(); ++cell) symbols.push_back(entryOf(reels, cell, game).i());
  logUnknown(symbols, game);
  return symbols;
}

// With `kinds` 5, the numbers 0 to 4 pass; a single one outside refuses the whole list.
std::optional<std::vector<int>> readCells(const JSON::Value& list, int count, int kinds) {
  std::vector<int> numbers;
  for (const auto& entry : list) numbers.push_back(entry.value.i());
  const auto isKnown = [&](int number) { return number >= 0 && number < kinds; };
  if (std::ssize(numbers) != count || !std::ranges::all_of(numbers, isKnown)) return std::nullopt;
  return numbers;
}

SlotGameData::Strips readSticks(const JSON& theme, Random& random) {
  // Bounds the length of a strip whatever count is sent; a negative count becomes 0, since
  // `insert` would take it as a huge unsigned one.
  constexpr int mostOfOne = 10000;
  SlotGameData::Strips strips;
  for (const auto& stick : theme["sticks"]) {
    std::vector<int>& strip = strips.emplace_back();
    for (int place = 0; place < theme["ids"].count(); ++place) {
      // Ids 3 and 7 with counts 2 and 1 give 3, 3, 7 before the shuffle.
      strip.insert(strip.end(), std::clamp(stick.value[place].i(), 0, mostOfOne), theme["ids"][place].i());
    }
    for (int& symbol : strip) std::swap(symbol, strip[random.whole(0, static_cast<int>(strip.size()))]);
  }
  return strips;
}

bool readPlate(const JSON::Value& plate, const GameSettings& game, const SlotGameData::Strips& strips, SlotData& into) {
  const auto symbols = readSymbols(plate["reels"], game);
  const bool sharesStrip = game.theme == GameSettings::Theme::Sticks;
  if (!symbols) return false;
  into.reels = into.first_reels = *symbols;
  into.scatter_pos.assign(symbols->size(), -1);
  // Columns that roll as one need a stop for each reel, so the ribbon lists keep one entry per
  // reel here. Below they grow to one per cell.
  if (game.hasColumns() && !sharesStrip) return readColumnStops(plate["strips"], game, strips, into);
  if (!sharesStrip && !hasSizeOf(plate["strips"], game)) return false;
  for (auto* list : {&into.ribbon_idx, &into.ribbon_start, &into.ribbon_pos}) list->resize(symbols->size());
  for (int cell = 0; cell < game.cells(); ++cell) {
    // With a shared strip the reply names no stops, so each cell gets the strip `sid` with start
    // and stop 0.
    const JSON stop = sharesStrip ? JSON::Parse({plate["sid"].i(), 0, 0}) : entryOf(plate["strips"], cell, game).json();
    if (!readStop(stop, strips, cell, into)) return false;
  }
  return true;
}

bool readPlateAtStops(const JSON::Value& plate, const GameSettings& game, const SlotGameData::Strips& strips,
                      const ShowsSymbol& shows, SlotData& into) {
  // Must come first: the loop below indexes `strips` by the `ribbon_idx` that this has checked.
  if (!readColumnStops(plate["strips"], game, strips, into)) return false;
  for (int reel = 0; reel < game.reels; ++reel) {
    const ShownStrip strip(strips[into.ribbon_idx[reel]], [&](int symbol) { return shows(reel, symbol); });
    const std::vector<int> rows = strip.read(strip.placeOf(into.ribbon_pos[reel]), game.rows);
    // Written in place, so `reels` must already have the size of the plate.
    for (int row = 0; row < game.rows; ++row) into.reels[row * game.reels + reel] = rows[row];
  }
  into.first_reels = into.reels;
  into.scatter_pos.assign(into.reels.size(), -1);
  logUnknown(into.reels, game);
  return true;
}

void findScatters(const GameSettings& game, SlotData& plate) {
  const bool inARow = game.scatterRule == GameSettings::ScatterRule::InARow;
  int reelsWithOne = 0;
  plate.scatter_flag.assign(game.reels, 0);
  for (int reel = 0; reel < game.reels; ++reel) {
    // Steps down one reel: with 5 reels, reel 2 has the cells 2, 7, 12.
    for (int cell = reel; cell < game.cells(); cell += game.reels) {
      if (!game.isScatter(plate.reels[cell]) || !game.countsScatterAt(cell)) continue;
      // Adds to what is there, so the count must be 0 beforehand, as `ClearData` or a new record
      // leaves it.
      ++plate.scatter_count;
      if (plate.scatter_flag[reel] == 0) plate.scatter_flag[reel] = ++reelsWithOne;
      // Scatters on reels 0, 1 and 3 of 5 give the flags 1, 2, 0, 3, 0. In a row, with reel 0 as
      // the first, the one on reel 3 is counted but not marked, because reel 2 has none.
      const bool followsOne = reel == game.scatterReels.front() || (reel > 0 && plate.scatter_flag[reel - 1] > 0);
      if (!inARow || followsOne) plate.scatter_pos[cell] = plate.reels[cell];
    }
  }
}
