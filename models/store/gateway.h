// One way to pay: what the server offers on it, and the order that starts a payment. Its row (gateway_kinds.h) says
// what differs from the others.
//
//   gateway->BuyProductByIDX(*this, 2, {{"bankCode", bank.code}}, [this](int error, const JSON& reply) { … });
//
// An order that is taken is not paid yet: the gold comes later, by push. The store builds its gateways anew after each
// login. A page may keep the one that filled it, so that what it sends is what it shows.
#pragma once

#include <memory>

#include "engine/base/ref.h"
#include "models/store/gateway_kinds.h"
#include "models/store/payer.h"
#include "session/completion.h"
#include "session/json/decimal.h"

class Store;

struct PRODUCT {
  PRODUCT(const Decimal& exchangeRate, const JSON::Value& data);

  Decimal price;
  std::string ID;
  std::int64_t gold, bonusGold;
};

struct BANK {
  std::string code, name;
  std::string accountName, accountNumber;  // of the account that receives a transfer
};
std::vector<BANK> readBanks(const JSON::Value& banks);

class Gateway : public Tracked {
public:
  Gateway(Store& store, const GatewayKind& kind, const std::string& code = "");

  // Reads its record, and opens if that has all it needs.
  virtual void InitProducts(const Decimal& rate, const JSON& record);
  bool isOpen() const { return isOpen_; }
  // Whether the platform takes the money. The codes -1 and -2 then are no lost order: see billing_gateways.h.
  virtual bool paysInApp() const { return false; }

  // `details` has the values of further keys of its body; one that is left out goes as an empty text. The answer is the
  // server's, `Store::busy`, or -1 for what the gateway doesn't sell.
  virtual void BuyProductByIDX(const Tracked& owner, int idx, const JSON& details, Completion next);
  void BuyProductByAmount(const Tracked& owner, std::int64_t amount, const JSON& details, Completion next);

  const PRODUCT* product(int idx) const;  // null outside the list
  bool isInBounds(std::int64_t amount) const { return minPayment <= amount && amount <= maxPayment; }
  std::int64_t goldFor(std::int64_t amount) const { return std::max<std::int64_t>((exchangeRate * amount).floor(), 0); }

  // ---- what the device remembers of the payer
  PayData payData() const;  // is sent by itself where the body has its keys
  void SavePayData(const PayData& data) const;
  std::string bankAccountValue() const;  // "userBankAccountNO" of the last order that had one

  const GatewayKind& kind;
  const std::string ID;
  std::string currency;
  Decimal exchangeRate;  // gold for one unit of the currency
  std::int64_t minPayment = 0, maxPayment = 0;
  std::vector<PRODUCT> product_list;
  std::vector<BANK> bank_list;

protected:
  virtual JSON startOfBody() const;
  JSON body(const Decimal& amount, const JSON& details) const;
  std::string ownKey(std::string_view format) const;  // {0} is the player's gid, {1} the ID

  Store& store_;
  JSON record_ = nullptr;
  bool isOpen_ = false;

private:
  bool hasAllItNeeds() const;
  std::string provider() const;
  void order(const Tracked& owner, const Decimal& amount, const JSON& details, Completion next);
};

using GatewayPtr = std::shared_ptr<Gateway>;
