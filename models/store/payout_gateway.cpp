/*
 * Turns the server's terms into a fee and a minimum in gold, and requests a payout once account,
 * amount and wallet have been checked.
 */
#include "models/store/payout_gateway.h"

#include "models/player/user.h"
#include "models/store/store.h"

void PayoutGateway::readTerms(const JSON::Value& terms, const Decimal& exchangeRate) {
  fee = Decimal(terms["fee"]);
  // The server's minimum is in currency and is cut to whole units before the conversion: 10.5 at a
  // rate of 100 gives 1000 gold, not 1050.
  minPayout = (exchangeRate * Decimal(terms["minPayout"]).floor()).floor();
}

void PayoutGateway::CashOut(const Tracked& owner, std::int64_t goldAndFee, std::int64_t price, Completion next,
                            const JSON& further) const {
  if (!checkHaveInitBank()) return next(noBank, nullptr);
  if (goldAndFee < minPayout || price < 1) return next(tooLittle, nullptr);
  if (user().show_gold() < static_cast<double>(goldAndFee)) return next(notEnoughGold, nullptr);
  const BANK bank = bankData();
  const JSON toServer = payoutBody(price, bank);
  toServer.Add("bankAccountName", bank.accountName);
  toServer.Add("bankAccountNO", bank.accountNumber);
  for (const auto& [name, value] : further) toServer.Add(name, value);
  store().createPayout(owner, toServer, std::move(next));
}
