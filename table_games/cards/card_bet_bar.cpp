/*
 * Switches the keys, chips and totals below the table between their states. It decides nothing
 * about bets: chip clicks go out through onClickBetBtn, and callers say what to show. Keys that
 * share a place are switched together, so one of the two is seen.
 */
#include "table_games/cards/card_bet_bar.h"

#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "table_games/kit/chip_bar.h"
#include "table_games/kit/table_texts.h"

void CardBetBar::describe(ClassTable<CardBetBar>& table) {
  table.field("keys", &CardBetBar::keys_)
      .field("btns", &CardBetBar::btns_)
      .field("reBet_btn", &CardBetBar::reBet_btn_)
      .field("double_btn", &CardBetBar::double_btn_)
      .field("reBetChoose", &CardBetBar::reBetChoose_)
      .field("betBtnUI", &CardBetBar::betBtnUI_)
      .field("totalBet_lab", &CardBetBar::totalBet_lab_)
      .field("totalWin_lab", &CardBetBar::totalWin_lab_)
      .field("auto_btn", &CardBetBar::auto_btn_)
      .field("cancelAuto_btn", &CardBetBar::cancelAuto_btn_)
      .field("autoMsg", &CardBetBar::autoMsg_)
      .field("autoMsg_lab", &CardBetBar::autoMsg_lab_)
      .operation("clickReBetBtn", &CardBetBar::clickReBetBtn);
}

void CardBetBar::reset(std::span<const Amount> chips) {
  betBtnUI_->offer(chips);
  // The hook is looked up at the click, so its handler may be set before or after this call.
  betBtnUI_->onClickBetCoin = [this](int index) { onClickBetBtn(index); };
  switchDoubleToReBet();
  setTotalBet(0);
  setTotalWin(0);
}

void CardBetBar::openView() { keys_->show(); }

void CardBetBar::closeView() {
  // Keys, chips and the open repeat choices are shut off before the keys go out of sight.
  setUsable(false);
  keys_->hide();
}

void CardBetBar::setUsable(bool usable) {
  for (const auto& button : btns_) button->setUsable(usable);
  // The repeat choices close on either change, so they do not stay open over keys that no longer
  // work.
  clickCloseReBet();
  if (usable) betBtnUI_->openBetCoin();
  else betBtnUI_->closeBetCoin();
}

void CardBetBar::showDouble(bool isDouble) {
  double_btn_->setShown(isDouble);
  reBet_btn_->setShown(!isDouble);
  clickCloseReBet();
}

void CardBetBar::showAuto(bool isRunning, const std::string& progress) {
  auto_btn_->setShown(!isRunning);
  cancelAuto_btn_->setShown(isRunning);
  autoMsg_lab_->setText(progress);
  // An empty progress text hides the message together with its frame.
  autoMsg_->setShown(!progress.empty());
}

void CardBetBar::setTotalBet(Amount total) { totalBet_lab_->setText(tableMoney(static_cast<double>(total))); }

void CardBetBar::setTotalWin(double total) { totalWin_lab_->setText(tableMoney(total)); }
