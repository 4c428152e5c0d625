/*
 * Adjusts a parsed spin to GB's rules before it is shown. Scatters behind a gap are dropped first,
 * then the prizes are sorted, and in free games the multiplier and the envelope prize are added.
 * The prize goes into the same list as the others, where red() finds it by its type.
 */
#include "slot_games/gb/game_data.h"

#include "slot/kit/scene/slot_scene.h"

#include <algorithm>

const SlotData::Prize* GB_GameData::red() const {
  const auto& prizes = current_data().slotdata.prize_list;
  const auto found = std::ranges::find(prizes, redPrize, &SlotData::Prize::type);
  return found == prizes.end() ? nullptr : &*found;
}

bool GB_GameData::readOwn(const JSON& result, SpinData& into) {
  SlotData& plate = into.slotdata;
  // A prize of the whole plate is paid, but not shown.
  std::erase_if(plate.prize_list, [](const SlotData::Prize& prize) { return prize.type == allPlatePrize; });
  keepScattersInARow(plate);
  sortPrizesByWin(scene().settings(), plate);
  if (into.now_times == 0) return true;
  into.multiplier = std::max(result["prizes"]["xWayG"]["god"].i(), 0);
  // Comes after the sorting, so that the prize keeps the place where it is inserted.
  readRed(result["prizes"]["red"], plate);
  return true;
}

void GB_GameData::keepScattersInARow(SlotData& plate) const {
  const int scatter = scene().settings().scatter;
  // Flags 1, 1, 0, 1, 1 become 1, 1, 0, 0, 0. Without a gap nothing is cleared.
  const auto gap = std::ranges::find(plate.scatter_flag, 0);
  std::fill(gap, plate.scatter_flag.end(), 0);
  for (int cell = 0; cell < std::ssize(plate.scatter_pos); ++cell) {
    // `row` is the length of a row, so the remainder is the reel.
    if (plate.scatter_flag[cell % row] == 0) plate.scatter_pos[cell] = -1;
  }
  plate.scatter_count = static_cast<int>(std::ranges::count(plate.scatter_pos, scatter));
  for (SlotData::Prize& prize : plate.prize_list) {
    if (prize.item != scatter) continue;
    // The count and the cells follow the shortened run; the win stays as it was read.
    prize.count = plate.scatter_count;
    prize.pos = plate.scatter_pos;
  }
}

void GB_GameData::readRed(const JSON::Value& red, SlotData& plate) const {
  if (!red.exist()) return;
  const int redIDX = scene().settings().own["redIDX"].i();
  const double redWin = readAmount(red["win"], stake());
  // Both totals grow before the prize is built, because its final_win is the addWin that includes
  // it.
  plate.mainWin += redWin;
  plate.addWin += redWin;

  std::vector<int> redPos = plate.reels;
  for (int cell = 0; cell < std::ssize(redPos); ++cell) {
    // With five reels and three rows, just cells 0, 4, 5, 9, 10 and 14 can keep an envelope.
    const bool isOuter = cell % row == 0 || cell % row == row - 1;
    if (!isOuter || redPos[cell] != redIDX) redPos[cell] = -1;
  }
  // If no prize has ways, this is the end of the list.
  const auto firstWay = std::ranges::find_if(plate.prize_list, [](const SlotData::Prize& one) { return one.ways > 0; });
  plate.prize_list.insert(
      firstWay, {.type = redPrize, .item = redIDX, .pos = redPos, .base_win = redWin, .final_win = plate.addWin});
}
