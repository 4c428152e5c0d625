#include "models/store/quote.h"

Quote quoteFor(std::int64_t gold, const Decimal& feeRate, const Decimal& exchangeRate, Quote::Rounding rounding) {
  const std::int64_t units = exchangeRate.timesIn(gold);
  const bool roundsUp = rounding == Quote::Rounding::Up && exchangeRate > 0 && exchangeRate * units < gold;
  return {.gold = gold, .fee = (feeRate * gold).ceil(), .price = units + roundsUp};
}
