/*
 * Works out the gold, fee and price of a payout in whole numbers.
 */
#include "models/store/quote.h"

Quote quoteFor(std::int64_t wished, const Decimal& feeRate, const Decimal& exchangeRate, Quote::Rounding rounding) {
  if (exchangeRate <= 0) return {.gold = wished, .fee = (feeRate * wished).ceil()};
  const std::int64_t units = exchangeRate.timesIn(wished);
  const bool roundsUp = rounding == Quote::Rounding::Up && exchangeRate * units < wished;
  const std::int64_t price = units + roundsUp, gold = (exchangeRate * price).floor();
  // The fee follows the adjusted gold, not the wish: with a fee rate of 0.05, a wish for 15,000
  // cut to 10,000 costs 500.
  return {.gold = gold, .fee = (feeRate * gold).ceil(), .price = price};
}
