#include "table_games/cards/card_area.h"

#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "engine/widgets/touch_area.h"
#include "table_games/cards/card_controls.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_texts.h"
#include "table_games/kit/chips.h"
#include "table_games/kit/table_texts.h"

void CardArea::describe(ClassTable<CardArea>& table) {
  table.field("number", &CardArea::number_)
      .field("normalColour", &CardArea::normalColour_)
      .field("leadingColour", &CardArea::leadingColour_)
      .field("lit", &CardArea::lit_)
      .field("own", &CardArea::own_)
      .field("name_lab", &CardArea::name_lab_)
      .field("total_lab", &CardArea::total_lab_)
      .field("myGold_lab", &CardArea::myGold_lab_)
      .field("stack", &CardArea::stack_)
      .field("piles", &CardArea::piles_);
}

void CardArea::created() { node().get<TouchArea>()->click.code = [this] { clickTableBet(); }; }

void CardArea::started() { name_lab_->setText(cardAreaName(node(), number_)); }

void CardArea::clickTableBet() { CardScene::of(node()).controls().onClickTableBet(number_); }

void CardArea::setLit(bool isLit) { TweenAlpha::begin(*lit_, isLit ? 1 : 0, 0.25); }

void CardArea::showTotal(Amount total, bool leads) {
  total_lab_->setText(tableMoney(static_cast<double>(total)));
  total_lab_->setColour(leads ? leadingColour_ : normalColour_);
}

void CardArea::showOwn(Amount amount, std::span<const Amount> chips) {
  if (amount != stack_->amount()) own_->hide();  // so that it drops onto the felt anew
  stack_->show(amount, chips);
  myGold_lab_->setText(tableMoney(static_cast<double>(amount)));
  own_->setShown(amount > 0);
}

void CardArea::showOthers(std::span<const Amount> bettors, std::span<const Amount> chips) {
  if (piles_.empty()) return;
  std::vector<Amount> amounts(piles_.size());
  for (std::size_t i = 0; i < bettors.size(); ++i) amounts[i / 2 % amounts.size()] += bettors[i];
  for (std::size_t i = 0; i < piles_.size(); ++i) piles_[i]->show(amounts[i], chips);
}
