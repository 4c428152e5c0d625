// The player's own bets while the wheel turns: a slim row below it, of his areas with their amounts. In the end those
// that win are lit.
#pragma once

#include "engine/layouts/component_class.h"

class BetSlip;
struct paGameData;

class paStakeRow : public Component {
public:
  static void describe(ClassTable<paStakeRow>& table) { table.field("stakes", &paStakeRow::stakes_); }

  // Stays hidden for one who has bet nothing.
  void show(const BetSlip& slip);
  void lightWinners(const paGameData& result);

private:
  std::vector<Ref<Node>> stakes_;  // by area
};
