/*
 * Fades the jokers' overlay in and out, and lets its label copy the bar's count. `StartTweenAlpha`
 * opens that link through `follows_`, and `SetFinalWin` or a reset closes it.
 */
#include "slot_games/fff/wild_controller.h"

#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "shell/numbers/tween_run_num.h"

namespace {

constexpr double fadeSeconds = 0.3;

}  // namespace

void FFF_WildController::describe(ClassTable<FFF_WildController>& table) {
  table.field("wildParent", &FFF_WildController::wildParent_)
      .field("winLabelObj", &FFF_WildController::winLabelObj_)
      .field("wildWinLabel", &FFF_WildController::wildWinLabel_);
}

void FFF_WildController::Install(TweenRunNum& barCount) {
  barCount.onValueChange.add(*this, [this](const std::string& text) {
    if (follows_) wildWinLabel_->setText(text);
  });
}

void FFF_WildController::StartTweenScale() {
  wildParent_->setAlpha(0);
  wildParent_->show();
  TweenAlpha::begin(*wildParent_, 1, fadeSeconds);
}

void FFF_WildController::StartTweenAlpha() {
  // Set before the label shows, so that the last win isn't seen.
  wildWinLabel_->setText("0");
  winLabelObj_->show();
  follows_ = true;
}

void FFF_WildController::SetFinalWin(const std::string& win) {
  // Following ends first, so later counts can't overwrite the final amount.
  follows_ = false;
  wildWinLabel_->setText(win);
}

void FFF_WildController::TweenAlphaBack() {
  // The node stays shown at alpha 0 until `ResetWildShowObj` hides it.
  if (wildParent_->isShown()) TweenAlpha::begin(*wildParent_, 0, fadeSeconds);
}

void FFF_WildController::ResetWildShowObj() {
  follows_ = false;
  winLabelObj_->hide();
  wildParent_->hide();
}
