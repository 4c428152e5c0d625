/*
 * Shows the stakes on one betting field and moves its chips when a round is settled. Clicks go to
 * CardControls with the field's number, and the scene's state comes back through the show methods.
 * For the settlement CardChips calls the send and bring methods, which fly packs of chips;
 * restChips ends that by emptying the win piles and putting the packs back. The amounts held by
 * the stacks serve as the record of what is staked here.
 */
#include "table_games/cards/card_area.h"

#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "engine/widgets/touch_area.h"
#include "table_games/cards/card_controls.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_texts.h"
#include "table_games/cards/table_flight.h"
#include "table_games/kit/chips.h"
#include "table_games/kit/table_texts.h"

void CardArea::describe(ClassTable<CardArea>& table) {
  table.field("number", &CardArea::number_)
      .field("normalColour", &CardArea::normalColour_)
      .field("leadingColour", &CardArea::leadingColour_)
      .field("lit", &CardArea::lit_)
      .field("won", &CardArea::won_)
      .field("own", &CardArea::own_)
      .field("name_lab", &CardArea::name_lab_)
      .field("total_lab", &CardArea::total_lab_)
      .field("myGold_lab", &CardArea::myGold_lab_)
      .field("stack", &CardArea::stack_)
      .field("piles", &CardArea::piles_)
      .field("ownWin", &CardArea::ownWin_)
      .field("winPiles", &CardArea::winPiles_)
      .field("ownPacks", &CardArea::ownPacks_)
      .field("otherPacks", &CardArea::otherPacks_);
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
  // Must compare before the stack takes the new amount. With an unchanged amount the node stays
  // visible and does not drop again.
  if (amount != stack_->amount()) own_->hide();  // so that it drops onto the felt anew
  stack_->show(amount, chips);
  writeOwn(static_cast<double>(amount));
  own_->setShown(amount > 0);
}

void CardArea::showOthers(std::span<const Amount> bettors, std::span<const Amount> chips) {
  // Without piles the modulo below would divide by zero.
  if (piles_.empty()) return;
  std::vector<Amount> amounts(piles_.size());
  // With three piles, bettors 0 and 1 go to pile 0, 2 and 3 to pile 1, and 6 and 7 to pile 0
  // again.
  for (std::size_t i = 0; i < bettors.size(); ++i) amounts[i / 2 % amounts.size()] += bettors[i];
  for (std::size_t i = 0; i < piles_.size(); ++i) piles_[i]->show(amounts[i], chips);
}

// ---- the end of a round

Amount CardArea::ownStake() const { return stack_->amount(); }

// Looks at the stakes alone; the win piles do not count.
bool CardArea::hasChips() const {
  return ownStake() > 0 || std::ranges::any_of(piles_, [](const auto& pile) { return pile->amount() > 0; });
}

// Changes the label and leaves the stack as it is, so a win can be written while ownStake still
// gives the stake.
void CardArea::writeOwn(double amount) { myGold_lab_->setText(tableMoney(amount)); }

// Takes stake and win packs alike, so both leave together.
void CardArea::sendChips(const Node& ownTo, const Node& othersTo, double seconds) {
  for (const auto& pack : ownPacks_) pack->leaveFor(ownTo, seconds);
  for (const auto& pack : otherPacks_) pack->leaveFor(othersTo, seconds);
}

void CardArea::bringStakes(const Node& from, double seconds) {
  // The front pack is the stake and the back one the win, so the layout must give at least one of
  // each kind.
  ownPacks_.front()->comeFrom(from, seconds);
  otherPacks_.front()->comeFrom(from, seconds);
}

// A win includes its stake, which lies there already. Those of the others are not told, so they look like the stakes.
void CardArea::bringWins(const Node& from, double ownWin, std::span<const Amount> chips, double seconds) {
  // A win of 195 on a stake of 100 brings chips for 95. A win below the stake brings none, and the
  // upper bound limits what is cast to a whole amount.
  const double gain = std::clamp(ownWin - static_cast<double>(ownStake()), 0.0, 1e15);
  ownWin_->show(ownStake() > 0 ? static_cast<Amount>(gain) : 0, chips);
  // Each win pile needs a stake pile at the same index; at() throws if there are fewer.
  for (std::size_t i = 0; i < winPiles_.size(); ++i) winPiles_[i]->show(piles_.at(i)->amount(), chips);
  ownPacks_.back()->comeFrom(from, seconds);
  otherPacks_.back()->comeFrom(from, seconds);
}

// Does not touch the stake piles or the labels.
void CardArea::restChips() {
  ownWin_->clear();
  for (const auto& pile : winPiles_) pile->clear();
  for (const auto& pack : ownPacks_) pack->rest();
  for (const auto& pack : otherPacks_) pack->rest();
}
