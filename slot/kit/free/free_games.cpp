/*
 * Carries a series of free games from its announcement through the single spins to the total. goOn
 * reads the last reply and picks the way: a choice, another set, the end, or the next spin, and
 * each way but the end finishes in FreeSpin. The routines wait for clips, whose cues change the
 * boards, the background and the plate as they play. running_ holds from the start of the series
 * until end or reset; counted_ is the total already told to the bar, and earlier_ the games played
 * before the last begin.
 */
#include "slot/kit/free/free_games.h"

#include "engine/text/label.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/bar/slot_button_free_ui.h"
#include "slot/kit/free/free_choice.h"
#include "slot/kit/free/retrigger_card.h"
#include "slot/kit/free/scatter_comets.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/cover.h"
#include "slot/kit/show/show_clips.h"
#include "slot/kit/show/win_show.h"

namespace {

constexpr auto counted = SlotButtonController::Counted::FreeGames;

// The cues hold the card by reference, so it has to outlive the clip that runs them.
std::vector<ShowClips::Cue> cuesOf(RetriggerCard& card) {
  return {{"OnShowTweenOver", [&] { card.OnShowTweenOver(); }},
          {"ShowCardAdd", [&] { card.ShowCardAdd(); }},
          {"OnFadeOut", [&] { card.OnFadeOut(); }}};
}

}  // namespace

void FreeGames::describe(ClassTable<FreeGames>& table) {
  table.field("cover", &FreeGames::cover_)
      .field("haveFreeGameBoard", &FreeGames::haveFreeGameBoard_)
      .field("freeGameWinBoard", &FreeGames::freeGameWinBoard_)
      .field("noWinCard", &FreeGames::noWinCard_)
      .field("freeGameTime", &FreeGames::freeGameTime_)
      .field("freeGameWin", &FreeGames::freeGameWin_)
      .field("comets", &FreeGames::comets_)
      .field("retrigger", &FreeGames::retrigger_)
      .field("choice", &FreeGames::choice_)
      .field("mainLook", &FreeGames::mainLook_)
      .field("freeLook", &FreeGames::freeLook_)
      .field("isBonus", &FreeGames::isBonus_)
      .field("opensBarCounter", &FreeGames::opensBarCounter_)
      .field("restoresPlate", &FreeGames::restoresPlate_);
}

void FreeGames::Install(SlotScene& scene) {
  scene_ = &scene;
  if (choice_) choice_->Install(scene);
  const auto rings = [this] { return running_ && scene_->show().hasScatterShow(); };
  scene.show().addStep("ringFree", {rings, [this] { return ringFree(); }});
  // Added games are counted as the prizes begin; goOn counts again for a spin without any, and
  // raiseCounter ignores the repeat.
  scene.show().prizesBegin.add(*this, [this] { countAddedGames(); });
}

bool FreeGames::isWon() const { return scene_->spin().total_times > 0 || scene_->spin().nextMode > 0; }

bool FreeGames::goesOn() const {
  const SpinData& spin = scene_->spin();
  // Still true after the last free spin, since only end and reset clear running_; goOn is then
  // needed for the way out. The last case is a choice that waits before the first game.
  return running_ || spin.hasNextFreeSpin() || (spin.now_times == 0 && spin.nextMode > 0);
}

void FreeGames::reset() {
  // Drops the series without its clips: unlike end, it doesn't bring back the saved symbols or the
  // base music.
  running_ = false;
  for (const auto& part : {cover_, haveFreeGameBoard_, freeGameWinBoard_, noWinCard_}) part->hide();
  retrigger_->Clear();
  if (choice_) choice_->close();
  setBackground(false);
  scene_->plate().setFreeLook(false);
}

// ---- their order

Routine FreeGames::goOn() {
  const SpinData& last = scene_->spin();
  countAddedGames();  // of a spin without a prize
  // Before the first game, and again when a reply in the series offers a new choice; choose then
  // takes the place of enter.
  if (choice_ && (!running_ || last.nextMode > 0)) {
    co_await choose();
    FreeSpin();
    co_return;
  }
  // With no spin left, waiting games are added and the series runs on below; without them it ends
  // here.
  if (!last.hasNextFreeSpin() && last.pendingTimes > 0) {
    co_await addNextSet();
  } else if (!last.hasNextFreeSpin()) {
    co_await leave();
    scene_->round().featureOver();
    co_return;
  }
  co_await scene_->effects().beforeFreeSpin();
  if (running_) co_await scene_->clips().play("freeNext");
  else co_await enter();
  FreeSpin();
}

Routine FreeGames::enter() {
  running_ = true;
  // The first total isn't news to the counter: starting from 10, a later 15 adds 5.
  counted_ = scene_->spin().total_times;
  scene_->bar().CleanEquationLab();
  co_await scene_->round().showGoodTimeReward();
  co_await scene_->effects().beforeFreeBoard();
  std::vector<ShowClips::Cue> cues{{"Black 0", [this] { gather(); }},
                                   {"HaveFreeGame 0", [this] { announce(); }},
                                   {"HaveFreeGame 1", [this] { begin(); }},
                                   {"Change 1", [this] { Change(true); }}};
  co_await scene_->clips().play("freeIn", std::move(cues));
  co_await scene_->effects().beforeFirstFreeSpin();
}

