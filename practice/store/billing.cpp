/*
 * Plays the platform's shop and pays chips for its receipts. buy files a purchase under a random
 * token, held lists it while it is approved and not consumed, and consume ends that. redeem marks
 * it as credited, which is separate from being consumed, and pickUp relies on that mark to pay a
 * receipt once.
 */
#include "practice/store/billing.h"

#include "engine/text/format.h"
#include "practice/player/profiles.h"
#include "practice/secrets.h"
#include "practice/store/payments.h"

namespace practice {
namespace {

enum Refusal { Unknown = 201, CreditedBefore = 206 };

constexpr double timeOfApproval = 10;

JSON receipt(const std::string& token, const JSON::Value& purchase) {
  return {{"productId", purchase["productId"]}, {"purchaseToken", token}};
}

}  // namespace

// The domain's record of a player holds the purchases by their tokens.
Billing::Billing(World& world) : Domain(world, "billing") {
  for (const auto& [name, answer] : {std::pair{"billing/connect", &Billing::connect},
                                     {"billing/held", &Billing::held},
                                     {"billing/buy", &Billing::buy},
                                     {"billing/consume", &Billing::consume},
                                     {"transaction/pickUp", &Billing::pickUp}}) {
    // The handlers use call.player without asking, so a call without a player is refused here for
    // all of them.
    web(name, [this, act = answer](Call& call) { return call.player ? (this->*act)(call) : envelope(Unknown); });
  }
}

JSON Billing::connect(Call& call) const {
  const std::string shop = call.body["shop"].str();
  const JSON products;
  for (const auto& [_, productID] : call.body["productIds"]) {
    const auto sale = world().domain<Payments>().productOf(shop, productID.str());
    // A product that the shop does not know is left out of the answer, and the others are still
    // told.
    if (!sale) continue;
    const char* title = shop == "Google" ? "{0:N0} chips" : "{0:N0} gold";
    // The title names the sum with the bonus: 10000 and 500 are shown as 10500.
    products.Add(productID.str(), JSON{{"title", formatText(title, sale->gold + sale->bonusGold)},
                                       {"price", sale->currency + " " + sale->price.text()}});
  }
  return success({{"products", products}});
}

JSON Billing::held(Call& call) const {
  const JSON purchases(0);
  for (const auto& [token, purchase] : record(*call.player)) {
    // A purchase without delay has "paidAt" 0 and is held at once. A deferred one bought at 1000
    // is held from 1010 on.
    const bool isHeld = purchase["paidAt"].d() <= now() && !purchase["consumed"].boolean();
    if (isHeld && purchase["shop"].str() == call.body["shop"].str()) purchases.Add(receipt(token, purchase));
  }
  return success({{"purchases", purchases}});
}

JSON Billing::buy(Call& call) const {
  const bool isDeferred = call.sample == "deferred";
  const std::string token = randomText();
  const JSON purchase{{"shop", call.body["shop"]},
                      {"productId", call.body["productId"]},
                      {"paidAt", isDeferred ? now() + timeOfApproval : 0}};
  record(*call.player).Add(token, purchase);
  return success({{"purchase", receipt(token, purchase)}, {"deferred", isDeferred}});
}

JSON Billing::consume(Call& call) const {
  const JSON purchase = record(*call.player)[call.body["purchaseToken"].str()].json();
  if (!purchase) return envelope(Unknown);
  // The entry stays in the record, so its token is still known to redeem afterwards.
  purchase.Set("consumed", true);
  return success();
}

int Billing::redeem(Player& player, const std::string& productID, const std::string& token) const {
  const JSON purchase = record(player)[token].json();
  // A wrong product, an unknown token and a purchase still waiting for approval all get the same
  // code.
  if (!purchase || purchase["productId"].str() != productID || purchase["paidAt"].d() > now()) return Unknown;
  if (purchase["credited"].boolean()) return CreditedBefore;
  // Marked before anything is paid, so a caller that gets 0 must pay: the same receipt is refused
  // from then on.
  purchase.Set("credited", true);
  return 0;
}

JSON Billing::pickUp(Call& call) const {
  const Payments& payments = world().domain<Payments>();
  const std::string productID = call.body["detail"]["productId"].str();
  auto sale = payments.productOf("Google", productID);
  // The product is looked up first, so that a receipt for one that is not sold is not marked as
  // credited.
  const int refusal = sale ? redeem(*call.player, productID, call.body["detail"]["purchaseToken"].str()) : Unknown;
  if (refusal != 0) return envelope(refusal);
  sale->storeID = "Official";
  payments.addRecord(*call.player, *sale)["status"] = "Completed";
  Money& wallet = call.player->ledger.wallet;
  // This route pays the product's gold amounts as chips, which agrees with the title that connect
  // gives for "Google".
  wallet.chip += static_cast<double>(sale->gold + sale->bonusGold);
  return success({{"player", moneyOf(wallet)}, {"chip", sale->gold}, {"bonusChip", sale->bonusGold}});
}

}  // namespace practice
