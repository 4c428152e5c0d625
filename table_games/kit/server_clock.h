// The time of a game's server, since 1970.
//
// It runs with the engine's real time from the moment at which the server last told it, so setting the device's clock
// shifts no round. Until the server has told it, it goes on from the device's calendar time at its making.
#pragma once

#include <cstdint>

class ServerClock {
public:
  ServerClock();

  std::int64_t seconds() const { return milliseconds() / 1000; }
  std::int64_t milliseconds() const;

  // Whole seconds count only as long as the clock has not been told milliseconds.
  void setSeconds(std::int64_t seconds);
  void setMilliseconds(std::int64_t milliseconds);

private:
  void set(double milliseconds);

  std::int64_t lag_ = 0;  // milliseconds ahead of the engine's real time
  bool isFine_ = false;
};
