/*
 * Parses the runs of a reply and works out how tiles fall between them. readSpin builds each run
 * from its record: the plate, the prizes by readPrize, and the marks by withMarks over those of
 * the run before. sourcesAfter stands apart and needs nothing but the emptied cells.
 */
#include "slot_games/ebwl/runs.h"

#include "engine/base/log.h"
#include "slot/kit/reply/plate_reply.h"

#include <charconv>

namespace ebwl {

namespace {

std::optional<int> digitOf(const char& sign, int base) {
  int digit = 0;
  if (std::from_chars(&sign, &sign + 1, digit, base).ec != std::errc()) return std::nullopt;
  return digit;
}

// [line, item, multiple]
void readPrize(const JSON::Value& prize, const std::vector<std::vector<int>>& routes, double lineBet, Run& run) {
  const int line = prize[0].i(), item = prize[1].i();
  // Must stay ahead of the check below, which returns early.
  run.mainWin += prize[2].d() * lineBet;
  if (line < 0 || line >= std::ssize(routes) || item < 0 || item >= mostItems) {
    return logWarning("a prize is not shown, since its line or item is unknown: ", prize.ToString());
  }
  run.payOutObj.set(item);
  for (const int cell : routes[line]) {
    if (cell >= 0 && cell < cells) run.showPos.set(cell);
  }
}

}  // namespace

// With "a32f", item 10 gets 3; the second pair is dropped, as f is no decimal digit.
Marks withMarks(Marks marks, std::string_view pairs) {
  for (std::size_t place = 0; place + 1 < pairs.size(); place += 2) {
    const auto item = digitOf(pairs[place], mostItems), value = digitOf(pairs[place + 1], 10);
    if (item && value) marks[*item] = *value;
  }
  return marks;
}

std::optional<Spin> readSpin(const JSON& spinResult, const std::vector<std::vector<int>>& routes, double lineBet) {
  Spin spin{withMarks({}, spinResult["plus"].str().substr(0, 2))};
  for (const auto& [name, record] : spinResult["runs"]) {
    const auto reels = readCells(record[0], cells, symbolKinds);
    if (!reels) return std::nullopt;
    Run run{.reels = *reels, .haveHandsel = record[2].exist()};
    for (const auto& prize : record[1]) readPrize(prize.value, routes, lineBet, run);
    run.addPosAry = withMarks(spin.runs.empty() ? spin.plus : spin.runs.back().addPosAry, record[2].str());
    // Set over empty marks, to catch an item whose value is given again unchanged; one set to 0
    // does not count.
    const Marks set = withMarks({}, record[2].str());
    for (int item = 0; item < mostItems; ++item) run.addHaveChange[item] = set[item] != 0;
    spin.runs.push_back(std::move(run));
  }
  if (spin.runs.empty()) return std::nullopt;
  return spin;
}

std::array<int, cells> sourcesAfter(Cells emptied) {
  std::array<int, cells> sources;
  sources.fill(-1);
  for (int bottom = cells - side; bottom < cells; ++bottom) {
    // The lowest cell still to be filled. If 6 is emptied in the column 0, 3, 6, then 6 gets the
    // tile of 3, 3 that of 0, and 0 keeps -1.
    int target = bottom;
    for (int cell = bottom; cell >= 0; cell -= side) {
      if (!emptied[cell]) sources[std::exchange(target, target - side)] = cell;
    }
  }
  return sources;
}

}  // namespace ebwl
