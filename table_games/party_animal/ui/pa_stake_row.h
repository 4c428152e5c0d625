// The player's own bets while the wheel turns: a slim row below it, of his areas with their amounts. In the end those
// that win are lit.
#pragma once

#include "engine/layouts/component_class.h"
#include "table_games/party_animal/session/area_grid.h"

class BetSlip;

class paStakeRow : public Component {
public:
  static void describe(ClassTable<paStakeRow>& table) { table.field("stakes", &paStakeRow::stakes_); }

  // Stays hidden for one who has bet nothing.
  void show(const BetSlip& slip);
  void lightWinners(const pa::Grid& winFlags);

private:
  std::vector<Ref<Node>> stakes_;  // by area
};
