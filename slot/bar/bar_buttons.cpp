/*
 * Decides which buttons of the bar are shown and usable. `enter` reduces a reported state to one
 * of three phases, and `refresh` looks up a layout for the phase and the play type, then applies
 * it with the replay and the info window in mind. The stop button is the exception: `step`
 * switches it in each frame by whether a stop would be heard. The gamble button goes its own way,
 * offered from outside and withdrawn by later states.
 */
#include "slot/bar/bar_buttons.h"

#include "engine/engine.h"
#include "engine/motion/tween.h"
#include "engine/time/clock.h"
#include "engine/widgets/button.h"
#include "slot/bar/slot_button_controller.h"

namespace {

using Phase = BarButtons::Phase;

struct Layout {
  enum { Spin, Stop, Take } main;
  bool bets;  // and auto-spin
  bool info;
};

// While spins are made by holding, the spin button has to stay in place, whatever the phase.
constexpr Layout held{Layout::Spin, false, false};
constexpr Layout automatic{Layout::Stop, false, true};
// Indexed by the value of `Phase`, so the rows must keep the order of that enum.
constexpr Layout byHand[] = {
    {Layout::Spin, true, true},   // Ready
    {Layout::Stop, false, true},  // Running
    {Layout::Take, false, true},  // Take
};

Layout layoutOf(PlayType type, Phase phase) {
  if (type == PlayType::NORMAL) return byHand[static_cast<int>(phase)];
  return type == PlayType::HOLDSPIN ? held : automatic;
}

void setUsable(const Ref<Button>& button, bool usable) {
  // A button that the layout lacks is passed over, and one that is already in the wanted state is
  // left untouched.
  if (button && button->isEnabled() != usable) button->setUsable(usable);
}

}  // namespace

void BarButtons::describe(ClassTable<BarButtons>& table) {
  table.field("spin_btn", &BarButtons::spin_btn_)
      .field("stop_btn", &BarButtons::stop_btn_)
      .field("take_btn", &BarButtons::take_btn_)
      .field("gamble_btn", &BarButtons::gamble_btn_)
      .field("bet_btn", &BarButtons::bet_btn_)
      .field("maxbet_btn", &BarButtons::maxbet_btn_)
      .field("addBet_btn", &BarButtons::addBet_btn_)
      .field("lessBet_btn", &BarButtons::lessBet_btn_)
      .field("auto_btn", &BarButtons::auto_btn_)
      .field("info_btn", &BarButtons::info_btn_)
      .field("spinRunlight_ani", &BarButtons::spinRunlight_ani_)
      .field("gambleTween", &BarButtons::gambleTween_)
      .field("spinPicture", &BarButtons::spinPicture_)
      .field("heldPicture", &BarButtons::heldPicture_)
      .field("backPicture", &BarButtons::backPicture_)
      .field("stopPicture", &BarButtons::stopPicture_)
      .field("stopAutoPicture", &BarButtons::stopAutoPicture_)
      .operation("gambleMoved", &BarButtons::gambleMoved);
}

void BarButtons::enter(BarState state) {
  using enum BarState;
  // The comparisons rely on the order of `BarState`. FINISH and GAMBLE match no branch and keep
  // the phase, so the take button stays until IDLE.
  if (state == NONE || state == IDLE) phase_ = Phase::Ready;
  else if (state <= AFTER_ANI) phase_ = Phase::Running;
  else if (state <= CAN_SKIP_TAKE) phase_ = Phase::Take;
  // GAME_END is when a gamble may be offered, so it must not take the button away. Within the take
  // phase the button may slide back; otherwise it vanishes at once.
  if (state != GAME_END) withdrawGamble(phase_ != Phase::Take);
  refresh();
}

void BarButtons::refresh() {
  const SlotButtonController& controller = bar();
  const Layout layout = layoutOf(controller.getNowPlayType(), phase_);
  const bool plays = !controller.isReplay;

  spin_btn_->node().setShown(layout.main == Layout::Spin);
  stop_btn_->node().setShown(layout.main == Layout::Stop);
  take_btn_->node().setShown(layout.main == Layout::Take);
  setUsable(spin_btn_, plays);
  setUsable(take_btn_, plays);
  const std::string& ready = controller.infoIsOpen ? backPicture_ : spinPicture_;
  // A held spin comes first: its picture is used even while the info window is open.
  spin_btn_->setPicture(Button::Normal, controller.IsHoldSpin() ? heldPicture_ : ready);
  stop_btn_->setPicture(Button::Normal, controller.isAuto() ? stopAutoPicture_ : stopPicture_);

  const bool bets = layout.bets && plays && !controller.infoIsOpen;
  for (const Ref<Button>& button : {bet_btn_, maxbet_btn_, auto_btn_}) setUsable(button, bets);
  // With `immediateAddLess` the game switches these two itself, and setting them here would
  // override it.
  if (!controller.game.immediateAddLess) setAddAndLess(bets);
  setUsable(info_btn_, layout.info && plays);
  if (spinRunlight_ani_) spinRunlight_ani_->setShown(bets);
}

// It stays bright over the short steps between two states in which it works.
void BarButtons::step() {
  constexpr double patience = 0.6;
  // Each frame that hears a stop starts the count again. At 0.1 seconds a frame, the button turns
  // grey after about six deaf frames.
  deafFor_ = bar().hearsStop() ? 0 : deafFor_ + engine().clock().frameTime();
  setUsable(stop_btn_, deafFor_ < patience);
}

void BarButtons::setAddAndLess(bool usable) {
  if (!bar().game.haveAddBetBtn) return;
  setUsable(addBet_btn_, usable);
  setUsable(lessBet_btn_, usable);
}

void BarButtons::offerGamble() {
  if (!gamble_btn_) return;
  gamble_btn_->setEnabled(true);
  gamble_btn_->node().show();
  if (!gambleTween_) return;
  gambleTween_->play();
  gambleTween_->restart();
}

void BarButtons::withdrawGamble(bool atOnce) {
  if (!gamble_btn_) return;
  // Disabled before it moves: `gambleMoved` hides only a disabled button, so one that was being
  // offered stays visible when its tween ends.
  gamble_btn_->setEnabled(false);
  if (atOnce || !gambleTween_) gamble_btn_->node().hide();
  else gambleTween_->reverse();
}

void BarButtons::gambleMoved() {
  if (gamble_btn_ && !gamble_btn_->isEnabled()) gamble_btn_->node().hide();
}
