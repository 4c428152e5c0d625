/*
 * Draws and judges rounds on a board of 7 by 7 cells, with wins in line bets. drawRound takes
 * turns between judge, which finds the blast that a board gives, and refill, which replaces the
 * blasted cells, until nothing wins. Keys gathered on the way become the lives of drawBonus, which
 * plays by its own mix of symbols. The rules are read once by the constructor and don't change
 * while rounds are drawn.
 */
#include "practice/slots/games/bsfk/blast_rules.h"

#include <algorithm>
#include <array>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"

namespace practice {

namespace {

using Rules = BlastRules;

// The gem that a symbol shows, with or without a key; 0 for wilds and bombs.
int gemOf(int symbol) { return symbol >= Rules::small ? 0 : symbol > Rules::keyed ? symbol - Rules::keyed : symbol; }

// Gems are 1 to 11, and 12 to 22 are the same gems with a key: 14 shows gem 3. Symbol 11 itself
// has no key.
bool hasKey(int symbol) { return symbol > Rules::keyed && symbol < Rules::small; }

// Beyond an edge, the cell itself.
std::array<int, 4> neighboursOf(int cell) {
  const int column = cell % Rules::side, row = cell / Rules::side, last = Rules::side - 1;
  // Cell 0 gives 0, 1, 0 and 7. Callers must therefore pass over cells that they already have.
  return {cell - (column > 0), cell + (column < last), cell - Rules::side * (row > 0),
          cell + Rules::side * (row < last)};
}

std::vector<int> groupAt(const Rules::Board& board, int first) {
  std::vector<int> group{first};
  // The group grows while it is walked, so a cell that joins brings its own neighbours, also
  // across wilds. The first cell must show a gem, since wilds and bombs all count as gem 0 and
  // would match each other.
  for (std::size_t next = 0; next < group.size(); ++next) {
    for (const int cell : neighboursOf(group[next])) {
      const bool joins = board[cell] == Rules::wild || gemOf(board[cell]) == gemOf(board[first]);
      if (joins && std::ranges::count(group, cell) == 0) group.push_back(cell);
    }
  }
  return group;
}

bool reaches(int bomb, int from, int cell) {
  const int across = std::abs(from % Rules::side - cell % Rules::side);
  const int down = std::abs(from / Rules::side - cell / Rules::side);
  // Away from the edges, a small bomb reaches 5 cells with its own, a medium one 9 and a large one
  // 13. The rainbow isn't decided by distance, so setOffBombs handles it.
  switch (bomb) {
    case Rules::small: return across + down <= 1;
    case Rules::medium: return across <= 1 && down <= 1;
    case Rules::large: return across + down <= 2;
    case Rules::dynamite: return across == 0 || down == 0;
    default: return false;
  }
}

}  // namespace

int BlastRules::Round::win() const {
  int sum = 0;
  for (const Run& run : runs) sum += run.win;
  for (const Run& run : bonus) sum += run.win;
  return sum;
}

BlastRules::BlastRules(const JSON& settings) {
  const JSON::Value& own = settings["own"];
  gemPays_ = numbersOf(own["gemPays"].json());
  smallestGroup_ = own["smallestGroup"].i();
  doubleFrom_ = own["doubleFrom"].i();
  keysNeeded_ = own["keysNeeded"].i();
  bonusTimes_ = own["bonusTimes"].i();
  mix_ = readMix(own["mix"]);
  bonusMix_ = readMix(own["bonusMix"]);
}

BlastRules::Mix BlastRules::readMix(const JSON::Value& mix) {
  Mix read{.keyPercent = mix["keyPercent"].i()};
  // Each pair is a symbol and its weight: [4, 3] puts symbol 4 into the list three times, and an
  // even draw from the list then follows the weights.
  for (const auto& [name, pair] : mix["weights"]) read.symbols.insert(read.symbols.end(), pair[1].i(), pair[0].i());
  return read;
}

// ---- one run

int BlastRules::payOf(int gem, int count) const {
  // With a pay of 2 and doubling from 10, nine gems pay 18 and ten pay 40.
  return forCount(gemPays_, gem) * count * (count >= doubleFrom_ ? 2 : 1);
}

BlastRules::Run BlastRules::judge(const Board& board) const {
  Run run{board};
  std::array<bool, cells> seen{};
  for (int first = 0; first < cells; ++first) {
    // Wilds start no group, so one wild can belong to groups of different gems.
    if (seen[first] || gemOf(board[first]) == 0) continue;
    const std::vector<int> group = groupAt(board, first);
    for (const int cell : group) seen[cell] = true;
    const int count = static_cast<int>(group.size());
    // Of groups that pay the same, the first found stays. A group that pays nothing can't blast,
    // so a win of 0 means that the board is at rest.
    if (count < smallestGroup_ || payOf(gemOf(board[first]), count) <= run.win) continue;
    run.group = group;
    run.win = payOf(gemOf(board[first]), count);
  }
  // Bombs come after the choice, so what they add has no say in which group blasts.
  if (run.win > 0) setOffBombs(gemOf(board[run.group.front()]), run);
  return run;
}

// Bombs set each other off.
void BlastRules::setOffBombs(int gem, Run& run) const {
  const auto take = [&](int cell) {
    // A cell is in one of the two lists and only once, which keeps it from paying twice and lets
    // bombs that reach each other come to an end.
    if (std::ranges::count(run.group, cell) + std::ranges::count(run.others, cell) == 0) run.others.push_back(cell);
  };
  for (const int member : run.group) {
    for (const int cell : neighboursOf(member)) {
      if (run.reels[cell] >= small) take(cell);
    }
  }
  // The list grows while it is walked, as each bomb adds the cells it reaches. A gem hit this way
  // adds its single pay without doubling, and each skull takes one life: two skulls make it -2.
  for (std::size_t next = 0; next < run.others.size(); ++next) {
    const int from = run.others[next], symbol = run.reels[from];
    run.win += forCount(gemPays_, gemOf(symbol));
    run.life -= symbol == skull;
    for (int cell = 0; symbol >= small && cell < cells; ++cell) {
      // The rainbow takes all gems like the blasting one, with or without a key, wherever they
      // lie.
      if (symbol == rainbow ? gemOf(run.reels[cell]) == gem : reaches(symbol, from, cell)) take(cell);
    }
  }
}

// ---- chance

int BlastRules::drawSymbol(const Mix& mix, Random& random) {
  const int symbol = mix.symbols[random.whole(0, static_cast<int>(mix.symbols.size()))];
  // Only gems can get a key; wilds and bombs stay as drawn.
  return gemOf(symbol) > 0 && random.whole(0, 100) < mix.keyPercent ? symbol + keyed : symbol;
}

BlastRules::Board BlastRules::drawBoard(const Mix& mix, Random& random) {
  Board board(cells);
  for (int& symbol : board) symbol = drawSymbol(mix, random);
  return board;
}

BlastRules::Board BlastRules::refill(const Run& run, const Mix& mix, Random& random) {
  // New tiles come in place and nothing falls, so all other cells keep their symbols.
  Board board = run.reels;
  for (const int cell : run.group) board[cell] = drawSymbol(mix, random);
  for (const int cell : run.others) board[cell] = drawSymbol(mix, random);
  return board;
}

BlastRules::Round BlastRules::drawRound(Random& random) const {
  Round round{.plate = drawBoard(mix_, random)};
  int keys = 0;
  for (Run run = judge(round.plate); run.win > 0; run = judge(round.plate)) {
    // Keys count only in the group itself, not among the cells that bombs take, and are read from
    // the board before the refill.
    for (const int cell : run.group) keys += hasKey(run.reels[cell]);
    round.plate = refill(run, mix_, random);
    round.runs.push_back(run);
  }
  // A spin without a win still gets one run, which shows its board.
  if (round.runs.empty()) round.runs.push_back({round.plate});
  if (keys >= keysNeeded_) round.bonus = drawBonus(keys, random);
  return round;
}

std::vector<BlastRules::Run> BlastRules::drawBonus(int lives, Random& random) const {
  std::vector<Run> runs;
  // Only skulls hit in a winning run take lives, so the bonus mix must contain skulls or the round
  // wouldn't end.
  while (lives > 0) {
    // After a win the board is refilled; at the start or after a miss it is wholly new.
    const bool refills = !runs.empty() && runs.back().win > 0;
    runs.push_back(judge(refills ? refill(runs.back(), bonusMix_, random) : drawBoard(bonusMix_, random)));
    runs.back().win *= bonusTimes_;
    lives += runs.back().life;
  }
  return runs;
}

}  // namespace practice
