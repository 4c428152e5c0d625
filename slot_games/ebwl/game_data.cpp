/*
 * Turns a spin's reply into runs and hands them to the kit one at a time. InitMainData enters the
 * first and SetComBo the next, both through PlateInfo. That adds to a running win, so entering a
 * run twice would count it twice.
 */
#include "slot_games/ebwl/game_data.h"

#include "engine/base/log.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "slot/kit/scene/slot_scene.h"

// The lines run down and across too, so they are not among the kit's settings.
void EBWL_GameData::readTheme(const JSON& theme) {
  const JSON& own = scene().settings().own;
  for (const auto& route : own["line_route_str"]) line_route.push_back(parseRoute(route.value.str()));
  for (const auto& pay : (theme.has("paytable") ? theme : own)["paytable"]) magnification.push_back(pay.value.d());
}

void EBWL_GameData::InitMainData(double lineBet, const JSON& data, Next next) {
  line_bet = lineBet;
  auto spin = ebwl::readSpin(data, line_route, lineBet);
  if (!spin) {
    logError("game ", gameID, ": the spin has no run, or one with an unknown plate");
    return global().QOR->error_callback();
  }
  spin_ = std::move(*spin);
  mainResult().addWin = 0;
  PlateInfo(0);
  readTotal(data);
  if (next) next();
}

void EBWL_GameData::PlateInfo(int place) {
  now_times_ = place;
  addPosAry = currentRun().addPosAry;
  SlotData& result = mainResult();
  // Taken before this run is added: after wins of 5 and 3, lastTotalWin is 5 and addWin 8.
  mainSpin().lastTotalWin = result.addWin;
  result.reels = currentRun().reels;
  result.mainWin = currentRun().mainWin;
  result.addWin += result.mainWin;
}
