// The profile's list of purchases that are paid. It is loaded once, until the model marks it stale.
#pragma once

#include "profile/list_page.h"

class Label;

class payHistoryItemUI : public Component {
public:
  static void describe(ClassTable<payHistoryItemUI>& table);
  void Init(int index, const std::string& payWay, double price, double earn, int timestamp,
            const std::string& timeFormat);

private:
  Ref<Label> game_lab_, price_lab_, earn_lab_, time_lab_;
  std::vector<std::string> background_str_;  // rows take them in turn
};

class PayHistoryPage : public Component {
public:
  static void describe(ClassTable<PayHistoryPage>& table);
  void Open();
  void Close() { page_->close(); }

private:
  Ref<ListPage> page_;
  PooledList<payHistoryItemUI> pool_;
};
