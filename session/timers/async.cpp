/*
 * Builds delays, loops and chains of steps on the engine's list of calls, with no owner that could
 * end them.
 */
#include "session/timers/async.h"

#include "engine/engine.h"
#include "engine/time/clock.h"

Call Async::DelayTime(double seconds, Action action) {
  return engine().calls().after(nullptr, seconds, std::move(action));
}

void Async::DelayFrame(int frames, Action action) {
  // For 1 the calls go 1, 0, -1, and then the action: three frames.
  if (frames < 0) DelayTime(0, std::move(action));
  else DelayTime(0, [frames, action = std::move(action)] { DelayFrame(frames - 1, action); });
}

Call Async::StartLoop(double interval, std::function<bool()> function) {
  return engine().calls().every(nullptr, interval, std::move(function));
}

void Async::WaterFall(Continue end, std::vector<std::function<void(Continue)>> steps, std::size_t index) {
  // A copy, because the next line moves the steps away while this one runs.
  const auto step = steps.at(index);
  step([end = std::move(end), steps = std::move(steps), index](const std::string& error) {
    if (error.empty() && index + 1 < steps.size()) WaterFall(end, steps, index + 1);
    else end(error);
  });
}

void Async::Counter(int i, std::function<void(int, Action)> next) {
  next(i, [i, next] { Counter(i - 1, next); });
}

double Async::now() { return engine().clock().realTime(); }
