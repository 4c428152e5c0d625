/*
 * Runs the bonus round as a feature. Each call of goOn enters the round, moves on to its next run,
 * or leaves it when no run is left. While a clip plays, its cues call announce and begin on the
 * way in, showTotal and end on the way out. running_ is true from enter to end; by it goOn tells
 * the first run from a later one.
 */
#include "slot_games/bsfk/bonus_round.h"

#include "engine/motion/particles.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/cover.h"
#include "slot/kit/show/show_clips.h"
#include "slot_games/bsfk/check_win.h"
#include "slot_games/bsfk/scene.h"
#include "slot_games/bsfk/tiles.h"
#include "slot_games/bsfk/vault.h"

void BSFK_BonusRound::describe(ClassTable<BSFK_BonusRound>& table) {
  using Self = BSFK_BonusRound;
  table.field("chain", &Self::chain_)
      .field("cover", &Self::cover_)
      .field("fgCard", &Self::fgCard_)
      .field("winPlateObj", &Self::winPlateObj_)
      .field("totalWinCardLabel", &Self::totalWinCardLabel_)
      .field("mainLook", &Self::mainLook_)
      .field("freeLook", &Self::freeLook_)
      .field("transition", &Self::transition_);
}

void BSFK_BonusRound::Install(SlotScene& scene) { scene_ = &dynamic_cast<BSFK_SSManager&>(scene); }

bool BSFK_BonusRound::isWon() const { return scene_->reply().hasBonusRound(); }

// While the round is running this holds even without a next run, since goOn must still be called
// to leave. Before that, isRefill is not looked at, so it also holds in the middle of an ordinary
// chain; BSFK_Main_CheckWin has to be asked first.
bool BSFK_BonusRound::goesOn() const { return running_ || (scene_->reply().nextRun() && !scene_->reply().haveJpPrize); }

void BSFK_BonusRound::reset() {
  // Puts back what the cues of a clip would have, so that a round broken off halfway leaves no
  // board, cover or free look behind.
  running_ = false;
  for (const auto& part : {cover_, fgCard_, winPlateObj_}) part->hide();
  transition_->stop();
  transition_->clear();
  BGAniChange(true);
}

Routine BSFK_BonusRound::goOn() {
  scene_->bar().CleanEquationLab();
  if (!scene_->reply().nextRun()) {
    co_await leave();
    scene_->round().featureOver();
    co_return;
  }
  if (running_) co_await scene_->clips().play("bonusNext");
  else co_await enter();
  // The next run becomes current only after the clip, so all cues of enter still see the run
  // before it.
  scene_->reply().SetCombo();
  scene_->round().playFeaturePlate();
}

Routine BSFK_BonusRound::enter() {
  running_ = true;
  // OnShowCombo raises the count before it shows it, so the first win of the bonus round is number
  // 1 again.
  chain_->ResetComboTime();
  co_await scene_->round().showGoodTimeReward();
  const auto unlock = [this] {
    scene_->sounds().playStop("Lock");
    scene_->bonusRotation->turnDoor();
  };
  std::vector<ShowClips::Cue> cues{{"OnPlayLockAudio", unlock},
                                   {"Black 0", [this] { transition_->play(); }},
                                   {"HaveFreeGame 0", [this] { announce(); }},
                                   {"HaveFreeGame 1", [this] { begin(); }},
                                   {"Black 1", [this] { transition_->stop(); }}};
  co_await scene_->clips().play("bonusIn", std::move(cues));
}

Routine BSFK_BonusRound::leave() {
  std::vector<ShowClips::Cue> cues{{"ChengeToCommon 0", [this] { showTotal(); }},
                                   {"Black 0", [this] { transition_->play(); }},
                                   {"ChengeToCommon 1", [this] { end(); }},
                                   {"Black 1", [this] { transition_->stop(); }}};
  co_await scene_->clips().play("bonusOut", std::move(cues));
}

// ---- what is seen and heard

void BSFK_BonusRound::announce() {
  scene_->OnCloseEffect();
  fadeCover(*cover_, true);
  fgCard_->show();
  scene_->sounds().stopMusic();
  scene_->sounds().playEffect("Ani_Scatter");
}

void BSFK_BonusRound::begin() {
  // The tiles still show the plate of the ordinary game here, because the first bonus plate is
  // played only after this clip. end puts this copy back.
  saveSpriteName_ = scene_->tiles().symbols();
  fgCard_->hide();
  BGAniChange(false);
  fadeCover(*cover_, false);
  scene_->sounds().playMusic("free_music");
}

void BSFK_BonusRound::showTotal() {
  scene_->OnCloseEffect();
  fadeCover(*cover_, true);
  // PlateInfo has added each run to addWin by now, so the board tells the ordinary wins and those
  // of the bonus round together.
  totalWinCardLabel_->setText(winText(scene_->spin().slotdata.addWin));
  winPlateObj_->show();
  scene_->sounds().stopMusic();
  scene_->sounds().playEffect("free_end");
}

void BSFK_BonusRound::end() {
  // No run is left at this point, so goesOn turns false with this.
  running_ = false;
  winPlateObj_->hide();
  BGAniChange(true);
  scene_->bonusRotation->HideCollect();
  scene_->tiles().show(saveSpriteName_);
  fadeCover(*cover_, false);
  scene_->sounds().playBaseMusic();
}

void BSFK_BonusRound::BGAniChange(bool isCommon) {
  mainLook_->setShown(isCommon);
  freeLook_->setShown(!isCommon);
}
