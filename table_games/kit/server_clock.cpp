/*
 * Keeps the server's time as a lag against the engine's real time, so a reading is one addition
 * and a correction merely replaces the lag.
 */
#include "table_games/kit/server_clock.h"

#include <algorithm>
#include <cmath>

#include "engine/engine.h"
#include "engine/time/clock.h"

namespace {
std::int64_t realMilliseconds() { return std::llround(engine().clock().realTime() * 1000); }
}  // namespace

ServerClock::ServerClock() { set(engine().clock().calendarTime() * 1000); }

std::int64_t ServerClock::milliseconds() const { return realMilliseconds() + lag_; }

void ServerClock::setSeconds(std::int64_t seconds) {
  if (!isFine_) set(static_cast<double>(seconds) * 1000);
}

void ServerClock::setMilliseconds(std::int64_t milliseconds) {
  isFine_ = true;
  set(static_cast<double>(milliseconds));
}

void ServerClock::set(double milliseconds) {
  constexpr double latest = 1e15;  // whatever a server says, sums of times stay in range
  // Told 5000 while the real time stands at 2000, it keeps a lag of 3000; when the real time
  // reaches 2500 the clock says 5500.
  lag_ = std::llround(std::clamp(milliseconds, 0.0, latest)) - realMilliseconds();
}
