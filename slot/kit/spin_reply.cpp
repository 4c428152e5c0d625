/*
 * Turns parts of a server's reply into plates and prizes. Symbols and the cells of prizes are
 * lists over the whole plate, row by row, with -1 for a cell that takes no part. The order of
 * calls matters: the plate comes first, since prizes copy its symbols, and findScatters comes
 * before readScatterPrize, which takes its count and cells. The readers of line and way prizes set
 * the main win, while those of the scatter and the whole plate add to it and so have to follow. A
 * plate reader that returns false may have filled its record in part.
 */
#include "slot/kit/spin_reply.h"

#include "engine/base/log.h"
#include "engine/text/format.h"
#include "engine/time/random.h"
#include "slot/kit/reel_strip.h"

#include <algorithm>

namespace {

// A reply lists its cells reel by reel, the top row first.
bool hasSizeOf(const JSON::Value& reels, const GameSettings& game) {
  const auto isFull = [&](const JSON::Pair& reel) { return reel.value.count() == game.rows; };
  return reels.count() == game.reels && std::all_of(reels.begin(), reels.end(), isFull);
}

// Cells are numbered along the rows, while the reply goes down the reels: with 5 reels, cell 7 is
// in row 1 of reel 2, both counted from 0.
const JSON::Value& entryOf(const JSON::Value& reels, int cell, const GameSettings& game) {
  return reels[cell % game.reels][cell / game.reels];
}

std::optional<SlotData::Prize> readLinePrize(const JSON::Value& entry, const std::vector<std::vector<int>>& routes,
                                             double lineBet, const std::vector<int>& symbols) {
  const int direction = entry[0].i(), line = entry[1].i(), count = entry[3].i();
  if (line < 0 || line >= std::ssize(routes)) return std::nullopt;
  const std::vector<int>& route = routes[line];
  if (count < 1 || count > std::ssize(route)) return std::nullopt;

  const double win = entry[4].d() * lineBet;
  // The record's count is one below the reply's: 3 becomes 2.
  SlotData::Prize prize{.direction = direction,
                        .line = line,
                        .count = count - 1,
                        .item = entry[2].i(),
                        .pos = std::vector<int>(symbols.size(), -1),
                        .base_win = win,
                        .final_win = win};
  // Direction 0 counts from the start of the route, another from its end: of 5 cells, a count of 3
  // takes places 0 to 2 or 2 to 4. The check of the count above keeps this range within the route.
  const auto first = direction == 0 ? route.begin() : route.end() - count;
  std::for_each(first, first + count, [&](int cell) { prize.pos[cell] = symbols[cell]; });
  return prize;
}

// [strip, start, stop]
bool readStop(const JSON& triple, const SlotGameData::Strips& strips, int place, SlotData& into) {
  const int strip = triple[0].i();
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

double readAmount(const JSON::Value& pair, Stake stake) {
  // With a line bet of 0.5 on 20 lines, the pair [2, 3] is 2 * 0.5 + 3 * 0.5 * 20 = 31.
  return pair[0].d() * stake.lineBet + pair[1].d() * stake.lineBet * stake.lines;
}

std::optional<std::vector<int>> readSymbols(const JSON::Value& reels, const GameSettings& game) {
  if (!hasSizeOf(reels, game)) return std::nullopt;
  std::vector<int> symbols;
  for (int cell = 0; cell < game.cells(); ++cell) symbols.push_back(entryOf(reels, cell, game).i());
  if (!std::ranges::all_of(symbols, [&](int symbol) { return game.knows(symbol); })) return std::nullopt;
  return symbols;
}

std::optional<std::vector<int>> readCells(const JSON::Value& list, int count, int kinds) {
  std::vector<int> numbers;
  for (const auto& entry : list) numbers.push_back(entry.value.i());
  const auto isKnown = [&](int number) { return number >= 0 && number < kinds; };
  if (std::ssize(numbers) != count || !std::ranges::all_of(numbers, isKnown)) return std::nullopt;
  return numbers;
}

SlotGameData::Strips readSticks(const JSON& theme, Random& random) {
  constexpr int mostOfOne = 10000;
  SlotGameData::Strips strips;
  for (const auto& stick : theme["sticks"]) {
    // Even a stick with nothing on it gets its strip, so that the numbers of the later ones don't
    // shift; readStop refuses an empty one.
    std::vector<int>& strip = strips.emplace_back();
    for (int place = 0; place < theme["ids"].count(); ++place) {
      // Ids [4, 7] with counts [2, 3] give 4, 4, 7, 7, 7. The clamp turns a negative count into
      // none and keeps a huge one from filling the memory.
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
  if (game.hasColumns() && !sharesStrip) return readColumnStops(plate["strips"], game, strips, into);
  if (!sharesStrip && !hasSizeOf(plate["strips"], game)) return false;
  // From here on the stops are stored by cell, not by reel, so the lists need an entry for each
  // cell.
  for (auto* list : {&into.ribbon_idx, &into.ribbon_start, &into.ribbon_pos}) list->resize(symbols->size());
  for (int cell = 0; cell < game.cells(); ++cell) {
    const JSON stop = sharesStrip ? JSON::Parse({plate["sid"].i(), 0, 0}) : entryOf(plate["strips"], cell, game).json();
    if (!readStop(stop, strips, cell, into)) return false;
  }
  return true;
}

bool readPlateAtStops(const JSON::Value& plate, const GameSettings& game, const SlotGameData::Strips& strips,
                      const ShowsSymbol& shows, SlotData& into) {
  if (!readColumnStops(plate["strips"], game, strips, into)) return false;
  for (int reel = 0; reel < game.reels; ++reel) {
    const ShownStrip strip(strips[into.ribbon_idx[reel]], [&](int symbol) { return shows(reel, symbol); });
    const std::vector<int> rows = strip.read(strip.placeOf(into.ribbon_pos[reel]), game.rows);
    // Row 1 of reel 2 goes to cell 7 with 5 reels. Cells are overwritten, not added, so the record
    // must have been made with the size of this game.
    for (int row = 0; row < game.rows; ++row) into.reels[row * game.reels + reel] = rows[row];
  }
  into.first_reels = into.reels;
  into.scatter_pos.assign(into.reels.size(), -1);
  return std::ranges::all_of(into.reels, [&](int symbol) { return game.knows(symbol); });
}

void findScatters(const GameSettings& game, SlotData& plate) {
  const bool inARow = game.scatterRule == GameSettings::ScatterRule::InARow;
  int reelsWithOne = 0;
  plate.scatter_flag.assign(game.reels, 0);
  for (int reel = 0; reel < game.reels; ++reel) {
    for (int cell = reel; cell < game.cells(); cell += game.reels) {
      if (!game.isScatter(plate.reels[cell]) || !game.countsScatterAt(cell)) continue;
      ++plate.scatter_count;
      // The flag is the reel's number among those with a scatter: scatters on reels 0, 1 and 3 of
      // 5 give 1, 2, 0, 3, 0. Where they go in a row from reel 0, the one on reel 3 is counted but
      // not marked, since reel 2 has none.
      if (plate.scatter_flag[reel] == 0) plate.scatter_flag[reel] = ++reelsWithOne;
      const bool followsOne = reel == game.scatterReels.front() || (reel > 0 && plate.scatter_flag[reel - 1] > 0);
      if (!inARow || followsOne) plate.scatter_pos[cell] = plate.reels[cell];
    }
  }
}

void readLinePrizes(const JSON::Value& main, const std::vector<std::vector<int>>& routes, Stake stake, SlotData& into) {
  into.mainWin = readAmount(main["win"], stake);
  into.addWin += into.mainWin;
  for (const auto& entry : main["prizes"]) {
    auto prize = readLinePrize(entry.value, routes, stake.lineBet, into.reels);
    if (prize) into.prize_list.push_back(std::move(*prize));
    else logWarning("a prize is not shown, since its line or count is unknown: ", entry.value.ToString());
  }
}

void readLeftPrizes(const JSON::Value& line, const std::vector<std::vector<int>>& routes, Stake stake, SlotData& into) {
  into.mainWin = readAmount(line["win"], stake);
  into.addWin += into.mainWin;
  for (const auto& [name, entry] : line["prizes"]) {
    // A 0 for the direction goes in front, so that readLinePrize can take the entry: [3, 7, 4, 20,
    // 2] becomes [0, 3, 7, 4, 20], and the last number, the times, is read apart.
    const JSON whole = JSON::Parse({0, entry[0].i(), entry[1].i(), entry[2].i(), entry[3].i()});
    auto prize = readLinePrize(whole, routes, stake.lineBet, into.reels);
    if (prize) into.prize_list.emplace_back(std::move(*prize)).times = std::max(entry[4].i(), 1);
    else logWarning("a prize is not shown, since its line or count is unknown: ", entry.ToString());
  }
}

SlotData::Prize findWay(const GameSettings& game, const std::vector<int>& symbols, int item) {
  SlotData::Prize prize{.item = item, .pos = std::vector<int>(symbols.size(), -1)};
  for (int reel = 0; reel < game.reels; ++reel) {
    int hits = 0;
    bool hasWild = false;
    for (int cell = reel; cell < game.cells(); cell += game.reels) {
      if (symbols[cell] != item && symbols[cell] != game.wild) continue;
      prize.pos[cell] = symbols[cell];
      ++hits;
      hasWild = hasWild || symbols[cell] == game.wild;
    }
    // The first reel without a hit ends the way, whatever follows: hits of 2, 1, 3, 0, 2 give a
    // count of 3 and 2 * 1 * 3 = 6 ways.
    if (hits == 0) break;
    ++prize.count;
    prize.ways = std::max(prize.ways, 1) * hits;
    prize.wildReels += hasWild;
  }
  return prize;
}

void readWayPrizes(const JSON::Value& line, const GameSettings& game, Stake stake, SlotData& into) {
  into.mainWin = readAmount(line["win"], stake);
  into.addWin += into.mainWin;
  for (const auto& [name, entry] : line["prizes"]) {
    SlotData::Prize prize = findWay(game, into.reels, entry[0].i());
    prize.base_win = prize.final_win = entry[1].d() * stake.lineBet;
    if (entry.count() > 2) {
      prize.count = entry[2].i();
      prize.ways = entry[3].i();
    }
    // Ways from the reply are not enough: without a marked cell there would be nothing to light.
    const bool sound = game.knows(prize.item) && prize.ways > 0 && std::ranges::max(prize.pos) >= 0;
    if (sound) into.prize_list.push_back(std::move(prize));
    else logWarning("a prize is not shown, since it has no ways on the plate: ", entry.ToString());
  }
}

void sortPrizesByWin(const GameSettings& game, SlotData& plate) {
  std::ranges::sort(plate.prize_list, {}, [&](const SlotData::Prize& prize) {
    // False sorts before true, which puts the scatter first, and the minus puts a win of 20 before
    // one of 5. Prizes equal in all three may change places, as this sort is not stable.
    return std::tuple(prize.item != game.scatter, -prize.base_win, prize.item);
  });
}

void readScatterPrize(const JSON::Value& scatter, int symbol, Stake stake, SlotData& into) {
  into.scatterWin = readAmount(scatter["win"], stake);
  if (!scatter.exist()) return;
  into.mainWin += into.scatterWin;
  into.addWin += into.scatterWin;
  // The final win is the running total with the scatters: 5 on top of 10 gives a base win of 5 and
  // a final win of 15.
  into.prize_list.push_back({.direction = -1,
                             .count = into.scatter_count,
                             .item = symbol,
                             .pos = into.scatter_pos,
                             .base_win = into.scatterWin,
                             .final_win = into.addWin});
}

void readAllPlatePrize(const JSON::Value& allplate, const GameSettings& game, Stake stake, SlotData& into) {
  if (!allplate.exist()) return;
  const double win = readAmount(allplate["win"], stake);
  into.mainWin += win;
  into.addWin += win;
  const int symbol = allplate["id"].i();
  const bool known = game.paytable.contains(symbol) || (symbol >= 0 && symbol < std::ssize(game.allPlate));
  // The money has been added by now, so an unknown symbol costs the picture but not the win.
  if (!known) return logWarning("a whole plate of the unknown ", symbol, " is not shown");
  into.ap_list.push_back({.type = allPlatePrize,
                          .direction = -1,
                          .count = -1,
                          .item = symbol,
                          .pos = into.reels,
                          .base_win = win,
                          .final_win = win});
  // The copy in ap_list is for the allPlate step of WinShow, this one for the steps that light the
  // prizes.
  into.prize_list.push_back(into.ap_list.back());
}

std::vector<SpinData> countFreeSpins(const JSON::Value& free, const GameSettings& game) {
  const int results = free["results"].count();
  int won = std::clamp(free["times"].i(), 0, results), told = won;
  std::vector<SpinData> spins;
  for (int place = 0; place < won; ++place) {
    // When the told spins are through, those won meanwhile join in. Take addsAfterSet, 3 spins,
    // and 2 more won in the second: spins 2 and 3 have a total of 3 with 2 pending, and spin 4 has
    // a total of 5 with none.
    if (place == told) told = won;
    // Clamped to the results that are left, so that each counted spin has one: with 6 results and
    // 5 won, a further 3 become 1.
    const int added = game.addsFreeGames ? std::clamp(free["results"][place]["free"].i(), 0, results - won) : 0;
    won += added;
    if (!game.addsAfterSet) told = won;
    spins.push_back({.slotdata = SlotData(game.rows, game.reels),
                     .total_times = told,
                     .now_times = place + 1,
                     .addedTimes = added,
                     .pendingTimes = won - told});
  }
  return spins;
}

SlotData::JpPrize readJackpot(const JSON::Value& jpPrize, bool isReplay) {
  const auto amount = [&](const char* key) { return toWhole<std::int64_t>(jpPrize[key].d()); };
  const int type = jpPrize["type"].i();
  if (isReplay) return {.type = type, .bonus = amount("win")};
  const std::array pots{amount("jp0"), amount("jp1"), amount("jp2")};
  const bool known = type >= 0 && type < std::ssize(pots);
  // The pot of this type is taken off the win: 1200 with type 1 and a jp1 of 1000 leaves a bonus
  // of 200. An unknown type has no pot to index, and its bonus is 0.
  const auto bonus = known ? toWhole<std::int64_t>(static_cast<double>(amount("win")) - pots[type]) : 0;
  return {type, pots[0], pots[1], pots[2], bonus};
}
