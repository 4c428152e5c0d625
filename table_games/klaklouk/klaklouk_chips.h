// Klaklouk's chips. The server tells each area's total, the player's own bet included; a pile grows with each
// threshold that its amount reaches.
#pragma once

#include "table_games/dice/chip_payout.h"

class KlaKloukChips : public ChipPayout {
public:
  static void describe(ClassTable<KlaKloukChips>& table);

  // A table's {"my": […], "other": […]}. For a list that it lacks the layout's stands.
  void setValuePerCoin(const JSON& thresholds) { thresholds_ = thresholds; }

  void initBetData(const JSON& tableBets) override;

private:
  std::vector<Heap> readOthers(const JSON& tableBets) const override;
  int levelOf(Amount amount, Whose whose) const override;
  std::string valueParse(Amount amount) const override;

  std::vector<Ref<Label>> otherTotalBet_;
  std::vector<Amount> valuePerCoin_;
  JSON thresholds_ = nullptr;
};
