// Takes a code in place of money.
#pragma once

#include "models/store/store.h"

class Store2Redeem : public Gateway {
public:
  explicit Store2Redeem(Store& store) : Gateway(store, gateways::Store2Redeem) {}

  // The store, not `owner`, owns the inner call, so its answer can release the lock even after
  // `owner` is gone.
  void BuyProduct(const Tracked& owner, const std::string& code, Completion next) {
    store_.underLock(owner, [&](Completion answered) { store_.codeRedemption(store_, code, answered); }, next);
  }
};
