/*
 * Runs queued actions at their times on one thread, which sleeps until the first is due. The map
 * is sorted by time and then by number, so its first entry is the next one. mutex_ guards the
 * queue and flags, and tellDue() passes changes on to the sleeping thread or the lockstep.
 */
#include "practice/core/timers.h"

#include <cmath>
#include <utility>

#include "engine/base/log.h"
#include "engine/time/lockstep.h"

namespace practice {
namespace {

using Seconds = std::chrono::duration<double>;

double realNow() { return Seconds(std::chrono::system_clock::now().time_since_epoch()).count(); }

// An exception that left the thread's function would end the process.
void runSafely(const std::function<void()>& act) {
  try {
    act();
  } catch (const std::exception& error) {
    logError("a timer of the practice service has failed: ", error.what());
  }
}

}  // namespace

// thread_ is declared last, so the members that run() uses exist before it starts.
Timers::Timers(std::shared_ptr<Lockstep> lockstep) : lockstep_(std::move(lockstep)), thread_([this] { run(); }) {}

void Timers::stop() {
  if (!thread_.joinable()) return;
  {
    const std::lock_guard lock(mutex_);
    stopped_ = true;
    tellDue();
  }
  thread_.join();
}

double Timers::now() const {
  if (!lockstep_) return realNow();
  const std::lock_guard lock(mutex_);
  return running_ ? *running_ : lockstep_->now();
}

Timers::Id Timers::at(double time, std::function<void()> act) {
  const std::lock_guard lock(mutex_);
  const Id timer{time, ++made_};
  queue_.emplace(timer, std::move(act));
  if (queue_.begin()->first == timer) tellDue();
  return timer;
}

void Timers::cancel(Id timer) {
  const std::lock_guard lock(mutex_);
  // In real time no signal is needed: the thread wakes, finds nothing due and waits on.
  if (queue_.erase(timer) > 0 && lockstep_) tellDue();
}

void Timers::tellDue() {
  if (!lockstep_) return changed_.notify_one();
  const double next = queue_.empty() ? INFINITY : queue_.begin()->first.first;
  lockstep_->setDue(stopped_ ? -INFINITY : running_.value_or(next));
}

void Timers::run() {
  std::unique_lock lock(mutex_);
  while (!stopped_) {
    const double left = queue_.empty() ? 3600 : queue_.begin()->first.first - (lockstep_ ? lockstep_->now() : realNow());
    if (left <= 0) {
      auto timer = queue_.extract(queue_.begin());
      running_ = timer.key().first;
      lock.unlock();
      // The action runs unlocked because it may call at(), cancel() or now(), which take the same
      // mutex. It is also destroyed before the lock returns.
      runSafely(std::exchange(timer.mapped(), nullptr));
      lock.lock();
      running_.reset();
      tellDue();
    } else if (lockstep_) {
      lock.unlock();
      lockstep_->awaitDue();
      lock.lock();
    } else {
      changed_.wait_for(lock, Seconds(left));
    }
  }
}

}  // namespace practice
