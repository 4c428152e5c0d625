/*
 * Turns the JSON of a spin into marks and amounts for four plates, and draws the order in which a
 * plate's cells stop. `readSpin` gives nothing at all if the symbols can't be read; otherwise the
 * four kinds of prize are read one after another into the same `Spin`, each adding its cells to
 * `showPos` and its win to the total. `Listening` finds the cell on which a plate still depends,
 * and `drawStopOrder` keeps that one for last.
 */
#include "slot_games/s8/plates.h"

#include "engine/base/log.h"
#include "engine/time/random.h"
#include "slot/kit/reply/plate_reply.h"
#include "slot/kit/reply/prize_reply.h"

#include <algorithm>

namespace s8 {

namespace {

void readLines(const JSON::Value& line, const Routes& routes, Stake stake, Spin& into) {
  // The total takes the win as the reply states it, so an entry skipped below still counts in it,
  // though no plate shows it.
  if (line["prizes"].count() > 0) into.addWin += readAmount(line["win"], stake);
  for (const auto& [name, entry] : line["prizes"]) {
    const int place = entry[0].i(), number = entry[1].i();
    if (place < 0 || place >= plates || number < 0 || number >= std::ssize(routes)) {
      logWarning("a prize is not shown, since its plate or line is unknown: ", entry.ToString());
      continue;
    }
    PlateResult& plate = into.current_data[place];
    plate.showLine.push_back(number);
    for (const int cell : routes[number]) plate.showPos.set(cell);
    plate.plateAddWin += entry[4].d() * stake.lineBet;
  }
}

// The plates that are flagged share it.
void readD9(const JSON::Value& d9, Stake stake, Spin& into) {
  const double win = d9["win"][0].d() * stake.lineBet;
  into.addWin += win;
  for (int place = 0; place < plates; ++place) into.current_data[place].haveD9 = d9["flags"][place].i() != 0;
  // Counted only after all flags are set, since each share depends on their number.
  const auto d9PrizeCount = std::ranges::count(into.current_data, true, &PlateResult::haveD9);
  for (PlateResult& plate : into.current_data) {
    if (!plate.haveD9) continue;
    plate.showPos.set();
    // A win of 90 with three flags adds 30 to each of those plates. The division is reached only
    // for a flagged plate, so the count is at least 1.
    plate.plateAddWin += win / static_cast<double>(d9PrizeCount);
  }
}

void readAny7(const JSON::Value& any7, Stake stake, Spin& into) {
  if (!any7.exist()) return;
  into.haveAny7 = true;
  into.any7Count = any7["count"].i();
  // This prize pays by the whole stake: a rate of 2 at a line bet of 0.5 on 8 lines gives 8.
  into.any7Win = any7["win"][1].d() * stake.lineBet * stake.lines;
  into.addWin += into.any7Win;
  for (PlateResult& plate : into.current_data) {
    for (int cell = 0; cell < cells; ++cell) {
      if (isSeven(plate.reels[cell])) plate.showPos.set(cell);
    }
  }
}

void readWholePlates(const JSON::Value& all, Stake stake, Spin& into) {
  into.apWin = readAmount(all["win"], stake);
  into.addWin += into.apWin;
  into.whichAp = all["type"].i();
  for (int place = 0; place < plates; ++place) {
    const JSON::Value& result = all["results"][place];
    // The presence of an id makes a plate whole, so an id of 0 counts too; `apCount` goes by this.
    if (!result["id"].exist()) continue;
    PlateResult& plate = into.current_data[place];
    plate.apId = result["id"].i();
    plate.showPos.set();
    // Added to the plate alone, as the win of all whole plates is in the total already.
    plate.plateAddWin += readAmount(result["win"], stake);
  }
}

}  // namespace

int Spin::apCount() const {
  const auto isWhole = [](const PlateResult& plate) { return plate.apId.has_value(); };
  return static_cast<int>(std::ranges::count_if(current_data, isWhole));
}

bool Spin::hasPrize() const { return haveAny7 || std::ranges::any_of(current_data, &PlateResult::hasPrize); }

std::optional<std::vector<int>> readPlates(const JSON::Value& reels, const GameSettings& game) {
  if (reels.count() != plates) return std::nullopt;
  std::vector<int> symbols;
  for (const auto& columns : reels) {
    const auto plate = readSymbols(columns.value, game);
    if (!plate) return std::nullopt;
    symbols.insert(symbols.end(), plate->begin(), plate->end());
  }
  return symbols;
}

std::vector<int> plateOf(const std::vector<int>& symbols, int plate) {
  // With nine cells to a plate, plate 2 is symbols 18 to 26.
  return {symbols.begin() + plate * cells, symbols.begin() + (plate + 1) * cells};
}

std::optional<Spin> readSpin(const JSON& result, const GameSettings& game, const Routes& routes, Stake stake) {
  const auto symbols = readPlates(result["plate"]["reels"], game);
  if (!symbols) return std::nullopt;
  Spin spin;
  // The symbols must be in place before `readAny7`, which finds its cells by them.
  for (int place = 0; place < plates; ++place) spin.current_data[place].reels = plateOf(*symbols, place);
  const JSON::Value& prizes = result["prizes"];
  readLines(prizes["line"], routes, stake, spin);
  readD9(prizes["d9"], stake, spin);
  readAny7(prizes["any7"], stake, spin);
  readWholePlates(prizes["all"], stake, spin);
  return spin;
}

void Listening::read(const std::vector<int>& reels) {
  int sameNum = 0;
  for (int column = 0; column < side; ++column) {
    for (int cell = column; cell < cells; cell += side) {
      // Every cell is compared with the first, and sevens of all kinds count as alike. If only
      // cell 4 differs, eight are the same and the plate listens for cell 4; nine alike leave
      // `listenLastStopPos` as it was.
      if (reels[cell] == reels[0] || (isSeven(reels[cell]) && isSeven(reels[0]))) ++sameNum;
      else listenLastStopPos = cell;
    }
  }
  plateHaveListen = sameNum >= cells - 1;
}

StopOrder drawStopOrder(const Listening& plate, Random& random) {
  constexpr int open = -1;
  StopOrder order;
  order.fill(open);
  if (plate.plateHaveListen) order.back() = plate.listenLastStopPos;
  for (int cell = 0; cell < cells; ++cell) {
    if (plate.plateHaveListen && cell == plate.listenLastStopPos) continue;
    // If the drawn place is taken, the cell goes to the first open one instead. There are as many
    // open places as cells left to put, so one is found each time and no cell is lost or doubled.
    int& drawn = order[random.whole(0, cells)];
    (drawn == open ? drawn : *std::ranges::find(order, open)) = cell;
  }
  return order;
}

}  // namespace s8
