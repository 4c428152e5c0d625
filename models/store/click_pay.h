// Sells packs that are paid through a bank, and pays out to an account that the device remembers.
#pragma once

#include "models/store/payout_gateway.h"

class Store21ClickPay : public Gateway, public PayoutGateway {
public:
  explicit Store21ClickPay(Store& store) : Gateway(store, gateways::Store21ClickPay) {}

  // From the whole reply of the server, after `InitProducts`.
  void InitPayout(const JSON& stores) { readTerms(stores, exchangeRate); }
  Offer offer() const override { return {currency, exchangeRate, bank_list}; }

  // The bank's `name` is not kept; its code is needed.
  BANK bankData() const override;
  void setBankData(const BANK& bank) const override;
  bool checkHaveInitBank() const override;

private:
  static constexpr const char* bankAccountSaveKey_format = "1ClickPayBankAccount{0}";
  static constexpr const char* bankNameSaveKey_format = "1ClickPayBankName{0}";
  static constexpr const char* bankCodeSaveKey_format = "1ClickPayBankCode{0}";

  JSON payoutBody(std::int64_t price, const BANK& bank) const override;
};
