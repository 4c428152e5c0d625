// What an amount of gold costs and brings when it leaves the wallet. Page, confirmation and request share one quote, so
// that what is confirmed is what is sent.
#pragma once

#include "session/json/decimal.h"

struct Quote {
  enum class Rounding { Cut, Up };  // of the price; the fee is always rounded up

  std::int64_t gold = 0, fee = 0;
  std::int64_t price = 0;  // in the currency of the payout

  std::int64_t total() const { return gold + fee; }
};

// `exchangeRate` is gold for one unit of the currency. Without one there is no price.
Quote quoteFor(std::int64_t gold, const Decimal& feeRate, const Decimal& exchangeRate = 0,
               Quote::Rounding rounding = Quote::Rounding::Cut);
