// A `SlotRound` from the spin to the end of its last show. Stop requests and the end have files of their own.
#include "slot/kit/round/slot_round.h"

#include "engine/engine.h"
#include "engine/time/answer.h"
#include "engine/time/clock.h"
#include "lobby/top_bar/top_ui.h"
#include "session/facade/qor.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/global.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/info/slot_game_info_ui.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/round/feature.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"

#include <algorithm>

namespace {

using AfterRoll = GameSettings::Round::AfterRoll;

}  // namespace

// Reached through the scene, so it works only after `Install` has set `scene_`.
SlotButtonController& SlotRound::bar() const { return scene_->bar(); }

void SlotRound::report(BarState state) {
  spinTypeData_.state = state;
  reports(spinTypeData_);
  // After a roll the bar closes a spin that has won nothing, and a respin may still win.
  const bool mayStillWin = state == BarState::AFTER_ROLL && spinTypeData_.totalWin <= 0 && scene_->data().HaveReSpin();
  if (!mayStillWin) bar().Notify(spinTypeData_);
}

// Only fills the report. The bar learns the figures with the next `report`, so this has to come
// before it.
void SlotRound::setWin(double baseWin, double totalWin) {
  spinTypeData_.baseWin = baseWin;
  spinTypeData_.totalWin = totalWin;
  spinTypeData_.totalWinSTR = winText(totalWin);
}

void SlotRound::setFeatures() {
  spinTypeData_.haveJP = scene_->data().haveJpPrize;
  for (const auto& feature : scene_->features()) {
    // The flag is a pointer to a member of the report, so each feature chooses which field it
    // fills.
    if (const auto flag = feature->flag()) spinTypeData_.*flag = feature->isWon();
  }
  // After the loop, so that the game's own answer replaces what a feature wrote.
  if (haveFree) spinTypeData_.haveFree = haveFree();
}

bool SlotRound::hasWonFeature() const {
  return std::ranges::any_of(scene_->features(), [](const auto& feature) { return feature->isWon(); });
}

// ---- sitting down

void SlotRound::Install(SlotScene& scene) {
  scene_ = &scene;
  scene.plate().canStop = [this] { CanSkipSlotDone(); };
  scene.plate().atRest = [this] { RollEnd(); };
  bindBar();
}

// The handlers keep `this`, so the round has to live as long as the bar may call them.
void SlotRound::bindBar() {
  BarGame& game = bar().game;
  game.OnSpin = [this](int) { OnSpin(); };
  game.OnStop = [this](const StopRequest& request) { OnStop(request); };
  game.ignoresStop = [this] { return ignoresStop(); };
  game.OnTake = [this] { OnTake(); };
  game.OnGamble = [this] { OnGamble(); };
  game.OnJpInit = [this](const JpWin& jpInitData, BarGame::Next exit) { OnJPInit(jpInitData, std::move(exit)); };
  game.SetStateFinish = [this] { SetStateFinish(); };
  game.OnFinish = [this] { WaitNextSlot(); };
  game.OnInfo = [this](InfoRequest request, BarState, BarGame::Next next) { scene_->info().OnInfo(request, next); };
  game.onBgmPause = [this] { scene_->sounds().pauseMusicForWin(); };
  game.onBgmResume = [this] { OnBgmResume(); };
  game.onBgmVolume = [this](double share) { scene_->sounds().lowerMusic(share); };
  bar().SetSetEquationLabFormat();
}

// The music stays silent only between a paid spin and the free games it has won, and only if the
// settings ask for it; otherwise it resumes.
void SlotRound::OnBgmResume() {
  const bool freeGamesFollow = scene_->spin().now_times == 0 && scene_->spin().hasNextFreeSpin();
  const bool awaitsThem = scene_->settings().sound.afterBigWin == GameSettings::Sound::AfterBigWin::AwaitsFreeGames;
  if (!freeGamesFollow || !awaitsThem) scene_->sounds().resumeMusic();
}

