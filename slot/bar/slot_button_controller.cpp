// The control bar's life from game to game and from seat to seat, and the operations that it only hands on.
#include "slot/bar/slot_button_controller.h"

#include "engine/base/owned.h"
#include "engine/engine.h"
#include "engine/widgets/button.h"
#include "shell/effects/effect_manager.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/ui/msg.h"
#include "shell/windows/window_manager.h"
#include "slot/bar/bar_bet.h"
#include "slot/bar/bar_buttons.h"
#include "slot/bar/bar_good_time.h"
#include "slot/bar/bar_replay.h"
#include "slot/bar/bar_texts.h"
#include "slot/bar/bar_win.h"
#include "slot/bar/slot_button_auto_ui.h"
#include "slot/bar/slot_button_bet_chooser.h"
#include "slot/bar/slot_button_free_ui.h"
#include "slot/bar/slot_button_keep_ui.h"
#include "slot/bar/slot_button_reconnect_ui.h"
#include "slot/bar/spin_road.h"

// Lies on the scene of the installed game, and takes the game off the bar when the scene goes.
class SlotButtonController::Lease : public Component {
public:
  Ref<SlotButtonController> bar;

  void destroyed() override {
    // A bar that lies under this scene goes down with it, so there is nothing to reset; a bar that
    // lies elsewhere lives on and has to let go of the game.
    const bool barStays = bar && bar->node().getInParents<Lease>() != this;
    if (barStays) bar->uninstall();
  }
};

void SlotButtonController::describe(ClassTable<SlotButtonController>& table) {
  using Self = SlotButtonController;
  table.field("slotBtnUI_obj", &Self::slotBtnUI_obj)
      .field("autoUI", &Self::autoUI)
      .field("betChooser", &Self::betChooser)
      .field("freeUI", &Self::freeUI)
      .field("keepUI", &Self::keepUI)
      .field("reconnectUI", &Self::reconnectUI)
      .field("blackLoading_obj", &Self::blackLoading_obj_)
      .field("lineClip", &Self::lineClip_)
      .field("autoSkipBigWinWaitTime", &Self::autoSkipBigWinWaitTime_)
      .operation("ClickSpin", &Self::ClickSpin)
      .operation("ClickStop", &Self::ClickStop)
      .operation("ClickTake", &Self::ClickTake)
      .operation("ClickGamble", &Self::ClickGamble)
      .operation("ClickInfo", &Self::ClickInfo)
      .operation("ClickBet", &Self::ClickBet)
      .operation("ClickMaxBet", &Self::ClickMaxBet)
      .operation("ClickAuto", &Self::ClickAuto)
      .operation("holdSpin", &Self::holdSpin)
      .operation("clickReplayAgain", &Self::clickReplayAgain)
      .operation("clickReplayExit", &Self::clickReplayExit)
      .operation("clickReplayEntry", &Self::clickReplayEntry);
}

void SlotButtonController::created() {
  // The parts are looked up once, on the bar's own node. The methods below use them without a
  // test, so each has to be there.
  bet = node().get<BarBet>();
  buttons = node().get<BarButtons>();
  texts = node().get<BarTexts>();
  win = node().get<BarWin>();
  road = node().get<SpinRoad>();
  goodTime_ = node().get<BarGoodTime>();
  replay_ = node().get<BarReplay>();
  if (auto* press = buttons->spinButton().node().get<MessageOnPress>()) {
    press->InstallPressEvent([this](bool pressed) { onSpinPressed(pressed); });
  }
}

// ---- games and seats

void SlotButtonController::InstallObj(Node& scene, BarSetup setup) {
  // The old lease goes first: its destroyed() runs uninstall(), which empties `game` and would
  // wipe the new setup if it came later.
  if (lease_) lease_->destroy();
  lease_ = scene.add<Lease>([this](Lease& lease) { lease.bar = this; });
  game = {std::move(setup)};
  win->lendSounds(game);
  msg_json = global().tool.texts("common", "SlotButton");
  autoUI->InstallAutoUI(game);
  texts->setEquationFont(game.font);
  texts->setEquationSymbols(game.symbols);
  // Comes last because it reads msg_json through SetMsgLab() and calls the new game's OnSetTip().
  ResetObj();
}

// The session may be gone by now: this touches nothing but the bar.
void SlotButtonController::uninstall() {
  game = {};
  texts->setEquationSymbols(nullptr);
  state_ = BarState::NONE;
  spin_ = reported_ = {};
  isReplay = infoIsOpen = false;
  lineAudioSource_ = nullptr;
  leaveSeat();
  keepUI->closeWindow();
  reconnectUI->Close();
  closeLoading();
}

