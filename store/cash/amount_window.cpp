#include "store/cash/amount_window.h"

#include "engine/text/label.h"
#include "models/player/user.h"
#include "shell/widgets/amount_field.h"
#include "shell/windows/window_manager.h"
#include "store/cash/cash_page.h"

void cashGoldAddItemUI::describe(ClassTable<cashGoldAddItemUI>& table) {
  table.field("price_lab", &cashGoldAddItemUI::price_lab_);
}

void cashGoldAddItemUI::InitData(int idx, const std::string& text, std::function<void()> click) {
  node().setName("add_" + std::to_string(idx));
  node().get<TouchArea>()->click.code = std::move(click);
  price_lab_->setText(text);
}

struct AmountWindow::Kind {
  std::int64_t upbound;
  const char *tip, *tooLittle;
};

void AmountWindow::describe(ClassTable<AmountWindow>& table) {
  table.base<WindowBase>()
      .field("gold_input", &AmountWindow::gold_input_)
      .field("tip_lab", &AmountWindow::tip_lab_)
      .field("item_obj", &AmountWindow::item_obj_)
      .operation("ClickOK", &AmountWindow::ClickOK);
}

void AmountWindow::OpenGold(std::int64_t gold, std::int64_t minPayout, Next next) {
  static constexpr Kind cashGoldUI{4'000'000'000, "setGoldMinPayout_format", "setGoldMinPayout_format"};
  openAs(cashGoldUI, gold, {.minPayout = minPayout}, std::move(next));
}

void AmountWindow::OpenGoldAdd(std::int64_t gold, Adding rules, Next next) {
  static constexpr Kind cashGoldAddUI{2'000'000'000, "setGoldAddGoldMinPayout_format",
                                      "setGoldAddGoldMinPayoutMsg_format"};
  rules.maxPayout = std::min(rules.maxPayout, static_cast<std::int64_t>(user().show_gold()));
  openAs(cashGoldAddUI, gold, std::move(rules), std::move(next));
}

void AmountWindow::openAs(const Kind& kind, std::int64_t gold, Adding rules, Next next) {
  kind_ = &kind;
  rules_ = std::move(rules);
  goldCallback_ = std::move(next);
  Open();
  gold_input_->setUpbound(kind.upbound);
  gold_input_->setValue(gold);
  tip_lab_->setText(rules_.minPayout >= 0 ? texts().format(kind.tip, amountText(rules_.minPayout)) : "");
  constexpr std::size_t places = 4;
  itemUIs_.fill(*item_obj_, std::min(rules_.quickAmounts.size(), places), [this](cashGoldAddItemUI& item, int i) {
    const std::int64_t amount = rules_.quickAmounts[static_cast<std::size_t>(i)];
    item.InitData(i, quickText(amount), [this, amount] { gold_input_->setValue(gold_input_->value() + amount); });
  });
}

std::string AmountWindow::quickText(std::int64_t amount) const {
  constexpr std::int64_t thousand = 1000;  // the one unit that the format has a sign for
  const bool isShort = rules_.divisor == thousand && rules_.dividedAbove > 0 && amount > rules_.dividedAbove;
  if (!isShort) return amountText(amount);
  const double divided = static_cast<double>(amount) / thousand;
  return texts().format("setGoldAddGoldAdd_format", formatNumber(divided, "0.#####"));
}

void AmountWindow::ClickOK() {
  const std::int64_t gold = gold_input_->value();
  if (gold < rules_.minPayout) return refuse(kind_->tooLittle, rules_.minPayout);
  if (rules_.maxPayout >= 0 && gold > rules_.maxPayout) {
    return refuse("setGoldAddGoldMaxPayoutMsg_format", rules_.maxPayout);
  }
  Close();
  goldCallback_(gold);
}

void AmountWindow::refuse(const char* key, std::int64_t bound) {
  WindowManager::Alert(*this, texts().format(key, amountText(bound)), [this, bound] { gold_input_->setValue(bound); });
}
