/*
 * Shows a finished receipt and waits for one press. OpenWith keeps the callback, fills the labels
 * and opens; clickOK is the only place that runs the callback. The window computes nothing and
 * keeps no receipt, so whatever the request needs must already be held by the callback.
 */
#include "store/cash/receipt_check.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "store/cash/cash_page.h"

void ReceiptCheck::describe(ClassTable<ReceiptCheck>& table) {
  table.base<WindowBase>()
      .field("gold_lab", &ReceiptCheck::gold_lab_)
      .field("fee_lab", &ReceiptCheck::fee_lab_)
      .field("total_lab", &ReceiptCheck::total_lab_)
      .field("caption_lab", &ReceiptCheck::caption_lab_)
      .field("price_lab", &ReceiptCheck::price_lab_)
      .field("whom_lab", &ReceiptCheck::whom_lab_)
      .field("where_lab", &ReceiptCheck::where_lab_)
      .field("holder_lab", &ReceiptCheck::holder_lab_)
      .field("bank_logo", &ReceiptCheck::bank_logo_)
      .operation("clickOK", &ReceiptCheck::clickOK);
}

void ReceiptCheck::OpenWith(const Receipt& receipt, std::function<void()> confirmed) {
  confirmed_ = std::move(confirmed);
  gold_lab_->setText(amountText(receipt.quote.gold));
  fee_lab_->setText(amountText(receipt.quote.fee));
  total_lab_->setText(amountText(receipt.quote.total()));
  caption_lab_->setText(receipt.caption);
  price_lab_->setText(receipt.outcome);
  whom_lab_->setText(receipt.whom);
  where_lab_->setText(receipt.where);
  holder_lab_->setText(receipt.holder);
  bank_logo_->setPicture(receipt.logo);
  Open();
}

void ReceiptCheck::clickOK() {
  // Closed before the callback runs, because that may open the next window, as the send page does
  // with the password.
  Close();
  confirmed_();
}
