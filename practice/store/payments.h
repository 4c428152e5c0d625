// The ways to pay, and orders from their creation to the gold.
//
// An order with a page is decided there (pay_page.h), or pays itself if nobody has fetched the page within 10 s. The
// others pay after 3 s. Nothing of a card is kept.
//
//   {"do": "pay"}   {"do": "decline"}    decides the newest open order at once
#pragma once

#include <memory>
#include <vector>

#include "practice/core/domain.h"
#include "practice/store/pay_page.h"
#include "session/json/decimal.h"

namespace practice {

class Payments : public Domain {
public:
  explicit Payments(World& world);

  PayPage& pages();  // for a browser

  struct Sale {
    std::string storeID, currency;
    Decimal price;
    std::int64_t gold = 0, bonusGold = 0;
  };
  JSON offered() const;  // the "data" of "getStores"
  // That product of a member of "stores", if it has one of that "ID".
  std::optional<Sale> productOf(const std::string& member, const std::string& productID) const;
  // The player's transactions as the client reads them, the oldest first.
  JSON records(Player& player) const;
  // Appends one that is "Created", and gives it.
  JSON addRecord(Player& player, const Sale& sale) const;
  // Records an order and lets it take its course. Gives the "data" of the answer to it.
  JSON takeOrder(Player& player, const Sale& sale, const std::string& bankCode, bool hasPage);

private:
  struct Payment {
    Player* player;
    JSON record;
    std::string key;  // in the address of its page
    Timer paysItself = 0;
    bool isOpen() const { return record["status"].str() == "Created"; }
  };

  JSON getStores(Call& call);
  std::optional<std::string> storeList(const std::string& sample) const;
  JSON createPayment(Call& call);
  JSON takeReceipt(Call& call);
  Sale saleOf(const JSON::Value& member, const Decimal& price, const JSON::Value& product) const;
  std::optional<Sale> saleFor(const std::string& storeID, const Decimal& amount) const;

  void decide(Payment& payment, bool pays);
  JSON decideNewest(bool pays);
  JSON visit(const std::string& key, PayPage::Wish wish);

  std::string sample_;  // of "getStores", as it was last served
  std::deque<Payment> payments_;
  std::unique_ptr<PayPage> page_;  // from when it is first needed
};

}  // namespace practice
