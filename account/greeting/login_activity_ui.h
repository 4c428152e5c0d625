// The common window "loginRewardUI": the row of daily rewards. It greets only while today's can be taken.
#pragma once

#include "account/greeting/greeting_window.h"
#include "shell/ui/pooled_list.h"

class Label;
class Sprite;
struct LOGINREWARD;

class loginActivityPrizeItemUI : public Component {
public:
  static void describe(ClassTable<loginActivityPrizeItemUI>& table);

  // Later days show more: from one coin to an open chest.
  void InitData(const LOGINREWARD& reward, int place, bool isTarget);

private:
  Ref<Node> haveGet_obj_, target_obj_;
  Ref<Sprite> prize_spr_, todaysPrize_spr_;
  Ref<Label> gold_lab_, day_lab_;
};

class loginActivityUI : public GreetingWindow {
public:
  static void describe(ClassTable<loginActivityUI>& table);

  void greet(Step, Next next) override;
  void Open() override;
  void ClickGet();

private:
  void setItems();

  Ref<Node> items_tran_, item_obj_;
  PooledList<loginActivityPrizeItemUI> prizeItemUIs_;
};
