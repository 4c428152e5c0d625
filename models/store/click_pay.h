// Sells packs that are paid through a bank, and pays out to an account that the device remembers.
#pragma once

#include "models/store/gateway.h"

class Store21ClickPay : public Gateway {
public:
  explicit Store21ClickPay(Store& store) : Gateway(store, gateways::Store21ClickPay) {}

  // From the whole reply of the server, after `InitProducts`.
  void InitPayout(const JSON& stores);
  Decimal fee;                 // a share of the gold that is paid out
  std::int64_t minPayout = 0;  // in gold, the fee included

  // The player's own account; `name` is not kept.
  BANK bankData() const;
  void setBankData(const std::string& code, const std::string& accountNumber, const std::string& accountName) const;

  // Refuses with 400 without an account, 401 below the minimum or a price of 1, and 402 above the player's gold.
  void CashOut(const Tracked& owner, std::int64_t goldAndFee, std::int64_t price, Completion next);
};
