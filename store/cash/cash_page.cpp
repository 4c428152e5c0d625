/*
 * Keeps a page's receipt in step with the wallet and with the current quote. showMoney rewrites
 * the gold held, showQuote the amount, rate and fee, and both end in showRemain, which takes the
 * quote's total from available(). A subclass may override available(), so the remainder need not
 * be counted from the gold shown above it. The other methods serve requests: the rest after a
 * success, the messages, and a new reading of the wallet when no answer came.
 */
#include "store/cash/cash_page.h"

#include "engine/text/label.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "models/store/store.h"
#include "session/facade/qor.h"
#include "shell/common/written.h"
#include "shell/root/global.h"
#include "shell/root/screens.h"
#include "shell/windows/window_manager.h"
#include "store/buy/store_texts.h"
#include "store/cash/cash_ui.h"

namespace {

constexpr int buySuccessCD = 10;  // seconds

}  // namespace

std::string amountText(std::int64_t amount) { return goldText(static_cast<double>(amount)); }

void cashGateWayUI::describe(ClassTable<cashGateWayUI>& table) {
  table.field("gold_lab", &cashGateWayUI::gold_lab_)
      .field("takeGold_lab", &cashGateWayUI::takeGold_lab_)
      .field("feeRate_lab", &cashGateWayUI::feeRate_lab_)
      .field("fee_lab", &cashGateWayUI::fee_lab_)
      .field("goldRemain_lab", &cashGateWayUI::goldRemain_lab_)
      .field("remainColour", &cashGateWayUI::remainColour_)
      .field("lackColour", &cashGateWayUI::lackColour_);
}

void cashGateWayUI::Open() {
  node().show();
  InitData();
}

CashUI& cashGateWayUI::hub() const { return *node().getInParents<CashUI>(); }

TextTable cashGateWayUI::texts() const { return hub().texts(); }

// ---- the receipt

double cashGateWayUI::available() const { return user().show_gold(); }

void cashGateWayUI::showMoney() {
  gold_lab_->setText(goldText(user().show_gold()));
  showRemain();
}

void cashGateWayUI::showQuote(const Quote& quote, const Decimal& feeRate) {
  quote_ = quote;
  takeGold_lab_->setText(amountText(quote.gold));
  // The rate is a fraction and is shown as a percentage: 0.05 becomes 5.
  feeRate_lab_->setText(texts().format("cashOutFee_format", (feeRate * 100).text()));
  fee_lab_->setText(amountText(quote.fee));
  showRemain();
}

void cashGateWayUI::showRemain() {
  goldRemain_lab_->setText(goldText(goldRemain()));
  // A remainder of exactly zero still counts as enough.
  goldRemain_lab_->setColour(goldRemain() < 0 ? lackColour_ : remainColour_);
}

// ---- around a request

bool cashGateWayUI::checkCanBuy() const {
  // After a success at 100, a press at 109 is refused and one at 110 passes. Each page has its own
  // lastBuyTime_, so a success on one does not hold up another.
  if (global().QOR->timestamp() - lastBuyTime_ >= buySuccessCD) return true;
  buyTooFast();
  return false;
}

void cashGateWayUI::SetLastBuyTime() { lastBuyTime_ = global().QOR->timestamp(); }

void cashGateWayUI::buyTooFast() const { WindowManager::Prompt(storeTexts().message("buyTooFast_msg")); }

void cashGateWayUI::alert(std::string_view key) const { WindowManager::Alert(texts().message(key)); }

void cashGateWayUI::alertAmount(std::string_view key, std::int64_t gold) const {
  WindowManager::Alert(texts().format(key, amountText(gold)));
}

void cashGateWayUI::tellNoAnswer() {
  alert("noAnswer_msg");
  store().setCashDetailDirty();
  // The bar and the receipt wait for the wallet's answer; refreshed earlier, they would repeat the
  // old gold.
  readWallet(*this, [this] {
    topBar()->refreshMoney();
    showMoney();
  });
}
