// What the player has got, in a row: gold, chips, gems, items and pieces. Only the kinds that are there take a slot.
//
//   <include file="reward_slots" name="gifts"/>          gifts_->show(RewardSlots::amountsOf(reply["earn"].json()));
//
// They pop up one after the other, and leave in the same order: each flies to a goal, which hops, or just shrinks.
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
  void leave(Ref<Node> goal);

  void created() override;
  void hidden() override;

private:
  void jump(Node& slot) const;

  std::vector<Ref<Node>> item_spr_;
  std::vector<Ref<Label>> item_lab_;
  Ref<Node> source_;  // they jump out of it, if there is one
  double wait_ = 0;   // seconds before the first pops up
};
