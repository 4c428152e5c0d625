/*
 * Keeps two plates for one spin: the symbols at the stops, for the landing, and the listed ones,
 * from which the wild reels are found. A plate that can't be read at its stops fails the whole
 * reply.
 */
#include "slot_games/hb/game_data.h"

#include "slot/kit/scene/slot_scene.h"
#include "slot_games/hb/wild_grow.h"

#include <algorithm>

bool HB_GameData::readOwn(const JSON& result, SpinData& into) {
  const GameSettings& game = scene().settings();
  SlotData& plate = into.slotdata;
  SlotData landed(game.rows, game.reels);
  if (!readPlateAtStops(result["plate"], game, ribbon_data, [](int, int) { return true; }, landed)) return false;
  plate.first_reels = landed.reels;
  findWildReels(game, plate);

  std::erase_if(plate.prize_list, [](const SlotData::Prize& prize) { return prize.type == allPlatePrize; });
  // Prizes without a line move to the front, and both groups keep their order.
  std::ranges::stable_partition(plate.prize_list, [](const SlotData::Prize& prize) { return prize.line < 0; });
  return true;
}
