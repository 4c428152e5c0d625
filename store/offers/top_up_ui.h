// How far the player's purchases have come towards the next gift: a bar with a mark for each.
#pragma once

#include "shell/ui/pooled_list.h"
#include "shell/windows/window_base.h"

class Label;
class Sprite;

class storeActivityAccumulatePrizeItemUI : public Component {
public:
  static void describe(ClassTable<storeActivityAccumulatePrizeItemUI>& table);
  void Init(std::int64_t threshold, std::int64_t reward, bool isReached, bool isNext);

private:
  Ref<Label> cash_lab_, gold_lab_;
  Ref<Node> next_obj_, reached_obj_;
};

class storeActivityAccumulateUI : public WindowBase {
public:
  static void describe(ClassTable<storeActivityAccumulateUI>& table);
  void Open() override;  // with the sum as the model has it

private:
  Ref<Node> bar_item_;
  PooledList<storeActivityAccumulatePrizeItemUI> marks_;
  Ref<Sprite> bar_spr_;
  Ref<Label> payValue_lab_, rewardValue_lab_;
};
