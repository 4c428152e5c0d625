/*
 * Turns the "rp" list of a free game into a map from reel to symbol and writes those symbols into
 * the plate. `readOwn` fills the reels first and the whole-plate prizes last, because
 * `fillWholePlate` copies the reels as `fillReel` has left them. `replace` is static and works
 * from the spin alone, so the effects can get the same map later.
 */
#include "slot_games/ck/game_data.h"

#include "slot/kit/scene/slot_scene.h"

#include <algorithm>

// Empty outside free games. An "rp" of -1, 5, 5, -1, 5 gives symbol 5 for reels 1, 2 and 4.
CK_GameData::Replaced CK_GameData::replace(const SpinData& spin) {
  Replaced reels;
  for (int reel = 0; spin.now_times > 0 && reel < spin.plate["rp"].count(); ++reel) {
    if (const int symbol = spin.plate["rp"][reel].i(); symbol >= 0) reels[reel] = symbol;
  }
  return reels;
}

bool CK_GameData::readOwn(const JSON& /*result*/, SpinData& into) {
  const GameSettings& game = scene().settings();
  if (into.now_times > 0 && into.plate["rp"].count() != game.reels) return false;
  const Replaced reels = replace(into);
  for (const auto& [reel, symbol] : reels) {
    if (symbol == game.scatter) return false;
    logUnknown({&symbol, 1}, game);
    fillReel(reel, symbol, into.slotdata);
  }
  // Three replaced reels still give `Replace`; the fourth makes it `ReplaceOver3`.
  into.hook = reels.empty() ? Usual : reels.size() > 3 ? ReplaceOver3 : Replace;

  fillWholePlate(into);
  return true;
}

// The prize is its symbol in all cells. Only the show before it leaves the wilds of a free game as they are.
void CK_GameData::fillWholePlate(SpinData& spin) const {
  SlotData& plate = spin.slotdata;
  const int scatter = scene().settings().scatter;
  for (SlotData::Prize& prize : plate.prize_list) {
    if (prize.type == allPlatePrize) std::ranges::fill(prize.pos, prize.item);
  }
  for (SlotData::Prize& shown : plate.ap_list) {
    if (spin.now_times > 0) std::ranges::replace_copy(plate.reels, shown.pos.begin(), scatter, shown.item);
    else std::ranges::fill(shown.pos, shown.item);
  }
}

void CK_GameData::fillReel(int reel, int symbol, SlotData& plate) const {
  // A reel's cells lie `row` apart: reel 1 has cells 1, 1 + `row`, 1 + 2 * `row` and so on.
  for (int cell = reel; cell < std::ssize(plate.reels); cell += row) {
    if (plate.scatter_pos[cell] < 0) plate.reels[cell] = symbol;
    // Done for a scatter's cell too, so a line through it shows the reel's symbol. Prizes with a
    // negative line are left alone.
    for (SlotData::Prize& prize : plate.prize_list) {
      if (prize.line >= 0 && prize.pos[cell] >= 0) prize.pos[cell] = symbol;
    }
  }
}
