#include "engine/time/clock.h"

#include <algorithm>

void Clock::advance(double seconds) {
  ++frame_;
  realFrameTime_ = std::max(seconds, 0.0);
  realTime_ += realFrameTime_;
  calendarTime_ += realFrameTime_;
  frameTime_ = suspended_ ? 0 : std::min(realFrameTime_, longestFrame) * scale_;
  gameTime_ += frameTime_;
}

bool Clock::takeFixedStep() {
  // A step is due a hair early rather than a frame late when its moment was missed by rounding alone.
  constexpr double hair = 1e-9;
  if (static_cast<double>(fixedSteps_ + 1) * fixedStep > gameTime_ + hair) return false;
  ++fixedSteps_;
  return true;
}
