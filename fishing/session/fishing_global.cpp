/*
 * Turns the server's replies into the rules of the table and answers look-ups on them. Each list
 * is cleared before it is filled, so a later reply replaces an earlier one, and the look-ups have
 * an answer for unknown kinds and levels off the ladder.
 */
#include "fishing/session/fishing_global.h"

#include <algorithm>

void FishingGlobal::readRoomRules(const JSON& reply) {
  fishPayout.clear();
  for (const auto& [_, entry] : reply["payout"]) {
    const std::string& name = entry["type"].str();
    const JSON::Value& payout = entry["payout"];
    if (contains(name, "I0")) continue;
    // A pair such as [40, 120] gives `payout` 120 and `payoutMini` 40.
    fishPayout.push_back({name, payout.isArray() ? payout[1].i() : payout.i(), payout[0].i(), fishTypeOf(name)});
  }
  // Stable, so kinds of equal payout stay in the order of the reply.
  std::ranges::stable_sort(fishPayout, std::greater(), &FishPayoutInfo::payout);
  vipKeepTime.clear();
  for (const auto& [_, seconds] : reply["reservedTime"]) vipKeepTime.push_back(seconds.i());
}

void FishingGlobal::readLadder(const JSON::Value& ladder) {
  betSpacing.clear();
  for (const auto& [_, bet] : ladder) betSpacing.push_back(bet.d());
}

void FishingGlobal::readBarbette(const JSON::Value& barbette) {
  readLadder(barbette["betSpacing"]);
  bulletSpeed = barbette["bulletSpeed"].d();
  bulletSpeedAuto = barbette["bulletSpeedAuto"].exist() ? barbette["bulletSpeedAuto"].d() : 0.3;
  bulletSpeedLocked = barbette["bulletSpeedLocked"].exist() ? barbette["bulletSpeedLocked"].d() : 0.1;
}

const FishPayoutInfo* FishingGlobal::payoutOf(const std::string& kind) const {
  const auto row = std::ranges::find(fishPayout, kind, &FishPayoutInfo::name);
  return row == fishPayout.end() ? nullptr : &*row;
}

double FishingGlobal::betAt(int level) const {
  return level >= 0 && level < std::ssize(betSpacing) ? betSpacing[static_cast<std::size_t>(level)] : 0;
}

int FishingGlobal::levelOnLadder(int level) const {
  // The lower bound is applied last: with 5 bets, 7 becomes 4 and -2 becomes 0, and an empty
  // ladder gives 0 rather than -1.
  return std::max(std::min(level, static_cast<int>(betSpacing.size()) - 1), 0);
}

void FishingGlobal::SetMyIndex(int position) {
  playerIndex = position;
  // Positions 2 and 3 are the top; `RealIndex` then shows them at 1 and 0.
  iAmOnTop = position > 1;
}