void SlotButtonController::leaveSeat() {
  // Calls made through later() belong to the seat, so replacing it cuts off what the old machine
  // still had waiting.
  seat_ = std::make_unique<Seat>();
  stopPlayingByItself();
  inGParty = false;
  win->stop();
  road->forget();
  replay_->close();
  autoUI->Close();
  betChooser->close();
  freeUI->Close();
}

void SlotButtonController::InitObj(int machine, bool replay, const JSON& replayInfo) {
  isReplay = replay;
  mac_no = machine;
  // leaveSeat() closes the replay, so open() has to follow it; mac_no is set before because
  // ResetObj() shows it.
  leaveSeat();
  ResetObj();
  if (replay) replay_->open(replayInfo);
  engine().dropUnused();
  cleanUpCount_ = 0;
}

void SlotButtonController::ResetObj() {
  // The bet has to be loaded before the chooser builds its entries from the levels and totals.
  bet->load();
  betChooser->Install();
  game.OnSetTip();
  SetTotalWin(0);
  CleanEquationLab();
  SetMsgLab(0);
  SetGPartyLab("");
  texts->setMachine(mac_no);
  setBtnState(BarState::IDLE);
}

Call SlotButtonController::later(double seconds, std::function<void()> act) {
  // The seat is the owner of the call, so use this for work that must not outlast the stay at a
  // machine.
  return engine().calls().after(seat_.get(), seconds, std::move(act));
}

void SlotButtonController::openLoading(int openType) {
  // Whatever loading is shown goes first, so that the black screen and the box don't overlap and
  // the box's closing function isn't overwritten unused. Type 0 is the black screen, 1 the box for
  // entering, any other number the box for leaving.
  closeLoading();
  if (openType == 0) blackLoading_obj_->show();
  else closeLoadingBox_ = WindowManager::Loading(msg_json.message(openType == 1 ? "enterMac_msg" : "exitMac_msg"));
}

void SlotButtonController::closeLoading() {
  blackLoading_obj_->hide();
  // The function is taken out before it is called, so a second closeLoading() doesn't call it
  // again.
  if (const auto close = std::exchange(closeLoadingBox_, nullptr)) close();
}

// ---- the bet

int SlotButtonController::betLevel() const { return bet->level(); }
void SlotButtonController::SetBet(int level, bool save) { bet->choose(level, save); }
double SlotButtonController::lineBet() const { return bet->lineBet(bet->level()); }
int SlotButtonController::lines() const { return bet->lines(); }
std::string SlotButtonController::lineBet_str() const { return bet->lineBetText(); }
// Follows the chosen level; the win levels in startRunTotalWinTween() and OnJPSetOverN() are
// measured against nowSpinTotalBet() instead.
double SlotButtonController::totalbet() const { return bet->total(bet->level()); }
double SlotButtonController::nowSpinTotalBet() const { return bet->spinTotal(); }
void SlotButtonController::SetSpecialSpinTotalBet(double total) { bet->specialSpinTotalBet = total; }

void SlotButtonController::secondSpin(const std::string& holds, Completion next) {
  road->secondSpin(holds, std::move(next));
}

void SlotButtonController::OnSet(const JSON& reply) { road->prepareHistory(reply); }

// ---- the win

int SlotButtonController::GetSoundIdx(double amount) const { return win->soundLevelOf(amount); }
void SlotButtonController::SetTotalWin(double amount) { win->show(amount); }
void SlotButtonController::SetTotalWin(const std::string& text) { win->show(text); }
void SlotButtonController::skipRunTotalWinTween() { win->skipCountUp(); }
void SlotButtonController::ResetHaveSkipRunTotalWinTween() { win->allowSkip(); }
void SlotButtonController::StopSE() { global().bgmManager->stopSE(); }
void SlotButtonController::SetAudioSource(SoundSource* source) { lineAudioSource_ = source; }

void SlotButtonController::startRunTotalWinTween(double base, double final, std::function<void()> next) {
  constexpr int weightOfCelebration = 10;  // in spins
  // The gain alone counts: from 100 to 130, it is 30 that has to reach the big level. Such a
  // celebration adds as much as ten spins to the clean-up count.
  if (reaches(final - base, nowSpinTotalBet(), game.levels.big)) cleanUpCount_ += weightOfCelebration;
  win->countUp(base, final, std::move(next));
}

void SlotButtonController::OnJPSetOverN(double jackpotWin) {
  const WinLevel level = game.levels.of(jackpotWin, nowSpinTotalBet());
  // A jackpot below Mega leaves the spin's level alone; raise() keeps the higher of two levels, so
  // a later, smaller jackpot doesn't lower it.
  if (level >= WinLevel::Mega) win->raise(level);
}

