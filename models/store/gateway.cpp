/*
 * Reads what the server offers on one way to pay and turns a choice of the player into the body of
 * an order. The gateway's row steers both: which parts the record must have to open, what the body
 * starts from and which keys are added. Orders by index and by amount meet in `order`, which
 * builds the body and leaves the sending to the store. What the device remembers of the payer is
 * kept under keys made by `ownKey`.
 */
#include "models/store/gateway.h"

#include "engine/device/secrets.h"
#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/text/format.h"
#include "models/player/user.h"
#include "models/store/store.h"

namespace {

using Start = GatewayKind::Start;

constexpr std::int64_t noUpperBound = 999999999;
constexpr const char* payDataSaveKey_format = "{1}PayData{0}";
// Has no {1}, so a player's gateways share one account, while the pay data above is kept for each
// gateway.
constexpr const char* bankAccountSaveKey_format = "vipPayGlobalBankAccount{0}";

}  // namespace

// At a rate of 100, a price of 4.99 gives 499 gold. Without an "ID" the whole part of the price
// serves as one, here "4".
PRODUCT::PRODUCT(const Decimal& exchangeRate, const JSON::Value& data)
    : price(data["price"]),
      ID(data["ID"].exist() ? data["ID"].str() : std::to_string(price.floor())),
      gold((price * exchangeRate).floor()),
      bonusGold(Decimal(data["bonusGold"]).floor()) {}

std::vector<BANK> readBanks(const JSON::Value& banks) {
  std::vector<BANK> list;
  for (const auto& [_, bank] : banks) {
    list.push_back({.code = bank["code"].text(),
                    .name = bank["name"].text(),
                    .accountName = bank["accountName"].text(),
                    .accountNumber = bank["accountNumber"].text()});
  }
  return list;
}

Gateway::Gateway(Store& store, const GatewayKind& kind_, const std::string& code)
    : kind(kind_), ID(kind_.ID.empty() ? code : kind_.ID), store_(store) {}

// ---- opening

void Gateway::InitProducts(const Decimal& rate, const JSON& record) {
  record_ = record;
  exchangeRate = rate;
  currency = record["currency"].text();
  minPayment = Decimal(record["minPayment"]).floor();
  maxPayment = Decimal(record["maxPayment"]).floor();
  // Where an amount is checked against the bounds, a missing maximum means that there is none.
  if (kind.amount == GatewayKind::Amount::WholeInBounds && !record["maxPayment"].exist()) maxPayment = noUpperBound;
  // Products are appended, while the banks are replaced, so a gateway is to be filled just once.
  for (const auto& [_, one] : record["products"]) product_list.emplace_back(rate, one);
  bank_list = readBanks(record["banks"]);
  isOpen_ = hasAllItNeeds();
}

bool Gateway::hasAllItNeeds() const {
  // `needs` is a set of bits, and each one that is set must be met. For `Bounds` the minimum may
  // be 0, but a maximum of 0 keeps the gateway closed.
  const auto needs = [this](GatewayKind::Needs one) { return (kind.needs & one) != 0; };
  const bool hasTemplate = record_["request"].isObject();
  if (kind.start == Start::GatewayOrTemplate && !hasTemplate && !record_["gateway"].exist()) return false;
  if (needs(GatewayKind::Request) && !hasTemplate) return false;
  if (needs(GatewayKind::Products) && product_list.empty()) return false;
  if (needs(GatewayKind::Banks) && bank_list.empty()) return false;
  return !needs(GatewayKind::Bounds) || (minPayment >= 0 && maxPayment > 0);
}

const PRODUCT* Gateway::product(int idx) const {
  return idx >= 0 && idx < std::ssize(product_list) ? &product_list[static_cast<std::size_t>(idx)] : nullptr;
}

// ---- orders

void Gateway::BuyProductByIDX(const Tracked& owner, int idx, const JSON& details, Completion next) {
  if (!product(idx)) return next(kind.noSuchProduct, nullptr);
  order(owner, product(idx)->price, details, std::move(next));
}

void Gateway::BuyProductByAmount(const Tracked& owner, std::int64_t amount, const JSON& details, Completion next) {
  // Only `WholeInBounds` is checked here; for the other kinds the server has to judge the amount.
  if (kind.amount == GatewayKind::Amount::WholeInBounds && !isInBounds(amount)) return next(-1, nullptr);
  order(owner, amount, details, std::move(next));
}

void Gateway::order(const Tracked& owner, const Decimal& amount, const JSON& details, Completion next) {
  const JSON toServer = body(amount, details);
  const std::string account = toServer["userBankAccountNO"].text();
  // An order made while `lockServer` is set does not replace the remembered account.
  if (!account.empty() && !store_.lockServer) engine().secrets().set(ownKey(bankAccountSaveKey_format), account);
  store_.createPayment(owner, toServer, std::move(next));
}

JSON Gateway::startOfBody() const {
  if (kind.start == Start::GatewayOrTemplate && record_["gateway"].exist()) return {{"gateway", record_["gateway"]}};
  if (kind.start == Start::OwnGateway || kind.start == Start::TemplatesGateway) return {};
  // A deep copy, because `body` sets its keys in it and the next order has to start from the
  // template as it came.
  return deepCopy(record_["request"].json());
}

std::string Gateway::provider() const {
  const JSON::Value& named = kind.start == Start::TemplatesGateway ? record_["request"]["gateway"] : record_["gateway"];
  return named.exist() ? named.str() : ID;
}

JSON Gateway::body(const Decimal& amount, const JSON& details) const {
  const JSON known = payData().returnPayDataJSON();
  known.Add("gid", user().gid);
  known.Add("gateway", provider());
  known.Add("storeID", ID);
  // 4.99 goes as 4.99 for an `Exact` kind and as 4 for the others.
  known.Add("amount", kind.amount == GatewayKind::Amount::Exact ? amount.json() : JSON::Value(amount.floor()));
  const JSON toServer = startOfBody();
  // What is known here wins over `details`, so a caller cannot change the gid or the amount
  // through them. `Set` comes after the template, so the row's keys replace those of the same
  // name.
  for (const std::string_view key : kind.keys) toServer.Set(key, known.has(key) ? known[key] : details[key].str());
  return toServer;
}

// ---- the payer

std::string Gateway::ownKey(std::string_view format) const { return formatText(format, user().gid, ID); }

PayData Gateway::payData() const {
  PayData data;
  data.InitCreditCard(JSON::Parse(engine().settings().text(ownKey(payDataSaveKey_format))));
  return data;
}

void Gateway::SavePayData(const PayData& data) const {
  engine().settings().set(ownKey(payDataSaveKey_format), data.returnPayDataJSON().ToString());
}

std::string Gateway::bankAccountValue() const { return engine().secrets().get(ownKey(bankAccountSaveKey_format)); }