void SlotRound::InitGameData(const JSON& entry) {
  global().bgmManager->stopSE();
  spinTypeData_ = {};
  topUI().refreshMoney();
  clearMachine();
  scene_->sounds().playBaseMusic();
  if (entry) scene_->installGamble(entry, [this] { onGambleTake(); });
  global().navigation.SetNowPosition(NOWSTATE::MAC_IDLE);
  scene_->info().InitDataBool = true;
  scene_->info().InitWindow();
  // Last, because the bar may answer with a spin, which `OnSpin` accepts only once `clearMachine`
  // has set the state to Idle.
  report(BarState::IDLE);
}

// Ends whatever runs, wherever it stands.
void SlotRound::clearMachine() {
  // First, so that no waiting routine wakes up later and goes on with a machine that has been
  // cleared.
  stopRoutines();
  scene_->show().CloseAllAni();
  scene_->plate().show(scene_->plate().symbols());
  for (const auto& feature : scene_->features()) feature->reset();
  scene_->effects().reset();
  scene_->sounds().reset();
  state_ = State::Idle;
  inFeature_ = false;
}

// ---- the roll

void SlotRound::OnSpin() {
  // A spin that comes while a round is under way is turned down and starts nothing.
  if (state_ != State::Idle) return global().QOR->error_callback();
  const SpinParser& data = scene_->data();
  if (data.haveJpPrize && !bar().isReplay) topUI().startJpGame(data.jpPrize.JPZero, data.jpPrize.JPOne);
  spinTypeData_.haveBonus = false;
  // Cleared here and not in `startPlate`, which also serves the later plates of the same round.
  hasReportedRoll_ = false;
  startPlate();
}

void SlotRound::playFeaturePlate() {
  // Before `startPlate`, which takes the slot type and the win to report from it.
  inFeature_ = true;
  startPlate();
}

void SlotRound::startPlate() {
  const SpinData& spin = scene_->spin();
  scene_->show().CloseAllAni();
  scene_->info().InitDataBool = false;
  global().navigation.SetNowPosition(NOWSTATE::MAC_PLAY);
  state_ = State::RollingNoSkip;
  scene_->plate().start(spin);
  // If a paid plate wins nothing itself but changes into one that does, the later win is reported
  // from the start: with 0 now and 50 after the change it is 50. Otherwise the bar would take the
  // spin for lost at AFTER_ROLL.
  const bool winsLater = spin.changed && !inFeature_ && spin.slotdata.addWin == 0;
  const double win = (winsLater ? *spin.changed : spin).slotdata.addWin;
  spinTypeData_.slotType = inFeature_ ? SlotType::FEATURE : SlotType::NORMAL;
  spinTypeData_.haveJP = spinTypeData_.dontSkipMe = false;
  setWin(spin.lastTotalWin, win);
  report(BarState::START_ROLL);
  // Such a game can be stopped from the start, without waiting for the plate's `canStop`.
  if (scene_->settings().round.stopsAtOnce) CanSkipSlotDone();
}

void SlotRound::CanSkipSlotDone() {
  state_ = State::RollingCanSkip;
  report(BarState::CAN_SKIP_ROLL);
}

