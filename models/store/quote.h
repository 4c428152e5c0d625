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
// A payout's request names only its price, and the server takes what that is worth. So the quote's gold is not always
// the one that was wished: at the rate 10,000, a wish for 15,000 becomes 10,000 when cut and 20,000 when rounded up.
Quote quoteFor(std::int64_t wished, const Decimal& feeRate, const Decimal& exchangeRate = 0,
               Quote::Rounding rounding = Quote::Rounding::Cut);
