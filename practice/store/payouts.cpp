/*
 * Lets gold leave the wallet, and works out how much of it may. createPayout() takes gold and fee
 * at once, adds a record with "inOut" 1 to the transactions that Payments keeps, and sets two
 * timers. moveOn() carries the payout from state to state until it is "Completed", or "Denied" by
 * a script. The purchases in that same list give both the allowance and the list of payment
 * records.
 */
#include "practice/store/payouts.h"

#include <algorithm>

#include "practice/bank/transfers.h"
#include "practice/player/profiles.h"
#include "practice/store/payments.h"
#include "session/facade/user_data.h"

namespace practice {
namespace {

enum Refusal { NoSuchPlayer = 201, AboveAllowance = 398, NotOffered = 401, AboveWallet = 402 };

// In seconds, and both counted from the creation of the payout.
constexpr double timeToAccept = 5, timeToComplete = 15;

}  // namespace

Payouts::Payouts(World& world) : Domain(world, "payouts") {
  web("transaction/createPayout", &Payouts::createPayout);
  web("transaction/getPaymentRecords", &Payouts::paymentRecords);
  web("transaction/giftInfo",
      [this](Call& call) { return call.player ? success(allowanceOf(*call.player)) : envelope(NoSuchPlayer); });
  order("decline", &Payouts::declineNewest);
  order("transfer", &Payouts::transfer);
  addSamplePlayers();
}

void Payouts::addSamplePlayers() {
  const auto add = [this](const char* gid, const char* account, char salesLevel) {
    // A player who is there already keeps his gold and flags.
    if (players().withGid(gid)) return;
    Player& player = players().add({.gid = gid, .account = account, .ledger = {.wallet = {.gold = 1e9}}});
    // The zeros fill the places before salesTier, so that the level lands exactly on it: if
    // salesTier were 3, level '1' would give "0001".
    world().domain<Profiles>().setFlags(player, std::string(USERDATA::salesTier, '0') + salesLevel);
  };
  add(dealer, "Hana", '1');
  add(wholesaler, "Ivo", '2');
}

// ---- purchases, and what they allow

std::vector<JSON> Payouts::purchasesOf(Player& player) const {
  std::vector<JSON> purchases;
  for (const auto& [_, entry] : world().domain<Payments>().records(player)) {
    // Payouts stand in the same list with "inOut" 1, and orders that are open or failed do not
    // count.
    if (entry["inOut"].i() == 0 && entry["status"].str() == "Completed") purchases.push_back(entry.json());
  }
  return purchases;
}

// Starts from wallet and safe, and holds back the whole of each purchase that has not been bet
// through. With 900 in the wallet, 300 in the safe and a purchase of 500 + 50 after which 200 were
// bet, 1200 - 550 = 650 are free. At 550 bet nothing is held back any more. A bet counts for every
// purchase made before it.
JSON Payouts::allowanceOf(Player& player) const {
  double free = player.ledger.wallet.gold + player.ledger.safe;
  const JSON list(0);
  for (const JSON& purchase : purchasesOf(player)) {
    const double threshold = purchase["gold"].d() + purchase["bonusGold"].d();
    const double betSince = world().domain<Profiles>().betPointsOf(player) - purchase["betPointsBefore"].d();
    if (betSince < threshold) free -= threshold;
    list.Add(JSON{{"status", betSince < threshold ? 0 : 1},
                  {"createdTime", purchase["requestTime"]},
                  {"paidAMT", purchase["gold"]},
                  {"freeAMT", purchase["bonusGold"]},
                  {"betPoint", std::min(betSince, threshold)},
                  {"threshold", threshold}});
  }
  // Once gold has been lost, more may be held back than is left, hence the floor of 0.
  return {{"validAmount", std::max(free, 0.0)}, {"list", list}};
}

JSON Payouts::paymentRecords(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  const JSON list(0);
  for (const JSON& purchase : purchasesOf(*call.player)) {
    list.Add(JSON{{"tradeChannel", purchase["storeID"]},
                  {"price", purchase["amount"]},
                  {"gold", purchase["gold"]},
                  {"time", purchase["requestTime"]}});
  }
  return success({{"list", list}});
}

// ---- payouts

JSON Payouts::createPayout(Call& call) {
  Player* receiver = players().withGid(call.body["receiverGID"].str());
  // A receiver who is named but unknown is refused, so that the gold does not leave with nobody to
  // get it.
  if (!call.player || (call.body.has("receiverGID") && !receiver)) return envelope(NoSuchPlayer);
  Player& player = *call.player;
  const Payments& payments = world().domain<Payments>();
  const JSON offered = payments.offered();
  const std::string storeID = call.body["storeID"].str();
  const bool isBank = storeID == "VIP";
  // "VIP" stands for the bank, which has a fee of its own; the gateways in "stores" share the
  // common one.
  const JSON gateway = (isBank ? offered["payout"]["BANK"] : offered["stores"][storeID]).json();
  const std::string currency = gateway["currency"].str();
  const Decimal price(call.body["amount"]);
  // Gold is rounded down and the fee up. A price of 2.5 at a rate of 1000 is 2500 gold; a fee of
  // 0.015 makes 37.5, so 38, and the cost is 2538.
  const std::int64_t gold = (price * Decimal(offered["exchangeRate"][currency])).floor();
  const std::int64_t fee = (Decimal((isBank ? gateway : offered)["fee"]) * gold).ceil();
  const auto cost = static_cast<double>(gold + fee);
  // Catches amounts of zero and below too, which would otherwise add to the wallet.
  if (gold < 1) return envelope(NotOffered);
  if (cost > player.ledger.wallet.gold) return envelope(AboveWallet);
  // The allowance includes the safe, but only the wallet pays: of 650 allowed with 300 in the
  // safe, 350 may go.
  if (cost > allowanceOf(player)["validAmount"].d() - player.ledger.safe) return envelope(AboveAllowance);

  player.ledger.wallet.gold -= cost;
  const Payout payout{&player, receiver, payments.addRecord(player, {storeID, currency, price, gold})};
  payout.record["inOut"] = 1;
  payout.record["fee"] = fee;
  for (const auto& [_, bank] : gateway["banks"]) {
    if (bank["code"].str() == call.body["bankCode"].str()) payout.record["channelName"] = bank["name"].str();
  }
  payouts_.push_back(payout);
  // Each timer has its own copy of the payout, because the elements of a vector move when it
  // grows. The copies must share one record, or a status set through one would not be seen by the
  // others. The players are held by pointer and have to stay where they are until the last timer.
  after(timeToAccept, [this, payout] { moveOn(payout, "Accepted"); });
  after(timeToComplete, [this, payout] { moveOn(payout, "Completed"); });
  return success({{"player", moneyOf(player.ledger.wallet)}});
}

void Payouts::moveOn(const Payout& payout, const std::string& status) {
  // The timers are not cancelled by a denial; they still come and end here.
  if (!payout.isOpen()) return;
  payout.record["status"] = status;
  const JSON news{{"status", status}, {"txnID", payout.record["txnID"]}};
  if (status == "Denied") {
    Money& wallet = payout.player->ledger.wallet;
    // The payer gets back the fee as well, 2538 in the example of createPayout(), while a receiver
    // is credited with the 2500 alone.
    wallet.gold += payout.record["gold"].d() + payout.record["fee"].d();
    news.Add("player", moneyOf(wallet));
  } else if (status == "Completed" && payout.receiver) {
    Money& wallet = payout.receiver->ledger.wallet;
    wallet.gold += payout.record["gold"].d();
    push(payout.receiver->gid, "UPDATEASSET", {{"player", moneyOf(wallet)}});
  }
  push(payout.player->gid, "CASH_OUT", news);
}

JSON Payouts::declineNewest(const JSON&) {
  // An "Accepted" payout is still open, so it can be denied until it is completed.
  const auto newest = std::find_if(payouts_.rbegin(), payouts_.rend(), std::mem_fn(&Payout::isOpen));
  if (newest == payouts_.rend()) return nullptr;
  moveOn(*newest, "Denied");
  return success();
}

JSON Payouts::transfer(const JSON& order) {
  Player* player = world().domain<Profiles>().meantBy(order);
  if (!player) return envelope(NoSuchPlayer);
  // The constructor has seen to it that the dealer exists, so he is used without a test. Whatever
  // makes the transfer fail is reported as AboveWallet.
  const bool isGiven = world().domain<Transfers>().give(*players().withGid(dealer), *player, order["gold"].l());
  return isGiven ? success() : envelope(AboveWallet);
}

}  // namespace practice
