/*
 * Draws single chips and stacks of them. A stack breaks its amount into chip ranks, gives each
 * rank a disc from the bottom up, and moves its label onto the topmost disc in use.
 */
#include "table_games/kit/chips.h"

#include <algorithm>
#include <numeric>

#include "engine/drawing/sprite.h"
#include "engine/text/format.h"
#include "engine/text/label.h"

std::string chipPicture(int rank) {
  constexpr int colours = 7;
  // Rank 7 has the picture of rank 0 again, and a negative rank counts as 0.
  return "table_chip_" + std::to_string(std::max(rank, 0) % colours);
}

std::string chipText(Amount value) {
  constexpr std::pair<Amount, const char*> units[] = {{1'000'000'000, "B"}, {1'000'000, "M"}, {1000, "K"}};
  for (const auto& [unit, letter] : units) {
    if (value < unit) continue;
    // 2559 gives 2559 / 10 = 255 hundredths, so "2.55K"; 999999 stays "999.99K" and is not rounded
    // up to "1000K".
    const Amount hundredths = value / (unit / 100);  // cut off, so that no chip claims more than it is worth
    return formatNumber(static_cast<double>(hundredths) / 100, "0.##") + letter;
  }
  return std::to_string(value);
}

void TableChip::describe(ClassTable<TableChip>& table) {
  table.field("disc_spr", &TableChip::disc_spr_).field("value_lab", &TableChip::value_lab_);
}

void TableChip::show(int rank, Amount value) {
  if (disc_spr_) disc_spr_->setPicture(chipPicture(rank));
  if (value_lab_) value_lab_->setText(chipText(value));
}

void ChipStack::describe(ClassTable<ChipStack>& table) {
  table.field("discs", &ChipStack::discs_)
      .field("value_lab", &ChipStack::value_lab_)
      .field("showsAmount", &ChipStack::showsAmount_);
}

// Takes the largest chip as often as it fits, then the next. With chips of 100, 500 and 1000, an
// amount of 2500 gives the ranks 2, 2, 1.
std::vector<int> ChipStack::ranksOf(Amount amount, std::span<const Amount> chips, int most) {
  std::vector<std::size_t> byValue(chips.size());
  std::iota(byValue.begin(), byValue.end(), 0);
  // Sorts indices and not values, because the rank picks the colour and the table's list need not
  // be in order.
  std::ranges::sort(byValue, std::greater(), [&](std::size_t rank) { return chips[rank]; });
  std::vector<int> ranks;
  for (const std::size_t rank : byValue) {
    // A chip of 0 has to be skipped: it would never lessen the amount, and would fill the stack up
    // to `most`.
    for (; chips[rank] > 0 && amount >= chips[rank] && std::ssize(ranks) < most; amount -= chips[rank]) {
      ranks.push_back(static_cast<int>(rank));
    }
  }
  if (amount > 0 && std::ssize(ranks) < most) ranks.push_back(0);  // what is less than any chip
  return ranks;
}

void ChipStack::show(Amount amount, std::span<const Amount> chips) {
  amount_ = amount;
  const std::vector<int> ranks = ranksOf(amount, chips, static_cast<int>(discs_.size()));
  for (std::size_t i = 0; i < discs_.size(); ++i) {
    discs_[i]->node().setShown(i < ranks.size());
    if (i < ranks.size()) discs_[i]->setPicture(chipPicture(ranks[i]));
  }
  if (!value_lab_) return;
  value_lab_->setText(showsAmount_ && !ranks.empty() ? chipText(amount) : "");
  constexpr float faceHeight = 4;  // above the middle of a chip's picture
  // Without a disc in use, `ranks.size() - 1` would wrap round to a huge index.
  if (ranks.empty()) return;
  value_lab_->node().setPosition(discs_[ranks.size() - 1]->node().position() + Vec3{0, faceHeight, 0});
}
