/*
 * Reads all runs of a reply at once, then hands them to the kit one by one through PlateInfo: the
 * first from InitMainData, each later one from SetCombo. addWin grows with each call, so the runs
 * must be taken in order and each only once.
 */
#include "slot_games/bsfk/game_data.h"

#include "engine/base/log.h"
#include "engine/text/format.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"

void BSFK_GameData::InitMainData(double lineBet, const JSON& data, Next next) {
  line_bet = lineBet;
  auto runs = bsfk::readRuns(data, stake());
  // On this path runs_ keeps its old content and next is not called.
  if (!runs) {
    logError("game ", gameID, ": the spin has no run, or one with an unknown plate or cell");
    return global().QOR->error_callback();
  }
  runs_ = std::move(*runs);
  // PlateInfo adds to this sum, so it has to be cleared before the first run.
  mainResult().addWin = 0;
  PlateInfo(0);
  readTotal(data);
  roundTotal(data);
  if (next) next();
}

void BSFK_GameData::PlateInfo(std::size_t place) {
  place_ = place;
  SlotData& result = mainResult();
  result.first_reels = currentRun().first_reels;
  result.reels = currentRun().reels;
  result.mainWin = currentRun().mainWin;
  result.addWin += result.mainWin;
}

// The total has the decimals that are shown. Beside a jackpot it is written whole: room 0 rounds the sum, all others
// its two parts.
void BSFK_GameData::roundTotal(const JSON& result) {
  SlotData& total = mainResult();
  const double ofLines = result["totalWin"][0].d() * line_bet, ofBets = result["totalWin"][1].d() * line_bet * line;
  const double unit = std::pow(10, MidpointRoundingNum());
  total.totalWin = std::round((ofLines + ofBets) * unit) / unit + total.jpWin;
  if (!haveJpPrize) return;
  // The two ways can differ: parts of 1.4 and 1.4 give 3 in room 0, but 1 + 1 = 2 elsewhere.
  const double whole = slot().local_room_no == 0 ? roundHalfToEven(ofLines + ofBets)
                                                 : roundHalfToEven(ofLines) + roundHalfToEven(ofBets);
  total.totalWin_str = winText(whole + total.jpWin);
}
