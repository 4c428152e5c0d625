/*
 * Draws rounds of a line game and works out what they win, from tables read once out of its
 * settings. A round starts with one plate drawn from the strips; its scatters decide the scatter
 * win and how many free plates are appended. A plate is a flat list, row by row, so a cell's reel
 * is its index modulo the number of reels. Its lines are paid as soon as its symbols are known,
 * from both ends by way of prizesOf and runOf. The methods change no member, so a draw depends on
 * the tables and the caller's Random alone.
 */
#include "practice/slots/kit/line_rules.h"

#include <algorithm>
#include <stdexcept>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"

namespace practice {

int LineRules::Plate::lineWin() const {
  int sum = 0;
  for (const Prize& prize : prizes) sum += prize.multiple;
  return sum;
}

int LineRules::Round::lineWin() const {
  int sum = plate.lineWin();
  for (const Plate& spin : freeSpins) sum += spin.lineWin();
  return sum;
}

LineRules::LineRules(const JSON& game)
    : reels_(game["reels"].i()),
      rows_(game["rows"].i()),
      wild_(game["wild"].i()),
      scatter_(game.has("scatter") ? game["scatter"].i() : -1),
      holdWildsFrom_(game["holdWildsFrom"].i()),
      scatterReels_(numbersOf(game["scatterReels"].json())),
      freeGames_(numbersOf(game["freeGames"].json())),
      stripOfCell_(numbersOf(game["stripOfCell"].json())),
      freeStripOfCell_(numbersOf(game["freeStripOfCell"].json())) {
  // A line is written as bare numbers with commas: "5,6,7" needs the brackets to parse as the list
  // [5,6,7].
  for (const auto& line : game["lines"]) lines_.push_back(numbersOf(JSON::Parse("[" + line.value.str() + "]")));
  for (const auto& strip : game["strips"]) strips_.push_back(numbersOf(strip.value.json()));
  for (const auto& row : game["paytable"]) paytable_[row.value[0].i()] = numbersOf(row.value[1].json());
  if (freeStripOfCell_.empty()) freeStripOfCell_ = stripOfCell_;
  // A game with "sticks" may come without strips and still use prizesOf. It must not call draw,
  // which takes a remainder by the size of stripOfCell_.
  const bool hasStrips = !stripOfCell_.empty() || game.has("sticks");
  if (reels_ < 1 || !hasStrips || paytable_.empty()) throw std::runtime_error("game.json has no line game");
}

LineRules::Round LineRules::draw(Random& random) const {
  Round round{drawPlate(stripOfCell_, nullptr, random)};
  int scatters = 0;
  for (int cell = 0; cell < reels_ * rows_; ++cell) {
    // The comparison adds 0 or 1. With five reels, cell 7 lies on reel 2 and counts if
    // scatterReels_ names 2.
    scatters += round.plate.cells[cell].symbol == scatter_ && std::ranges::count(scatterReels_, cell % reels_) > 0;
  }
  round.scatterWin = payOf(scatter_, scatters);
  // The first plate alone fixes the number of free games; scatters on free plates add none.
  for (int spin = 1; spin <= forCount(freeGames_, scatters); ++spin) {
    // Spins count from 1. With holdWildsFrom_ at 2, the first free spin is drawn afresh and the
    // second keeps the wilds of the first; 0 turns holding off.
    const bool holds = holdWildsFrom_ > 0 && spin >= holdWildsFrom_;
    const Plate& before = round.freeSpins.empty() ? round.plate : round.freeSpins.back();
    // `before` may point into freeSpins, which push_back can move. That does no harm, as drawPlate
    // has finished with it by then.
    round.freeSpins.push_back(drawPlate(freeStripOfCell_, holds ? &before : nullptr, random));
  }
  return round;
}

// The wilds of the plate before stay, if there is one.
LineRules::Plate LineRules::drawPlate(const Numbers& stripOfCell, const Plate* before, Random& random) const {
  Plate plate;
  Numbers symbols;
  for (int place = 0; place < reels_ * rows_; ++place) {
    Cell cell{stripOfCell[place % stripOfCell.size()]};
    const Numbers& strip = strips_.at(cell.strip);
    cell.start = random.whole(0, static_cast<int>(strip.size()));
    cell.stop = random.whole(0, static_cast<int>(strip.size()));
    cell.symbol = strip.at(cell.stop);
    // The whole cell is copied, so its strip and stop still agree with its symbol. It has to
    // happen before the symbol is listed, or the lines would not see the held wild.
    if (before && before->cells[place].symbol == wild_) cell = before->cells[place];
    plate.cells.push_back(cell);
    symbols.push_back(cell.symbol);
  }
  plate.prizes = prizesOf(symbols);
  return plate;
}

std::vector<LineRules::Prize> LineRules::prizesOf(const std::vector<int>& symbols) const {
  std::vector<Prize> prizes;
  for (int line = 0; line < lines(); ++line) {
    for (const int direction : {0, 1}) {
      const Prize run = runOf(symbols, line, direction);
      if (run.multiple > 0) prizes.push_back(run);
      // A full run reads the same from the other end, so going on would pay the line twice.
      if (run.count == reels_) break;
    }
  }
  return prizes;
}

std::vector<LineRules::Prize> LineRules::leftPrizesOf(const std::vector<int>& symbols) const {
  std::vector<Prize> prizes = prizesOf(symbols);
  // Direction 0 is tried first, so a full line is recorded under it and survives here.
  std::erase_if(prizes, [](const Prize& prize) { return prize.direction != 0; });
  return prizes;
}

// Walks along the line from one end until a symbol doesn't fit. Wild, wild, 4, 4, 7 gives symbol 4
// and count 4: the wilds leave the symbol open until the first 4 settles it.
LineRules::Prize LineRules::runOf(const Numbers& symbols, int line, int direction) const {
  Prize run{direction, line, wild_};
  for (; run.count < reels_; ++run.count) {
    const int symbol = symbols.at(lines_[line].at(direction == 0 ? run.count : reels_ - 1 - run.count));
    if (symbol == scatter_) break;
    if (run.symbol == wild_) run.symbol = symbol;
    if (symbol != run.symbol && symbol != wild_) break;
  }
  // Reached with wilds alone, or with a count of 0 when a scatter comes first, which then pays 0.
  // The map is sorted, so this takes the lowest id: the dearest symbol must have it. The
  // constructor has made sure that there is a row.
  if (run.symbol == wild_) run.symbol = paytable_.begin()->first;
  run.multiple = payOf(run.symbol, run.count);
  return run;
}

int LineRules::payOf(int symbol, int count) const {
  const auto row = paytable_.find(symbol);
  return row == paytable_.end() ? 0 : forCount(row->second, count);
}

JSON prizesOf(const LineRules::Plate& plate) {
  const JSON list(0);
  for (const LineRules::Prize& prize : plate.prizes) {
    list.Add(JSON::Parse({prize.direction, prize.line, prize.symbol, prize.count, prize.multiple}));
  }
  const JSON prizes;
  if (!list.empty()) prizes.Add("main", JSON{{"win", amountOf(plate.lineWin(), 0)}, {"prizes", list}});
  return prizes;
}

}  // namespace practice
