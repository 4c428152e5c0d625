/*
 * Draws the player's progress through a list of purchase thresholds, each with a gold reward. Open
 * takes the sum from the store model, fills the bar, spreads one mark per prize along it and
 * writes what is still missing for the next one. It reads the model once, so the window shows the
 * state at opening.
 */
#include "store/offers/top_up_ui.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "models/store/store.h"
#include "shell/common/written.h"

namespace {

using Mark = storeActivityAccumulatePrizeItemUI;

std::string amountText(std::int64_t amount) { return goldText(static_cast<double>(amount)); }

}  // namespace

void Mark::describe(ClassTable<Mark>& table) {
  table.field("cash_lab", &Mark::cash_lab_)
      .field("gold_lab", &Mark::gold_lab_)
      .field("next_obj", &Mark::next_obj_)
      .field("reached_obj", &Mark::reached_obj_);
}

void Mark::Init(std::int64_t threshold, std::int64_t reward, bool isReached, bool isNext) {
  cash_lab_->setText(amountText(threshold));
  gold_lab_->setText(amountText(reward));
  reached_obj_->setShown(isReached);
  next_obj_->setShown(isNext);
}

void storeActivityAccumulateUI::describe(ClassTable<storeActivityAccumulateUI>& table) {
  table.base<WindowBase>()
      .field("bar_item", &storeActivityAccumulateUI::bar_item_)
      .field("bar_spr", &storeActivityAccumulateUI::bar_spr_)
      .field("payValue_lab", &storeActivityAccumulateUI::payValue_lab_)
      .field("rewardValue_lab", &storeActivityAccumulateUI::rewardValue_lab_);
}

void storeActivityAccumulateUI::Open() {
  const StoreActivityAccumulate& sum = store().activity.accumulate;
  // The number of reached prizes is also the index of the next one. With 2 of 4 reached, marks 0
  // and 1 count as reached, 2 is next and 3 is neither.
  const std::size_t next = sum.reached(), count = sum.prize_list.size();
  // Without prizes the window stays shut, and the division by count below is never met.
  if (count == 0) return;
  WindowBase::Open();
  bar_spr_->setFill(static_cast<float>(sum.fill()));
  // Each mark stands at the end of its stretch of the bar.
  Node& row = *bar_item_->parent();
  // A bar 600 wide with 4 prizes gives cells of 150, and the row starts 75 to the right of the
  // bar's position.
  const float stretch = bar_spr_->node().bounds().width / static_cast<float>(count);
  row.get<Grid>()->cell.x = stretch;
  row.setPosition({bar_spr_->node().position().x + stretch / 2, row.position().y});
  marks_.fill(*bar_item_, count, [&](Mark& mark, int i) {
    const auto place = static_cast<std::size_t>(i);
    mark.Init(sum.prize_list[place].price, sum.prize_list[place].gold, place < next, place == next);
  });
  rewardValue_lab_->node().setShown(next < count);
  // Must return here, since prize_list[next] would lie past the end.
  if (next == count) return payValue_lab_->setText(texts().message("allReached_msg"));
  payValue_lab_->setText(texts().format("payValue_format", amountText(sum.prize_list[next].price - sum.nowValue)));
  rewardValue_lab_->setText(texts().format("gift_format", amountText(sum.prize_list[next].gold)));
}
