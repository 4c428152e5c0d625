/*
 * Repaints the last plate with its coins, or has the effects lay sample coins when the entry has
 * no reels or no coin values.
 */
#include "slot_games/ig/scene.h"

#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "slot/kit/round/plate.h"
#include "slot_games/ig/effects.h"
#include "slot_games/ig/game_data.h"

void IG_SSManager::paintLastPlate(const JSON& entry) {
  SlotScene::paintLastPlate(entry);
  auto& own = dynamic_cast<IG_Effects&>(effects());
  const JSON::Value& last = entry["lastInfo"];
  if (!entry["lastReels"].exist() || !last.has("gStrip")) return own.reset();
  const double totalBet = global().QOR->rooms.returnNowRatio(last["totalBet"].d(), user().room, 2);
  // Coin values count in line bets: a total bet of 100 on 20 lines makes 5, so a value of 12 shows
  // as 60. The lower limit of 1 prevents a division by zero.
  own.layCoins(plate().symbols(), IG_GameData::valuesOf(last["gStrip"], totalBet / std::max(data().line, 1)));
}
