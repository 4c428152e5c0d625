/*
 * Moves the target to and fro along `shakingBaseV3` by a sine of the fixed time, scaled by
 * `amount` and the curve. `Shake` notes home and start, `fixedStep` moves the target, and `Stop`
 * ends it, also when time is up.
 */
#include "shell/ui/shaker.h"

#include "engine/engine.h"
#include "engine/time/clock.h"

void Shaker::describe(ClassTable<Shaker>& table) {
  table.field("target", &Shaker::target)
      .field("speed", &Shaker::speed)
      .field("amount", &Shaker::amount)
      .field("shakeSec", &Shaker::shakeSec)
      .field("curve", &Shaker::curve)
      .field("shakingBaseV3", &Shaker::shakingBaseV3)
      .operation("Shake", &Shaker::Shake)
      .operation("Stop", &Shaker::Stop);
}

void Shaker::Shake() {
  // Home is read only at rest: in mid-shake it would be a displaced position.
  if (!shaking_ && target) home_ = target->position();
  startTime_ = engine().clock().fixedTime();
  nowSpeed_ = speed;
  shaking_ = true;
}

void Shaker::Stop() {
  if (target && shaking_) target->setPosition(home_);
  shaking_ = false;
}

void Shaker::fixedStep() {
  if (!shaking_) return;
  const double now = engine().clock().fixedTime(), passed = now - startTime_;
  if (!target || passed >= shakeSec) return Stop();
  const double strength = amount * curve.at(passed / shakeSec);
  // Starting from home each time keeps the offsets from adding up.
  target->setPosition(home_);
  const Vec3 away = shakingBaseV3 * static_cast<float>(std::sin(now * nowSpeed_) * strength);
  target->setWorldPosition(target->worldPosition() + away);
  nowSpeed_ = speed * static_cast<float>(passed / shakeSec);
}