bool SlotButtonController::OpenShareWindow() {
  if (!CheckWinOver50()) return false;
  // The result tells whether the win was high enough, not whether a window opened: it is true
  // without an effect as well. The first argument is 0 when CheckWinOver100() holds, else 1.
  if (game.effect) game.effect->OpenShareWindow(CheckWinOver100() ? 0 : 1, isReplay, spin_.win());
  return true;
}

void SlotButtonController::ShowShareWindow() {
  // Opens whatever the win, with the same first argument that OpenShareWindow() passes for the
  // lower mark.
  if (game.effect) game.effect->OpenShareWindow(1, isReplay, spin_.win());
}

void SlotButtonController::OnCloseEffect() {
  if (game.effect) game.effect->CloseEffect(false);
}

void SlotButtonController::LineAudio(int index) {
  if (!lineAudioSource_ || index < 0 || lineClip_.empty()) return;
  // Indices beyond the clips start over: with 3 clips, index 4 plays clip 1.
  lineAudioSource_->playOnce(lineClip_[static_cast<std::size_t>(index) % lineClip_.size()]);
}

// ---- the line above the bar

void SlotButtonController::SetMsgLab(int number) { SetMsgLab(msg_json.message(formatText("msg_lab_{0:000}", number))); }
void SlotButtonController::SetMsgLab(const std::string& text) { texts->setMessage(text); }

void SlotButtonController::SetMsgLab(Counted what, int count, int maximum) {
  if (what == Counted::AutoSpins) return SetMsgLab(msg_json.format("msg_lab_003", count, maximum));
  // A count of 0 opens the window with its maximum, which has to happen before the count is set in
  // it.
  if (count == 0) freeUI->Open(maximum);
  freeUI->setNowCount(count);
  SetMsgLab(msg_json.format("msg_lab_004", count, maximum));
}

void SlotButtonController::SetMsgLab(Counted what, int count, int maximum, int added) {
  if (what == Counted::AutoSpins) return SetMsgLab(msg_json.format("msg_lab_005", count, maximum, added));
  // `maximum` is the number before the addition: with 10 and 5 added, both the window and the line
  // get 15. The auto-spin text above gets the three numbers as they are.
  freeUI->addMaxCount(added, maximum + added);
  SetMsgLab(msg_json.format("msg_lab_006", count, maximum + added));
}

double SlotButtonController::WinScore(int symbol, int count, double percent, bool main) const {
  return texts->win({.symbol = symbol, .count = count, .main = main, .percent = percent});
}

void SlotButtonController::SetEquationLab(int line, int symbol, int count, bool main) {
  texts->setEquation(BarTexts::Prize{line, symbol, count, main});
}

void SlotButtonController::SetEquationLab(int line, int symbol, int count, double percent, bool main) {
  texts->setEquation(BarTexts::Prize{line, symbol, count, main, percent});
}

void SlotButtonController::SetEquationLab(const std::string& text) { texts->setEquation(text); }

// ---- good time

void SlotButtonController::SetGPartyLab(int type, int secondsLeft) { goodTime_->setTimeLeft(type, secondsLeft); }
void SlotButtonController::SetGPartyLab(const std::string& text) { goodTime_->setLabel(text); }
bool SlotButtonController::HaveGParty() const { return static_cast<bool>(road->gPartyReward()); }

void SlotButtonController::checkGParty(std::function<void(bool)> next) {
  // Without a reward, or an effect to show it, `next` gets false at once; otherwise it is handed
  // to the effect, tied to the seat.
  if (!HaveGParty() || !game.effect) return next(false);
  game.effect->gPartyGift(road->gPartyReward(), owned(seat(), std::move(next)));
}

// ---- replays

void SlotButtonController::setReplayAgainState(bool usable) { replay_->setAgainUsable(usable); }

void SlotButtonController::leaveReplay(bool entry) {
  if (!isReplay) return;
  game.onReplayExit(entry);
  const Ref<Node>& shared = global().slotBtnController;
  // The game has been told by now. The shared handler is taken out of its place before it runs, so
  // it serves a single exit.
  if (auto* exit = shared ? shared->get<ReplayExit>() : nullptr) std::exchange(exit->onReplayExitDoEvent, {})(entry);
}

void SlotButtonController::OnReplayExit() {
  StopSE();
  // The count-up has to end before the label is set, or it could go on and write over the 0.
  win->stop();
  SetTotalWin(0);
}
