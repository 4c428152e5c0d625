// Work that spans frames, written as one function.
//
//   Routine Curtain::open() {
//     lift();
//     co_await seconds(0.5);                  // or nextFrame(), or until(condition), or another routine
//     reportOpen();
//   }
//   ...
//   run(open());                              // inside any component
//
// A routine runs at once up to its first wait, then goes on in the frame in which the wait is over, after the frame
// steps of components. Times below one frame mean the next frame. It goes on while its owner is hidden and ends with
// it. Stopping a routine takes effect at its next wait. An exception is logged and ends that routine alone.
//
// The compiler in use destroys some temporaries inside a co_await expression twice (a lambda that captures a string, an
// aggregate made with {...}, a ?:). Name such an object on its own line first; `until` insists on it.
#pragma once

#include "engine/base/ref.h"
#include "engine/time/calls.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

class Clock;

// The strand of work that started routines share with the routines they wait for.
struct Strand {
  std::coroutine_handle<> current;      // where to go on
  double wait = 0;                      // seconds to wait, unless there is a condition
  std::function<bool()> condition;
};

class [[nodiscard]] Routine {
public:
  struct promise_type {
    Strand* strand = nullptr;
    std::coroutine_handle<> waiting;    // the routine that waits for this one
    std::exception_ptr error;

    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    struct End {
      bool await_ready() noexcept { return false; }
      std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> ended) noexcept {
        auto& promise = ended.promise();
        if (!promise.waiting) return std::noop_coroutine();
        promise.strand->current = promise.waiting;
        return promise.waiting;
      }
      void await_resume() noexcept {}
    };
    End final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
  };

  Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle_, other.handle_);
    return *this;
  }
  ~Routine() {
    if (handle_) handle_.destroy();
  }

  // Waiting for another routine runs it as part of this one.
  bool await_ready() const { return !handle_ || handle_.done(); }
  std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> outer) {
    handle_.promise().waiting = outer;
    handle_.promise().strand = outer.promise().strand;
    handle_.promise().strand->current = handle_;
    return handle_;
  }
  void await_resume() const {
    if (handle_ && handle_.promise().error) std::rethrow_exception(handle_.promise().error);
  }

private:
  friend class Routines;
  explicit Routine(std::coroutine_handle<promise_type> handle) : handle_(handle) {}
  std::coroutine_handle<promise_type> handle_;
};

struct WaitSeconds {
  double seconds;
  bool await_ready() const { return false; }
  void await_suspend(std::coroutine_handle<Routine::promise_type> routine) const {
    Strand& strand = *routine.promise().strand;
    strand.current = routine;
    strand.wait = seconds;
    strand.condition = nullptr;
  }
  void await_resume() const {}
};
inline WaitSeconds seconds(double time) { return {time}; }
inline WaitSeconds nextFrame() { return {0}; }

template <class Condition>
struct WaitUntil {
  Condition condition;
  bool await_ready() const { return false; }
  void await_suspend(std::coroutine_handle<Routine::promise_type> routine) {
    Strand& strand = *routine.promise().strand;
    strand.current = routine;
    strand.condition = [this] { return static_cast<bool>(condition()); };
  }
  void await_resume() const {}
};
// Asks the condition once a frame, from the next frame on.
template <class F>
auto until(F&& condition) {
  static_assert(std::is_lvalue_reference_v<F> || std::is_trivially_copyable_v<F>,
                "name the condition on its own line first; the compiler would destroy its captures twice");
  return WaitUntil<F>{std::forward<F>(condition)};
}

// Handle to a running routine. An empty one can be used without harm.
class RoutineRun {
public:
  RoutineRun() = default;
  void stop();
  bool isRunning() const;

private:
  friend class Routines;
  struct Entry;
  explicit RoutineRun(std::weak_ptr<Entry> entry) : entry_(std::move(entry)) {}
  std::weak_ptr<Entry> entry_;
};

class Routines {
public:
  explicit Routines(const Clock& clock) : clock_(clock) {}
  ~Routines();

  // Starts a routine. A lambda that makes one is kept as long as it runs, and with it all that it has captured.
  RoutineRun run(const Tracked& owner, Routine routine, Follow follow = Follow::RealTime) {
    return start(owner, std::move(routine), nullptr, follow);
  }
  template <class F>
    requires std::is_invocable_r_v<Routine, F&>
  RoutineRun run(const Tracked& owner, F make, Follow follow = Follow::RealTime) {
    const auto kept = std::make_shared<F>(std::move(make));
    return start(owner, (*kept)(), kept, follow);
  }
  void stopAllOf(const Tracked& owner);

  // Goes on with those whose wait is over.
  void step(Follow follow);
  // Frees what has ended; only at the end of a frame, since a routine may end while it is on the call stack.
  void clean();

private:
  RoutineRun start(const Tracked& owner, Routine routine, std::shared_ptr<void> maker, Follow follow);
  void resume(RoutineRun::Entry& entry);
  double now(Follow follow) const;

  const Clock& clock_;
  std::vector<std::shared_ptr<RoutineRun::Entry>> entries_;
};
