/*
 * Runs the lamps as a chain of delayed calls. show() lights one position and plans the next; past
 * the end of the cycle PlayLight() starts over for CIRCLE, while for JUMP the chain simply ends.
 */
#include "shell/lights/neon_controller.h"

#include "shell/ui/small_components.h"

NeonController::NeonController() : ChaseLights(UIWidgetExtension::minAlphaNum) {}

void NeonController::describe(ClassTable<NeonController>& table) {
  table.base<ChaseLights>().operation("Play", &NeonController::Play).operation("Stop", &NeonController::Stop);
}

void NeonController::Play(STATE new_state) {
  state_ = new_state;
  play_ = true;
  PlayLight();
}

void NeonController::Stop() {
  state_ = STATE::IDLE;
  play_ = false;
}

void NeonController::PlayLight() {
  if (!play_) return;
  if (state_ == STATE::CIRCLE) show(firstPosition());
  if (state_ == STATE::IDLE) play_ = false;
}

void NeonController::show(int position) {
  // Keeps a single chain running when Play() begins a new cycle during an old one.
  next_.cancel();
  if (!play_) return;
  light(position);
  next_ = after(changeTime_float, [this, next = positionAfter(position)] {
    if (isPosition(next)) show(next);
    else PlayLight();
  });
}
