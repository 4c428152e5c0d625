// Hears what one of the platform's shops reports, for a whole session, and tells whom it concerns.
#pragma once

#include "shell/services/billing_service.h"

class Store2PurchaseObserver {
public:
  using Transaction = BillingService::Transaction;
  explicit Store2PurchaseObserver(const std::string& shop);

  BillingService& billing() const { return *billing_; }
  // The answer is the next transaction of that product.
  void buyProduct(const std::string& productID, std::function<void(const Transaction&)> answer);
  // A purchase has been completed for which nobody waits, such as one that was deferred.
  Hook<void(const BillingService::Purchase&)> onLatePurchase;

private:
  void OnTransactionUpdated(const Transaction& transaction);

  const std::unique_ptr<BillingService> billing_;
  std::string awaited_;
  Hook<void(const Transaction&)> purchaseCallback_;
};
