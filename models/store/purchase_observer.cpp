/*
 * Passes a shop's transactions to the buyer who waits for that product, or to onLatePurchase if
 * they are paid and nobody waits; others are only logged.
 */
#include "models/store/purchase_observer.h"

#include <utility>

#include "engine/base/log.h"

Store2PurchaseObserver::Store2PurchaseObserver(const std::string& shop) : billing_(billingService(shop)) {
  billing_->observer = [this](const Transaction& transaction) { OnTransactionUpdated(transaction); };
}

void Store2PurchaseObserver::buyProduct(const std::string& productID, std::function<void(const Transaction&)> answer) {
  // Product and callback are set before buy(), so an answer that comes within that call finds its
  // buyer.
  awaited_ = productID;
  purchaseCallback_ = std::move(answer);
  billing_->buy(productID);
}

void Store2PurchaseObserver::OnTransactionUpdated(const Transaction& transaction) {
  const BillingService::Purchase& purchase = transaction.purchase;
  logInfo("billing: ", purchase.productID, " is in state ", static_cast<int>(transaction.state));
  // What is restored was bought earlier, whatever the player is being asked just now.
  const bool isAwaited = purchaseCallback_ && purchase.productID == awaited_;
  // The callback is taken out before it runs, so it can start another purchase without losing the
  // new callback.
  if (isAwaited && transaction.state != Transaction::Restored) std::exchange(purchaseCallback_, nullptr)(transaction);
  else if (transaction.isPaid()) onLatePurchase(purchase);
}
