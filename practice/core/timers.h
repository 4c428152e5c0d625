// The service's clock and its one queue of timers: for late answers, heartbeats and the rounds of the domains.
//
// The clock follows real time or, given a lockstep, the client's frames. Timers run on a thread of their own, in the
// order of their times, and of their making where those are equal. Every member may be called from any thread.
#pragma once

#include <condition_variable>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <thread>

class Lockstep;

namespace practice {

class Timers {
public:
  using Id = std::pair<double, std::uint64_t>;  // when it is due, and its number

  explicit Timers(std::shared_ptr<Lockstep> lockstep);
  ~Timers() { stop(); }
  // Once this has returned, no timer runs any more.
  void stop();

  // Seconds since 1970. For a timer of a led clock it is the very time at which it was due.
  double now() const;
  // Null when the clock follows real time.
  const std::shared_ptr<Lockstep>& lockstep() const { return lockstep_; }

  Id at(double time, std::function<void()> act);
  Id after(double seconds, std::function<void()> act) { return at(now() + seconds, std::move(act)); }
  // It may be too late for one that is due.
  void cancel(Id timer);

private:
  void run();
  void tellDue();

  const std::shared_ptr<Lockstep> lockstep_;
  mutable std::mutex mutex_;
  std::condition_variable changed_;
  std::map<Id, std::function<void()>> queue_;
  std::uint64_t made_ = 0;
  std::optional<double> running_;  // the time of the timer that runs
  bool stopped_ = false;
  std::thread thread_;
};

}  // namespace practice
