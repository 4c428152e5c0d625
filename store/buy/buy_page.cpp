/*
 * Carries an order from the check before it to the message after it. `checkCanBuy` holds back
 * hasty clicks, `sending` starts the wait and hands its end to `buyCallback`, which goes either to
 * `orderTaken` or to the most fitting error text. The row given to `Install` decides on texts,
 * waiting box and cool-down, so it must be set before `Open`.
 */
#include "store/buy/buy_page.h"

#include "models/store/billing_gateways.h"
#include "models/store/store.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "shell/windows/window_manager.h"
#include "store/buy/buy_ui.h"
#include "store/buy/store_texts.h"

namespace {

constexpr int buySuccessCD = 5;  // seconds
constexpr int serverExplains = 500;

// For the ends of an order that are neither success nor refusal.
const char* openEndOf(const Gateway& gateway, int error) {
  // Null means that the error is an ordinary refusal, to be explained elsewhere. The in-app codes
  // are looked at only for gateways that pay in the app.
  if (!gateway.paysInApp()) return Store::isNoAnswer(error) ? "noAnswer_msg" : nullptr;
  if (error == BillingGateway::notYetCredited) return "creditedLater_msg";
  return error == BillingGateway::deferred ? "deferred_msg" : nullptr;
}

}  // namespace

void buyGateWayUI::Open(const GatewayPtr& gateway, const JSON& entry) {
  node().show();
  // The same gateway again leaves the page untouched, with whatever the player has typed.
  if (gateway == targetStore_) return;
  targetStore_ = gateway;
  storeJSON_ = entry;
  fill();
}

BuyUI& buyGateWayUI::hub() const { return *node().getInParents<BuyUI>(); }

TextTable buyGateWayUI::tableOf(std::string_view key) const {
  const TextTable own = storeTexts(kind().texts);
  // A page's own text wins, be it a message or a format; the store's common table fills the gaps.
  return own.hasMessage(key) || own.hasFormat(key) ? own : storeTexts();
}

std::string buyGateWayUI::message(std::string_view key) const { return tableOf(key).message(key); }

std::string buyGateWayUI::boundsText(std::string_view key) const {
  const int unit = kind().inThousands ? 1000 : 1;
  const std::string thousands = kind().inThousands ? message("thousands_msg") : "";
  // In thousands, a bound of 50000 is written as 50 followed by the text for thousands.
  return tableOf(key).format(key, targetStore_->minPayment / unit, targetStore_->maxPayment / unit, thousands);
}

// ---- before an order

bool buyGateWayUI::checkCanBuy() const {
  const bool isUnderWay = guard_.isLoading() || store().lockServer;
  // The time is kept for each page: after an order at second 100, a click at 104 is refused and
  // one at 105 passes.
  if (!isUnderWay && global().QOR->timestamp() - lastBuyTime_ >= buySuccessCD) return true;
  hub().buyTooFast();
  return false;
}

std::vector<std::string> buyGateWayUI::bankNames() const {
  std::vector<std::string> names;
  for (const BANK& bank : targetStore_->bank_list) names.push_back(bank.name);
  return names;
}

void buyGateWayUI::checkBank(const OrderCheck::Order& order, const std::vector<std::string>& names,
                             std::function<void(const JSON&)> next) {
  if (names.empty()) return next({});
  // The choice comes back as a position, so `names` must have the order of the gateway's bank
  // list.
  const auto buy = [this, next](std::size_t bank) { next({{"bankCode", targetStore_->bank_list[bank].code}}); };
  hub().dialog<OrderCheck>("buy_check").OpenWithChoice(order, message("means_msg"), names, buy);
}

// ---- the order

Completion buyGateWayUI::sending() {
  // This kind of page cools down from the sending on, even if the order fails.
  if (kind().coolDown == PageKind::CoolDown::AfterSending) lastBuyTime_ = global().QOR->timestamp();
  // An empty key in the row means no waiting box, and the callback then has nothing to close.
  const auto closeBox = *kind().waiting ? WindowManager::Loading(message(kind().waiting)) : nullptr;
  return guard_.until([this, closeBox](int error, const JSON& reply) {
    // The box goes first, before a message about the result appears.
    if (closeBox) closeBox();
    buyCallback(error, reply);
  });
}

void buyGateWayUI::buyCallback(int error, const JSON& reply) {
  // Failed checks of a page arrive here as codes too, so none of them may have the value 0, which
  // means success.
  if (error == 0) return orderTaken(reply);
  const bool isUnanswered =
      targetStore_->paysInApp() ? error == BillingGateway::notYetCredited : Store::isNoAnswer(error);
  // The answer got lost, but the store already counts as paid: an error text would mislead the
  // player.
  if (isUnanswered && store().isPaid()) return;
  // From the special to the general: open ends, the server's own words if the row allows them, the
  // row's texts, and last the store's common errors.
  if (const char* key = openEndOf(*targetStore_, error)) WindowManager::Alert(message(key));
  else if (error == serverExplains && kind().tellsServerMessage && !reply["msg"].text().empty())
    WindowManager::Alert(reply["msg"].text());
  else if (!alertResult(error)) hub().buyErrorMsg(error);
}

bool buyGateWayUI::alertResult(int code) {
  const auto result = std::ranges::find(kind().results, code, &PageKind::Result::code);
  if (result == kind().results.end()) return false;
  // The ending of the key tells whether the text needs the bounds filled in.
  WindowManager::Alert(result->key.ends_with("_format") ? boundsText(result->key) : message(result->key));
  return true;
}

void buyGateWayUI::orderTaken(const JSON& reply) {
  using enum PageKind::Success;
  if (kind().coolDown != PageKind::CoolDown::Never) lastBuyTime_ = global().QOR->timestamp();
  const std::string url = reply["url"].text();
  // A row may always prompt, or prompt only when the reply brings no address; otherwise the
  // address is opened.
  const bool prompts = kind().success == Prompt || (kind().success == BrowserElsePrompt && url.empty());
  if (!prompts) global().openWebAddress(url);
  else if (!store().isPaid()) WindowManager::Prompt(message("buySuccess_msg"));
}
