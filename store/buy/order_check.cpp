/*
 * Shows an order for a last look and passes the player's two choices, to change the means of
 * payment or to buy, to callbacks. OpenView leaves both to the caller, who sets the means with
 * showMeans. OpenWithChoice builds on it: it keeps the choice among the names itself and reports
 * the index when the player buys.
 */
#include "store/buy/order_check.h"

#include "engine/text/label.h"
#include "shell/common/written.h"
#include "shell/widgets/choose_object_ui.h"
#include "store/buy/store_texts.h"

void OrderCheck::describe(ClassTable<OrderCheck>& table) {
  table.base<WindowBase>()
      .field("gold_lab", &OrderCheck::gold_lab_)
      .field("bonus_lab", &OrderCheck::bonus_lab_)
      .field("cash_lab", &OrderCheck::cash_lab_)
      .field("caption_lab", &OrderCheck::caption_lab_)
      .field("means_lab", &OrderCheck::means_lab_)
      .operation("clickChange", &OrderCheck::clickChange)
      .operation("clickBuy", &OrderCheck::clickBuy);
}

void OrderCheck::OpenView(const Order& order, std::function<void()> changeMeans, std::function<void()> buy) {
  changeMeans_ = std::move(changeMeans);
  buy_ = std::move(buy);
  gold_lab_->setText(goldText(static_cast<double>(order.gold)));
  // A bonus of 0 shows the order's tip in its place, which may be empty.
  bonus_lab_->setText(order.bonusGold > 0 ? texts().format("plusBonus_format", order.bonusGold) : order.tip);
  cash_lab_->setText(priceText(order.currency, order.price));
  Open();
}

void OrderCheck::OpenWithChoice(const Order& order, const std::string& caption, const std::vector<std::string>& names,
                                std::function<void(std::size_t)> buy) {
  const auto choose = [this, caption, names](int idx) {
    chosen_ = static_cast<std::size_t>(idx);
    showMeans(caption, names.at(chosen_));
  };
  const auto change = [this, names, choose] {
    // chosen_ is read at the tap, so the list opens on the latest choice and not on the first.
    chooseWindow().OpenChooseWindow(*this, names, choose, static_cast<int>(chosen_));
  };
  // Resets a choice left from an earlier order and writes the means before the window shows. With
  // no names, at() throws here.
  choose(0);
  OpenView(order, change, [this, buy = std::move(buy)] {
    Close();
    buy(chosen_);
  });
}

void OrderCheck::showMeans(const std::string& caption, const std::string& means) {
  caption_lab_->setText(caption);
  means_lab_->setText(means);
}
