/*
 * Fills the board from a round's result, shows it and lets the win run up. `InitWinData` comes
 * first: it stores the win, notes whether the round is special and fills the prize slots in order,
 * with `targetCount_` as the next free one. `ShowWinBoard` keeps the scene, which
 * `StartTweenRunNum` then needs for its sounds. The owner learns of the progress through the three
 * hooks.
 */
#include "table_games/party_animal/ui/pa_win_board.h"

#include "engine/text/label.h"
#include "engine/widgets/grid.h"
#include "shell/common/common_manager.h"
#include "shell/numbers/tween_run_num.h"
#include "table_games/kit/bet_slip.h"
#include "table_games/kit/table_texts.h"
#include "table_games/kit/third_party_game_scene_manager.h"
#include "table_games/party_animal/ui/pa_results.h"

using Board = paTableWinBoardUI;
using namespace pa;

namespace {

constexpr float runTime = 1.2f;
constexpr double delaySendToServerShowOver = 1.8, specialTime = 0.5;

}  // namespace

void Board::describe(ClassTable<Board>& table) {
  table.field("ui", &Board::ui_)
      .field("winPlate", &Board::winPlate_)
      .field("plainPlate", &Board::plainPlate_)
      .field("prize", &Board::prize_)
      .field("value_lab", &Board::value_lab_)
      .field("winSound", &Board::winSound_)
      .field("washCoinAudio", &Board::washCoinAudio_)
      .field("getEndAudio", &Board::getEndAudio_)
      .operation("StartTweenRunNum", &Board::StartTweenRunNum);
}

// Null when the board is full.
paHistoryItemUI* Board::addPrize(const std::string& payout) {
  if (targetCount_ == prize_.size()) return nullptr;
  Node& slot = *prize_[targetCount_++];
  slot.show();
  slot.find("bet")->get<Label>()->setText(payout);
  return slot.getInDescendants<paHistoryItemUI>();
}

// With a stake of 500 and a payout of 8 the slot reads "500 x 8", without a stake "x 8".
void Board::addArea(int area, const pa::Grid& payouts, const BetSlip& slip) {
  const Amount own = slip.amount(area), payout = payouts.of(area);
  auto* icon = addPrize(own > 0 ? formatText("{0:N0} x {1}", own, payout) : formatText("x {0}", payout));
  if (icon) icon->showArea(area);
}

// One slot per animal, holding the sum over the three colour rows: payouts of 2, 3 and 5 give "x
// 10".
void Board::addAllAnimals(const pa::Grid& payouts) {
  for (int cell = animals - 1; cell >= 0; --cell) {
    const Amount sum = payouts.of(0, cell) + payouts.of(1, cell) + payouts.of(2, cell);
    if (auto* icon = addPrize(formatText("x {0}", sum))) icon->show(paHistoryItemUI::allColours, cell);
  }
}

void Board::InitWinData(double totalWin, const JSON& opt, const pa::Grid& payouts, const BetSlip& slip) {
  const pa::Grid flags = readGrid(opt["winFlag"]);
  const int winType = opt["winType"].i();
  winValue_ = totalWin;
  // Picks the sound and lengthens the wait before `ShowOver`.
  special_ = winType > 0;
  isHeard_ = false;
  targetCount_ = 0;
  // `addPrize` only shows the slots it fills, so those of the round before must be hidden here.
  for (const auto& slot : prize_) slot->hide();

  const auto add = [&](int area) {
    if (flags.of(area) > 0) addArea(area, payouts, slip);
  };
  // A grand slam takes the animals together, without asking their flags; otherwise each flagged
  // animal area gets a slot of its own. The signs below are added by flag in either case.
  if (winType == paResult::GrandSlam) addAllAnimals(payouts);
  else for (int row = 0; row < colours; ++row) {
    for (int cell = animals - 1; cell >= 0; --cell) add(areaOf(row, cell));
  }
  for (int sign = 0; sign < rollTypes; ++sign) add(areaOf(rollRow, sign));
  // A multiplied round gets one more slot for its factor: an "extra" of 3 in a round of type 1
  // gives "x 3" with the picture "bolt_1".
  const bool multiplies = winType == paResult::Double || winType == paResult::BetDouble;
  auto* icon = multiplies ? addPrize(formatText("x {0}", opt["extra"].l())) : nullptr;
  if (icon) icon->showSign("bolt_" + std::to_string(winType));
  Node& row = *prize_.front()->parent();
  // The `::` is needed because `pa::Grid`, the payouts, is visible here too. The row is laid out
  // before its width is read for the plates.
  row.get<::Grid>()->layOut();
  constexpr float narrowest = 440, margin = 70;
  for (const auto& plate : {winPlate_, plainPlate_}) {
    // A row 300 wide makes the plain plate 370 and the win plate 440, its least width; a row of
    // 500 makes both 570.
    plate->setSize({std::max(row.size().x + margin, plate == winPlate_ ? narrowest : 0), plate->size().y});
  }
}

void Board::PlayWinAudio(thirdPartyGameSceneManager& scene) {
  // The exchange sets the flag and returns its old value, so later calls are silent until
  // `InitWinData` resets it. `special_` serves as the index, 0 or 1, so both sounds must be there.
  if (!std::exchange(isHeard_, true)) scene.playSE(winSound_.at(special_));
}

void Board::ShowWinBoard(thirdPartyGameSceneManager& scene) {
  scene_ = &scene;
  PlayWinAudio(scene);
  value_lab_->node().get<Label>()->setText(tableMoney(0));
  winPlate_->setShown(winValue_ > 0);
  plainPlate_->setShown(winValue_ <= 0);
  ui_->show();
}

void Board::CloseWinBoard() {
  value_lab_->stop();
  // Closing early brings a waiting `ShowOver` forward, so that its listener is still told; the
  // cancel then drops the timer.
  if (over_.isWaiting()) ShowOver();
  over_.cancel();
  ui_->hide();
}

void Board::StartTweenRunNum() {
  SetPlayerWinInfo();
  // The wait is 1.8 in a plain round and 1.8 + 0.5 = 2.3 in a special one.
  over_ = after(delaySendToServerShowOver + (special_ ? specialTime : 0), [this] { ShowOver(); });
  // Without a win there is no number to run, so the history is asked for at once and not at the
  // end of the run.
  if (winValue_ <= 0) return GetHistory();
  scene_->playSE(washCoinAudio_, true);
  value_lab_->StartValue(0.0, winValue_, runTime, common().getPluginGameValueFormat(), [this] {
    scene_->stopSE();
    scene_->playSE(getEndAudio_);
    GetHistory();
  });
}
