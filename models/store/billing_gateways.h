// The gateways on which the platform takes the money. Its receipt is handed over to our server, which credits the
// player; then the purchase is consumed. Until then the platform holds it, and each load of the store tries again.
//
// A buyer gets 0, one of the codes below, or the server's refusal of the receipt.
#pragma once

#include "models/store/gateway.h"
#include "models/store/purchase_observer.h"

class BillingGateway : public Gateway, public std::enable_shared_from_this<BillingGateway> {
public:
  static constexpr int cancelled = -2;         // or failed at the platform; nothing was paid
  static constexpr int notYetCredited = -503;  // paid, but the hand-over got no answer
  static constexpr int deferred = -502;        // somebody has to approve of it first

  // It opens once the platform's shop has answered, which may be later.
  void InitProducts(const Decimal& rate, const JSON& record) override;
  bool paysInApp() const override { return true; }

protected:
  using Purchase = BillingService::Purchase;
  BillingGateway(Store& store, const GatewayKind& ofKind, Store2PurchaseObserver& shop)
      : Gateway(store, ofKind), shop_(shop) {}

  void purchase(const PRODUCT& product, Completion next);
  virtual void handOver(const Purchase& purchase, Completion next) = 0;

private:
  void open();
  void settle(const Purchase& purchase, Completion next);
  void settleHeld(const Purchase& purchase);

  Store2PurchaseObserver& shop_;
};

// Its reply brings the chips. It does not take the store's lock.
class Store2Official : public BillingGateway {
public:
  Store2Official(Store& store, Store2PurchaseObserver& shop) : BillingGateway(store, gateways::Store2Official, shop) {}
  void BuyProductByIDX(const Tracked& owner, int idx, const JSON& details, Completion next) override;

private:
  void handOver(const Purchase& purchase, Completion next) override;
};

// Its receipt goes as an order, and the gold comes by push.
class Store2HMS : public BillingGateway {
public:
  Store2HMS(Store& store, Store2PurchaseObserver& shop) : BillingGateway(store, gateways::Store2HMS, shop) {}
  void BuyProductByIDX(const Tracked& owner, int idx, const JSON& details, Completion next) override;

private:
  void handOver(const Purchase& purchase, Completion next) override;
};
