/*
 * Pays gold and chips to a player who is poor, has grants left today and has waited long enough.
 * Both routes report the same state, worked out from the player's record; a grant checks it,
 * writes the record, pays the wallet and reports it anew.
 */
#include "practice/bank/relief.h"

#include "practice/player/profiles.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

constexpr int notNow = 201;
constexpr int secondsBetweenGrants = 60;

// Wealth equal to the bound is already too much: against a bound of 1000 in gold, 400 in the
// wallet, 500 in the safe and 100 held are refused.
bool isPoor(const Ledger& ledger, const JSON& rule) {
  const double gold = ledger.wallet.gold + ledger.credit.gold + ledger.safe + ledger.held;
  const double chip = ledger.wallet.chip + ledger.credit.chip;
  double wealth = 0;
  for (const auto& [name, kind] : rule["boundTypes"]) wealth += kind.str() == "gold" ? gold : chip;
  return wealth < rule["bound"].d();
}

}  // namespace

Relief::Relief(World& world) : Domain(world, "relief") {
  game(Protocol::Request::getReviveTime, [this](Call& call) { return success(stateOf(*call.player)); });
  game(Protocol::Request::getRevive, &Relief::grant);
}

// The count isn't cleared at midnight: one from another day reads as 0, and the next grant
// overwrites it with 1. The waiting time does carry over into the new day.
JSON Relief::stateOf(Player& player) const {
  const JSON kept = record(player);
  return {{"nextTime", kept["nextTime"].l()}, {"takeCount", kept["day"].i() == today() ? kept["taken"].i() : 0}};
}

JSON Relief::grant(Call& call) {
  Player& player = *call.player;
  const JSON rule = world().replies.document("web/prefab/getSystemBasic")["data"]["reviveRule"][player.vip].json();
  const JSON before = stateOf(player), kept = record(player);
  const int taken = before["takeCount"].i();
  // A client knows the time to the second only.
  const bool isDue = now() + 1 >= before["nextTime"].d();
  // With a next time of 1060, a grant is due from 1059 on. A refusal changes nothing and tells the
  // state.
  if (!isDue || taken >= rule["times"].i() || !isPoor(player.ledger, rule)) return envelope(notNow, before);

  kept.Set("day", today());
  kept.Set("taken", taken + 1);
  kept.Set("nextTime", static_cast<std::int64_t>(now()) + secondsBetweenGrants);
  player.ledger.wallet.gold += rule["gold"].d();
  player.ledger.wallet.chip += rule["chip"].d();

  const JSON told = stateOf(player);
  told.Add("delta", JSON{{"gold", rule["gold"]}, {"chip", rule["chip"]}});
  told.Add("player", moneyOf(player.ledger.wallet));
  return success(told);
}

}  // namespace practice
