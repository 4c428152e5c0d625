/*
 * Sells limited offers and rewards payments. list() puts together what is on sale, and both buy
 * and productsUsed work from it, so that they judge by what the client was shown. How often an
 * offer was bought is not stored here but counted from the player's payment records. reward() adds
 * the first-payment bonus and the gifts for reaching a total. All of it depends on isOn_, which
 * starts off in scripted runs until the order "offers".
 */
#include "practice/store/offers.h"

#include "engine/drawing/recipe.h"
#include "practice/store/payments.h"

namespace practice {
namespace {

enum Refusal { NoSuchPlayer = 201, SoldOut = 202, NotSold = 401 };

constexpr const char* listRoute = "web/transaction/getTradeStores";
constexpr int firstPayRebate = 50;
constexpr double goldForADollar = 10000;  // sums are counted in dollars, whatever was paid with
// Dollars in total, and the gold given for them. They must stay in ascending order, because
// reward() goes through them by index and stops at the first that is not reached.
constexpr std::pair<int, int> gifts[] = {{10, 20000}, {50, 150000}, {200, 1000000}};

bool isPaidPurchase(const JSON::Value& record) {
  return record["inOut"].i() == 0 && record["status"].str() == "Completed";
}

double dollarsOf(const JSON::Value& record) {
  // A payment in another currency is valued by its gold: 25000 gold count as 2.5 dollars.
  return record["currency"].str() == "USD" ? record["amount"].d() : record["gold"].d() / goldForADollar;
}

}  // namespace

Offers::Offers(World& world) : Domain(world, "offers"), isOn_(!scripted()) {
  web("transaction/getTradeStores", [this](Call& call) {
    // Kept for later calls: buying and counting call list() again and must find the products of
    // this sample too.
    sample_ = call.sample;
    return success(list());
  });
  web("transaction/getProductsUsed", &Offers::productsUsed);
  web("transaction/getTopUpBonusRecords", [this](Call& call) {
    return call.player ? success({{"totalPrice", std::floor(totalPrice(*call.player))}}) : envelope(NoSuchPlayer);
  });
  amend("web/transaction/getStores", [this](Call&, const JSON& data) {
    if (!isOn_) return;
    const JSON told(0);
    for (const auto& [threshold, gold] : gifts) told.Add(JSON{{"threshold", threshold}, {"gold", gold}});
    data.Set("firstPayRebate", firstPayRebate);
    data.Set("activity", JSON{{"topUpBonus", JSON{{"gifts", told}}}});
  });
  file("config/pictures/offers/", [this](const std::string& path, const std::string&) { return poster(path); });
  order("offers", [this](const JSON&) {
    isOn_ = true;
    return success();
  });
  order("newGift", [this](const JSON&) { return newGift(); });
}

JSON Offers::list() const {
  if (!isOn_) return {{"products", JSON(0)}, {"dealerBanks", JSON(0)}};
  const Replies& replies = world().replies;
  const JSON data = replies.document(listRoute)["data"].json(), products = data["products"].json();
  const JSON added = sample_.empty() ? JSON() : replies.document(listRoute, sample_);
  for (const auto& [_, product] : added["data"]["products"]) products.Add(product);
  // The numbers match the ids that newGift has pushed, from "gift1" on.
  for (int number = 1; number <= newGifts_; ++number) {
    const JSON gift = replies.document(listRoute, "gift")["data"]["products"][0].json();
    gift["pid"] = "gift" + std::to_string(number);
    products.Add(gift);
  }
  for (const auto& [_, product] : products) {
    if (!product.has("expiresIn")) continue;
    // The documents give a time span, the client gets a point in time: 60 at the time 1000 becomes
    // 1060.
    product.json().Set("expired", static_cast<std::int64_t>(now()) + product["expiresIn"].l());
  }
  return data;
}

// Paid and open orders count.
int Offers::used(Player& player, const std::string& pid) const {
  const JSON records = world().domain<Payments>().records(player);
  return static_cast<int>(std::count_if(records.begin(), records.end(), [&](const JSON::Pair& one) {
    return one.value["pid"].str() == pid && one.value["status"].str() != "Failed";
  }));
}

JSON Offers::productsUsed(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  const JSON offered = list(), counts(0);
  for (const auto& [_, id] : call.body["ids"]) {
    // An id that is not on offer still gets its row, with the player's orders alone and no
    // "groupID".
    const JSON record{{"pid", id}, {"used", used(*call.player, id.str())}};
    for (const auto& [name, product] : offered["products"]) {
      if (product["pid"].str() != id.str()) continue;
      record.Set("groupID", product["groupID"].str());
      // Purchases that the sample claims are added to the real ones: 1 before and 2 orders make 3.
      record["used"] = record["used"].i() + product["usedBefore"].i();
    }
    counts.Add(record);
  }
  return success({{"list", counts}});
}

JSON Offers::buy(Call& call) {
  const JSON products = list()["products"].json();
  const std::string pid = call.body["pid"].str();
  const auto found =
      std::find_if(products.begin(), products.end(), [&](auto& one) { return one.value["pid"].str() == pid; });
  if (found == products.end()) return envelope(NotSold);
  const JSON::Value& pack = found->value;
  // The price is the offer's own; a request that names another amount is refused.
  if (Decimal(pack["price"]) != Decimal(call.body["amount"])) return envelope(NotSold);
  int bought = pack["usedBefore"].i();
  for (const auto& [_, other] : products) {
    // Asks for has() first, as two products without a group would otherwise match by their empty
    // names.
    const bool sharesGroup = pack.has("groupID") && other["groupID"].str() == pack["groupID"].str();
    if (sharesGroup || other["pid"].str() == pid) bought += used(*call.player, other["pid"].str());
  }
  // The limit holds for the group together. With "reuse" 3, one used before, one order of this
  // offer and one of its neighbour, it is sold out.
  if (bought >= pack["reuse"].i()) return envelope(SoldOut);

  Payments& payments = world().domain<Payments>();
  const Payments::Sale sale{call.body["storeID"].str(), pack["currency"].str(), Decimal(pack["price"]),
                            pack["gold"].l(), pack["bonusGold"].l()};
  const JSON answer = payments.takeOrder(*call.player, sale, "", true), records = payments.records(*call.player);
  // The new order is the last record, so this must directly follow takeOrder. Without the "pid",
  // used() would not count it.
  records[records.count() - 1].json().Add("pid", pid);
  return success(answer);
}

double Offers::totalPrice(Player& player) const {
  double sum = 0;
  for (const auto& [_, one] : world().domain<Payments>().records(player)) {
    if (isPaidPurchase(one)) sum += dollarsOf(one);
  }
  return sum;
}

JSON Offers::reward(Player& player, const JSON& paid) {
  const JSON activity, kept = record(player);
  if (!isOn_) return activity;
  // The rebate is for the first payment only, which a missing "giftsGiven" tells. With 10000 gold
  // and a bonus of 500, the bonus becomes 5500.
  if (!kept.has("giftsGiven")) paid["bonusGold"] = paid["bonusGold"].l() + paid["gold"].l() * firstPayRebate / 100;
  auto given = static_cast<std::size_t>(kept["giftsGiven"].i());
  // One payment can pass several thresholds: a total of 60 gives 20000 and 150000 gold, and the
  // next call goes on at 200. Only completed records count, so the payment must be marked as such
  // before.
  for (; given < std::size(gifts) && totalPrice(player) >= gifts[given].first; ++given) {
    player.ledger.wallet.gold += gifts[given].second;
    activity.Set("topUpBonus", 1);
  }
  // Written even when it is 0, because its presence ends the rebate.
  kept.Set("giftsGiven", given);
  return activity;
}

JSON Offers::newGift() {
  const auto expire = static_cast<std::int64_t>(now()) + 60;
  // Raising the number also makes list() offer the gift from now on.
  pushToAll("NEW_GIFT", {{"id", "gift" + std::to_string(++newGifts_)}, {"content", "A new offer is here!"},
                         {"expire", expire}});
  return success();
}

std::optional<std::string> Offers::poster(const std::string& path) {
  const std::string name = std::filesystem::path(path).stem();
  // A poster is drawn once and then kept by its name, without folder and extension.
  if (posters_.contains(name)) return posters_[name];
  const auto recipes = readData(world().replies.file("posters.xml").value_or(""), "posters.xml");
  if (!recipes) return std::nullopt;
  for (const DataElement& picture : recipes->children) {
    if (picture.name != "picture" || picture.text("name", "") != name) continue;
    // The first child of the file goes into the merge with each picture.
    return posters_[name] = writePng(drawRecipe(recipeAt(mergedRecipe(picture, recipes->children.front()), 0), 1));
  }
  return std::nullopt;
}

}  // namespace practice
