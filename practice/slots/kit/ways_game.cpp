/*
 * Pays plates by ways, where a symbol needs a place on neighbouring reels from the left but no
 * fixed line. The constructor reads the pay table once, and recordOf goes through it, asking
 * wayWinOf about every symbol but the scatter. Plates are flat, so stepping on by the number of
 * reels walks down one reel.
 */
#include "practice/slots/kit/ways_game.h"

#include "practice/slots/kit/pay_tables.h"

namespace practice {

WaysGame::WaysGame(World& world, std::string id) : ColumnGame(world, std::move(id)) {
  for (const auto& row : settings()["paytable"]) pays_[row.value[0].i()] = numbersOf(row.value[1].json());
}

bool WaysGame::showsOnReel(const Numbers& symbols, int reel, int symbol) const {
  for (std::size_t cell = reel; cell < symbols.size(); cell += rules().reels()) {
    if (symbols[cell] == symbol) return true;
  }
  return false;
}

// Multiplies the hits of each reel: 2, 1, 3 and then none make 6 ways of count 3, so 6 times the
// third entry. Wilds hit for any symbol, so the same cells can pay for several.
int WaysGame::wayWinOf(int symbol, const Numbers& symbols) const {
  const int joker = wild();
  int ways = 1, count = 0;
  for (; count < rules().reels(); ++count) {
    int hits = 0;
    for (std::size_t cell = count; cell < symbols.size(); cell += rules().reels()) {
      hits += symbols[cell] == symbol || symbols[cell] == joker;
    }
    // Has to stop before the multiplication, or the empty reel would wipe out the ways so far.
    if (hits == 0) break;
    ways *= hits;
  }
  return ways * forCount(pays_.at(symbol), count);
}

JSON WaysGame::recordOf(const ColumnRules::Plate& plate, int times) const {
  const int scatter = settings()["scatter"].i();
  // Counts reels, not symbols: two scatters on one reel are one, and the first reel without any
  // ends the count.
  int scatters = 0;
  while (scatters < rules().reels() && showsOnReel(plate.symbols, scatters, scatter)) ++scatters;

  std::vector<Numbers> ways;
  int sum = 0;
  for (const auto& [symbol, pays] : pays_) {
    const int win = symbol == scatter ? 0 : wayWinOf(symbol, plate.symbols) * times;
    if (win > 0) ways.push_back({symbol, win});
    sum += win;
  }
  const JSON prizes;
  if (sum > 0) prizes.Add(settings()["prizeKey"].str(), JSON{{"win", amountOf(sum, 0)}, {"prizes", ways}});
  // The pay table must have a row for the scatter, or `at` throws. `times` doesn't raise this win.
  if (const int win = forCount(pays_.at(scatter), scatters)) prizes.Add("scatter", JSON{{"win", amountOf(0, win)}});
  const JSON record{{"plate", JSON{{"strips", plate.stops}, {"reels", rules().reelsOf(plate.symbols)}}},
                    {"prizes", prizes}};
  if (const int games = forCount(numbersOf(settings()["freeGames"].json()), scatters)) record.Add("free", games);
  return record;
}

}  // namespace practice
