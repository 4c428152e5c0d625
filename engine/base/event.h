// Two ways to be told of something.
//
// A Hook holds one function: assigning another replaces it, calling an empty one does nothing and gives the default
// value. An Event has several listeners, called in the order in which they came. A listener may leave while the event
// fires, and leaves by itself when its owner is destroyed.
#pragma once

#include "engine/base/ref.h"

#include <functional>
#include <memory>
#include <vector>

template <class Signature> class Hook;

template <class Result, class... Args>
class Hook<Result(Args...)> {
public:
  Hook() = default;
  template <class F>
    requires std::is_invocable_r_v<Result, F&, Args...>
  Hook(F function) : function_(std::move(function)) {}
  Hook(std::nullptr_t) {}

  // The function may replace or clear this very hook while it runs.
  Result operator()(Args... args) const {
    if (!function_) return Result();
    const auto now = function_;
    return now(std::forward<Args>(args)...);
  }
  explicit operator bool() const { return static_cast<bool>(function_); }

private:
  std::function<Result(Args...)> function_;
};

// What a listener got when it joined an event; `leave` ends its part in it.
class Listening {
public:
  Listening() = default;
  explicit Listening(std::shared_ptr<bool> joined) : joined_(std::move(joined)) {}
  void leave() {
    if (const auto joined = joined_.lock()) *joined = false;
  }

private:
  std::weak_ptr<bool> joined_;
};

template <class... Args>
class Event {
public:
  using Function = std::function<void(Args...)>;

  // Listens until `owner` is destroyed.
  Listening add(const Tracked& owner, Function function) {
    return join({Ref<const Tracked>(owner), true, std::make_shared<bool>(true), std::move(function)});
  }
  // Listens for as long as the event exists.
  Listening add(Function function) { return join({nullptr, false, std::make_shared<bool>(true), std::move(function)}); }

  void clear() {
    for (auto& listener : listeners_) *listener->joined = false;
  }

  // Calls everybody who listens now; who joins meanwhile is called the next time.
  void operator()(Args... args) {
    forgetGone();
    const auto now = listeners_;
    for (const auto& listener : now) {
      if (listener->listens()) listener->function(args...);
    }
  }

private:
  struct Listener {
    Ref<const Tracked> owner;
    bool owned;
    std::shared_ptr<bool> joined;
    Function function;
    bool listens() const { return *joined && (!owned || owner); }
  };
  void forgetGone() {
    std::erase_if(listeners_, [](const auto& listener) { return !listener->listens(); });
  }
  Listening join(Listener listener) {
    if (listeners_.size() == listeners_.capacity()) forgetGone();  // an event that never fires must not grow
    listeners_.push_back(std::make_shared<Listener>(std::move(listener)));
    return Listening(listeners_.back()->joined);
  }

  std::vector<std::shared_ptr<Listener>> listeners_;
};
