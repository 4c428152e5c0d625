/*
 * Registers the cash window, and ahead of it the components for its pages, steps and list items,
 * each under its class name.
 */
#include "store/cash/cash.h"

#include "shell/door.h"
#include "store/cash/allowance_window.h"
#include "store/cash/amount_window.h"
#include "store/cash/bank_forms.h"
#include "store/cash/cash_ui.h"
#include "store/cash/payout_page.h"
#include "store/cash/receipt_check.h"
#include "store/cash/receiver_entry.h"
#include "store/cash/send_page.h"

void registerCashingOut() {
  // cashGateWayUI and BankForm do not appear here: both have pure virtual methods, so only their
  // subclasses can be created.
  registerComponent<AmountWindow>("AmountWindow");
  registerComponent<cash1ClickPayBankUI>("cash1ClickPayBankUI");
  registerComponent<cashDetailItemUI>("cashDetailItemUI");
  registerComponent<cashDetailUI>("cashDetailUI");
  registerComponent<cashGoldAddItemUI>("cashGoldAddItemUI");
  registerComponent<cashPlayerUI>("cashPlayerUI");
  registerComponent<cashSend2PayerUI>("cashSend2PayerUI");
  registerComponent<CashUI>("CashUI");
  registerComponent<cashVipPayBankUI>("cashVipPayBankUI");
  registerComponent<PayoutPage>("PayoutPage");
  registerComponent<ReceiptCheck>("ReceiptCheck");
  registerWindow({.name = "cash", .layout = "cash", .installed = 3});
}
