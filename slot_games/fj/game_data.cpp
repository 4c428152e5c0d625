/*
 * Splits a reply with "aft" into two plates. The spin itself keeps the stopped reels and their
 * line prizes, and `changed` holds a copy of the spin for the plate after the change.
 */
#include "slot_games/fj/game_data.h"

#include "slot/kit/scene/slot_scene.h"

bool FJ_GameData::readOwn(const JSON& result, SpinData& into) {
  if (!into.plate["aft"].exist()) return true;
  const GameSettings& game = scene().settings();
  const auto symbols = readSymbols(into.plate["reels"], game);
  if (!symbols) return false;

  // The first plate is read anew, since the whole-plate prize is not its own.
  const JSON::Value& prizes = result["prizes"];
  SlotData& first = into.slotdata;
  first.prize_list.clear();
  first.ap_list.clear();
  first.addWin = into.lastTotalWin;
  readLeftPrizes(prizes["line"], line_route, stake(), first);

  // The copy keeps the spin's other fields. Just its plate is replaced, and the addWin there goes
  // on from the first plate's.
  into.changed = std::make_shared<SpinData>(into);
  SlotData& second = into.changed->slotdata = SlotData(column, row);
  second.reels = *symbols;
  second.addWin = first.addWin;
  readLeftPrizes(prizes["line2"], line_route, stake(), second);
  readAllPlatePrize(prizes["allplate"], game, stake(), second);
  return true;
}
