/*
 * Offers bank payouts on the server's terms and keeps the player's account in the device's secrets
 * rather than in the object, so each check reads what was saved last.
 */
#include "models/store/vip_cash_out.h"

#include "engine/device/secrets.h"
#include "engine/engine.h"
#include "engine/text/format.h"
#include "models/player/user.h"

namespace {

// The player's id is part of the key, so players who share a device have separate accounts.
std::string bankAccountKey() { return formatText("VipCashOutBankAccount{0}", user().gid); }

}  // namespace

Store2VipCashOut::Store2VipCashOut(const Decimal& exchangeRate, const JSON& data)
    : offer_{data["currency"].text(), exchangeRate, readBanks(data["banks"])} {
  readTerms(data, exchangeRate);
}

BANK Store2VipCashOut::bankData() const {
  const JSON kept = JSON::Parse(engine().secrets().get(bankAccountKey()));
  return {.code = kept["aba"].text(),
          .name = kept["bank"].text(),
          .accountName = kept["name"].text(),
          .accountNumber = kept["account"].text()};
}

// The keys must match those in bankData: the code is kept as "aba" and the holder as "name".
// Renaming one would lose accounts already saved.
void Store2VipCashOut::setBankData(const BANK& bank) const {
  const JSON kept{{"bank", bank.name}, {"aba", bank.code}, {"account", bank.accountNumber}, {"name", bank.accountName}};
  engine().secrets().set(bankAccountKey(), kept.ToString());
}

bool Store2VipCashOut::checkHaveInitBank() const {
  const BANK bank = bankData();
  return !bank.name.empty() && !bank.accountNumber.empty() && !bank.accountName.empty();
}

JSON Store2VipCashOut::payoutBody(std::int64_t price, const BANK& bank) const {
  return {{"gid", user().gid}, {"storeID", ID},         {"gateway", ID},
          {"amount", price},   {"bankName", bank.name}, {"bankCode", bank.code}};
}
