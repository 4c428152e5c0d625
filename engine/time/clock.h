// The one source of time. Nothing in the client asks the system for it.
//
// Real time runs on from the start of the client. Game time can be scaled, stands still while the app is suspended and
// takes at most one second from a frame, so that a hiccup does not skip half a round. Fixed steps of 0.02 s follow game
// time. All values hold still within a frame. The main loop advances the clock by what has really passed; a test
// advances it by hand and gets the same run each time.
#pragma once

#include <cstdint>

class Clock {
public:
  static constexpr double fixedStep = 0.02;
  static constexpr double longestFrame = 1.0;

  double realTime() const { return realTime_; }
  double gameTime() const { return gameTime_; }
  double fixedTime() const { return static_cast<double>(fixedSteps_) * fixedStep; }  // game time of the fixed step
  std::int64_t frame() const { return frame_; }  // counts from 1

  // Length of this frame in game seconds, in real seconds, and in frames of 1/30 s: amounts meant "per frame" are
  // multiplied with the last, so that they don't double at 60 frames a second.
  double frameTime() const { return frameTime_; }
  double realFrameTime() const { return realFrameTime_; }
  double frames() const { return frameTime_ * 30; }

  // Calendar time in seconds since 1970 (UTC), and the device's offset from it in seconds.
  double calendarTime() const { return calendarTime_; }
  int utcOffset() const { return utcOffset_; }
  void setCalendar(double secondsSince1970, int utcOffset) {
    calendarTime_ = secondsSince1970;
    utcOffset_ = utcOffset;
  }

  double scale() const { return scale_; }
  void setScale(double scale) { scale_ = scale; }
  void setSuspended(bool suspended) { suspended_ = suspended; }

  // Begins the next frame, `seconds` after the last.
  void advance(double seconds);
  // Takes the next fixed step that is due in this frame, if there is one.
  bool takeFixedStep();

private:
  double realTime_ = 0, gameTime_ = 0, frameTime_ = 0, realFrameTime_ = 0;
  double calendarTime_ = 0;
  int utcOffset_ = 0;
  double scale_ = 1;
  bool suspended_ = false;
  std::int64_t frame_ = 0, fixedSteps_ = 0;
};
