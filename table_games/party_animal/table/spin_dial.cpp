/*
 * Moves an angle through speeding up, full speed and braking towards a target. spin() sets the
 * target and withdraws any earlier release; run() then holds full speed until the dial is released
 * and the braking point is reached. Angles are kept from 0 up to 360.
 */
#include "table_games/party_animal/table/spin_dial.h"

#include <algorithm>
#include <cmath>

namespace {

double within360(double degrees) { return degrees - 360 * std::floor(degrees / 360); }

}  // namespace

void SpinDial::rest(double angle) {
  state_ = State::still;
  angle_ = within360(angle);
}

void SpinDial::spin(double target, bool ramp) {
  state_ = ramp ? State::start : State::stable;
  target_ = target;
  delta_ = 0;
  isReleased_ = false;
}

double SpinDial::braked() const {
  return state_ == State::still ? 1 : state_ == State::stop ? delta_ / settings_.stopRunTime : 0;
}

// Each phase hands on the time that it has not used.
void SpinDial::advance(double seconds) {
  if (state_ == State::start) seconds = speedUp(seconds);
  if (state_ == State::stable) seconds = run(seconds);
  if (state_ == State::stop) brake(seconds);
}

void SpinDial::turn(double degrees) { angle_ = within360(angle_ + settings_.direction * degrees); }

double SpinDial::speedUp(double seconds) {
  const double used = std::min(seconds, settings_.startRunTime - delta_);
  turn(speed() * (delta_ + used / 2) / settings_.startRunTime * used);
  delta_ += used;
  if (used < seconds) state_ = State::stable;
  return seconds - used;
}

double SpinDial::run(double seconds) {
  // From 0 to 300 at 420 degrees a second, braking takes 224 degrees, so 76 remain: 0.18 s. If
  // that point has just been passed, the wrap adds nearly a full turn.
  const double untilBraking = within360((target_ - angle_) * settings_.direction - brakingWay()) / speed();
  if (!isReleased_ || seconds < untilBraking) {
    turn(speed() * seconds);
    return 0;
  }
  state_ = State::stop;
  delta_ = 0;
  return seconds - untilBraking;
}

void SpinDial::brake(double seconds) {
  delta_ += seconds;
  // The cube starts at full speed, because brakingWay() is a third of speed times braking time,
  // and ends at none. Half-way through, an eighth of the way is left.
  const double left = 1 - delta_ / settings_.stopRunTime;
  if (left <= 0) rest(target_);
  else angle_ = within360(target_ - settings_.direction * brakingWay() * left * left * left);
}
