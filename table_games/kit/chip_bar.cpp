/*
 * Fills a row of chip keys with a table's values and lifts the chosen one. A click marks its key
 * first and then reports the index through `onClickBetCoin`.
 */
#include "table_games/kit/chip_bar.h"

#include "engine/motion/tweens.h"
#include "engine/widgets/touch_area.h"
#include "table_games/kit/chips.h"

void ChipBar::describe(ClassTable<ChipBar>& table) {
  table.field("ui_parent", &ChipBar::ui_parent_).field("chips", &ChipBar::chips_);
}

void ChipBar::created() {
  for (int index = 0; const Ref<Node>& chip : chips_) {
    // `own` is a copy of the index, since `index` itself runs on and ends with the loop.
    chip->get<TouchArea>()->click.code = [this, own = index++] {
      mark(own);
      onClickBetCoin(own);
    };
  }
}

bool ChipBar::Init(std::span<const Amount> values, int chosen) {
  hasChips_ = false;
  // A bar without chips is refused too, as no choice fits it, so `front` below has a value to
  // read.
  if (values.size() != chips_.size() || chosen < 0 || chosen >= std::ssize(chips_)) return false;
  hasChips_ = values.front() != 0;
  for (std::size_t rank = 0; rank < values.size(); ++rank) {
    chips_[rank]->getInDescendants<TableChip>()->show(static_cast<int>(rank), values[rank]);
  }
  mark(chosen);
  return true;
}

void ChipBar::offer(std::span<const Amount> values) {
  std::vector<Amount> all(values.begin(), values.end());
  // Pads with 0 or cuts to fit: with five keys and three values, keys 3 and 4 get 0 and are hidden
  // below.
  all.resize(chips_.size());
  Init(all, 0);
  for (std::size_t rank = 0; rank < chips_.size(); ++rank) chips_[rank]->setShown(rank < values.size());
}

void ChipBar::mark(int chosen) {
  constexpr float lift = 10;
  for (int index = 0; const Ref<Node>& chip : chips_) {
    const bool isChosen = index++ == chosen;
    chip->findDescendant("glow")->setShown(isChosen);
    TweenY::begin(*chip->find("chip"), isChosen ? lift : 0, 0.1);
  }
}
