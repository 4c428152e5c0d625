// What all pages of the cash window share: the sum as on a receipt, and ten seconds of rest after a success.
#pragma once

#include "engine/layouts/component_class.h"
#include "models/store/quote.h"
#include "shell/root/text_table.h"

class CashUI;
class Label;

class cashGateWayUI : public Component {
public:
  static void describe(ClassTable<cashGateWayUI>& table);

  virtual bool isOffered() const = 0;  // its gateway is open
  void Open();
  void Close() { node().hide(); }
  bool isOpen() const { return node().isShown(); }
  virtual void showMoney();  // the wallet has changed

protected:
  virtual void InitData() = 0;       // starts afresh, at the smallest amount
  virtual double available() const;  // what amount and fee are taken from
  CashUI& hub() const;
  TextTable texts() const;

  void showQuote(const Quote& quote, const Decimal& feeRate);
  const Quote& quote() const { return quote_; }
  double goldRemain() const { return available() - static_cast<double>(quote_.total()); }

  bool checkCanBuy() const;  // tells the player why not
  void SetLastBuyTime();
  void buyTooFast() const;
  void alert(std::string_view key) const;
  void alertAmount(std::string_view key, std::int64_t gold) const;
  // The gold may be gone or not: says so, and finds out.
  void tellNoAnswer();

private:
  void showRemain();

  Ref<Label> gold_lab_, takeGold_lab_, feeRate_lab_, fee_lab_, goldRemain_lab_;
  Colour remainColour_, lackColour_;
  Quote quote_;
  int lastBuyTime_ = 0;
};

// A whole amount in the lobby's format.
std::string amountText(std::int64_t amount);
