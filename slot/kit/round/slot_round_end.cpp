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

JSON jackpotRecord(const SlotData::JpPrize& prize) {
  return {{"type", prize.type},
          {"JP0", prize.JPZero},
          {"JP1", prize.JPOne},
          {"JP2", prize.JPTwo},
          {"finalWin", prize.bonus}};
}

}  // namespace

void SlotRound::ExitRound() {
  if (state_ != State::CanExitRound) return;
  state_ = State::Over;
  inFeature_ = false;
  spinTypeData_.Set("slotType", nameOf(SlotType::NORMAL));
  const SpinParser& data = scene_->data();
  const SlotData& result = data.current_data().slotdata;
  if (result.totalWin == 0 && !scene_->settings().round.endsWithoutWin) return SetStateFinish();

  spinTypeData_.Set("jpInitData", data.haveJpPrize ? jackpotRecord(data.jpPrize) : JSON(nullptr));
  if (data.haveJpPrize) {
    spinTypeData_.Set("finalJPwin", result.totalWin);
    spinTypeData_.Set("finalJPwinSTR", result.totalWin_str);
  }
  report(BarState::GAME_END, {{"haveJP", data.haveJpPrize},
                              {"baseWin", result.addWin},
                              {"totalWin", result.totalWin},
                              {"totalWinSTR", result.totalWin_str}});
}

void SlotRound::OnTake() {
  const SlotData& result = scene_->spin().slotdata;
  bar().HideGambleBtn(scene_->data().haveJpPrize);
  bar().CleanEquationLab();
  scene_->show().stop();
  report(BarState::CAN_SKIP_TAKE, {{"totalWin", result.totalWin},
                                   {"baseWin", result.addWin},
                                   {"totalWinSTR", winText(result.totalWin)},
                                   {"haveBonus", false},
                                   {"haveFree", false}});
}

void SlotRound::OnGamble() {
  scene_->show().CloseAllAni();
  scene_->sounds().pauseMusic();
  scene_->playGamble(scene_->spin().slotdata.totalWin);
}

void SlotRound::onGambleTake() {
  scene_->sounds().resumeMusic();
  SetStateFinish();
}

void SlotRound::OnJPInit(const JSON& jpInitData, std::function<void()> exit) {
  scene_->show().CloseAllAni();
  scene_->sounds().pauseMusic();
  scene_->playJackpot(jpInitData, owned(*this, [this, exit = std::move(exit)] {
    scene_->sounds().resumeMusic();
    exit();
  }));
}

void SlotRound::SetStateFinish() {
  reportFeatures();
  report(BarState::FINISH);
}

void SlotRound::WaitNextSlot() {
  SlotGameInfoUI& info = scene_->info();
  info.InitDataBool = true;
  const bool isCounted = isCountedWin ? isCountedWin() : hasWonFeature() || bar().FinalWinOnOver50();
  if (!bar().isReplay && !bar().infoIsOpen && !isCounted) info.AddMyValue();
  topUI().refreshMoney();
  scene_->show().CloseAllAni();
  scene_->effects().roundOver();
  state_ = State::Idle;
  report(BarState::IDLE, {{"slotType", nameOf(SlotType::NORMAL)}, {"haveJP", false}});
}

// ---- replays

void SlotRound::onReplay(const JSON& record, std::function<void(bool)> done) {
  replayCallback_ = std::move(done);
  bar().setReplayAgainState(false);
  bar().isReplay = true;
  bar().mac_no = record["macNO"].i();
  InitGameData(nullptr);
  scene_->ML2MR(bar().mac_no, true, record);
  onReplayAgain();
}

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
  report(BarState::IDLE, {{"slotType", nameOf(SlotType::NORMAL)}, {"haveJP", false}});
  scene_->MR2ML();
  global().navigation.SetNowPosition(NOWSTATE::MACLOBBY);
  if (const auto done = std::exchange(replayCallback_, nullptr)) done(entry);
}
