/*
 * Fills the list of purchases through the shared list page. While the model's mark says the list
 * is current, the page is just shown again; otherwise the model is asked, and each line of its
 * answer becomes a pooled row.
 */
#include "profile/user/pay_history_page.h"

#include <cmath>

#include "engine/drawing/sprite.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "models/player/user.h"
#include "shell/common/written.h"

void payHistoryItemUI::describe(ClassTable<payHistoryItemUI>& table) {
  table.field("game_lab", &payHistoryItemUI::game_lab_)
      .field("price_lab", &payHistoryItemUI::price_lab_)
      .field("earn_lab", &payHistoryItemUI::earn_lab_)
      .field("time_lab", &payHistoryItemUI::time_lab_)
      .field("background_str", &payHistoryItemUI::background_str_);
}

void payHistoryItemUI::Init(int index, const std::string& payWay, double price, double earn, int timestamp,
                            const std::string& timeFormat) {
  // The remainder picks the picture: with two of them, rows 0, 1 and 2 take 0, 1 and 0. At least
  // one must be set.
  node().get<Sprite>()->setPicture(background_str_.at(static_cast<std::size_t>(index) % background_str_.size()));
  game_lab_->setText(payWay);
  // A whole price such as 30 gets N0, while 4.99 gets N2.
  price_lab_->setText(formatNumber(price, price == std::floor(price) ? "N0" : "N2"));
  earn_lab_->setText(goldText(earn));
  time_lab_->setText(timeText(timestamp, timeFormat));
}

void PayHistoryPage::describe(ClassTable<PayHistoryPage>& table) { table.field("page", &PayHistoryPage::page_); }

void PayHistoryPage::Open() {
  if (user().payIsUpdate) return page_->reopen();
  // Taken before the request leaves, so the mark dates from the asking and not from the answer.
  const auto present = [this, asked = user().payIsUpdate.now()](const std::vector<JSON>& lines) {
    user().payIsUpdate.isAsOf(asked);
    page_->present(pool_, lines.size(), [&](payHistoryItemUI& row, int index) {
      const JSON& line = lines[index];
      row.Init(index, line["tradeChannel"].text(), line["price"].d(), line["gold"].d(), line["time"].i(),
               "yyyy/MM/dd HH:mm:ss");
    });
  };
  page_->load([this, present] { user().getPayHistory(*this, page_->ifStillWanted(present)); });
}
