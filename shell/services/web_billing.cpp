// The platform's shop on a desktop: a service on the web, and a sheet that asks the player.
#include <set>

#include "engine/base/owned.h"
#include "engine/engine.h"
#include "engine/time/calls.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "session/server_settings.h"
#include "session/web/downloader.h"
#include "shell/root/global.h"
#include "shell/services/billing_service.h"
#include "shell/services/billing_sheet.h"

namespace {

constexpr double secondsBetweenLooks = 5;  // for a purchase that was deferred

// Each call goes through ask, which hands back the shop's data or a null document, and the results
// of buying go to the observer. A purchase passes from buy to the sheet, then to pay; a deferred
// one is kept by its token until lookLater finds it among the held ones.
class WebBilling : public BillingService, public Tracked {
public:
  explicit WebBilling(std::string shop) : shop_(std::move(shop)) {}

  bool isThere() const override { return !global().servers.billing.empty(); }

  void connect(const std::vector<std::string>& productIDs, std::function<void(bool)> answer) override {
    const auto isKnown = [this](const std::string& productID) { return products_.has(productID); };
    // Products that are known already are answered at once, without a request. Otherwise the reply
    // replaces the whole set, so products that it leaves out are no longer known.
    if (products_ && std::ranges::all_of(productIDs, isKnown)) return answer(true);
    ask("connect", {{"productIds", productIDs}}, [this, answer](const JSON& reply) {
      products_ = reply["products"].json();
      answer(static_cast<bool>(products_));
    });
  }

  void held(std::function<void(const std::vector<Purchase>&)> answer) override {
    ask("held", {}, [answer](const JSON& reply) {
      std::vector<Purchase> purchases;
      for (const auto& [_, one] : reply["purchases"]) purchases.push_back({one["productId"].str(), one.json()});
      answer(purchases);
    });
  }

  void buy(const std::string& productID) override {
    const JSON::Value& product = products_[productID];
    // Buying depends on an earlier connect: a product that isn't in products_ fails at once, and
    // no sheet opens.
    if (!product.exist()) return observer({Transaction::Failed, {productID}});
    BillingSheet& sheet = *global().openDialog("billing_sheet").get<BillingSheet>();
    sheet.ask(product["title"].text(), product["price"].str(), owned(*this, [this, productID](bool pays) {
      // A player who declines is reported as Failed too, just like an unknown product.
      pays ? pay(productID) : observer({Transaction::Failed, {productID}});
    }));
  }

  void consume(const std::string& token, std::function<void()> done) override {
    ask("consume", {{"purchaseToken", token}}, [done](const JSON&) { done(); });
  }

private:
  // There is no document unless the shop has agreed.
  void ask(const char* path, const JSON& body, std::function<void(const JSON&)> answer) {
    // Shop and player go with each request, so callers pass just the fields of their own.
    body.Add("shop", shop_);
    body.Add("gid", global().QOR->user->gid);
    const auto take = [answer = std::move(answer)](Transfers::Outcome, const std::string& text) {
      const JSON envelope = JSON::Parse(text);
      // An error of 0 lets the data through; any other number gives null, which callers take as a
      // refusal.
      answer(envelope["error"].i() == 0 ? envelope["data"].json() : nullptr);
    };
    global().downloader->post(*this, global().servers.billing + path, body, take);
  }

  void pay(const std::string& productID) {
    // The reply ends in one of three ways: no receipt means Failed, a receipt alone Purchased, and
    // a receipt marked as deferred is first noted for later looks and then reported as Deferred.
    ask("buy", {{"productId", productID}}, [this, productID](const JSON& reply) {
      const Purchase purchase{productID, reply["purchase"].json()};
      if (!purchase.receipt) return observer({Transaction::Failed, purchase});
      if (!reply["deferred"].boolean()) return observer({Transaction::Purchased, purchase});
      deferred_.insert(purchase.token());
      lookLater();
      observer({Transaction::Deferred, purchase});
    });
  }

  void lookLater() {
    // Looks go on only while something is deferred, and a timer that is already waiting serves all
    // the tokens.
    if (deferred_.empty() || nextLook_.isWaiting()) return;
    nextLook_ = engine().calls().after(this, secondsBetweenLooks, [this] {
      held([this](const std::vector<Purchase>& purchases) {
        for (const Purchase& one : purchases) {
          // Erasing tells whether this token was awaited, so other held purchases are passed over
          // and a found one isn't reported again at the next look. With two deferred and one of
          // them found, one Restored goes out, and another look follows 5 seconds later.
          if (deferred_.erase(one.token()) > 0) observer({Transaction::Restored, one});
        }
        lookLater();
      });
    });
  }

  const std::string shop_;
  JSON products_ = nullptr;         // by their ids
  std::set<std::string> deferred_;  // tokens
  Call nextLook_;
};

}  // namespace

std::unique_ptr<BillingService> billingService(const std::string& shop) { return std::make_unique<WebBilling>(shop); }
