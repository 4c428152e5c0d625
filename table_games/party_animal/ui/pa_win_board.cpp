#include "table_games/party_animal/ui/pa_win_board.h"

#include "engine/text/label.h"
#include "shell/common/common_manager.h"
#include "shell/numbers/tween_run_num.h"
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
      .field("prize", &Board::prize_)
      .field("value_lab", &Board::value_lab_)
      .field("winSound", &Board::winSound_)
      .field("washCoinAudio", &Board::washCoinAudio_)
      .field("getEndAudio", &Board::getEndAudio_)
      .operation("StartTweenRunNum", &Board::StartTweenRunNum);
}

// Null when the board is full.
paHistoryItemUI* Board::addPrize(Amount payout) {
  if (targetCount_ == prize_.size()) return nullptr;
  Node& slot = *prize_[targetCount_++];
  slot.show();
  slot.find("bet")->get<Label>()->setText(formatText("x {0}", payout));
  return slot.getInDescendants<paHistoryItemUI>();
}

void Board::addAnimals(const Grid& flags, const Grid& payouts, bool isAllPrize) {
  for (int cell = animals - 1; isAllPrize && cell >= 0; --cell) {
    const Amount sum = payouts.of(0, cell) + payouts.of(1, cell) + payouts.of(2, cell);
    if (auto* icon = addPrize(sum)) icon->show(paHistoryItemUI::allColours, cell);
  }
  for (int row = 0; !isAllPrize && row < colours; ++row) {
    for (int cell = animals - 1; cell >= 0; --cell) {
      if (auto* icon = flags.of(row, cell) > 0 ? addPrize(payouts.of(row, cell)) : nullptr) icon->show(row, cell);
    }
  }
}

void Board::InitWinData(double totalWin, const JSON& opt, const Grid& payouts) {
  const Grid flags = readGrid(opt["winFlag"]);
  const int winType = opt["winType"].i();
  winValue_ = totalWin;
  special_ = winType > 0;
  targetCount_ = 0;
  for (const auto& slot : prize_) slot->hide();

  addAnimals(flags, payouts, winType == paResult::GrandSlam);
  for (int sign = 0; sign < rollTypes; ++sign) {
    auto* icon = flags.of(rollRow, sign) > 0 ? addPrize(payouts.of(rollRow, sign)) : nullptr;
    if (icon) icon->showSign("sign_" + std::to_string(sign));
  }
  const bool multiplies = winType == paResult::Double || winType == paResult::BetDouble;
  if (auto* icon = multiplies ? addPrize(opt["extra"].l()) : nullptr) icon->showSign("bolt_" + std::to_string(winType));

  for (std::size_t place = 0; place < targetCount_; ++place) {
    prize_[place]->setX((static_cast<float>(place) - static_cast<float>(targetCount_ - 1) / 2) *
                        prize_[place]->size().x);
  }
}

void Board::ShowWinBoard(thirdPartyGameSceneManager& scene) {
  scene_ = &scene;
  scene.playSE(winSound_.at(special_));
  value_lab_->node().get<Label>()->setText(tableMoney(0));
  ui_->findDescendant("coins")->setShown(winValue_ > 0);
  ui_->show();
}

void Board::CloseWinBoard() {
  if (value_lab_->isRolling()) scene_->stopSE();
  value_lab_->stop();
  over_.cancel();
  ui_->hide();
}

void Board::StartTweenRunNum() {
  SetPlayerWinInfo();
  const double rest = delaySendToServerShowOver + (special_ ? specialTime : 0);
  if (winValue_ <= 0) return DelaySendShowOverToServer(rest);
  scene_->playSE(washCoinAudio_, true);
  value_lab_->StartValue(0.0, winValue_, runTime, common().getPluginGameValueFormat(), [this, rest] {
    scene_->stopSE();
    scene_->playSE(getEndAudio_);
    DelaySendShowOverToServer(rest - runTime);
  });
}

void Board::DelaySendShowOverToServer(double delay) {
  GetHistory();
  over_ = after(delay, [this] { ShowOver(); });
}
