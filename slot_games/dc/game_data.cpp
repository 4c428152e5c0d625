/*
 * Completes a parsed reply with its waterfalls, and never rejects one.
 */
#include "slot_games/dc/game_data.h"

#include "slot/kit/scene/slot_scene.h"
#include "slot_games/dc/waterfalls.h"

bool DC_GameData::readOwn(const JSON& /*result*/, SpinData& into) {
  findWaterfalls(scene().settings(), into);
  return true;
}
