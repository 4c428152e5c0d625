/*
 * Shows the runs of a spin one by one, each with its win, its combo number and its marks. The step
 * "run" puts a winning run on display and holds it until the bar stops it; goesOn then tells
 * whether another run follows, and goOn clears this one away and has the next plate played. Bar
 * states do the rest: the first roll of a spin resets the sounds and marks, and the display is
 * closed when the machine is idle.
 */
#include "slot_games/ebwl/check_win.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/ebwl/pay_board.h"
#include "slot_games/ebwl/scene.h"
#include "slot_games/ebwl/tiles.h"

namespace {

constexpr int lastComboSound = 7;

}  // namespace

void EBWL_Main_CheckWin::describe(ClassTable<EBWL_Main_CheckWin>& table) {
  using Self = EBWL_Main_CheckWin;
  table.field("labels", &Self::labels_)
      .field("totalWinLabel", &Self::totalWinLabel_)
      .field("comboLabel", &Self::comboLabel_)
      .field("splitSounds", &Self::splitSounds_);
}

void EBWL_Main_CheckWin::Install(SlotScene& scene) {
  // The cast throws if the scene is of another class. Everything below uses scene_, so Install
  // must come first.
  scene_ = &dynamic_cast<EBWL_SSManager&>(scene);
  const auto wins = [this] { return scene_->reply().currentRun().showPos.any(); };
  scene.show().addStep("run", {wins, [this] { return ShowWinAni(); }});
  scene.round().reports.add(*this, [this](const RoundReport& report) { hear(report.state); });
}

void EBWL_Main_CheckWin::hear(BarState state) {
  // Only the first run starts afresh; later ones have now_times above 0 and keep bursts_ and
  // godSpeed_.
  if (state == BarState::START_ROLL && scene_->reply().now_times() == 0) DoubleMove();
  if (state == BarState::AFTER_ANI) scene_->payOutController->StillOpen();
  if (state == BarState::IDLE || (state == BarState::GAME_END && scene_->reply().haveJpPrize)) WaitNextSpinClose();
}

void EBWL_Main_CheckWin::reset() {
  WaitNextSpinClose();
  scene_->payOutController->SetAllDoubleNum(scene_->reply().addPosAry);
}

void EBWL_Main_CheckWin::WaitNextSpinClose() {
  labels_->hide();
  scene_->mjAni().ResetMJColor();
  scene_->payOutController->WaitNextSpinClose();
}

// The marks of the last spin give way to the one with which this spin starts.
void EBWL_Main_CheckWin::DoubleMove() {
  bursts_ = 0;
  godSpeed_ = false;
  scene_->sounds().playStop("UNSPLIT");
  scene_->payOutController->SetAllDoubleNum(scene_->reply().startingMarks());
}

// It goes on until the bar stops it. Fast play does so before the announcement returns.
Routine EBWL_Main_CheckWin::ShowWinAni() {
  const ebwl::Run& current = scene_->reply().currentRun();
  scene_->payOutController->ShowWin(current.payOutObj);
  scene_->mjAni().MJMask(current.showPos);
  totalWinLabel_->setText(winText(current.mainWin));
  comboLabel_->setText(scene_->gameTexts().format("combo_msg00", scene_->reply().now_times() + 1));
  labels_->show();
  scene_->round().announceWin(false);
  // Read after announceWin, which may already have moved the bar on. Once set, it stays for the
  // remaining runs of the spin, which then go without the shine.
  godSpeed_ = godSpeed_ || scene_->bar().state() != BarState::CAN_SKIP_ANI;
  if (!godSpeed_) scene_->mjAni().shine(current.showPos);
  co_await until([] { return false; });
}

bool EBWL_Main_CheckWin::goesOn() const {
  const EBWL_GameData& reply = scene_->reply();
  // A run without a win still leads to the next one, unless haveJpPrize is set; the last run never
  // does.
  return !reply.isLastRun() && (reply.currentRun().showPos.any() || !reply.haveJpPrize);
}

Routine EBWL_Main_CheckWin::goOn() {
  EBWL_GameData& reply = scene_->reply();
  const ebwl::Run& shown = reply.currentRun();
  if (shown.haveHandsel) {
    // Each burst in a spin sounds the next clip, and the last one repeats: with splitSounds_ at 3,
    // the numbers are 0, 1, 2, 2.
    scene_->sounds().playStop("SPLIT_" + std::to_string(std::min(bursts_++, splitSounds_ - 1)));
    co_await scene_->payOutController->CheckDifferentToShow(shown);
  }
  co_await scene_->clips().play("AniEndWait");
  scene_->payOutController->Init();
  // The first run has now_times 0 and plays COMBO_1; from the seventh on it stays COMBO_7.
  scene_->sounds().playStop("COMBO_" + std::to_string(std::min(reply.now_times() + 1, lastComboSound)));
  // The winning tiles have to be turned away before the labels go and the next plate is played,
  // hence the wait.
  co_await scene_->mjAni().turnAway(shown.showPos);
  labels_->hide();
  reply.SetComBo();
  scene_->round().playNextPlate();
}
