/*
 * Keeps the player's bank account in the device's protected store, as three entries per player,
 * and builds the body of a payout.
 */
#include "models/store/click_pay.h"

#include "engine/device/secrets.h"
#include "engine/engine.h"

BANK Store21ClickPay::bankData() const {
  const Secrets& secrets = engine().secrets();
  return {.code = secrets.get(ownKey(bankCodeSaveKey_format)),
          .accountName = secrets.get(ownKey(bankNameSaveKey_format)),
          .accountNumber = secrets.get(ownKey(bankAccountSaveKey_format))};
}

void Store21ClickPay::setBankData(const BANK& bank) const {
  engine().secrets().set(ownKey(bankCodeSaveKey_format), bank.code);
  engine().secrets().set(ownKey(bankAccountSaveKey_format), bank.accountNumber);
  engine().secrets().set(ownKey(bankNameSaveKey_format), bank.accountName);
}

bool Store21ClickPay::checkHaveInitBank() const {
  const BANK bank = bankData();
  // All three parts are needed; a half-filled account counts as none.
  return !bank.code.empty() && !bank.accountNumber.empty() && !bank.accountName.empty();
}

JSON Store21ClickPay::payoutBody(std::int64_t price, const BANK& bank) const {
  // `body` copies only the keys of this gateway's row, so the bank's code is the one detail to
  // pass.
  return body(price, {{"bankCode", bank.code}});
}
