// Steps that run one after the other, each when the one before has been answered.
//
//   turns_.take([this](Turns::Over over) { ask(*this, [over](int) { …; over(); }); });
//
// A step whose answer never comes, since it was thrown away with its request, holds nobody up for longer than that.
#pragma once

#include <deque>
#include <functional>

#include "session/loading_guard.h"

class Turns {
public:
  using Over = std::function<void()>;
  using Step = std::function<void(Over over)>;

  void take(Step step) {
    waiting_.push_back(std::move(step));
    if (!guard_.isLoading()) next();
  }

private:
  void next() {
    if (waiting_.empty()) return;
    const Step step = std::move(waiting_.front());
    waiting_.pop_front();
    step(guard_.until([this] { next(); }));
  }

  std::deque<Step> waiting_;
  LoadingGuard guard_;
};
