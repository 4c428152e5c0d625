/*
 * Takes orders for gold, notes each in the player's transactions and credits it when it is paid.
 * createPayment() finds the price among the offered stores, and takeOrder() adds the record and
 * starts a timer. The timer, the page in the browser or a script's order then ends in decide(),
 * which acts only on a record that is still "Created". The sample last served by getStores() is
 * kept, because prices are looked up in the same offer.
 */
#include "practice/store/payments.h"

#include "practice/player/profiles.h"
#include "practice/secrets.h"
#include "practice/store/billing.h"
#include "practice/store/offers.h"
#include "session/facade/user_data.h"

namespace practice {
namespace {

enum Refusal { NoSuchPlayer = 201, NotSold = 401 };

// In seconds.
constexpr double waitForBrowser = 10, timeOfATransfer = 3;
constexpr const char* storesRoute = "web/transaction/getStores";

// Three of the client's gateways stand on one member.
std::string memberOf(const std::string& storeID) { return storeID.starts_with("VipPay") ? "VipPay" : storeID; }

}  // namespace

Payments::Payments(World& world) : Domain(world, "store") {
  web("transaction/getStores", &Payments::getStores);
  web("transaction/createPayment", &Payments::createPayment);
  web("transaction/getTransactionRecords", [this](Call& call) {
    if (!call.player) return envelope(NoSuchPlayer);
    // records() keeps the oldest first, and the client gets them the other way round.
    const JSON all = records(*call.player), newestFirst(0);
    for (int i = all.count() - 1; i >= 0; --i) newestFirst.Add(all[i]);
    return success({{"list", newestFirst}});
  });
  file("storeList.json", [this](const std::string&, const std::string& sample) { return storeList(sample); });
  order("pay", [this](const JSON&) { return decideNewest(true); });
  order("decline", [this](const JSON&) { return decideNewest(false); });
}

// ---- what is on offer

// A sample holds the stores that it adds to the usual ones, or changes.
JSON Payments::offered() const {
  const JSON data = world().replies.document(storesRoute)["data"].json();
  if (sample_.empty()) return data;
  const JSON sample = world().replies.document(storesRoute, sample_);
  // "stores" is left out here because setting it would drop the usual stores. They are merged by
  // code below, where a store that stands in both is replaced as a whole.
  for (const auto& [name, value] : sample["data"]) {
    if (name != "stores") data.Set(name, value);
  }
  for (const auto& [code, member] : sample["data"]["stores"]) data["stores"].json().Set(code, member);
  return data;
}

JSON Payments::getStores(Call& call) {
  // Kept for the orders that follow: offered() has no call to read a sample from.
  sample_ = call.sample;
  return success(offered());
}

// The sample "all" is made here, by naming every code of "StoreDatas" in "Default". Other samples
// come from their files as they are.
std::optional<std::string> Payments::storeList(const std::string& sample) const {
  if (sample != "all") return world().replies.file("config/storeList.json", sample);
  const JSON list = world().replies.document("config/storeList"), codes(0);
  for (const auto& [code, _] : list["StoreDatas"]) codes.Add(code);
  list["Default"] = codes;
  return list.ToString();
}

// A rate of the member itself goes before the common one of its currency. Fractions of gold are
// dropped: a price of 4.99 at a rate of 150 is 748.5, which gives 748. The storeID stays empty for
// the caller to fill in.
Payments::Sale Payments::saleOf(const JSON::Value& member, const Decimal& price, const JSON::Value& product) const {
  const std::string currency = member["currency"].str();
  const Decimal rate(member.has("exchangeRate") ? member["exchangeRate"] : offered()["exchangeRate"][currency]);
  return {"", currency, price, (price * rate).floor(), product["bonusGold"].l()};
}

std::optional<Payments::Sale> Payments::productOf(const std::string& member, const std::string& productID) const {
  const JSON::Value store = offered()["stores"][member];
  for (const auto& [_, product] : store["products"]) {
    if (product["ID"].str() == productID) return saleOf(store, Decimal(product["price"]), product);
  }
  return std::nullopt;
}

// Most gateways name a product by its price without the decimals.
std::optional<Payments::Sale> Payments::saleFor(const std::string& storeID, const Decimal& amount) const {
  const JSON::Value store = offered()["stores"][memberOf(storeID)];
  for (const auto& [_, product] : store["products"]) {
    const Decimal price(product["price"]);
    // An order for 4 finds a product at 4.99, and the sale then has the price 4.99. Of two
    // products at 4.49 and 4.99, the one that comes first is taken.
    if (amount == price || amount == price.floor()) return saleOf(store, price, product);
  }
  // Only an amount that fits no product gets here, so the limits do not apply to products. The
  // limits themselves are allowed: with a "minPayment" of 10, 10 passes and 9.99 does not.
  if (amount < 1 || amount < Decimal(store["minPayment"]) || amount > Decimal(store["maxPayment"])) return std::nullopt;
  return saleOf(store, amount, {});
}

// ---- orders

JSON Payments::createPayment(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  const std::string storeID = call.body["storeID"].str();
  // Comes before the store is looked at, so a "pid" leads to Offers whatever "storeID" says.
  if (call.body.has("pid")) return world().domain<Offers>().buy(call);
  if (storeID == "HMS") return takeReceipt(call);
  std::optional<Sale> sale = saleFor(storeID, Decimal(call.body["amount"]));
  if (!sale) return envelope(NotSold);
  sale->storeID = storeID;
  // These have no page to wait for and take the short timer. Of the card's fields, only their
  // presence counts.
  const bool isDirect = memberOf(storeID) == "VipPay" || call.body.has("cardNo") || call.body.has("cardCode");
  return success(takeOrder(*call.player, *sale, call.body["bankCode"].str(), !isDirect));
}

JSON Payments::takeReceipt(Call& call) {
  const std::string productID = call.body["productID"].str();
  // The product is looked up first, so that a token is not redeemed for something that is not
  // sold.
  std::optional<Sale> sale = productOf("HMS", productID);
  if (!sale) return envelope(NotSold);
  const int refusal = world().domain<Billing>().redeem(*call.player, productID, call.body["token"].str());
  if (refusal != 0) return envelope(refusal);
  sale->storeID = "HMS";
  return success(takeOrder(*call.player, *sale, "", false));
}

JSON Payments::records(Player& player) const {
  // The list is made at first use, so callers can count and append without a test.
  if (!record(player).has("transactions")) record(player).Add("transactions", JSON(0));
  return record(player)["transactions"].json();
}

JSON Payments::addRecord(Player& player, const Sale& sale) const {
  // The number is the place in the list: after two records, player 17001 gets "17001-3". Payouts
  // are numbered in the same list. Removing a record would let an ID come twice.
  const JSON entry{{"txnID", player.gid + "-" + std::to_string(records(player).count() + 1)},
                   {"inOut", 0},
                   {"status", "Created"},
                   {"requestTime", static_cast<std::int64_t>(now())},
                   {"storeID", sale.storeID},
                   {"channelCode", ""},
                   {"channelName", ""},
                   {"amount", sale.price.json()},
                   {"currency", sale.currency},
                   {"gold", sale.gold},
                   {"bonusGold", sale.bonusGold},
                   {"fee", 0}};
  records(player).Add(entry);
  return entry;
}

JSON Payments::takeOrder(Player& player, const Sale& sale, const std::string& bankCode, bool hasPage) {
  // The timer below holds a reference to this element. A deque leaves its elements in place when
  // it grows at the end; a vector would not.
  Payment& payment = payments_.emplace_back(Payment{&player, addRecord(player, sale), randomText()});
  const JSON::Value banks = offered()["stores"][memberOf(sale.storeID)]["banks"];
  for (const auto& [_, bank] : banks) {
    // A bank code that the store does not list leaves both channel fields empty.
    if (bank["code"].str() != bankCode) continue;
    payment.record["channelCode"] = bankCode;
    payment.record["channelName"] = bank["name"].str();
  }
  // visit() cancels this timer when the page is fetched.
  payment.paysItself = after(hasPage ? waitForBrowser : timeOfATransfer, [this, &payment] { decide(payment, true); });
  if (!hasPage) return {};
  return {{"url", pages().addressOf(payment.key)}};
}

PayPage& Payments::pages() {
  // The server and its port come into being with the first order that has a page, or the first
  // other caller.
  if (!page_) page_ = std::make_unique<PayPage>(std::bind_front(&Payments::visit, this));
  return *page_;
}

void Payments::decide(Payment& payment, bool pays) {
  // Timer, page and script may all reach the same order. Whoever comes second finds it closed, so
  // the gold is credited once.
  if (!payment.isOpen()) return;
  const JSON entry = payment.record;
  entry["status"] = pays ? "Completed" : "Failed";
  if (!pays) return;
  Player& player = *payment.player;
  // reward() adds the rebate to the record, so it has to run before the gold is read from there.
  const JSON activity = world().domain<Offers>().reward(player, entry);
  // Payouts subtracts this from the later bet points to learn how much has been bet since the
  // purchase.
  entry.Set("betPointsBefore", world().domain<Profiles>().betPointsOf(player));
  Money& wallet = player.ledger.wallet;
  wallet.gold += entry["gold"].d() + entry["bonusGold"].d();
  world().domain<Profiles>().setFlag(player, USERDATA::hasPurchased, true);
  // A VIP point is counted for each full 1000 of gold, without the bonus: 2500 gold and a bonus of
  // 700 give 2.
  push(player.gid, "CASH_IN",
       {{"player", JSON{{"gold", wallet.gold}, {"chip", wallet.chip}, {"payVIP", player.vip}}},
        {"gateway", entry["storeID"]},
        {"amount", entry["amount"]},
        {"currency", entry["currency"]},
        {"gold", entry["gold"]},
        {"bonusGold", entry["bonusGold"]},
        {"activity", activity},
        {"deltaVipPoint", entry["gold"].l() / 1000}});
}

JSON Payments::decideNewest(bool pays) {
  // Searches from the end, where the newest stand, and passes over those already decided.
  const auto newest = std::find_if(payments_.rbegin(), payments_.rend(), std::mem_fn(&Payment::isOpen));
  if (newest == payments_.rend()) return nullptr;
  decide(*newest, pays);
  return success();
}

// Comes from the thread of the page.
JSON Payments::visit(const std::string& key, PayPage::Wish wish) {
  // Held to the end of the visit, since the timers, the orders and the player's money belong to
  // the world's own thread.
  const std::lock_guard lock(world().mutex);
  const auto payment = std::ranges::find(payments_, key, &Payment::key);
  if (payment == payments_.end()) return nullptr;
  // A mere look is enough to stop the timer. From then on the order waits for a button or a
  // script.
  cancel(payment->paysItself);
  if (wish != PayPage::Wish::Look) decide(*payment, wish == PayPage::Wish::Pay);
  // The page reads the record after the lock is gone, so it gets a document of its own, not the
  // one that decide() may still change.
  return JSON::Parse(payment->record.ToString());
}

}  // namespace practice
