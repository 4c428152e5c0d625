/*
 * Ties a deadline and a set of delayed steps to the present round. A new round number cancels the
 * steps left from the last one, while the deadline stays until it is replaced, met or rested.
 */
#include "table_games/kit/round_watch.h"

#include <utility>

#include "engine/engine.h"

void RoundWatch::expect(std::int64_t deadline) {
  rest();
  watching_ = engine().calls().every(this, 0, [this, deadline] { return clock_.seconds() >= deadline && onOverdue(); });
}

bool RoundWatch::begin(std::int64_t round) {
  // A repeated record of the same round keeps its steps. After stop() even the same number counts
  // as new, since round_ is empty then.
  if (std::exchange(round_, round) == round) return false;
  dropSteps();
  return true;
}

Call RoundWatch::after(double seconds, std::function<void()> step) {
  std::erase_if(steps_, [](const Call& call) { return !call.isWaiting(); });
  return steps_.emplace_back(engine().calls().after(this, seconds, std::move(step)));
}

void RoundWatch::dropSteps() {
  for (Call& step : std::exchange(steps_, {})) step.cancel();
}

void RoundWatch::stop() {
  round_.reset();
  closing = never;
  rest();
  dropSteps();
}
