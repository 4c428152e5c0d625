// Asks for an amount of gold. One outside the bounds is refused, and the entry then holds the bound.
#pragma once

#include "engine/base/event.h"
#include "shell/ui/pooled_list.h"
#include "shell/windows/window_base.h"

class AmountField;
class Label;

// A button that adds to the amount.
class cashGoldAddItemUI : public Component {
public:
  static void describe(ClassTable<cashGoldAddItemUI>& table);
  void InitData(int idx, const std::string& text, std::function<void()> click);

private:
  Ref<Label> price_lab_;
};

class AmountWindow : public WindowBase {
public:
  using Next = std::function<void(std::int64_t gold)>;
  struct Adding {
    std::int64_t minPayout = -1, maxPayout = -1;  // a negative one is none
    std::vector<std::int64_t> quickAmounts;
    std::int64_t dividedAbove = 0, divisor = 0;  // larger ones are written short, in thousands
  };
  static void describe(ClassTable<AmountWindow>& table);

  // With a minimum alone.
  void OpenGold(std::int64_t gold, std::int64_t minPayout, Next next);
  // With quick buttons; a maximum is never above the shown gold.
  void OpenGoldAdd(std::int64_t gold, Adding rules, Next next);

private:
  struct Kind;
  void openAs(const Kind& kind, std::int64_t gold, Adding rules, Next next);
  std::string quickText(std::int64_t amount) const;
  void ClickOK();
  void refuse(const char* key, std::int64_t bound);

  Ref<AmountField> gold_input_;
  Ref<Label> tip_lab_;
  Ref<Node> item_obj_;

  PooledList<cashGoldAddItemUI> itemUIs_;
  const Kind* kind_ = nullptr;
  Adding rules_;
  Hook<void(std::int64_t)> goldCallback_;
};
