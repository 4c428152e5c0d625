// The forms in which the player tells a provider who pays. They save whatever was typed; whether that is enough is
// judged when buying.
#pragma once

#include "engine/base/event.h"
#include "engine/text/countries.h"
#include "models/store/gateway.h"
#include "shell/windows/window_base.h"

class Input;
class Label;

class PayerForm : public WindowBase {
public:
  static void describe(ClassTable<PayerForm>& table);

  // `entry` is that of the gateway in the store list.
  void serve(const GatewayPtr& gateway, const JSON& entry);
  virtual bool isComplete() const = 0;
  virtual std::string summary() const = 0;  // with the secret parts masked

  // `done` follows when the player leaves it, saved or not.
  void edit(std::function<void()> done);
  void back() override;

protected:
  virtual void InitData() = 0;
  virtual bool save() = 0;  // false: it has told the player why not

  GatewayPtr gateway_;
  JSON entry_ = nullptr;
  Ref<Input> firstName_input_, phone_input_, mail_input_;

private:
  void clickOK();

  Hook<void()> done_;
};

class buyEasebuzzPayDataUI : public PayerForm {
public:
  static void describe(ClassTable<buyEasebuzzPayDataUI>& table) { table.base<PayerForm>(); }
  bool isComplete() const override { return gateway_->payData().checkPayDataInitOK(); }
  std::string summary() const override;

private:
  void InitData() override;
  bool save() override;
};

class buyWonderlandPayCreditCardUI : public PayerForm {
public:
  static void describe(ClassTable<buyWonderlandPayCreditCardUI>& table);
  bool isComplete() const override { return card().checkCardInitOK(); }
  std::string summary() const override;

private:
  CREDITCARD& card() const;
  void InitData() override;
  bool save() override;
  void InitCountryData();
  void listCountries();
  void chooseCountry(std::size_t idx);
  void clickCountry();
  void onExpireMonthChange();

  Ref<Input> cardNO_input_, month_input_, year_input_, cvv_input_, lastName_input_;
  Ref<Input> city_input_, adress_input_, zip_input_;
  Ref<Label> country_lab_;
  std::vector<Country> countries_;  // those of the store list, else all
  std::size_t countryIDX_ = 0;
};
