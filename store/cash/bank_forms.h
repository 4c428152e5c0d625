// The player's own bank account: a bank, a number and a holder. Each opening fills a form anew from its gateway.
// Nothing is checked here; with something left empty the page goes on asking for a bank.
#pragma once

#include "engine/base/event.h"
#include "models/store/payout_gateway.h"
#include "shell/windows/window_base.h"

class Input;
class Label;
class LogoPicker;

class BankForm : public WindowBase {
public:
  static void describe(ClassTable<BankForm>& table);
  void OpenFor(std::shared_ptr<PayoutGateway> gateway, std::function<void()> saved);

protected:
  virtual void showBanks(const std::vector<BANK>& offered, const BANK& kept) = 0;
  virtual BANK chosenBank() const = 0;  // its code and name

private:
  void clickOK();

  Ref<Input> account_input_, name_input_;
  std::shared_ptr<PayoutGateway> gateway_;
  Hook<void()> saved_;
};

// The bank is chosen from a list of names, or typed when the gateway offers none.
class cashVipPayBankUI : public BankForm {
public:
  static void describe(ClassTable<cashVipPayBankUI>& table);

private:
  void showBanks(const std::vector<BANK>& offered, const BANK& kept) override;
  BANK chosenBank() const override;
  void clickBank();
  void choose(std::size_t idx);

  Ref<Node> bankChooser_obj_;
  Ref<Label> bankChooser_lab_;
  Ref<Input> bankName_input_;
  std::vector<BANK> banks_;
  std::size_t bankChooserIDX_ = 0;
};

// The bank is chosen by its logo.
class cash1ClickPayBankUI : public BankForm {
public:
  static void describe(ClassTable<cash1ClickPayBankUI>& table);

private:
  void showBanks(const std::vector<BANK>& offered, const BANK& kept) override;
  BANK chosenBank() const override;

  Ref<LogoPicker> picker_;
};
