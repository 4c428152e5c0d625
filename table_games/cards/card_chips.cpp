/*
 * Flies the chips of a finished round in three steps: lost stakes out, wins in, paid chips home.
 * startGoldPerformance fixes the plan and the wins, then plays the motion whose registered
 * operations run the flights. They share plan_ and wins_, so these must be set before the motion
 * starts. Areas without chips are left out of flights and sounds.
 */
#include "table_games/cards/card_chips.h"

#include "table_games/cards/card_area.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_table.h"

namespace {

// Also the delay of the landing, so sound and label follow when the wins arrive.
constexpr double flightTime = 0.5;

bool holds(const std::vector<int>& areas, int area) { return std::ranges::find(areas, area) != areas.end(); }

}  // namespace

// If banker wins without pairs, banker is in won and paid, the other areas in lost. In a tie with
// tieTakesSides both sides are in all three lists; without it they are in paid alone, so their
// stakes go straight home.
ChipPlan ChipPlan::of(const CardResult& result, int areas, bool tieTakesSides) {
  ChipPlan plan;
  for (int area = 0; area < areas; ++area) {
    const bool isTiedSide = result.winner == CardAreas::Tie && (area == CardAreas::Banker || area == CardAreas::Player);
    if (isTiedSide ? tieTakesSides : !result.wins(area)) plan.lost.push_back(area);
    if (isTiedSide ? tieTakesSides : result.wins(area)) plan.won.push_back(area);
    if (isTiedSide || result.wins(area)) plan.paid.push_back(area);
  }
  return plan;
}

void CardChips::describe(ClassTable<CardChips>& table) {
  table.field("dealer", &CardChips::dealer_)
      .field("purse", &CardChips::purse_)
      .field("leftCrowd", &CardChips::leftCrowd_)
      .field("rightCrowd", &CardChips::rightCrowd_)
      .operation("startMoveOutGold", &CardChips::startMoveOutGold)
      .operation("startMoveInGold", &CardChips::startMoveInGold)
      .operation("startMoveOutGoldFinal", &CardChips::startMoveOutGoldFinal);
}

void CardChips::startGoldPerformance(const CardRecord& result, Next onGoldPerformanceDone) {
  const CardSession& session = scene().session();
  // The record must hold a deal here, since it is read without a check.
  plan_ = ChipPlan::of(result.deal->result, session.reader.game.areas, session.game.tieTakesSides);
  wins_ = result.wins;
  play("gold", std::move(onGoldPerformanceDone));
}

void CardChips::stop() {
  ShowStep::stop();
  // A landing still to come would write a win after the chips are at rest.
  landing_.cancel();
  for (const auto& area : scene().table().areas()) area->restChips();
}

// Those of the areas on which anybody has chips.
std::vector<CardArea*> CardChips::staked(const std::vector<int>& numbers) const {
  std::vector<CardArea*> found;
  for (const auto& area : scene().table().areas()) {
    if (holds(numbers, area->number()) && area->hasChips()) found.push_back(area.get());
  }
  return found;
}

void CardChips::startMoveOutGold() {
  for (CardArea* area : staked(plan_.lost)) area->sendChips(*dealer_, *dealer_, flightTime);
}

void CardChips::startMoveInGold() {
  const std::vector<Amount> chips = scene().offer().chips;
  for (CardArea* area : staked(plan_.won)) {
    area->bringWins(*dealer_, wins_.at(static_cast<std::size_t>(area->number())), chips, flightTime);
    // An area that is both lost and won is a tied side. Its stake has flown to the dealer, so it
    // comes back with the win.
    if (holds(plan_.lost, area->number())) area->bringStakes(*dealer_, flightTime);
  }
  landing_ = after(flightTime, [this] { onMyWinGoldTweenPosFinish(); });
}

void CardChips::onMyWinGoldTweenPosFinish() {
  if (!staked(plan_.won).empty()) playSound("chip");
  for (CardArea* area : staked(plan_.won)) {
    const double win = wins_.at(static_cast<std::size_t>(area->number()));
    // A win of 195 on a stake of 100 is written; one of 100 leaves the label alone unless the game
    // shows any win.
    const bool isAboveStake = win > static_cast<double>(area->ownStake());
    if (isAboveStake || scene().session().game.labelShowsAnyWin) area->writeOwn(win);
  }
}

void CardChips::startMoveOutGoldFinal() {
  if (!staked(plan_.won).empty()) playSound("chips_home");
  for (CardArea* area : staked(plan_.paid)) {
    // The player's chips go to his purse, those of the others to the crowd on the field's side of
    // the centre.
    area->sendChips(*purse_, area->node().x() < 0 ? *leftCrowd_ : *rightCrowd_, flightTime);
  }
}
