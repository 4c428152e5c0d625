// Pays with a prepaid phone card: its issuer, its face value, its serial and its code. None of them is stored.
#pragma once

#include "store/buy/buy_page.h"
#include "store/buy/logo_picker.h"
#include "store/buy/product_item.h"

class Input;

class buyMoneyRechargeUI : public buyGateWayUI {
public:
  static void describe(ClassTable<buyMoneyRechargeUI>& table);

private:
  void fill() override;
  Logo logoOfIssuer(const BANK& issuer) const;
  void ClickBuyProduct(int idx);
  void ClickSend();
  void orderTaken(const JSON& reply) override;
  void clearCard();

  Ref<LogoPicker> picker_;
  Ref<Node> faceValue_;
  PooledList<ProductItem> faceValues_;
  Ref<Input> code_input_, pwd_input_;  // the serial, and the code
  int targetProductIDX_ = 0;
};
