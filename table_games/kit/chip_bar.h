// The chips from which the player chooses one. It takes as many as its layout has children of "chips".
//
//   <node name="betCoinUI"><ChipBar/>
//     <node name="ui_parent" hidden="yes"><node name="chips">
//       <repeat count="5" step="92 0"><include name="chip_{i}" file="table_chip_key"/></repeat>
#pragma once

#include <span>

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "table_games/kit/bet.h"

class ChipBar : public Component {
public:
  static void describe(ClassTable<ChipBar>& table);

  // Writes the values and marks the chosen one. False if their number or the choice doesn't fit the bar. With a first
  // value of 0 there are no chips, and the bar stays closed.
  bool Init(std::span<const Amount> values, int chosen);
  // The same for any number of values: spare keys are hidden, spare values left out. The first is marked.
  void offer(std::span<const Amount> values);
  void openBetCoin() { ui_parent_->setShown(hasChips_); }
  void closeBetCoin() { ui_parent_->hide(); }

  Hook<void(int index)> onClickBetCoin;

  void created() override;

private:
  void mark(int chosen);

  Ref<Node> ui_parent_;
  std::vector<Ref<Node>> chips_;
  bool hasChips_ = false;
};
