/*
 * Sells through the platform's own shop: takes a purchase, hands its receipt to the server and
 * consumes it once the server has credited it. A fresh purchase runs through `settle`, which
 * answers the buyer; one that was left over or came late runs through `settleHeld`, which has no
 * buyer to answer. Both meet in `handOver`, where the two shops differ in the request they send.
 * The gateway opens only after the shop has connected, so it may still be closed when
 * `InitProducts` returns.
 */
#include "models/store/billing_gateways.h"

#include "engine/base/owned.h"
#include "models/player/user.h"
#include "models/store/store.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "shell/root/global.h"
#include "shell/services/analytics_lib.h"

namespace {

constexpr int creditedBefore = 206;

WebServer& webserver() { return *global().QOR->webserver; }

}  // namespace

void BillingGateway::InitProducts(const Decimal& rate, const JSON& record) {
  Gateway::InitProducts(rate, record);
  // The base class may just have opened it on the strength of the record alone. That is taken
  // back, as nothing can be bought before the shop is connected.
  isOpen_ = false;
  if (!record["request"].isObject() || !shop_.billing().isThere()) return;
  std::vector<std::string> productIDs;
  for (const PRODUCT& one : product_list) productIDs.push_back(one.ID);
  shop_.billing().connect(productIDs, owned(*this, [this](bool isConnected) {
    if (isConnected) open();
  }));
}

void BillingGateway::open() {
  shop_.onLatePurchase = owned(*this, [this](const Purchase& late) { settleHeld(late); });
  shop_.billing().held(owned(*this, [this](const std::vector<Purchase>& purchases) {
    for (const Purchase& held : purchases) settleHeld(held);
  }));
  // With no products it stays closed, yet the held purchases above are still settled.
  isOpen_ = !product_list.empty();
  store_.onGatewayOpened();
}

// The gateway stays until its buyer has the answer, even if a login replaces it meanwhile.
void BillingGateway::purchase(const PRODUCT& product, Completion next) {
  shop_.buyProduct(product.ID, [this, keep = shared_from_this(), next](const BillingService::Transaction& transaction) {
    if (transaction.isPaid()) settle(transaction.purchase, next);
    else next(transaction.state == BillingService::Transaction::Deferred ? deferred : cancelled, nullptr);
  });
}

void BillingGateway::settle(const Purchase& purchase, Completion next) {
  store_.awaitGold(ID, 0);
  // Consuming comes only after error 0: a purchase consumed earlier could not be handed over again
  // if the answer got lost. The buyer is told last, once the consumption is through.
  handOver(purchase, [&billing = shop_.billing(), token = purchase.token(), next](int error, const JSON& reply) {
    if (error != 0) return next(Store::isNoAnswer(error) ? notYetCredited : error, reply);
    billing.consume(token, [next, reply] { next(0, reply); });
  });
}

void BillingGateway::settleHeld(const Purchase& purchase) {
  handOver(purchase, [&store = store_, &billing = shop_.billing(), purchase](int error, const JSON&) {
    // A receipt that was credited before is consumed too, or it would come back at each opening,
    // but it is not announced, since it brings no new gold. With other errors the purchase stays
    // held.
    if (error == 0 || error == creditedBefore) billing.consume(purchase.token(), [] {});
    if (error == 0) store.onUnannouncedGold();
  });
}

// ---- the two shops

void Store2Official::BuyProductByIDX(const Tracked& owner, int idx, const JSON&, Completion next) {
  if (!product(idx)) return next(kind.noSuchProduct, nullptr);
  purchase(*product(idx), owned(owner, std::move(next)));
}

void Store2Official::handOver(const Purchase& purchase, Completion next) {
  const std::string source = record_["request"]["channel"].str();
  // Read before the request goes out, so that `pickUpCallback` gets the count as it stood at the
  // time of asking.
  const int asked = user().walletWrites;
  const auto credited = [=, this, keep = shared_from_this()](int error, const JSON& reply) {
    if (error != 0) return next(error, reply);
    const auto sold = std::ranges::find(product_list, purchase.productID, &PRODUCT::ID);
    if (sold != product_list.end()) {
      // Logged by whole units: a price of 4.99 counts as 4. A product that is not in the list goes
      // unlogged, but its reply is still passed on.
      AnalyticsLib::LogPurchase(static_cast<float>(sold->price.floor()), currency, source);
    }
    store_.pickUpCallback(reply, asked, next);
  };
  webserver().pickUpBuy(store_, user().gid, source, purchase.receipt, credited);
}

void Store2HMS::BuyProductByIDX(const Tracked& owner, int idx, const JSON&, Completion next) {
  if (!product(idx)) return next(kind.noSuchProduct, nullptr);
  // The index is checked before the lock is asked for, so a wrong one never takes it. The lambda
  // holds `idx` by reference and therefore has to run within this call.
  store_.underLock(owner, [&](Completion answered) { purchase(*product(idx), std::move(answered)); }, std::move(next));
}

void Store2HMS::handOver(const Purchase& purchase, Completion next) {
  // The amount goes as 0; the product is named by its ID.
  webserver().createPayment(store_, body(0, {{"token", purchase.token()}, {"productID", purchase.productID}}), next);
}
