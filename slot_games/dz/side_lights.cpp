/*
 * Plays one of four light patterns on both columns at once. start picks the mode and its first
 * picture; after that step gathers frame time and lets takeStep advance the pattern at the pace of
 * the mode. All modes share the same few counters, so start resets what its mode needs.
 */
#include "slot_games/dz/side_lights.h"

#include "engine/engine.h"
#include "engine/time/clock.h"

#include <utility>

namespace {

constexpr float dark = 0.003f;
constexpr double stepSeconds[] = {0.6, 0.06, 0.3, 0.25};  // by mode

}  // namespace

void DZ_LightController::describe(ClassTable<DZ_LightController>& table) {
  table.field("leftLight", &DZ_LightController::leftLight_).field("rightLight", &DZ_LightController::rightLight_);
}

void DZ_LightController::start(Mode mode) {
  // Starting FAST again while it runs changes nothing, so the train does not jump back.
  if (std::exchange(state_, mode) == FAST && mode == FAST) return;
  waited_ = slowState_ = 0;
  if (mode == SLOW) OnSlowCall();
  if (mode == FAST) {
    setAll(dark);
    light_ = lamps() - 1;
  }
  if (mode == BIGWIN) {
    setAll(1);
    brightAndDark_ = false;
  }
}

void DZ_LightController::step() {
  waited_ += engine().clock().frameTime();
  // A long frame catches up: 0.13 seconds in FAST make two steps and leave 0.01.
  for (; waited_ >= stepSeconds[state_]; waited_ -= stepSeconds[state_]) takeStep();
}

void DZ_LightController::takeStep() {
  if (state_ == FAST) OnFastCall();
  else if (state_ == BIGWIN) setAll(std::exchange(brightAndDark_, !brightAndDark_) ? 1 : dark);
  else OnSlowCall();
}

void DZ_LightController::OnSlowCall() {
  constexpr int turns = 4;
  // States 0 to 3 swap odd and even lamps, 4 is dark, 5 is fully lit, then 0 again.
  const int state = std::exchange(slowState_, (slowState_ + 1) % (turns + 2));
  if (state >= turns) return setAll(state == turns ? dark : 1);
  for (int lamp = 0; lamp < lamps(); ++lamp) setLamp(lamp, (lamp % 2 == 0) == brightAndDark_ ? dark : 1);
  brightAndDark_ = !brightAndDark_;
}

void DZ_LightController::OnFastCall() {
  int lamp = light_;
  // The train moves down by one lamp a step, and its dark end puts out the lamp that was faintest
  // before.
  for (const float alpha : {1.0f, 1.0f, 1.0f, 0.7f, 0.5f, 0.3f, 0.1f, dark}) setLamp(lamp++ % lamps(), alpha);
  light_ = (light_ + lamps() - 1) % lamps();
}

void DZ_LightController::setLamp(int lamp, float alpha) {
  leftLight_[lamp]->setAlpha(alpha);
  rightLight_[lamp]->setAlpha(alpha);
}

void DZ_LightController::setAll(float alpha) {
  for (int lamp = 0; lamp < lamps(); ++lamp) setLamp(lamp, alpha);
}
