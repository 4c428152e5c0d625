/*
 * Finishes a parsed reply by setting the multiplier of its prizes and settling the colour of its
 * scatters. A spin with `now_times` 0 chooses that colour and reads the strip's replacements; the
 * spins after it paint their plates with the colour, so it has to outlast the reply that brought
 * it. The strips are coloured from the same two fields.
 */
#include "slot_games/ksj/game_data.h"

#include "slot/kit/scene/slot_scene.h"

#include <algorithm>

bool KSJ_GameData::readOwn(const JSON& /*result*/, SpinData& into) {
  into.multiplier = std::max(into.multiplier, 1);
  for (SlotData::Prize& prize : into.slotdata.prize_list) prize.times = prize.line < 0 ? 1 : into.multiplier;
  if (into.now_times == 0) readColours(into);
  else colourPlate(into.slotdata);
  return true;
}

void KSJ_GameData::readColours(const SpinData& paid) {
  freeGameScatterNum_ = redScatterIDX;
  // `row` is the step down a reel: with five reels of three these are the cells 4, 9 and 14. A
  // cell without a scatter is negative, so red remains if there is none.
  for (int cell = colourReel; cell < column * row; cell += row) {
    freeGameScatterNum_ = std::max(freeGameScatterNum_, paid.slotdata.scatter_pos[cell]);
  }
  scatterPos_.clear();
  for (const auto& [name, pair] : paid.plate["replace"]) {
    // If a position comes twice, `emplace` keeps the first symbol.
    if (scene().settings().knows(pair[1].i())) scatterPos_.emplace(pair[0].i(), pair[1].i());
  }
}

void KSJ_GameData::colourPlate(SlotData& plate) const {
  for (int cell = 0; cell < column * row; ++cell) {
    if (cell % row < firstScatterReel || plate.scatter_pos[cell] < 0) continue;
    plate.reels[cell] = plate.scatter_pos[cell] = freeGameScatterNum_;
    for (SlotData::Prize& prize : plate.prize_list) {
      if (prize.pos[cell] >= 0) prize.pos[cell] = freeGameScatterNum_;
    }
  }
}

void KSJ_GameData::colourStrip(int reel, std::vector<int>& strip) const {
  for (int position = 0; position < std::ssize(strip); ++position) {
    if (strip[position] < redScatterIDX) continue;
    if (current_data().now_times > 0) strip[position] = freeGameScatterNum_;
    else if (reel == colourReel && scatterPos_.contains(position)) strip[position] = scatterPos_.at(position);
  }
}
