/*
 * Two forms that edit the bank account a payout goes to, following one course. OpenFor takes the
 * stored account from the gateway, has the subclass show its banks, and fills in number and
 * holder. clickOK goes the other way: chosenBank gives the bank, the inputs give the rest, and the
 * gateway receives the whole. Gateway and callback stay in the form between openings, so the
 * button relies on OpenFor having run.
 */
#include "store/cash/bank_forms.h"

#include "engine/text/label.h"
#include "engine/widgets/input.h"
#include "shell/widgets/choose_object_ui.h"
#include "store/buy/logo_picker.h"

void BankForm::describe(ClassTable<BankForm>& table) {
  table.base<WindowBase>()
      .field("account_input", &BankForm::account_input_)
      .field("name_input", &BankForm::name_input_)
      .operation("clickOK", &BankForm::clickOK);
}

void BankForm::OpenFor(std::shared_ptr<PayoutGateway> gateway, std::function<void()> saved) {
  gateway_ = std::move(gateway);
  saved_ = std::move(saved);
  const BANK kept = gateway_->bankData();
  Open();
  showBanks(gateway_->offer().bank_list, kept);
  account_input_->setText(kept.accountNumber);
  name_input_->setText(kept.accountName);
}

void BankForm::clickOK() {
  BANK account = chosenBank();
  account.accountNumber = account_input_->text();
  account.accountName = name_input_->text();
  // Stored before saved_ runs, because the payout page's callback reads the account back from the
  // gateway.
  gateway_->setBankData(account);
  saved_();
  Close();
}

// ---- by name

void cashVipPayBankUI::describe(ClassTable<cashVipPayBankUI>& table) {
  table.base<BankForm>()
      .field("bankChooser_obj", &cashVipPayBankUI::bankChooser_obj_)
      .field("bankChooser_lab", &cashVipPayBankUI::bankChooser_lab_)
      .field("bankName_input", &cashVipPayBankUI::bankName_input_)
      .operation("clickBank", &cashVipPayBankUI::clickBank);
}

void cashVipPayBankUI::showBanks(const std::vector<BANK>& offered, const BANK& kept) {
  banks_ = offered;
  bankChooser_obj_->setShown(!banks_.empty());
  bankName_input_->node().setShown(banks_.empty());
  if (banks_.empty()) return bankName_input_->setText(kept.name);
  // The kept bank is matched by name, not by code. With A, B and C offered, a kept C gives index
  // 2; a kept D is not found and gives 0, the first bank.
  const auto found = std::ranges::find(banks_, kept.name, &BANK::name);
  choose(found == banks_.end() ? 0 : static_cast<std::size_t>(found - banks_.begin()));
}

BANK cashVipPayBankUI::chosenBank() const {
  // A typed bank carries only its name. The index fits banks_ because showBanks sets both
  // together.
  return banks_.empty() ? BANK{.name = bankName_input_->text()} : banks_[bankChooserIDX_];
}

void cashVipPayBankUI::clickBank() {
  std::vector<std::string> names;
  for (const BANK& bank : banks_) names.push_back(bank.name);
  const auto chosen = [this](int idx) { choose(static_cast<std::size_t>(idx)); };
  chooseWindow().OpenChooseWindow(*this, names, chosen, static_cast<int>(bankChooserIDX_));
}

void cashVipPayBankUI::choose(std::size_t idx) {
  bankChooserIDX_ = idx;
  bankChooser_lab_->setText(banks_.at(idx).name);
}

// ---- by logo

void cash1ClickPayBankUI::describe(ClassTable<cash1ClickPayBankUI>& table) {
  table.base<BankForm>().field("picker", &cash1ClickPayBankUI::picker_);
}

void cash1ClickPayBankUI::showBanks(const std::vector<BANK>& offered, const BANK& kept) {
  // A kept code wins even if it is no longer offered; the first offered bank stands in only when
  // there is none.
  picker_->fill(logosOf(offered), kept.code.empty() && !offered.empty() ? offered.front().code : kept.code);
}

BANK cash1ClickPayBankUI::chosenBank() const {
  const Logo* logo = picker_->chosen();
  return logo ? BANK{.code = logo->code, .name = logo->name} : BANK();
}
