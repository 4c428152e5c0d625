// A page on which the player types the amount. Its layout may also have quick amounts, the logo of the wallet that
// pays, banks to pick from and the payer's name.
#pragma once

#include "shell/ui/pooled_list.h"
#include "store/buy/buy_page.h"
#include "store/buy/product_item.h"

class AmountField;
class Input;
class LogoPicker;

class AmountPage : public buyGateWayUI {
public:
  static void describe(ClassTable<AmountPage>& table);

protected:
  void fill() override;
  virtual JSON details() const;  // of the order, as the page stands

  Ref<AmountField> cash_input_;

private:
  void fillExtras();
  void setGoldShowValue();
  void ClickSend();
  bool passes(PageKind::Check check) const;
  std::vector<std::string> shownBankNames() const;
  void orderTaken(const JSON& reply) override;

  Ref<Label> amountTitle_lab_, transfGold_lab_;
  Ref<Node> quick_;
  PooledList<ProductItem> quickAmounts_;
  Ref<Sprite> channel_spr_;
  Ref<LogoPicker> picker_;
  Ref<Input> name_input_;
};
