// Sends gold to another player, after a confirmation and the second password. It remembers the last receiver.
#pragma once

#include "store/cash/cash_page.h"

class cashSend2PayerUI : public cashGateWayUI {
public:
  static void describe(ClassTable<cashSend2PayerUI>& table);

  void Install();
  bool isOffered() const override;
  void ReceiveBuySuccessEvent(const JSON& data);  // another player has sent gold

private:
  struct Order {
    Quote quote;
    std::string targetID;
    Decimal fee_percent;
  };

  void InitData() override;
  void InitGold(std::int64_t gold) { showQuote(quoteFor(gold, fee_percent_), fee_percent_); }
  void checkRememberedFee();
  void InitPlayer(const std::string& gid, int level);
  void InitPlayerByFee(const std::string& gid, const Decimal& fee);

  void ClickGold();
  void ClickPlayer();
  void ClickOK();
  void askForPassword(const Order& order);
  void cashOutCallback(const Order& order, int code);
  void tellSuccess(const Order& order);
  void tellBounds(std::int64_t gold);

  Ref<Node> havePlayer_obj_, noPlayer_obj_;
  Ref<Label> targetPlayer_lab_;

  std::string targetID_;
  Decimal fee_percent_;  // for that receiver, as a share
  bool isFeeRemembered_ = false;  // from an earlier session
};
