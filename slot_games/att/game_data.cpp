/*
 * Reads the reply fields that only ATT has, and splits its pay rows so that the parts of a big
 * hand add up to its prize.
 */
#include "slot_games/att/game_data.h"

#include <algorithm>

using namespace poker;

void ATT_GameData::readJackpots(const JSON::Value& list, Jackpots& into) {
  for (int slot = 0; slot < std::min<int>(list.count(), std::ssize(into)); ++slot) into[slot] = list[slot].d();
}

std::vector<int> ATT_GameData::partsOf(int type) {
  switch (type) {
    case FourOfAKind: return {type, ThreeOfAKind};
    case StraightFlush:
    case SecondHand: return {type, Flush, Straight};
    case TopHand: return {type, FourOfAKind, ThreeOfAKind};
    default: return {type};
  }
}

PokerData::PayRow ATT_GameData::netOf(PayRow sent) {
  // Goes upwards because the top hand needs four of a kind already reduced. If three pays 3, four
  // 50 and the top hand 500, four becomes 47 and the top hand 500 - 47 - 3 = 450.
  for (int type = FourOfAKind; type <= TopHand; ++type) {
    for (const int part : partsOf(type)) {
      if (part != type) sent[type - OnePair] -= sent[part - OnePair];
    }
  }
  return sent;
}

void ATT_GameData::readTheme(const JSON& theme) {
  PokerData::readTheme(theme);
  readJackpots(theme["defaultJp"], normalJP);
  mJP = normalJP;
  for (const auto& odds : theme["gambleOdds"]) gambleOdds.push_back(odds.value.d());
}

void ATT_GameData::readOwnDeal(const JSON& result) {
  // Clamped to 0 to 2, since it picks a row of the board. Without a `type` the row of the deal
  // before stays.
  if (result["type"].exist()) targetPoint = std::clamp(result["type"].i(), 0, payRows - 1);
  readJackpots(result["jp"], mJP);
}

double ATT_GameData::readOwnDraw(const JSON& result) {
  readJackpots(result["jp"], mJP);
  return result["extraWin"].d();
}
