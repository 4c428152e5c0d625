/*
 * Turns a reply into the hand and its win, and fills the pay table from the theme, falling back
 * row by row on the game's own settings.
 */
#include "slot_games/fff/game_data.h"

#include "engine/base/log.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "slot/bar/win_levels.h"
#include "slot/kit/scene/slot_scene.h"

void FFF_GameData::readTheme(const JSON& theme) {
  for (int type = 0; type < fff::payRows; ++type) {
    const JSON::Value& sent = theme["payout"][type];
    magnification[type] = sent.exist() ? sent.d() : scene().settings().own["payout"][type].d();
  }
}

void FFF_GameData::InitMainData(double lineBet, const JSON& data, Next next) {
  // Without three known cards it ends here, before any field is written, and `next` isn't called.
  const std::optional<fff::Hand> hand = fff::readHand(data);
  if (!hand) {
    logError("game ", gameID, ": the spin has no three known cards");
    return global().QOR->error_callback();
  }
  line_bet = lineBet;
  currentData = *hand;
  const JSON::Value& prize = data["prizes"];
  // A prize of an unknown type still brings its win here.
  mainResult().mainWin = mainResult().addWin = prize["type"].exist() ? readAmount(prize["win"], stake()) : 0;
  readTotal(data);
  if (next) next();
}

bool FFF_GameData::ReturnOverKindx9() const { return reaches(current_data().slotdata.addWin, line_bet, kindx9Num_); }
