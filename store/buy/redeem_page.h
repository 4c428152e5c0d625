// Takes a gift code. A refusal for which neither the page nor the store list has a text ends the session.
#pragma once

#include "store/buy/buy_page.h"

class Input;

class buyRedeemUI : public buyGateWayUI {
public:
  static void describe(ClassTable<buyRedeemUI>& table);

private:
  void fill() override;
  void ClickSend();
  void ClickActivity();
  void buyCallback(int error, const JSON& reply) override;
  void openSuccessWindow();

  Ref<Input> cash_input_;
  Ref<Label> activityTip_lab_;
};
