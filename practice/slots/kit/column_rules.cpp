/*
 * Draws plates from reel strips and tells what a full plate and the scatters on it give. A draw
 * picks a stop for each reel and reads the symbols there row by row; recorded stops go through the
 * same reading, so both yield the same plate for the same strips. Full plates, scatters and the
 * lists for replies all work on that flat row of symbols. At the end the spins of a round are
 * added up into one result.
 */
#include "practice/slots/kit/column_rules.h"

#include <algorithm>
#include <span>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"

namespace practice {

ColumnRules::ColumnRules(const JSON& game)
    : lines_(game),
      rows_(game["rows"].i()),
      wild_(game["wild"].i()),
      scatter_(game["scatter"].i()),
      stripOfReel_(numbersOf(game["stripOfCell"].json())),
      freeStripOfReel_(numbersOf(game["freeStripOfCell"].json())),
      allPlate_(numbersOf(game["allPlate"].json())),
      freeGames_(numbersOf(game["freeGames"].json())) {
  for (const auto& strip : game["strips"]) strips_.push_back(numbersOf(strip.value.json()));
  for (const auto& row : game["paytable"]) {
    // If the pay table has no row for the scatter, its list of pays stays empty.
    if (row.value[0].i() == scatter_) scatterPays_ = numbersOf(row.value[1].json());
  }
}

ColumnRules::Plate ColumnRules::draw(bool free, Random& random) const {
  return drawOn(strips_, free ? freeStripOfReel_ : stripOfReel_, random);
}

ColumnRules::Plate ColumnRules::drawOn(const std::vector<Numbers>& strips, const Numbers& stripOfReel,
                                       Random& random) const {
  Plate plate;
  for (const int strip : stripOfReel) {
    const int length = static_cast<int>(strips.at(strip).size());
    // The start is only passed on with the stop; `read` takes the symbols from the strip and the
    // stop alone.
    plate.stops.push_back({strip, random.whole(0, length), random.whole(0, length)});
  }
  plate.symbols = read(strips, plate.stops);
  return plate;
}

ColumnRules::Numbers ColumnRules::read(const std::vector<Numbers>& strips, const std::vector<Numbers>& stops) const {
  Numbers symbols;
  for (int row = 0; row < rows_; ++row) {
    // A strip is a loop: with 30 symbols, a stop at 29 shows 29, 0 and 1 on three rows. An empty
    // strip would divide by zero.
    for (const Numbers& stop : stops) symbols.push_back(strips[stop[0]][(stop[2] + row) % strips[stop[0]].size()]);
  }
  return symbols;
}

ColumnRules::Numbers ColumnRules::symbolsAt(const JSON& stops) const {
  std::vector<Numbers> known;
  for (const auto& [name, stop] : stops) {
    // An unknown strip is left out, so the count falls short of the reels and the result is empty
    // rather than a plate with a missing column.
    if (stop[0].i() >= 0 && stop[0].i() < std::ssize(strips_)) known.push_back({stop[0].i(), 0, stop[2].i()});
  }
  return std::ssize(known) == reels() ? read(strips_, known) : Numbers();
}

JSON ColumnRules::reelsOf(const Numbers& symbols) const {
  std::vector<Numbers> columns(reels());
  for (std::size_t cell = 0; cell < symbols.size(); ++cell) columns[cell % columns.size()].push_back(symbols[cell]);
  return JSON::Value(columns).json();
}

JSON ColumnRules::allPlateOf(const Numbers& symbols) const {
  // The smallest number is taken as the symbol that fills the plate, which works only if the wild
  // has a higher number than the symbols it stands for. The plate must not be empty.
  const int symbol = std::ranges::min(symbols);
  const bool fills = std::ranges::all_of(symbols, [&](int shown) { return shown == symbol || shown == wild_; });
  if (!fills || symbol >= std::ssize(allPlate_)) return nullptr;
  return {{"win", amountOf(0, allPlate_[symbol])}, {"id", symbol}};
}

int ColumnRules::scattersOf(const Numbers& symbols) const {
  return static_cast<int>(std::ranges::count(symbols, scatter_));
}

int ColumnRules::scatterWinOf(const Numbers& symbols) const { return forCount(scatterPays_, scattersOf(symbols)); }

int ColumnRules::freeGamesOf(const Numbers& symbols) const { return forCount(freeGames_, scattersOf(symbols)); }

// Needs at least the paid spin, as it reads the front of the list. Wins are pairs of line bets and
// total bets and are summed apart: [5, 0] and [0, 10] give 5 line bets and 10 total bets. The
// total covers the free spins too, while "prizes" names those of the paid spin alone.
JSON resultOfSpins(const std::vector<JSON>& spins) {
  int lineBets = 0, totalBets = 0;
  for (const JSON& spin : spins) {
    for (const auto& [kind, prize] : spin["prizes"]) {
      lineBets += prize["win"][0].i();
      totalBets += prize["win"][1].i();
    }
  }
  const JSON& paid = spins.front();
  const JSON result{{"plate", paid["plate"]}, {"prizes", paid["prizes"]}, {"totalWin", amountOf(lineBets, totalBets)}};
  const JSON results(0);
  for (const JSON& spin : std::span(spins).subspan(1)) results.Add(spin);
  // "times" is what the paid spin won, which can be less than the number of results if free spins
  // won more.
  if (!results.empty()) result.Add("free", JSON{{"times", paid["free"]}, {"results", results}});
  return result;
}

}  // namespace practice
