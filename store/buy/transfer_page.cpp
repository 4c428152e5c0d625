#include "store/buy/transfer_page.h"

#include "engine/device/device.h"
#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/widgets/input.h"
#include "models/player/user.h"
#include "shell/root/global.h"
#include "shell/widgets/amount_field.h"
#include "shell/widgets/choose_object_ui.h"
#include "shell/windows/window_manager.h"
#include "store/buy/buy_ui.h"
#include "store/buy/logo_picker.h"
#include "store/buy/store_texts.h"

void TransferPage::describe(ClassTable<TransferPage>& table) {
  table.base<AmountPage>()
      .field("bankName_lab", &TransferPage::bankName_lab_)
      .field("accountName_lab", &TransferPage::accountName_lab_)
      .field("accountNum_lab", &TransferPage::accountNum_lab_)
      .field("gid_lab", &TransferPage::gid_lab_)
      .field("step2_lab", &TransferPage::step2_lab_)
      .field("bankLogo_spr", &TransferPage::bankLogo_spr_)
      .field("account_obj", &TransferPage::account_obj_)
      .field("gid_obj", &TransferPage::gid_obj_)
      .field("account_input", &TransferPage::account_input_)
      .operation("ClickChooseBank", &TransferPage::ClickChooseBank)
      .operation("copyTargetValue", &TransferPage::copyTargetValue)
      .operation("ClickService", &TransferPage::ClickService);
}

void TransferPage::fill() {
  AmountPage::fill();
  if (kind().step == PageKind::Step::LogoChooser) cash_input_->unusable = AmountField::Unusable::Zero;
  step2_lab_->setText(storeTexts().format("step2_format", targetStore_->currency, targetStore_->exchangeRate.text()));
  account_obj_->setShown(asksForAccount());
  account_input_->setText(asksForAccount() ? targetStore_->bankAccountValue() : "");
  gid_obj_->setShown(!asksForAccount());
  gid_lab_->setText(user().gid);
  ClickBank(0);
}

bool TransferPage::asksForAccount() const { return std::ranges::count(kind().checks, PageKind::Account) > 0; }

JSON TransferPage::details() const {
  return {{"bankCode", targetStore_->bank_list[static_cast<std::size_t>(targetBankIDX_)].code},
          {"userBankAccountNO", account_input_->text()}};
}

void TransferPage::ClickBank(int idx) {
  const BANK& bank = targetStore_->bank_list[static_cast<std::size_t>(idx)];
  targetBankIDX_ = idx;
  bankName_lab_->setText(bank.name);
  accountName_lab_->setText(bank.accountName);
  accountNum_lab_->setText(bank.accountNumber);
  bankLogo_spr_->setPicture(logoOf(bank.code));
}

void TransferPage::ClickChooseBank() {
  if (kind().step != PageKind::Step::LogoChooser) {
    return chooseWindow().OpenChooseWindow(*this, bankNames(), [this](int idx) { ClickBank(idx); }, targetBankIDX_);
  }
  const std::vector<BANK>& banks = targetStore_->bank_list;
  const auto take = [this, &banks](const std::string& code) {
    ClickBank(static_cast<int>(std::ranges::find(banks, code, &BANK::code) - banks.begin()));
  };
  hub().dialog<LogoChooser>("buy_logos").OpenChooseBank(*this, banks, details()["bankCode"].str(), take);
}

void TransferPage::copyTargetValue(Node* label) {
  engine().device().setClipboard(label->get<Label>()->text());
  WindowManager::Prompt(message("copySuccess_msg"));
}

void TransferPage::ClickService() { global().NoFunctionAction(); }
