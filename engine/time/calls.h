// Calls that happen later.
//
// `after` calls once, in the first frame in which strictly more than its time has passed; never inside the call that
// made it, even with 0 seconds. `every` calls first in the next frame, then whenever more than its interval has passed
// since the last time, until the function returns true. Calls that are due together run in the order in which they were
// made. They go on while their owner is hidden and end with it. An exception is logged and ends that call alone.
#pragma once

#include "engine/base/ref.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

class Clock;

// What a call or routine follows: real time frame by frame, or game time in fixed steps (it stands still while the app
// is suspended).
enum class Follow { RealTime, GameTime };

// Handle to a delayed call. An empty one can be used without harm.
class Call {
public:
  Call() = default;
  void cancel();             // also from inside the call
  bool isWaiting() const;    // will it still happen?

private:
  friend class Calls;
  struct Entry;
  explicit Call(std::weak_ptr<Entry> entry) : entry_(std::move(entry)) {}
  std::weak_ptr<Entry> entry_;
};

class Calls {
public:
  explicit Calls(const Clock& clock) : clock_(clock) {}

  // Without an owner (nullptr) a call lives as long as the engine.
  Call after(const Tracked* owner, double seconds, std::function<void()> act, Follow follow = Follow::RealTime);
  Call every(const Tracked* owner, double interval, std::function<bool()> act, Follow follow = Follow::RealTime);

  // Makes the calls that are due. Called by the engine once a frame, and once a fixed step for those on game time.
  void run(Follow follow);

private:
  Call add(const Tracked* owner, double interval, bool repeats, std::function<bool()> act, Follow follow);
  double now(Follow follow) const;

  const Clock& clock_;
  std::vector<std::shared_ptr<Call::Entry>> entries_;
};
