#include "slot_games/ig/game_data.h"

#include "engine/engine.h"
#include "engine/time/random.h"
#include "models/slots/slot.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/scene/slot_scene.h"

#include <algorithm>

void IG_GameData::readTheme(const JSON& theme) {
  SpinParser::readTheme(theme);
  scatterBet_ = theme["scatterBet"].json();
}

// Never the last of the list, unless it is the only one.
int IG_GameData::anyCoinMultiple(int betLevel) const {
  const JSON::Value& multiples = scatterBet_[betLevel];
  return multiples[engine().random().whole(0, std::max(multiples.count() - 1, 1))].i();
}

std::vector<double> IG_GameData::valuesOf(const JSON::Value& gStrip, double lineBet) {
  std::vector<double> values;
  for (int cell = 0; cell < ig::cells; ++cell) values.push_back(gStrip[cell].d() * lineBet);
  return values;
}

bool IG_GameData::readOwn(const JSON& result, SpinData& into) {
  const std::vector<int>& symbols = into.slotdata.reels;
  const bool isFree = into.now_times > 0;
  plates_.resize(into.now_times);
  plates_.push_back(!isFree        ? ig::paidPlate(symbols)
                    : locksCoins() ? ig::lockedPlate(symbols, plates_.back())
                                   : ig::freePlate(symbols));
  plates_.back().scatterGold = valuesOf(into.plate["gStrip"], line_bet);
  if (into.hook != -1) into.hook = 0;  // all play the same roll

  if (isFree && !locksCoins()) countJadeCoins(into.slotdata);
  readLines(result["prizes"]["line"], into.slotdata);
  if (!isFree) paidWin_ = result["totalWin"].json();
  else if (into.now_times == 1 && !scene().bar().isReplay) readChosenTotal();
  if (!isFree || !locksCoins()) return true;
  readLockedSpin(into);
  countLockedSpins(result, into);
  return true;
}

// The reply to the choice may tell another total than the round's: the paid spin, the gold coins where they are paid at
// once, and what each free spin has won.
void IG_GameData::readChosenTotal() {
  const JSON result = spinCallBack_json["spinResult"].json();
  const JSON::Value& free = result["free"];
  double lineBets = paidWin_[0].d() + (locksCoins() ? free["mainScatterWin"].d() : 0), totalBets = paidWin_[1].d();
  for (const auto& spin : free["results"]) {
    const JSON::Value& win = spin.value["prizes"]["win"];
    lineBets += win[0].d();
    totalBets += win[1].d();
  }
  const bool isTold = result.has("totalWin");
  result.Set("totalWin", JSON::Parse({lineBets, totalBets}));
  readTotal(result);
  if (!isTold) slot().double_bet = toWhole<std::int64_t>(mainResult().totalWin);  // still the paid spin's
}

// They follow the coins' prize. A line beyond the last is shown as the last.
void IG_GameData::readLines(const JSON::Value& lines, SlotData& into) const {
  const int last = static_cast<int>(line_route.size()) - 1;
  const JSON known(0);
  for (const auto& [name, entry] : lines["prizes"]) {
    known.Add(JSON::Parse({std::min(entry[0].i(), last), entry[1].i(), entry[2].i(), entry[3].i()}));
  }
  readLeftPrizes(JSON{{"win", lines["win"]}, {"prizes", known}}, line_route, stake(), into);
  into.mainWin += into.scatterWin;
}

// In free games of the first kind they are scatters too. So far the plate has no prize but theirs.
void IG_GameData::countJadeCoins(SlotData& into) const {
  for (int cell = 0; cell < ig::cells; ++cell) {
    if (into.reels[cell] != ig::scatterIDXB) continue;
    ++into.scatter_count;
    into.scatter_pos[cell] = ig::scatterIDXB;
  }
  for (SlotData::Prize& prize : into.prize_list) {
    prize.count = into.scatter_count;
    prize.pos = into.scatter_pos;
  }
}

// The lights show what the coins win, so they have no prize. Lines light nothing; they only make the bar count all that
// the free games have won. The gold coins are paid before the first spin.
void IG_GameData::readLockedSpin(SpinData& into) {
  SlotData& plate = into.slotdata;
  if (into.plate.has("gStrip")) ig::collect(plates_.back());
  if (into.now_times == 1) {
    const double mainScatterWin = spinCallBack_json["spinResult"]["free"]["mainScatterWin"].d() * line_bet;
    into.lastTotalWin += mainScatterWin;
    plate.addWin += mainScatterWin;
  }
  plate.scatter_count = 0;
  std::erase_if(plate.prize_list, [](const SlotData::Prize& prize) { return prize.line < 0; });
  if (plate.prize_list.empty()) return;
  into.lastTotalWin = mainResult().mainWin - mainResult().scatterWin;
  plate.prize_list.resize(1);
  std::ranges::fill(plate.prize_list.front().pos, -1);
  plate.prize_list.front().line = -1;
}

// A full plate ends them, and the reply has no results for the rest. The counter must not give that away.
void IG_GameData::countLockedSpins(const JSON& result, SpinData& into) {
  constexpr int mostSpins = 9999;
  const JSON::Value& free = spinCallBack_json["spinResult"]["free"];
  if (into.now_times == 1) lockedTimes_ = mainSpin().total_times = std::min(free["times"].i(), mostSpins);
  into.addedTimes = std::clamp(result["free"].i(), 0, mostSpins - lockedTimes_);
  into.total_times = lockedTimes_ += into.addedTimes;
  into.endsFreeGames = plates_.back().isFull() || into.now_times == free["results"].count();
}
