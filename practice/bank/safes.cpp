/*
 * Moves gold between the wallet and the safe of one ledger, so that the sum of the two stays the
 * same. Deposit and withdrawal check the player and the amount, a withdrawal also the secret, and
 * then share one helper.
 */
#include "practice/bank/safes.h"

#include "practice/account/accounts.h"
#include "practice/player/profiles.h"

namespace practice {
namespace {

enum Refusal { NotInTheWallet = 201, NoSuchPlayer = 202, WrongSecret = 205, NotInTheSafe = 208 };

// A negative amount takes gold out: with 1000 in the wallet and 500 in the safe, -200 leaves 1200
// and 300. Nothing is checked here.
JSON moveIntoSafe(Ledger& ledger, double gold) {
  ledger.wallet.gold -= gold;
  ledger.safe += gold;
  return success({{"safeGold", static_cast<std::int64_t>(ledger.safe)}, {"player", moneyOf(ledger.wallet)}});
}

}  // namespace

Safes::Safes(World& world) : Domain(world, "safes") {
  web("transaction/getSafeGold", &Safes::balance);
  web("transaction/deposit", &Safes::deposit);
  web("transaction/withdrawals", &Safes::withdraw);
}

JSON Safes::balance(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  return success({{"safeGold", static_cast<std::int64_t>(call.player->ledger.safe)}});
}

JSON Safes::deposit(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  const auto gold = static_cast<double>(call.body["gold"].l());
  // Without the lower bound, a negative deposit would be a withdrawal that needs no secret.
  if (gold < 1 || gold > call.player->ledger.wallet.gold) return envelope(NotInTheWallet);
  return moveIntoSafe(call.player->ledger, gold);
}

JSON Safes::withdraw(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  if (!world().domain<Accounts>().secretFits(*call.player, call.body["password"].str())) return envelope(WrongSecret);
  const auto gold = static_cast<double>(call.body["gold"].l());
  if (gold < 1 || gold > call.player->ledger.safe) return envelope(NotInTheSafe);
  return moveIntoSafe(call.player->ledger, -gold);
}

}  // namespace practice
