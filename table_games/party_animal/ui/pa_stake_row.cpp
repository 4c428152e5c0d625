/*
 * Shows the stakes by area, then tells winners from losers. Both methods take a node's place in
 * `stakes_` as its area number, so the list must keep the order of the areas. `show` has to run
 * before each round's `lightWinners`, as it resets light and alpha.
 */
#include "table_games/party_animal/ui/pa_stake_row.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "engine/widgets/grid.h"
#include "table_games/kit/bet_slip.h"
#include "table_games/party_animal/session/pa_game_data.h"
#include "table_games/party_animal/ui/pa_results.h"

void paStakeRow::show(const BetSlip& slip) {
  for (int area = 0; const auto& stake : stakes_) {
    const Amount own = slip.amount(area);
    stake->setShown(own > 0);
    stake->setAlpha(1);
    stake->find("light")->hide();
    stake->find("amount")->get<Label>()->setText(formatText("{0:N0}", own));
    stake->getInDescendants<paHistoryItemUI>()->showArea(area++);
  }
  // Comes after the loop, once it is settled which stakes are shown.
  node().getInDescendants<Grid>()->layOut();
  node().setShown(slip.total() > 0);
}

void paStakeRow::lightWinners(const paGameData& result) {
  constexpr float lost = 0.35f;
  for (int area = 0; const auto& stake : stakes_) {
    const bool wins = result.wins(area++);
    stake->find("light")->setShown(wins);
    stake->setAlpha(wins ? 1 : lost);
  }
}