Routine FreeGames::choose() {
  const bool isFirst = !std::exchange(running_, true);
  scene_->bar().CleanEquationLab();
  if (isFirst) co_await scene_->round().showGoodTimeReward();
  co_await choice_->ask();
  // Read after ask, whose reply brings the new total.
  counted_ = scene_->spin().total_times;
  // A later choice leaves Change out: it would store the symbols of the free games over those of
  // the main game.
  std::vector<ShowClips::Cue> cues{{"Black 0", [this] { fadeCover(*cover_, true); }},
                                   {"HaveFreeGame 1", [this] { begin(); }},
                                   {"Change 1", [=, this] { if (isFirst) Change(true); }}};
  co_await scene_->clips().play("freeChosen", std::move(cues));
}

void FreeGames::FreeSpin() {
  scene_->bar().CleanEquationLab();
  scene_->data().InitFreeGameData(scene_->spin().now_times);
  scene_->round().playFeaturePlate();
  // Counts from the last begin: with 10 games played before it, the twelfth of 25 is told to the
  // bar as 2 and 15.
  scene_->bar().SetMsgLab(counted, scene_->spin().now_times - earlier_, counted_ - earlier_);
}

Routine FreeGames::leave() {
  scene_->bar().CleanEquationLab();
  co_await scene_->effects().beforeFreeTotal();
  // Taken before the clip, as it decides on both the clip and what its cue shows.
  const bool hasWon = scene_->spin().slotdata.addWin > 0;
  std::vector<ShowClips::Cue> cues{{"ChengeToCommon 0", [=, this] { hasWon ? showTotal() : showNoWin(); }}};
  co_await scene_->clips().play(hasWon ? "freeOut" : "freeOutEmpty", std::move(cues));
  end();
}

// ---- added games

Routine FreeGames::ringFree() {
  // The scatters ring even when they add nothing; the card gets no number then.
  if (const int added = scene_->spin().addedTimes; added > 0) retrigger_->ShowRetriggerCard(added);
  std::vector<ShowClips::Cue> cues = cuesOf(*retrigger_);
  co_await scene_->show().ring("ringFree", std::move(cues));
}

Routine FreeGames::addNextSet() {
  const SpinData& last = scene_->spin();
  scene_->OnCloseEffect();
  scene_->sounds().playEffect("free_start");
  retrigger_->ShowRetriggerCard(last.pendingTimes);
  co_await scene_->effects().beforeNextSet(last.pendingTimes);
  std::vector<ShowClips::Cue> cues = cuesOf(*retrigger_);
  co_await scene_->clips().play("freeAgain", std::move(cues));
  // total_times doesn't hold the waiting games yet: 10 and 5 waiting raise the counter to 15, and
  // a later reply with 15 adds nothing.
  raiseCounter(last.total_times + last.pendingTimes);
}

void FreeGames::countAddedGames() {
  if (running_ && countsByItself) raiseCounter(scene_->spin().total_times);
}

void FreeGames::raiseCounter(int total) {
  if (total <= counted_) return;
  scene_->bar().freeUI->closeAdd();  // the counter takes none while it still shows the last
  // Needs the old counted_ beside the difference, so counted_ follows only after it.
  scene_->bar().SetMsgLab(counted, scene_->spin().now_times - earlier_, counted_ - earlier_, total - counted_);
  counted_ = total;
}

// ---- what is seen and heard

void FreeGames::gather() {
  fadeCover(*cover_, true);
  comets_->fly(scene_->spin().slotdata.scatter_pos, scene_->highlights(), *haveFreeGameBoard_);
}

void FreeGames::announce() {
  scene_->OnCloseEffect();
  scene_->sounds().stopMusic();
  freeGameTime_->setText(std::to_string(scene_->spin().total_times));
  haveFreeGameBoard_->show();
  scene_->sounds().playEffect("free_start");
}

void FreeGames::begin() {
  // The games already played are left out of the count: after 10 of 25, a new choice begins at 0
  // of 15.
  earlier_ = scene_->spin().now_times;
  const int times = scene_->spin().total_times - earlier_;
  haveFreeGameBoard_->hide();
  if (choice_) choice_->close();
  setBackground(true);
  if (opensBarCounter_) {
    scene_->bar().SetMsgLab(counted, 0, times);
    scene_->MR2FG(times);
  }
  scene_->sounds().setLoud(true);
  scene_->sounds().playMusic("free_music");
  fadeCover(*cover_, false);
}

void FreeGames::showTotal() {
  scene_->OnCloseEffect();
  fadeCover(*cover_, true);
  freeGameWin_->setText(winText(scene_->spin().slotdata.addWin));
  freeGameWinBoard_->show();
  scene_->sounds().stopMusic();
  scene_->sounds().playEffect("free_end");
}

void FreeGames::showNoWin() {
  noWinCard_->setShown(!scene_->data().haveJpPrize);  // else the round's win is still to come
  scene_->sounds().stopMusic();
}

void FreeGames::end() {
  running_ = false;
  scene_->sounds().setLoud(false);
  scene_->sounds().playBaseMusic();
  scene_->FG2MR();
  freeGameWinBoard_->hide();
  noWinCard_->hide();
  setBackground(false);
  Change(false);
  fadeCover(*cover_, false);
}

void FreeGames::Change(bool free) {
  Plate& plate = scene_->plate();
  // Kept before the effects of the free games can touch the plate; without restoresPlate_ the
  // saved symbols aren't put back.
  if (free) savedPlate_ = plate.symbols();
  else if (restoresPlate_) plate.show(savedPlate_);
  if (free) scene_->effects().freeGamesBegin();
  else scene_->effects().freeGamesEnd();
  plate.setFreeLook(free);
}

void FreeGames::setBackground(bool free) {
  for (const auto& part : mainLook_) part->setShown(!free);
  for (const auto& part : freeLook_) part->setShown(free);
}
