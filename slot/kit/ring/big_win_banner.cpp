/*
 * Slows the bar's number while the banner stands and copies its text to the label in step. The
 * slow time lasts until the show's close callback runs, which sets the normal time again.
 */
#include "slot/kit/ring/big_win_banner.h"

#include "engine/text/label.h"
#include "slot/bar/bar_win.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/show_clips.h"
#include "slot/kit/show/win_show.h"

namespace {

constexpr double nonormal_tweenRunNum_time = 0.5, bigWin_tweenRunNum_time = 3.5;

}  // namespace

void BigWinBanner::Install(SlotScene& scene) {
  scene_ = &scene;
  scene.show().closes.add(*this, [this] { CloseBigWinLabel(); });
}

Routine BigWinBanner::BigWinShow() {
  SlotButtonController& bar = scene_->bar();
  scene_->round().setSkippable(false);
  bar.SetTotalWin(scene_->spin().slotdata.addWin);
  bar.game.tweenRunNum_time = bigWin_tweenRunNum_time;
  node().show();
  // Fills the label at once, so that it doesn't show an earlier amount until the next step.
  step();
  scene_->sounds().playEffect("big_win");
  co_await scene_->clips().play("bigWin");
}

void BigWinBanner::step() { bigWinLabel_->setText(scene_->bar().win->shownText()); }

void BigWinBanner::CloseBigWinLabel() {
  scene_->bar().game.tweenRunNum_time = nonormal_tweenRunNum_time;
  node().hide();
}
