// The gateways, and the road of their orders.
#include "models/store/store.h"

#include "engine/base/owned.h"
#include "models/player/user.h"
#include "models/store/billing_gateways.h"
#include "models/store/card_gateway.h"
#include "models/store/click_pay.h"
#include "models/store/redeem_gateway.h"
#include "models/store/send_to_player.h"
#include "session/facade/qor.h"
#include "session/socket/network.h"
#include "session/web/web_server.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"

namespace {

// The pages whose gateway is not the default one, by their "viewType" in the store list.
constexpr int moneyRechargePage = 3, v9PayPage = 7, easebuzzPage = 8;

// Gives null both for an unknown ID and for a gateway that is still closed, so callers need a
// single test.
GatewayPtr openOne(const std::vector<GatewayPtr>& list, std::string_view ID) {
  const auto found = std::ranges::find(list, ID, &Gateway::ID);
  return found != list.end() && (*found)->isOpen() ? *found : nullptr;
}

// Leaves the gateway closed when the server doesn't list it.
GatewayPtr filled(GatewayPtr gateway, const JSON& reply) {
  // A kind with a source is looked up in the reply under that name, others under their own ID.
  const JSON member = reply["stores"][gateway->kind.source.empty() ? gateway->ID : gateway->kind.source].json();
  if (member) gateway->InitProducts(Store::exchangeRateOf(reply, member), member);
  return gateway;
}

}  // namespace

// The cast to a reference throws std::bad_cast if the session's store is of another type.
Store& store() { return dynamic_cast<Store&>(*global().QOR->store); }

Store::Store(QOR& session)
    : LoginPart(session),
      googleShop_(std::make_unique<Store2PurchaseObserver>("Google")),
      hmsShop_(std::make_unique<Store2PurchaseObserver>("HMS")),
      sendPlayer_(std::make_unique<Store2Send2Player>(session)) {}

// Defined here because store.h only declares the types that the unique_ptr members hold, and
// deleting them needs the full types.
Store::~Store() = default;

// ---- gateways

void Store::getStoreInfo(const Tracked& owner, std::function<void(int)> next) {
  const auto answer = owned(owner, std::move(next));
  if (storeIsUpdate) return answer(0);
  loading_.emplace_back(answer);
  // Whoever asks while a request is under way just joins the queue, and one reply answers them
  // all.
  if (loading_.size() > 1) return;
  qor.webserver->getStores(*this, [this, asked = storeIsUpdate.now()](int error, const JSON& reply) {
    // After an error the earlier gateways stay in place and storeIsUpdate isn't renewed, so a
    // later call asks again.
    if (error == 0) {
      newCheckStore(reply);
      activity.InitActivity(reply);
      storeIsUpdate.isAsOf(asked);
      onStoresLoaded();
    }
    // The queue is emptied before the calls, so a callback that asks again starts a new request
    // instead of growing the list being walked.
    for (const auto& waiting : std::exchange(loading_, {})) waiting(error);
  });
}

Decimal Store::exchangeRateOf(const JSON& reply, const JSON& member) {
  const JSON::Value& own = member["exchangeRate"];
  // A member with its own rate ignores the table: if the table says 100 for its currency and the
  // member says 120, 120 counts.
  return Decimal(own.exist() ? own : reply["exchangeRate"][member["currency"].str()]);
}

void Store::newCheckStore(const JSON& reply) {
  store_list.clear();
  for (const auto& [code, _] : reply["stores"]) {
    if (code != "VipPay") store_list.push_back(makeModule(code, reply));
  }
  const auto oneClick = std::make_shared<Store21ClickPay>(*this);
  // The shop observers belong to the store and are handed over by reference, so they outlive each
  // rebuilding of the gateways.
  fixed_ = {oneClick, std::make_shared<Store2Official>(*this, *googleShop_),
            std::make_shared<Store2HMS>(*this, *hmsShop_), std::make_shared<Store2Redeem>(*this),
            std::make_shared<Store2WonderlandPay>(*this)};
  for (const GatewayKind& kind : gateways::withFixedCodes) fixed_.push_back(std::make_shared<Gateway>(*this, kind));
  // Fixed gateways exist whether the server lists them or not; those it leaves out stay closed,
  // and gateway() gives null for them.
  for (const GatewayPtr& one : fixed_) filled(one, reply);
  oneClick->InitPayout(reply);
  InitCashOut(reply);
}

std::string Store::listedCode(const std::string& code) {
  return code == gateways::Store2Official.ID ? std::string(gateways::Store2Official.source) : code;
}

const JSON::Value& Store::listEntry(const std::string& code) {
  return global().config.storeList_json["StoreDatas"][listedCode(code)];
}

GatewayPtr Store::makeModule(const std::string& code, const JSON& reply) {
  const auto as = [&](const GatewayKind& kind) { return filled(std::make_shared<Gateway>(*this, kind, code), reply); };
  const int viewType = listEntry(code)["viewType"].i();
  if (viewType == easebuzzPage) return as(gateways::Store2Easebuzz);
  if (viewType == moneyRechargePage) return as(gateways::Store2MoneyRecharge);
  const GatewayPtr usual = as(gateways::Store2DefaultPay);
  // The page for V9Pay tries the default kind first and changes over only if that one stays
  // closed. Each try has a gateway object of its own, so nothing is left over from the first.
  return viewType == v9PayPage && !usual->isOpen() ? as(gateways::Store2V9Pay) : usual;
}

GatewayPtr Store::gateway(std::string_view ID) const { return openOne(fixed_, ID); }

GatewayPtr Store::module(std::string_view code) const { return openOne(store_list, code); }

std::shared_ptr<Store21ClickPay> Store::clickPay() const {
  // A null from gateway() passes through the cast unchanged.
  return std::static_pointer_cast<Store21ClickPay>(gateway(gateways::Store21ClickPay.ID));
}

// ---- orders

void Store::underLock(const Tracked& owner, const std::function<void(Completion)>& send, Completion next) {
  if (lockServer) return next(busy, nullptr);
  if (!NetWorkManager::isConnect()) return next(offline, nullptr);
  // The lock is set before `send` runs, since the answer may come within that call. `send` must
  // see to it that its completion is called, or every later order is refused as busy.
  lockServer = true;
  send([this, next = owned(owner, std::move(next))](int error, const JSON& reply) {
    // Released before `next`, so that `next` can place another order at once. Only `next` is bound
    // to `owner`; the release is not.
    lockServer = false;
    next(error, reply);
  });
}

void Store::awaitGold(const std::string& storeID, const Decimal& amount) {
  payingStore_ = storeID;
  // Fractions are dropped, so 99.9 is awaited as 99.
  payingAmount_ = amount.floor();
  isPaid_ = false;
}

void Store::createPayment(const Tracked& owner, const JSON& body, Completion next) {
  const auto send = [&](Completion answered) {
    // Runs under the lock, so an order refused as busy or offline doesn't change which payment is
    // awaited. It comes before the request because the gold may arrive ahead of the answer.
    awaitGold(body["storeID"].str(), Decimal(body["amount"]));
    qor.webserver->createPayment(*this, body, answered);
  };
  // `send` holds references to local values, which is possible because underLock calls it before
  // returning.
  underLock(owner, send, std::move(next));
}
