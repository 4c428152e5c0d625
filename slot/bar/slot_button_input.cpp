// What the player does at the control bar: buttons, keys, holding the spin button, ending auto-spin.
#include "engine/engine.h"
#include "engine/widgets/touches.h"
#include "lobby/top_bar/top_ui.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/windows/window_manager.h"
#include "slot/bar/bar_bet.h"
#include "slot/bar/bar_buttons.h"
#include "slot/bar/bar_win.h"
#include "slot/bar/slot_button_auto_ui.h"
#include "slot/bar/slot_button_bet_chooser.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/bar/slot_button_reconnect_ui.h"

// ---- buttons

void SlotButtonController::ClickSpin() {
  // `pressIsHold_` outlasts the release by one queued call, so the click that ends a long press
  // doesn't start one more spin.
  if (IsHoldSpin() || pressIsHold_) return;
  betChooser->closeBetWindow();
  // With the info window open, the click is spent on closing it and no spin starts.
  if (!closeInfo() && state_ == BarState::IDLE && !game.refusesSpin()) startSpin();
}

void SlotButtonController::ClickStop() {
  if (closeInfo()) return;
  // During auto-spin this press only ends the series; stopping the running round takes another
  // one.
  if (isAuto()) releaseAuto();
  else ClickStopEvent(StopType::PLAYER);
}

bool SlotButtonController::hearsStop() const {
  // Follows the order of `ClickStop`: closing the info window and ending auto-spin work in every
  // state, a plain stop only in those below.
  if (isAuto() || infoIsOpen) return true;
  if (state_ == BarState::AFTER_ROLL) return static_cast<bool>(game.OnStopAfterRoll);
  return (state_ == BarState::CAN_SKIP_ROLL || state_ == BarState::CAN_SKIP_ANI) && !game.ignoresStop();
}

void SlotButtonController::ClickTake() {
  if (!closeInfo()) ClickTakeEvent();
}

void SlotButtonController::ClickGamble() {
  if (!waitsForTake() || !game.OnGamble) return;
  closeInfo();
  win->stop();
  // The bar enters GAMBLE before the game is called, so a report that `OnGamble` makes at once
  // comes after this state and isn't overwritten by it.
  Notify(BarState::GAMBLE);
  HideGambleBtn(true);
  game.OnGamble();
}

void SlotButtonController::ClickInfo() {
  if (!game.OnInfo) return;
  // The first click raises the flag and goes on to open the window; a later one finds it raised
  // and turns the page.
  if (std::exchange(infoIsOpen, true)) return game.OnInfo(InfoRequest::NextPage, state_, {});
  betChooser->closeBetWindow();
  buttons->refresh();
  game.OnInfo(InfoRequest::Open, state_, {});
}

bool SlotButtonController::closeInfo() {
  if (!infoIsOpen) return false;
  // The flag falls before the game is told, so a nested `closeInfo` finds nothing open and the two
  // can't call each other for ever.
  infoClosed();
  game.OnInfo(InfoRequest::Close, state_, {});
  return true;
}

void SlotButtonController::infoClosed() {
  infoIsOpen = false;
  buttons->refresh();
}

void SlotButtonController::ClickBet() {
  // An open window can be closed in any state, but opened only in IDLE with the spin button up.
  if (betChooser->isOpen()) betChooser->closeBetWindow();
  else if (canChangeBet()) betChooser->openBetWindow();
}

void SlotButtonController::ClickMaxBet() {
  if (!canChangeBet()) return;
  betChooser->closeBetWindow();
  // Levels count from 0: of 5 levels the highest is 4.
  SetBet(bet->levelCount() - 1);
}

void SlotButtonController::ClickAuto() {
  if (!canChangeBet() || game.refusesSpin()) return;
  betChooser->closeBetWindow();
  autoUI->showCustomStop(static_cast<bool>(game.CustomAutoStopEvent));
  autoUI->Open();
}

void SlotButtonController::setBtnState(BarState state) { buttons->enter(state); }
void SlotButtonController::HideGambleBtn(bool atOnce) { buttons->withdrawGamble(atOnce); }
void SlotButtonController::DisableAddAndLessBtn() { buttons->setAddAndLess(false); }
void SlotButtonController::NormalAddAndLessBtn() { buttons->setAddAndLess(true); }

void SlotButtonController::ShowGambleBtn() {
  // Auto-spin, hold-spin and replays go on without the player's choice, so they get no offer.
  if (!isReplay && getNowPlayType() == PlayType::NORMAL) buttons->offerGamble();
}

// ---- keys

bool SlotButtonController::hasOpenWindow() const { return betChooser->isOpen() || autoUI->isShowing() || infoIsOpen; }

