/*
 * Finds the cells on which wilds fall by turning each place listed in a paid spin's reply into a
 * cell and checking it against the first free plate.
 */
#include "slot_games/bcgm/game_data.h"

#include "engine/base/log.h"
#include "slot/kit/scene/slot_scene.h"

#include <algorithm>

bool BCGM_GameData::readOwn(const JSON& result, SpinData& into) {
  // A free spin leaves the list of the paid spin as it is.
  if (into.now_times > 0) return true;
  isWild_.clear();
  const GameSettings& game = scene().settings();
  const JSON::Value& wildPosConversion = game.own["wildPosConversion"];
  const JSON::Value& firstPlate = result["free"]["results"][0]["plate"]["reels"];
  for (const auto& [name, place] : result["free"]["wild"]) {
    const int cell = wildPosConversion[place.i()].exist() ? wildPosConversion[place.i()].i() : -1;
    // The test for a negative cell comes first, as it guards the indices after it. With 5 reels,
    // cell 7 is reel 2, row 1. A place that fails is logged and passed over; the reply still
    // counts as read.
    const bool falls = cell >= 0 && firstPlate[cell % game.reels][cell / game.reels].i() == game.wild;
    if (!falls) logWarning("a wild doesn't fall, since the first free plate has none at place ", place.ToString());
    else if (std::ranges::count(isWild_, cell) == 0) isWild_.push_back(cell);
  }
  return true;
}
