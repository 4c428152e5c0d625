// The last look before an order is sent: what it brings, what it costs, and by what means it is paid.
#pragma once

#include "engine/base/event.h"
#include "session/json/decimal.h"
#include "shell/windows/window_base.h"

class Label;

class OrderCheck : public WindowBase {
public:
  struct Order {
    std::string currency;
    Decimal price;
    std::int64_t gold, bonusGold = 0;
    std::string tip = "";  // stands in place of a bonus
  };
  static void describe(ClassTable<OrderCheck>& table);

  // Neither button closes it by itself.
  void OpenView(const Order& order, std::function<void()> changeMeans, std::function<void()> buy);
  // The player picks one of `names`, which must not be empty; the first at the start. It closes before `buy`.
  void OpenWithChoice(const Order& order, const std::string& caption, const std::vector<std::string>& names,
                      std::function<void(std::size_t chosen)> buy);
  // A bank, a payer or a card.
  void showMeans(const std::string& caption, const std::string& means);

private:
  void clickChange() { changeMeans_(); }
  void clickBuy() { buy_(); }

  Ref<Label> gold_lab_, bonus_lab_, cash_lab_, caption_lab_, means_lab_;
  Hook<void()> changeMeans_, buy_;
  std::size_t chosen_ = 0;
};