bool SlotButtonController::takesKeys() const {
  const bool isCovered = WindowBase::top() || reconnectUI->isOpen();
  if (!lease_ || !slotBtnUI_obj->isActive() || isCovered || WindowManager::count() > 0) return false;
  return global().common && common().commonAllClose();
}

void SlotButtonController::fixedStep() {
  const Touches& touches = engine().touches();
  if (touches.wasPressed(Key::Space)) clickSpace();
  // `tookKeys_` dates from the last `step`, before this press could close a window above the bar.
  // `clickEsc` runs in the next `step` and asks `takesKeys` once more.
  if (touches.wasPressed(Key::Back)) escapeIsDue_ = tookKeys_;
}

// Escape is also the back key, and one press does one thing. So it counts only if nothing lay above the bar before the
// press, and the bar's window closes only after the scene has been asked and has found it open.
void SlotButtonController::step() {
  if (std::exchange(escapeIsDue_, false)) clickEsc();
  tookKeys_ = takesKeys();
}

void SlotButtonController::clickSpace() {
  // An open window comes first, and space turns the info page where Escape closes it. Outside IDLE
  // and GAME_END the press goes straight to `ClickStopEvent`, past the `releaseAuto` of
  // `ClickStop`.
  if (!takesKeys()) return;
  if (betChooser->isOpen()) betChooser->closeBetWindow();
  else if (infoIsOpen) ClickInfo();
  else if (state_ == BarState::IDLE) ClickSpin();
  else if (state_ == BarState::GAME_END) ClickTake();
  else ClickStopEvent(StopType::NORMAL);
}

void SlotButtonController::clickEsc() {
  if (!takesKeys()) return;
  if (betChooser->isOpen()) betChooser->closeBetWindow();
  else closeInfo();
}

// ---- play types

PlayType SlotButtonController::getNowPlayType() const {
  // Auto-spin outranks a held button. A `tempoIDX` of 0 is normal and 1 fast; any other value
  // counts as god speed.
  if (!isAuto()) return isHoldSpin_ ? PlayType::HOLDSPIN : PlayType::NORMAL;
  if (autoSpin().tempoIDX == 0) return PlayType::AUTO_NORMAL;
  return autoSpin().tempoIDX == 1 ? PlayType::AUTO_FAST : PlayType::AUTO_GODSPEED;
}

SlotButtonAuto& SlotButtonController::autoSpin() const { return autoUI->model; }
bool SlotButtonController::isAuto() const { return autoSpin().isStart(); }
bool SlotButtonController::CheckSkipShow() const {
  // Games ask before the count, so this doesn't wait for what `BarWin` will decide.
  return GodSpeed() || FastSpeed() || autoSpin().CheckSkipBigWin(spin_.win(), nowSpinTotalBet(), game.levels.medi);
}

void SlotButtonController::releaseAuto() {
  // Unlike `stopPlayingByItself`, this tells the game, and leaves hold-spin alone.
  autoSpin().ResetAuto();
  game.onReleaseAuto();
  buttons->refresh();
}

void SlotButtonController::stopPlayingByItself() {
  autoSpin().ResetAuto();
  isHoldSpin_ = false;
  buttons->refresh();
}

// A press begins hold-spin at most once, so its release can't switch on again what a refusal has ended.
void SlotButtonController::holdSpin() {
  if (std::exchange(pressIsHold_, true)) return endHoldSpin();
  if (state_ != BarState::IDLE || infoIsOpen || game.refusesSpin()) return;
  betChooser->closeBetWindow();
  // Raised before the spin starts, so that `startSpin` already finds HOLDSPIN and its speed,
  // unless auto-spin is on.
  isHoldSpin_ = true;
  startSpin();
}

void SlotButtonController::endHoldSpin() {
  // Release, loss of focus and a second `holdSpin` may all end the same hold; only the first
  // refreshes the buttons.
  if (std::exchange(isHoldSpin_, false)) buttons->refresh();
}

void SlotButtonController::onSpinPressed(bool pressed) {
  // While this is set, `canChangeBet` refuses, so the bet can't change under a press that may
  // become a hold.
  isPressSpin_ = pressed;
  if (!pressed) {
    endHoldSpin();
    after(0, [this] { pressIsHold_ = false; });  // once the click of this release has passed
  }
  // The flags above are kept even while the bar is hidden, so a release still ends the hold; only
  // the top bar's state needs a visible machine.
  if (!lease_ || !slotBtnUI_obj->isActive()) return;
  if (pressed) topUI().SetTopState(NOWSTATE::MAC_PLAY, false);
  else if (state_ == BarState::IDLE) topUI().SetTopState(NOWSTATE::MAC_IDLE, false);
}

void SlotButtonController::focusChanged(bool hasFocus) {
  // The release may never arrive once the focus is gone, and the bar would go on spinning.
  if (!hasFocus) endHoldSpin();
}
