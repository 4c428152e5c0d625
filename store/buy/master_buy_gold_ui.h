// The common window "masterBuyGoldUI": asks the player's master for gold. It proposes the amount of the last time, and
// does not open while a transfer from the master is pending.
#pragma once

#include "shell/windows/window_base.h"

class AmountField;
class Label;

class MasterBuyGoldUI : public WindowBase {
public:
  static void describe(ClassTable<MasterBuyGoldUI>& table);
  void Open() override;

private:
  static bool checkIsBuying();
  void tellOfPendingTransfer();
  void clickBuy();

  Ref<Label> masterName_lab_;
  Ref<AmountField> buy_input_;
  int upbound_ = 0, defaultBuy_value_ = 0;
};
