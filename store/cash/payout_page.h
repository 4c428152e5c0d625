// Turns gold into money: the player's bank as a card, and the sum beside it. Its row of settings says which page it is.
//
// The quote, the gateway and a gift's receiver are fixed when the confirmation opens.
#pragma once

#include "models/store/payout_gateway.h"
#include "store/cash/cash_page.h"

class Input;
class Sprite;

class PayoutPage : public cashGateWayUI {
public:
  struct Kind {
    bool isOneClick = false;  // its gateway and bank form; otherwise those for any bank
    bool hasAllowance = false;  // that less the safe limits the amount, instead of the shown gold
    bool isGift = false;        // it names a receiver, and shows no price
    Quote::Rounding rounding = Quote::Rounding::Up;
    std::vector<int> explained;  // the codes that have a text "cashOutErrCODE_msg"
  };
  static const Kind cashVipPayUI, cash1ClickPayUI, cashGiftUI;

  static void describe(ClassTable<PayoutPage>& table);

  void Install(const Kind& kind);
  bool isOffered() const override;
  void showMoney() override;

private:
  static constexpr const char* lastTargetID_key = "KX_lastGiftTargetID";

  std::shared_ptr<PayoutGateway> presentGateway() const;
  void InitData() override;
  void InitGold(std::int64_t gold);
  void InitBank();
  void InitPutPoint();
  double available() const override;
  std::int64_t smallestAmount() const;

  void ClickBank();
  void ClickGold();
  void ClickDetail();
  void ClickDetailExplain();
  void ClickOK();
  void confirmPayout();
  void confirmGift();
  void cashOutCallback(int code);
  void tellSuccess();

  Ref<Node> haveBank_obj_, noBank_obj_, allowance_obj_, explainBtn_obj_, gift_obj_, payout_obj_;
  Ref<Label> bank_lab_, bankAccount_lab_, bankName_lab_, cash_lab_, canSend_lab_, tip_lab_;
  Ref<Sprite> bank_logo_;
  Ref<Input> targetGID_input_;

  const Kind* kind_ = nullptr;
  std::shared_ptr<PayoutGateway> gateway_;  // the one that filled the page
  double showCanSend_ = 0;
};
