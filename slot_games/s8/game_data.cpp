#include "slot_games/s8/game_data.h"

#include "engine/base/log.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "slot/kit/scene/slot_scene.h"

// Nothing of the theme is used. The lines run down and across too, so they are not among the kit's settings.
void S8_GameData::readTheme(const JSON&) {
  const JSON& own = scene().settings().own;
  for (const auto& route : own["line_route_str"]) line_route.push_back(parseRoute(route.value.str()));
}

void S8_GameData::InitMainData(double lineBet, const JSON& data, Next next) {
  line_bet = lineBet;
  auto spin = s8::readSpin(data, scene().settings(), line_route, stake());
  if (!spin) {
    logError("game ", gameID, ": the spin has no four plates of known symbols");
    return global().QOR->error_callback();
  }
  plates_ = std::move(*spin);
  mainResult().mainWin = mainResult().addWin = plates_.addWin;
  readTotal(data);
  if (next) next();
}
