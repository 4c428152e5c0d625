// How a `SlotRound` ends, by take, double-up or jackpot, and how one is replayed.
#include "slot/kit/round/slot_round.h"

#include "engine/base/owned.h"
#include "lobby/top_bar/top_ui.h"
#include "shell/effects/effect_manager.h"
#include "shell/root/global.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/info/slot_game_info_ui.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"

namespace {

// The prize's values go over by position, so their order here has to follow that of `JpWin`.
JpWin jackpotOf(const SlotData::JpPrize& prize, bool isReplay) {
  return {prize.type, prize.JPZero, prize.JPOne, prize.JPTwo, prize.bonus, isReplay};
}

}  // namespace

void SlotRound::ExitRound() {
  // Only a round in `CanExitRound` can end. The state moves to `Over` at once, so a second call
  // does nothing.
  if (state_ != State::CanExitRound) return;
  state_ = State::Over;
  inFeature_ = false;
  spinTypeData_.slotType = SlotType::NORMAL;
  const SpinParser& data = scene_->data();
  const SlotData& result = data.current_data().slotdata;
  // Without a win, and unless the game's settings ask for an ending even then, the round skips
  // `GAME_END` and goes straight to `FINISH`.
  if (result.totalWin == 0 && !scene_->settings().round.endsWithoutWin) return SetStateFinish();

  spinTypeData_.haveJP = data.haveJpPrize;
  // Written only with a jackpot; otherwise `jpInitData` keeps its former content, so `haveJP` has
  // to be read first.
  if (data.haveJpPrize) spinTypeData_.jpInitData = jackpotOf(data.jpPrize, bar().isReplay);
  spinTypeData_.baseWin = result.addWin;
  spinTypeData_.totalWin = spinTypeData_.finalJPwin = result.totalWin;
  spinTypeData_.totalWinSTR = spinTypeData_.finalJPwinSTR = result.totalWin_str;
  report(BarState::GAME_END);
}

void SlotRound::OnTake() {
  const SlotData& result = scene_->spin().slotdata;
  bar().HideGambleBtn(scene_->data().haveJpPrize);
  bar().CleanEquationLab();
  scene_->show().stop();
  setWin(result.addWin, result.totalWin);
  spinTypeData_.haveBonus = spinTypeData_.haveFree = false;
  report(BarState::CAN_SKIP_TAKE);
}

// The music paused here resumes in `onGambleTake`, which also finishes the round.
void SlotRound::OnGamble() {
  scene_->show().CloseAllAni();
  scene_->sounds().pauseMusic();
  scene_->playGamble(scene_->spin().slotdata.totalWin);
}

void SlotRound::onGambleTake() {
  scene_->sounds().resumeMusic();
  SetStateFinish();
}

void SlotRound::OnJPInit(const JpWin& jpInitData, std::function<void()> exit) {
  scene_->show().CloseAllAni();
  scene_->sounds().pauseMusic();
  // The music resumes before `exit`, so whatever `exit` starts finds it running again.
  scene_->playJackpot(jpInitData, owned(*this, [this, exit = std::move(exit)] {
    scene_->sounds().resumeMusic();
    exit();
  }));
}

void SlotRound::SetStateFinish() {
  setFeatures();
  report(BarState::FINISH);
}

void SlotRound::WaitNextSlot() {
  SlotGameInfoUI& info = scene_->info();
  info.InitDataBool = true;
  // A game's own `isCountedWin` replaces the usual test completely. A counted win, a replay or an
  // open info window keeps `AddMyValue` from being called.
  const bool isCounted = isCountedWin ? isCountedWin() : hasWonFeature() || bar().FinalWinOnOver50();
  if (!bar().isReplay && !bar().infoIsOpen && !isCounted) info.AddMyValue();
  topUI().refreshMoney();
  scene_->show().CloseAllAni();
  scene_->effects().roundOver();
  // `Idle` is set before the report, so that a spin begun in answer to it doesn't meet the state
  // of the old round.
  state_ = State::Idle;
  reportIdle();
}

void SlotRound::reportIdle() {
  spinTypeData_.slotType = SlotType::NORMAL;
  spinTypeData_.haveJP = false;
  report(BarState::IDLE);
}

// ---- replays

void SlotRound::onReplay(const JSON& record, std::function<void(bool)> done) {
  replayCallback_ = std::move(done);
  bar().setReplayAgainState(false);
  // Set before the machine is shown and before `WaitNextSlot`, which reads it to leave the replay
  // out of the player's own values.
  bar().isReplay = true;
  bar().mac_no = record["macNO"].i();
  InitGameData(nullptr);
  scene_->ML2MR(bar().mac_no, true, record);
  // The first showing takes the same path as every repeat.
  onReplayAgain();
}

// `ClickSpin` comes last: the round must be idle, and the former jackpot, equation and total gone,
// before the reels start.
void SlotRound::onReplayAgain() {
  WaitNextSlot();
  scene_->Jp_obj->hide();
  bar().setReplayAgainState(false);
  bar().CleanEquationLab();
  bar().SetTotalWin(0.0);
  bar().ClickSpin();
}

void SlotRound::onReplayExit(bool entry) {
  scene_->Jp_obj->hide();
  clearMachine();
  scene_->effect->CloseEffect(true);
  bar().OnReplayExit();
  bar().InitObj(bar().mac_no);
  topUI().exitJpGame();
  scene_->FG2MR();
  reportIdle();
  scene_->MR2ML();
  global().navigation.SetNowPosition(NOWSTATE::MACLOBBY);
  // The callback is taken out before it is called, so one that begins another replay can store its
  // successor without losing it.
  if (const auto done = std::exchange(replayCallback_, nullptr)) done(entry);
}
