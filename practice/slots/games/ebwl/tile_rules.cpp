/*
 * Plays a chain of falls on a board of 3 by 3 until a run wins nothing. drawRound rates each board
 * with prizesOf, raises the marks and has fall build the next board. The marks last for one round,
 * and a run is paid by those set before it. The round keeps each board, the last being the one
 * without prizes.
 */
#include "practice/slots/games/ebwl/tile_rules.h"

#include <algorithm>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"

namespace practice {

namespace {

int markOf(const TileRules::Marks& marks, int item) { return marks.contains(item) ? marks.at(item) : 1; }

}  // namespace

int TileRules::Round::win() const {
  int sum = 0;
  for (const Run& run : runs) {
    for (const Prize& prize : run.prizes) sum += prize.multiple;
  }
  return sum;
}

TileRules::TileRules(const JSON& settings) {
  const JSON::Value& own = settings["own"];
  // Each line is a text of cell numbers with commas, which the brackets make a JSON array.
  for (const auto& line : own["line_route_str"]) lines_.push_back(numbersOf(JSON::Parse("[" + line.value.str() + "]")));
  for (const auto& item : own["items"]) items_.push_back(numbersOf(item.value.json()));
  pays_ = numbersOf(own["paytable"].json());
  int symbol = 0;
  // Weights of 2, 0 and 3 give the stock 0, 0, 2, 2, 2, so an even pick from it follows the
  // weights.
  for (const auto& weight : own["weights"]) stock_.insert(stock_.end(), weight.value.i(), symbol++);
}

int TileRules::drawTile(Random& random) const { return stock_[random.whole(0, static_cast<int>(stock_.size()))]; }

int TileRules::drawItem(Random& random) const { return random.whole(0, static_cast<int>(items_.size())); }

std::vector<TileRules::Prize> TileRules::prizesOf(const Tiles& tiles, const Marks& marks) const {
  std::vector<Prize> prizes;
  for (int line = 0; line < std::ssize(lines_); ++line) {
    Prize best{line, 0, 0};
    for (int item = 0; item < std::ssize(items_); ++item) {
      const auto belongs = [&](int cell) {
        return tiles[cell] == dragon || std::ranges::count(items_[item], tiles[cell]) > 0;
      };
      if (!std::ranges::all_of(lines_[line], belongs)) continue;
      // A pay of 5 with mark 2 beats a pay of 8 with mark 1; on a tie the earlier item stays.
      if (const int pay = pays_[item] * markOf(marks, item); pay > best.multiple) best = {line, item, pay};
    }
    if (best.multiple > 0) prizes.push_back(best);
  }
  return prizes;
}

// From the top down, each winning tile is covered by those above it.
TileRules::Tiles TileRules::fall(const Run& run, Random& random) const {
  Tiles tiles = run.tiles;
  // Going upwards instead would move a winning tile into a cell already handled, and it would stay
  // on the board.
  for (int cell = 0; cell < std::ssize(tiles); ++cell) {
    const auto takes = [&](const Prize& prize) { return std::ranges::count(lines_[prize.line], cell) > 0; };
    if (std::ranges::none_of(run.prizes, takes)) continue;
    for (int gap = cell; gap >= 0; gap -= side) tiles[gap] = gap >= side ? tiles[gap - side] : drawTile(random);
  }
  return tiles;
}

TileRules::Round TileRules::drawRound(Random& random) const {
  Round round{.plus = {{drawItem(random), 2}}};
  Marks marks = round.plus;
  Tiles tiles;
  for (int& tile : tiles) tile = drawTile(random);
  while (true) {
    Run& run = round.runs.emplace_back(Run{tiles, prizesOf(tiles, marks)});
    if (run.prizes.empty()) return round;
    const auto raise = [&](int item) {
      // Reads marks, which change only after all raises: an item that won on two lines, or is also
      // the extra one, goes from 2 to 4, not to 8. An item at highestMark is left out.
      if (markOf(marks, item) < highestMark) run.marks[item] = 2 * markOf(marks, item);
    };
    for (const Prize& prize : run.prizes) raise(prize.item);
    raise(drawItem(random));
    for (const auto& [item, value] : run.marks) marks[item] = value;
    tiles = fall(run, random);
  }
}

}  // namespace practice
