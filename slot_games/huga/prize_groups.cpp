/*
 * Merges the line prizes into groups by symbol in one pass, and only then places the whole-plate
 * prize, since that depends on how many groups there are.
 */
#include "slot_games/huga/prize_groups.h"

#include <algorithm>

namespace {

constexpr int firstPlateOfItsOwn = 7;

// The reference points into `groups`, and the next new group may move it, so use it before calling
// again.
Mydict& groupOf(int item, std::size_t cells, std::vector<Mydict>& groups) {
  const auto found = std::ranges::find(groups, item, &Mydict::winItem);
  if (found != groups.end()) return *found;
  groups.push_back({.winItem = item, .prizes = std::vector(cells, -1), .wildpos = std::vector(cells, -1)});
  return groups.back();
}

void addLine(const SlotData::Prize& prize, int wild, Mydict& group) {
  group.line.push_back(prize.line);
  group.line_win += prize.base_win;
  for (std::size_t cell = 0; cell < prize.pos.size(); ++cell) {
    if (prize.pos[cell] < 0) continue;
    // If a wild 0 completes a line of 3, `prizes` gets 3 and `wildpos` gets 0. In a win of wilds
    // they keep their face.
    const bool changes = prize.pos[cell] == wild && prize.item != wild;
    group.prizes[cell] = changes ? prize.item : prize.pos[cell];
    if (changes) group.wildpos[cell] = wild;
  }
}

void addWholePlate(const SlotData::Prize& prize, std::vector<Mydict>& groups) {
  // Beside one group, item 6 joins and item 7 does not; beside none or two, nothing joins.
  const bool joins = groups.size() == 1 && prize.item < firstPlateOfItsOwn;
  Mydict& group = joins ? groups.front() : groupOf(-1, prize.pos.size(), groups);
  if (!joins) group.prizes = prize.pos;
  group.line.clear();
  group.line_win += prize.base_win;
}

}  // namespace

// Needs at least one cell, as an empty range has no maximum.
bool Mydict::haveWild() const { return std::ranges::max(wildpos) >= 0; }

std::vector<Mydict> groupPrizes(const SlotData& plate, int wild) {
  std::vector<Mydict> groups;
  for (const SlotData::Prize& prize : plate.prize_list) {
    if (prize.type != allPlatePrize) addLine(prize, wild, groupOf(prize.item, prize.pos.size(), groups));
  }
  if (!plate.ap_list.empty()) addWholePlate(plate.ap_list.front(), groups);
  return groups;
}
