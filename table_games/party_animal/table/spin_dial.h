// Something that spins and comes to rest exactly on a given angle: the arrow, the wheel of animals, the strip.
//
//   still ── start ── stable ── (released, and the target is a braking way ahead) ── stop ── still
//
// It works out from the angle that remains when to brake, so it lands without a jump however long the frames are.
#pragma once

#include <optional>

class SpinDial {
public:
  enum class State { still, start, stable, stop };
  struct Settings {
    int direction = 1;  // 1: against the clock
    double amount = 14;  // full speed: degrees in a frame of 1/30 s
    double startRunTime = 0.8, stopRunTime = 1.6;
  };

  explicit SpinDial(Settings settings) : settings_(settings) {}

  void rest(double angle);
  // Without `ramp` it is at full speed at once.
  void spin(double target, bool ramp);
  // From now on it may brake.
  void release() { isReleased_ = true; }
  void advance(double seconds);

  State state() const { return state_; }
  double angle() const { return angle_; }
  // How much of its braking is done: 0 before, 1 at rest.
  double braked() const;

private:
  double speed() const { return settings_.amount * 30; }
  double brakingWay() const { return speed() * settings_.stopRunTime / 3; }
  double speedUp(double seconds);
  double run(double seconds);
  void brake(double seconds);
  void turn(double degrees);

  Settings settings_;
  State state_ = State::still;
  double angle_ = 0, target_ = 0;
  double delta_ = 0;  // seconds since the start or the braking began
  bool isReleased_ = false;
};
