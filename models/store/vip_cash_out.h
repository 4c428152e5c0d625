// Pays out to any bank account. The store has one when the server lists "payout"."BANK".
#pragma once

#include "models/store/payout_gateway.h"

class Store2VipCashOut : public PayoutGateway {
public:
  static constexpr const char* ID = "VIP";

  Store2VipCashOut(const Decimal& exchangeRate, const JSON& data);
  Offer offer() const override { return offer_; }

  // The bank's name is needed, its code is not.
  BANK bankData() const override;
  void setBankData(const BANK& bank) const override;
  bool checkHaveInitBank() const override;

private:
  JSON payoutBody(std::int64_t price, const BANK& bank) const override;

  Offer offer_;
};
