/*
 * Turns the server's total for each area into labels and piles of chips. The labels show the whole
 * total, while the piles of the others leave out the player's accepted stakes.
 */
#include "table_games/klaklouk/klaklouk_chips.h"

#include "engine/text/label.h"
#include "table_games/dice/dice_texts.h"
#include "table_games/dice/dice_throw.h"
#include "table_games/kit/table_texts.h"

void KlaKloukChips::describe(ClassTable<KlaKloukChips>& table) {
  table.base<ChipPayout>()
      .field("otherTotalBet", &KlaKloukChips::otherTotalBet_)
      .field("valuePerCoin", &KlaKloukChips::valuePerCoin_);
}

void KlaKloukChips::initBetData(const JSON& tableBets) {
  ChipPayout::initBetData(tableBets);
  // Labels are matched by position, so the layout must list them in the order of the areas.
  for (int area = 0; const Ref<Label>& total : otherTotalBet_) total->setText(valueParse(tableBets[area++].l()));
}

std::vector<ChipPayout::Heap> KlaKloukChips::readOthers(const JSON& tableBets) const {
  std::vector<Heap> heaps;
  for (int area = 0; area < diceFaces; ++area) {
    heaps.push_back({.area = area, .amount = std::max<Amount>(tableBets[area].l(), 0)});
  }
  // The totals include the player's own bet: 300 on an area with 100 of one's own leaves a heap of
  // 200.
  for (const Stake& own : session->slip.accepted()) heaps.at(static_cast<std::size_t>(own.area)).amount -= own.amount;
  return heaps;
}

int KlaKloukChips::levelOf(Amount amount, Whose whose) const {
  std::vector<Amount> thresholds;
  for (const auto& [unnamed, one] : thresholds_[whose == Whose::Own ? "my" : "other"]) {
    thresholds.push_back(toWhole<Amount>(std::ceil(one.d())));
  }
  if (thresholds.empty()) thresholds = valuePerCoin_;
  // Searches from the highest threshold down, so the list must ascend. With 10, 50 and 100, an
  // amount of 60 stops at 50 and gives level 2; 9 gives 0.
  const auto reached = std::find_if(thresholds.rbegin(), thresholds.rend(), [=](Amount one) { return one <= amount; });
  return static_cast<int>(thresholds.rend() - reached);
}

std::string KlaKloukChips::valueParse(Amount amount) const {
  const TextTable texts = gameTexts(node());
  if (amount >= 1'000'000) return texts.format("M", amount / 1'000'000);
  if (amount >= 1000) return texts.format("K", amount / 1000);
  return texts.format("normal", tableMoney(static_cast<double>(amount)));
}
