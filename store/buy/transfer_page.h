// The player transfers the amount to one of the operator's accounts, and tells us so. The transfer is recognised by the
// player's own account where the page's row checks for one, and otherwise by the player's id.
#pragma once

#include "store/buy/amount_page.h"

class TransferPage : public AmountPage {
public:
  static void describe(ClassTable<TransferPage>& table);

private:
  void fill() override;
  JSON details() const override;
  bool asksForAccount() const;
  void ClickBank(int idx);
  void ClickChooseBank();
  void copyTargetValue(Node* label);
  void ClickService();

  Ref<Label> bankName_lab_, accountName_lab_, accountNum_lab_, gid_lab_, step2_lab_;
  Ref<Sprite> bankLogo_spr_;
  Ref<Node> account_obj_, gid_obj_;
  Ref<Input> account_input_;
  int targetBankIDX_ = 0;
};
