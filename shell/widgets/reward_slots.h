// What the player has got, in a row: gold, chips, gems, items and pieces. Only the kinds that are there take a slot.
//
//   <include file="reward_slots" name="gifts"/>          gifts_->show(RewardSlots::amountsOf(reply["earn"].json()));
#pragma once

#include <array>

#include "engine/layouts/component_class.h"

class JSON;
class Label;

class RewardSlots : public Component {
public:
  enum Kind { gold, chips, gems, items, pieces, kinds };
  using Amounts = std::array<std::int64_t, kinds>;

  static void describe(ClassTable<RewardSlots>& table);

  // Of "gold", "chip", "gem"; "itemID" with "itemCount", or "item" with a "count" each; and the same for pieces.
  static Amounts amountsOf(const JSON& earn);
  void show(const Amounts& amounts);

private:
  std::vector<Ref<Node>> item_spr_;
  std::vector<Ref<Label>> item_lab_;
};
