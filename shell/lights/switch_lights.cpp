/*
 * Moves the lamps one position whenever enough frame time has gathered, and wraps at either end. A
 * long frame still makes one step, as the rest is dropped.
 */
#include "shell/lights/switch_lights.h"

#include "engine/engine.h"
#include "engine/time/clock.h"

void SwitchLights::step() {
  addTime_ += static_cast<float>(engine().clock().frameTime());
  if (addTime_ < changeTime_float) return;
  addTime_ = 0;
  PlayLight();
}

void SwitchLights::PlayLight() {
  addNum_ = positionAfter(addNum_);
  if (!isPosition(addNum_)) addNum_ = firstPosition();
  light(addNum_);
}