void SlotRound::RollEnd() {
  if (scene_->plate().awaitsPlayer()) {
    state_ = State::InFeature;
    return report(BarState::AFTER_ANI);
  }
  // Read before the next line overwrites the state, the only trace of an early stop.
  const bool wasStopped = state_ == State::RollBeforeEnd;
  state_ = State::AniNoSkip;
  setFeatures();
  const SlotData& result = scene_->spin().slotdata;
  const AfterRoll afterRoll = scene_->settings().round.afterRoll;
  if (afterRoll == AfterRoll::AfterShow) return scene_->show().StartCheckWin(result);
  // The exchange runs under every setting that gets here, but only FirstPlate makes use of it:
  // respins and feature plates then report no AFTER_ROLL.
  const bool isRepeated = std::exchange(hasReportedRoll_, true) && afterRoll == AfterRoll::FirstPlate;
  const bool goesOn = hasWonFeature() || scene_->spin().changed || scene_->data().HaveReSpin();
  // Without a win, a plate is still not lost if a feature, a change or a respin follows. It goes
  // through the show, because `AniEnd` is what starts these.
  const bool isLost = result.totalWin <= 0 && !goesOn;
  // With LostSpin only a lost plate is reported here, and a win goes straight to its show.
  if (!isRepeated && (isLost || afterRoll != AfterRoll::LostSpin)) report(BarState::AFTER_ROLL);
  if (!isLost) scene_->show().StartCheckWin(result);
  else run(endLostSpin(wasStopped));
}

// Play that goes on by itself may leave the plate standing for a moment.
Routine SlotRound::endLostSpin(bool wasStopped) {
  const RollSettings& roll = scene_->settings().roll;
  // God speed has its own wait, even after a stop. Otherwise only automatic play that was not
  // stopped waits; a spin by hand goes on at once.
  const double wait = bar().GodSpeed() ? roll.lostWaitGodSpeed : bar().isAuto() && !wasStopped ? roll.lostWait : 0;
  if (wait > 0) co_await seconds(wait);
  co_await scene_->effects().afterLoss();
  WaitNextSlot();
}

// ---- the show, and what follows it

void SlotRound::announceWin(bool dontSkipMe) {
  // Set ahead of both reports, since they send the same data. The state becomes skippable between
  // them, so START_ANI goes out before a stop is on offer.
  spinTypeData_.dontSkipMe = dontSkipMe;
  spinTypeData_.haveJP = false;
  report(BarState::START_ANI);
  state_ = State::AniCanSkip;
  report(BarState::CAN_SKIP_ANI);
}

void SlotRound::offerStop(bool dontSkipMe) {
  spinTypeData_.dontSkipMe = dontSkipMe;
  spinTypeData_.haveJP = false;
  report(BarState::CAN_SKIP_ANI);
}

void SlotRound::setSkippable(bool skippable) {
  // A late call from a show must not undo a skip, a wait or a feature that has taken over the
  // state meanwhile.
  if (state_ != State::AniNoSkip && state_ != State::AniCanSkip) return;
  state_ = skippable ? State::AniCanSkip : State::AniNoSkip;
}

Routine SlotRound::waitUnlessStopped(double seconds) {
  state_ = State::AniWait;
  // A stop ends this by changing the state, and the time is counted in whole frames: 0.5 seconds
  // at 0.2 a frame take three. Zero or less waits for none.
  for (double left = seconds; left > 0 && state_ == State::AniWait; left -= engine().clock().frameTime()) {
    co_await nextFrame();
  }
  skipWait();
}

void SlotRound::endShow() {
  // Here AFTER_ROLL is still owed, as `RollEnd` left it out.
  if (scene_->settings().round.afterRoll == AfterRoll::AfterShow) return endUnreportedShow();
  AniEnd();
  ExitRound();
}

void SlotRound::endUnreportedShow() {
  state_ = State::CanExitRound;
  // A win needs no late AFTER_ROLL; only a plate that won nothing sends it before the next spin.
  if (scene_->spin().slotdata.totalWin > 0) return ExitRound();
  report(BarState::AFTER_ROLL);
  WaitNextSlot();
}

void SlotRound::AniEnd() {
  // Lets only the end of a running show through. The state changes right after, so a second call
  // finds InFeature or CanExitRound and cannot start a respin or a feature twice.
  if (state_ != State::AniNoSkip && state_ != State::AniCanSkip && state_ != State::AniSkip) return;
  state_ = State::InFeature;
  // The order is fixed: the change of this plate, then a respin, and features only after the last
  // plate.
  if (scene_->spin().changed) {
    run(changePlate());
    return;
  }
  if (scene_->data().HaveReSpin()) {
    run(OnReSpin());
    return;
  }
  report(BarState::AFTER_ANI);
  bar().SetTotalWin(scene_->spin().slotdata.addWin);
  askFeatures();
}

