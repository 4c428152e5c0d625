#include "models/store/click_pay.h"

#include "engine/device/secrets.h"
#include "engine/engine.h"
#include "models/player/user.h"
#include "models/store/store.h"

namespace {

constexpr const char* bankAccountSaveKey_format = "1ClickPayBankAccount{0}";
constexpr const char* bankNameSaveKey_format = "1ClickPayBankName{0}";
constexpr const char* bankCodeSaveKey_format = "1ClickPayBankCode{0}";

}  // namespace

void Store21ClickPay::InitPayout(const JSON& stores) {
  fee = Decimal(stores["fee"]);
  minPayout = (exchangeRate * Decimal(stores["minPayout"]).floor()).floor();
}

BANK Store21ClickPay::bankData() const {
  const Secrets& secrets = engine().secrets();
  return {.code = secrets.get(ownKey(bankCodeSaveKey_format)),
          .accountName = secrets.get(ownKey(bankNameSaveKey_format)),
          .accountNumber = secrets.get(ownKey(bankAccountSaveKey_format))};
}

void Store21ClickPay::setBankData(const std::string& code, const std::string& accountNumber,
                                  const std::string& accountName) const {
  engine().secrets().set(ownKey(bankCodeSaveKey_format), code);
  engine().secrets().set(ownKey(bankAccountSaveKey_format), accountNumber);
  engine().secrets().set(ownKey(bankNameSaveKey_format), accountName);
}

void Store21ClickPay::CashOut(const Tracked& owner, std::int64_t goldAndFee, std::int64_t price, Completion next) {
  const BANK bank = bankData();
  if (bank.code.empty() || bank.accountNumber.empty() || bank.accountName.empty()) return next(400, nullptr);
  if (goldAndFee < minPayout || price < 1) return next(401, nullptr);
  if (user().show_gold() < static_cast<double>(goldAndFee)) return next(402, nullptr);
  const JSON toServer = body(price, {{"bankCode", bank.code}});
  toServer.Add("bankAccountName", bank.accountName);
  toServer.Add("bankAccountNO", bank.accountNumber);
  store_.createPayout(owner, toServer, std::move(next));
}
