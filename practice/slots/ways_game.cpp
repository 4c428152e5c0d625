/*
 * Judges a plate by ways: a symbol pays for consecutive reels from the first, wherever it stands
 * on them. The constructor reads pays and rules from the game's "game.json", and recordOf turns a
 * plate into the prizes and free games of a "spinResult".
 */
#include "practice/slots/ways_game.h"

#include "practice/slots/pay_tables.h"

namespace practice {

WaysGame::WaysGame(World& world, std::string id)
    : SlotGame(world, std::move(id)), settings_(contentFile("game.json")), rules_(settings_) {
  for (const auto& row : settings_["paytable"]) pays_[row.value[0].i()] = numbersOf(row.value[1].json());
}

bool WaysGame::showsOnReel(const Numbers& symbols, int reel, int symbol) const {
  // Cells lie row by row, so a step of one row stays on the reel: with five reels, reel 2 has the
  // cells 2, 7 and 12.
  for (std::size_t cell = reel; cell < symbols.size(); cell += rules_.reels()) {
    if (symbols[cell] == symbol) return true;
  }
  return false;
}

int WaysGame::wayWinOf(int symbol, const Numbers& symbols) const {
  const int joker = wild();
  int ways = 1, count = 0;
  for (; count < rules_.reels(); ++count) {
    int hits = 0;
    for (std::size_t cell = count; cell < symbols.size(); cell += rules_.reels()) {
      hits += symbols[cell] == symbol || symbols[cell] == joker;
    }
    // Leaves before multiplying, so the ways survive. Hits of 2, 1, 3 and 0 give 6 ways of three
    // symbols.
    if (hits == 0) break;
    ways *= hits;
  }
  return ways * forCount(pays_.at(symbol), count);
}

JSON WaysGame::recordOf(const ColumnRules::Plate& plate, int times) const {
  const int scatter = settings_["scatter"].i();
  int scatters = 0;
  while (scatters < rules_.reels() && showsOnReel(plate.symbols, scatters, scatter)) ++scatters;

  std::vector<Numbers> ways;
  int sum = 0;
  for (const auto& [symbol, pays] : pays_) {
    // The scatter is paid below by the reels it shows on, without `times`.
    const int win = symbol == scatter ? 0 : wayWinOf(symbol, plate.symbols) * times;
    if (win > 0) ways.push_back({symbol, win});
    sum += win;
  }
  const JSON prizes;
  if (sum > 0) prizes.Add(settings_["prizeKey"].str(), JSON{{"win", amountOf(sum, 0)}, {"prizes", ways}});
  if (const int win = forCount(pays_.at(scatter), scatters)) prizes.Add("scatter", JSON{{"win", amountOf(0, win)}});
  const JSON record{{"plate", JSON{{"strips", plate.stops}, {"reels", rules_.reelsOf(plate.symbols)}}},
                    {"prizes", prizes}};
  if (const int games = forCount(numbersOf(settings_["freeGames"].json()), scatters)) record.Add("free", games);
  return record;
}

}  // namespace practice
