// A way to turn gold into money on the player's own bank account, which the device remembers in protected storage.
//
// A payout that is taken is not paid yet: its record follows the server, and a failed one brings the gold back.
#pragma once

#include "models/store/gateway.h"

class PayoutGateway {
public:
  struct Offer {
    std::string currency;
    Decimal exchangeRate;  // gold for one unit of it
    std::vector<BANK> bank_list;
  };
  enum Refusal { aboveAllowance = 398, noBank = 400, tooLittle = 401, notEnoughGold = 402 };

  virtual ~PayoutGateway() = default;

  virtual Offer offer() const = 0;
  Decimal fee;                 // a share of the gold that is paid out
  std::int64_t minPayout = 0;  // in gold, the fee included

  virtual BANK bankData() const = 0;
  virtual void setBankData(const BANK& bank) const = 0;
  virtual bool checkHaveInitBank() const = 0;

  // The request names the price and no gold. `further` has more members for it. The answer is a refusal, `Store::busy`
  // or the server's.
  void CashOut(const Tracked& owner, std::int64_t goldAndFee, std::int64_t price, Completion next,
               const JSON& further = {}) const;

protected:
  void readTerms(const JSON::Value& terms, const Decimal& exchangeRate);  // "fee" and "minPayout"
  virtual JSON payoutBody(std::int64_t price, const BANK& bank) const = 0;  // up to the account
};
