#include "slot_games/bcgm/game_data.h"

#include "slot/kit/scene/slot_scene.h"

#include <algorithm>

bool BCGM_GameData::readOwn(const JSON& result, SpinData& into) {
  if (into.now_times > 0) return true;
  isWild_.clear();
  const JSON::Value& wildPosConversion = scene().settings().own["wildPosConversion"];
  for (const auto& [name, place] : result["free"]["wild"]) {
    if (place.i() < 0 || place.i() >= wildPosConversion.count()) return false;
    const int cell = wildPosConversion[place.i()].i();
    if (std::ranges::count(isWild_, cell) == 0) isWild_.push_back(cell);
  }
  return true;
}
