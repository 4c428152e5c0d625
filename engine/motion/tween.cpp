/*
 * Drives a share between 0 and 1 and passes it through the curve to write, where the derived class
 * makes a value of it. play and reverse choose the direction and enable the tween; each tween step
 * spends the frame's time on the delay first and on the movement after it. A run of style Once
 * switches itself off on arrival and then runs its end operations. since_ holds the frame of a
 * start, whose time is not counted.
 */
#include "engine/motion/tween.h"

#include "engine/engine.h"
#include "engine/time/clock.h"

std::span<const char* const> choiceNames(Tween::Style) {
  static constexpr const char* names[] = {"once", "loop", "backAndForth"};
  return names;
}

void Tween::describe(ClassTable<Tween>& table) {
  table.field("duration", &Tween::duration)
      .field("delay", &Tween::delay)
      .field("curve", &Tween::curve)
      .field("style", &Tween::style)
      .field("restartOnShow", &Tween::restartOnShow)
      .field("end", &Tween::end)
      .operation("play", &Tween::play)
      .operation("reverse", &Tween::reverse)
      .operation("stop", &Tween::stop)
      .operation("restart", &Tween::restart)
      .operation("PlayForward", &Tween::play)  // the names by which messages reach all tweens of a node
      .operation("ResetToBeginning", &Tween::restart);
}

void Tween::play() {
  forward_ = true;
  setEnabled(true);
}

void Tween::reverse() {
  forward_ = false;
  setEnabled(true);
}

void Tween::stop() { setEnabled(false); }

void Tween::restart() {
  forward_ = waiting_ = true;
  share_ = waited_ = 0;
  since_ = engine().clock().frame();
  // The first value is written even when the tween is off; only the instant end value needs it
  // enabled.
  write(curve.at(0));
  if (isEnabled()) writeIfInstant();
}

void Tween::setEnabled(bool enabled) {
  Component::setEnabled(enabled);
  if (enabled) writeIfInstant();
}

void Tween::shown() {
  since_ = engine().clock().frame();
  writeIfInstant();
}

void Tween::nodeShown() {
  if (!restartOnShow) return;
  restart();
  play();
}

void Tween::writeIfInstant() {
  // Shows the end value without waiting for a step, unless a delay is still to pass. The end
  // operations are left to tweenStep.
  if (duration <= 0 && (!waiting_ || delay <= 0)) write(curve.at(forward_ ? 1 : 0));
}

void Tween::tweenStep() {
  double seconds = since_ == engine().clock().frame() ? 0 : engine().clock().frameTime();
  if (waiting_) {
    waited_ += seconds;
    if (waited_ < delay) return;
    // What the delay leaves over goes into the movement: with delay 0.5, 0.48 waited and a frame
    // of 0.05, it moves by 0.03. The minimum matters when the delay is shortened during the wait.
    seconds = std::min(seconds, waited_ - delay);
    waiting_ = false;
    begins();
  }
  move(seconds);
  write(curve.at(share_));
  // The exact comparison works because move sets share_ to the goal itself on arrival.
  if (style != Style::Once || share_ != (forward_ ? 1 : 0)) return;
  waiting_ = true;
  waited_ = 0;
  // Everything is reset before the end operations, so that one of them can start the tween again
  // without being undone.
  setEnabled(false);
  end();
}

void Tween::move(double seconds) {
  const double goal = forward_ ? 1 : 0;
  if (duration <= 0) {
    share_ = goal;
    return;
  }
  const double way = seconds / duration;
  const double next = forward_ ? share_ + way : share_ - way;
  switch (style) {
    case Style::Once: {
      constexpr double rounding = 1e-9;  // must not cost a frame
      const bool arrived = forward_ ? next >= 1 - rounding : next <= rounding;
      share_ = arrived ? goal : next;
      break;
    }
    // Works in reverse too: 0.1 less 0.3 is -0.2, which wraps to 0.8.
    case Style::Loop: share_ = next - std::floor(next); break;
    case Style::BackAndForth: {
      // Forward at 0.9 with a way of 0.3 gives 1.2, which is 0.8 on the way back.
      const double there = std::fmod((forward_ ? share_ : 2 - share_) + way, 2);  // 0 to 1 on the way out, to 2 back
      forward_ = there < 1;
      share_ = forward_ ? there : 2 - there;
      break;
    }
  }
}
