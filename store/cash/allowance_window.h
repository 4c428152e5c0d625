// Why not more may be cashed out: for each purchase, the bets that are made and those that are needed.
#pragma once

#include "models/store/cash_detail.h"
#include "shell/ui/pooled_list.h"
#include "shell/windows/window_base.h"

class Label;
class Sprite;

class cashDetailItemUI : public Component {
public:
  static void describe(ClassTable<cashDetailItemUI>& table);
  void InitData(int index, const std::string& timeFormat, const Store2CashDetail::DETAILRECORD& record);

private:
  Ref<Node> isGet_obj_;
  Ref<Label> time_lab_, pay_lab_, free_lab_, now_lab_, target_lab_;
  Ref<Sprite> progress_sli_;
  std::vector<std::string> bg_name_;  // rows take them in turn
};

class cashDetailUI : public WindowBase {
public:
  static void describe(ClassTable<cashDetailUI>& table);
  void Open() override;

private:
  void present(const std::vector<Store2CashDetail::DETAILRECORD>& records);

  Ref<Node> item_obj_, loading_obj_, list_obj_, empty_obj_;
  PooledList<cashDetailItemUI> rows_;
};
