// The common window "masterBuyGoldUI": asks the player's master for gold. It proposes the amount of the last time.
//
// What the master then sends is a transfer that the player has to accept. So the window first asks for the open ones,
// and while there is one from the master it offers to accept that instead.
#pragma once

#include "models/bank/send.h"
#include "shell/windows/window_base.h"

class AmountField;
class Label;

class MasterBuyGoldUI : public WindowBase {
public:
  static void describe(ClassTable<MasterBuyGoldUI>& table);
  void Open() override;

private:
  void transfersArrived();
  void showForm();
  void tellOfPendingTransfer(const Send::TRANSFERDATA& transfer);
  void accept(const Send::TRANSFERDATA& transfer);
  void clickBuy();

  Ref<Node> loading_obj_, form_;
  Ref<Label> masterName_lab_;
  Ref<AmountField> buy_input_;
  int upbound_ = 0, defaultBuy_value_ = 0;
};
