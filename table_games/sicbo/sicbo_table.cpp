/*
 * Turns the server's records of a sic bo table into what is seen: past throws, the other players'
 * chips and the outcome of a round. The work is done in overrides that the dice base classes call.
 * readResult unpacks an outcome; once the opening animation is over, the announcer plays it while
 * the winning areas are lit, and its callback clears the dice and moves on to the payout.
 */
#include "table_games/sicbo/sicbo_table.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "table_games/dice/dice_controls.h"
#include "table_games/dice/dice_shaker.h"
#include "table_games/dice/dice_windows.h"
#include "table_games/kit/table_scene.h"
#include "table_games/sicbo/announcer.h"
#include "table_games/sicbo/sicbo_board.h"

// ---- the strip

void HistoryStrip::describe(ClassTable<HistoryStrip>& table) {
  table.field("rounds", &HistoryStrip::rounds_).field("noTri_lab", &HistoryStrip::noTri_lab_);
}

void HistoryStrip::showData(const JSON& record) {
  // The strip's own rows set how many throws are shown: each takes the next entry of "histories",
  // from the front.
  for (int i = 0; const Ref<ThrowRow>& round : rounds_) round->show(DiceThrow::ofPips(record["histories"][i++].json()));
  noTri_lab_->setText(record["nonTriple"].str());
}

// ---- the chips

void SicboChips::describe(ClassTable<SicboChips>& table) {
  table.base<ChipPayout>()
      .field("coinUsePlayerCount", &SicboChips::coinUsePlayerCount_)
      .field("valuePerCoin", &SicboChips::valuePerCoin_);
}

// Groups the bets on each area into heaps. The player's own bets are left out, and a gid named
// twice counts once, with its later bet. With coinUsePlayerCount_ at 2, five players land on spots
// 0, 0, 1, 1 and 2.
std::vector<ChipPayout::Heap> SicboChips::readOthers(const JSON& tableBets) const {
  std::vector<Heap> heaps;
  for (const auto& [unnamed, area] : tableBets) {
    std::vector<std::string> players;  // in the order of their first mention
    std::map<std::string, Amount> bets;
    for (const auto& [position, one] : area["list"]) {
      const std::string& gid = one["gid"].str();
      if (gid != session->player.gid && bets.insert_or_assign(gid, one["bet"].l()).second) players.push_back(gid);
    }
    for (int i = 0; const std::string& gid : players) {
      // Player 0 of an area opens a heap, so the heaps.back() below exists and belongs to this
      // area.
      if (i % coinUsePlayerCount_ == 0) heaps.push_back({.area = area["idx"].i(), .spot = i / coinUsePlayerCount_});
      heaps.back().amount = BetSlip::sum({{.amount = heaps.back().amount}, {.amount = bets[gid]}});
      ++i;
    }
  }
  return heaps;
}

// The quotient is cut to a whole level and capped at 4: at 250 a step, 600 gives 2 and 5000 gives
// 4. valuePerCoin_ is a divisor and must not be zero.
int SicboChips::levelOf(Amount amount, Whose whose) const {
  constexpr Amount highest = 4;
  return whose == Whose::Own ? 0 : static_cast<int>(std::min(amount / valuePerCoin_, highest));
}

std::string SicboChips::valueParse(Amount amount) const { return formatNumber(amount, "N0"); }

// ---- the table

void SicboTable::describe(ClassTable<SicboTable>& table) {
  table.base<DiceTable>()
      .field("announcer", &SicboTable::announcer_)
      .field("historyBtnUI", &SicboTable::historyBtnUI_)
      .field("zoom", &SicboTable::zoom_);
}

void SicboTable::install(TableScene& ownScene, DiceSession& ownSession) {
  DiceTable::install(ownScene, ownSession);
  announcer_->playSE = [this](const SoundPtr& sound) { scene->playSE(sound); };
  zoom_->install(controls().bar());
  controls().onAreasLocked = [this] { zoom_->setZoom(false); };
}

DiceResult SicboTable::readResult(const JSON& record) const {
  const JSON::Value& opt = record["opt"];
  DiceResult read{.dice = DiceThrow::ofPips(opt["info"].json()),
                  .showType = opt["showType"].i(),
                  .totalWin = opt["totalWin"].d(),
                  .money = opt["player"].json()};
  for (const auto& [unnamed, won] : opt["win"]) read.winAreas.push_back(won[0].i());
  return read;
}

void SicboTable::onOpenAniDone() {
  showWinArea(true);
  // The cleaning waits in the callback, or the dice would vanish during the reveal. result.dice
  // must hold a throw, both now and when the callback runs.
  announcer_->startWinState(*result.dice, session->watch, [this] {
    announcer_->clean();
    modelManager->cleanDice();
    showWinArea(false);
    setBottomWinLab("", announcer_->nameOf(*result.dice));
    onPayShow();
  });
}

void SicboTable::cleanReveal() { announcer_->clean(); }

void SicboTable::showHistory(bool) { historyBtnUI_->showData(keepData); }