// The bar hears nothing of it until the second show counts on from the first.
Routine SlotRound::changePlate() {
  scene_->show().CloseAllAni();
  bar().CleanEquationLab();
  global().bgmManager->stopSE();
  scene_->OnCloseEffect();
  co_await scene_->effects().changePlate();

  // Kept before `InitChangedData`, after which `spin()` gives the new plate. With 20 shown and 50
  // after the change, the count runs from 20 to 50.
  const double shownWin = scene_->spin().slotdata.addWin;
  scene_->data().InitChangedData();
  const SlotData& result = scene_->spin().slotdata;
  setWin(shownWin, result.addWin);
  // Needed for the second show: `AniEnd` ignores a show that ends while the state is InFeature.
  state_ = State::AniNoSkip;
  // Without a win or a feature there is nothing to show, and the round ends here.
  if (result.totalWin > 0 || hasWonFeature()) scene_->show().showChanged(result);
  else WaitNextSlot();
}

// The bar hears of the end of a show only after the spin's last plate.
Routine SlotRound::OnReSpin() {
  scene_->show().CloseAllAni();
  bar().CleanEquationLab();
  bar().StopSE();
  bar().OnCloseEffect();
  co_await scene_->effects().beforeRespin();
  // Before `startPlate`, which reads the current spin from the scene. `inFeature_` stays as it
  // was, so a respin in free games is still reported as part of the feature.
  scene_->data().InitReSpinData();
  startPlate();
}

// Without a feature the prizes go on being shown, until the win is taken.
void SlotRound::askFeatures() {
  // The order of the list is the priority: the first that goes on gets the machine, and the rest
  // are asked again when it gives it back.
  for (const auto& feature : scene_->features()) {
    if (!feature->goesOn()) continue;
    scene_->show().CloseAllAni();
    feature_ = feature;
    run(feature->goOn());
    return;
  }
  // Only allows the exit; the round itself ends in `ExitRound`.
  state_ = State::CanExitRound;
}

// ---- for features

Routine SlotRound::showGoodTimeReward() {
  // The bar fills this through the taker, and it lives in the routine while that waits. An answer
  // given within the call costs no frame.
  const Answer<bool> seen;
  bar().checkGParty(seen.taker());
  while (!seen) co_await nextFrame();
}

// Does for a feature without the plate what `startPlate` does for the others, but leaves win and
// plate alone.
void SlotRound::FreeStartRoll() {
  inFeature_ = true;
  state_ = State::InFeature;
  spinTypeData_.slotType = SlotType::FEATURE;
  report(BarState::START_ROLL);
}

void SlotRound::FreeStartAni(double lastTotalWin, double totalWin) {
  setWin(lastTotalWin, totalWin);
  report(BarState::START_ANI);
  offerFeatureStop();
}

void SlotRound::offerFeatureStop() {
  // Not AniCanSkip: `AniEnd` and `setSkippable` pass this state over, so a feature's own count is
  // not taken for the show of a plate.
  state_ = State::AniCanSkipFree;
  report(BarState::CAN_SKIP_ANI);
}

void SlotRound::announceTotal(double totalWin) {
  inFeature_ = false;
  spinTypeData_.slotType = SlotType::NORMAL;
  spinTypeData_.haveJP = false;
  // Counts from 0 and not from the last win, since the total takes in the whole round.
  FreeStartAni(0, totalWin);
}

void SlotRound::featureOver() {
  // Asked first, since another feature may still go on. Only if none does is the state
  // CanExitRound when `ExitRound` is called.
  askFeatures();
  ExitRound();
}
