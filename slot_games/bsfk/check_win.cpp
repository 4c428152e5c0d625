/*
 * Shows a run as the step "blast" of the win show: the blast itself, the card with the win, then
 * what a dead bomb does to the vault. If the next run grows out of this one, goOn makes it current
 * and has its plate played. comboTime_ counts the blasts along the chain, and goes back to zero on
 * a reset or when the bonus round is entered.
 */
#include "slot_games/bsfk/check_win.h"

#include "engine/motion/tweens.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/bsfk/blast.h"
#include "slot_games/bsfk/scene.h"
#include "slot_games/bsfk/tiles.h"
#include "slot_games/bsfk/vault.h"

void BSFK_Main_CheckWin::describe(ClassTable<BSFK_Main_CheckWin>& table) {
  using Self = BSFK_Main_CheckWin;
  table.field("comboCard", &Self::comboCard_)
      .field("plateWin", &Self::plateWin_)
      .field("comboTimeLabel", &Self::comboTimeLabel_)
      .field("plateWinLabel", &Self::plateWinLabel_)
      .field("mTotalWinLabel", &Self::mTotalWinLabel_)
      .field("comboSeconds", &Self::comboSeconds_)
      .field("comboOverSeconds", &Self::comboOverSeconds_)
      .field("cardSounds", &Self::cardSounds_);
}

void BSFK_Main_CheckWin::Install(SlotScene& scene) {
  scene_ = &dynamic_cast<BSFK_SSManager&>(scene);
  // A run without a main blast skips the whole step, so it shows no card and does not raise
  // comboTime_.
  const auto blasts = [this] { return !scene_->reply().currentRun().mainBlast.empty(); };
  scene.show().addStep("blast", {blasts, [this] { return WinLinePerform(); }});
  scene.round().reports.add(*this, [this](const RoundReport& report) {
    // The end of the game takes away only the card. The win, the vault's count and the copies of
    // the blast stay until the bar is idle.
    if (report.state == BarState::GAME_END) comboCard_->hide();
    if (report.state == BarState::IDLE) reset();
  });
}

void BSFK_Main_CheckWin::reset() {
  ResetComboTime();
  comboCard_->hide();
  plateWin_->hide();
  scene_->bonusRotation->ResetCollect();
  scene_->blast->clear();
}

bool BSFK_Main_CheckWin::goesOn() const { return scene_->reply().chainGoesOn(); }

Routine BSFK_Main_CheckWin::goOn() {
  co_await seconds(comboOverSeconds_ / scene_->blastSpeed());
  // SetCombo takes the next place without a check, so this relies on goesOn having been true.
  scene_->reply().SetCombo();
  scene_->round().playNextPlate();
}

// The holes of a chain's last blast are filled here, unless it ends the bonus round.
Routine BSFK_Main_CheckWin::WinLinePerform() {
  const bsfk::Run& current = scene_->reply().currentRun();
  co_await scene_->blast->PlayBlast();
  OnShowCombo();
  // readBlast sets haveBomb only for a run of the bonus round, so ordinary runs pass over this.
  if (current.haveBomb) {
    scene_->sounds().playStop("life_lost");
    co_await scene_->bonusRotation->StartRotation(current.bonusLessNum);
  }
  co_await seconds(comboSeconds_ / scene_->blastSpeed());
  OnHideCombo();
  // goesOn is also false beside a jackpot, so the holes of its first run are filled here even if a
  // refill is listed after it.
  if (!goesOn() && !current.isBonus) co_await scene_->tiles().SetComboSpr(current.reels);
}

void BSFK_Main_CheckWin::OnShowCombo() {
  const SlotData& result = scene_->spin().slotdata;
  // comboTime_ is still the count before this run. With cardSounds_ at 4, the first four cards
  // play "Card_0" to "Card_3", and the fifth plays "Card_3" again.
  scene_->sounds().playStop("Card_" + std::to_string(std::min(comboTime_, cardSounds_ - 1)));
  plateWinLabel_->setText(winText(result.mainWin));
  comboTimeLabel_->setText(std::to_string(++comboTime_));
  mTotalWinLabel_->setText(winText(result.addWin));
  scene_->bar().SetTotalWin(result.addWin);
  // OnHideCombo faded the win of the last run to 0 and left it shown, so its alpha has to be
  // restored.
  TweenAlpha::begin(*plateWin_, 1, 0);
  for (const auto& part : {comboCard_, plateWin_}) {
    // The card is still shown from the run before; hiding it first lets it come on anew.
    part->hide();
    part->show();
  }
}

void BSFK_Main_CheckWin::OnHideCombo() {
  constexpr double fadeSeconds = 0.2;
  TweenAlpha::begin(*plateWin_, 0, fadeSeconds);
}
