// What all pages of the store share. Its row (page_kinds.h) tells a page how to behave.
//
// A page buys only through the gateway that filled it, so it sends what it shows. Handed another one, it starts afresh.
// While an order is under way, and for some seconds after its own was taken, it asks for patience.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/loading_guard.h"
#include "store/buy/order_check.h"
#include "store/buy/page_kinds.h"

class BuyUI;

class buyGateWayUI : public Component {
public:
  void Install(const PageKind& kind) { kind_ = &kind; }
  // `entry` is that of the gateway in the store list.
  void Open(const GatewayPtr& gateway, const JSON& entry);

protected:
  virtual void fill() = 0;
  const PageKind& kind() const { return *kind_; }
  BuyUI& hub() const;
  std::string message(std::string_view key) const;
  TextTable tableOf(std::string_view key) const;

  // ---- before an order
  bool checkCanBuy() const;  // tells the player why not
  // Without banks it goes on at once. `next` gets the details of the order.
  void checkBank(const OrderCheck::Order& order, const std::vector<std::string>& bankNames,
                 std::function<void(const JSON& details)> next);
  std::vector<std::string> bankNames() const;

  // ---- the order
  // Begins the wait, and gives the completion that ends it.
  Completion sending();
  virtual void buyCallback(int error, const JSON& reply = nullptr);
  virtual void orderTaken(const JSON& reply);
  bool alertResult(int code);  // false if the page's row has no text for it
  // A text that names the bounds of the amount.
  std::string boundsText(std::string_view key) const;

  GatewayPtr targetStore_;
  JSON storeJSON_ = nullptr;

private:
  const PageKind* kind_ = nullptr;
  LoadingGuard guard_;
  int lastBuyTime_ = 0;
};
