/*
 * Keeps delayed calls in one list, whether they run once or repeat. `add` stamps each with the
 * present time of the clock it follows; `run` makes those that are due on one clock, then sweeps
 * out what is over. Handles only point weakly at an entry, so cancelling marks it and the sweep
 * frees it.
 */
#include "engine/time/calls.h"

#include "engine/base/log.h"
#include "engine/time/clock.h"

struct Call::Entry {
  Ref<const Tracked> owner;
  bool owned;
  double since;     // when it was made or last ran
  double interval;
  bool repeats;
  bool hasRun = false;
  bool done = false;
  Follow follow;
  std::function<bool()> act;

  bool isOver() const { return done || (owned && !owner); }
  // A repeating call skips its first interval: made at 10 with interval 2, it is due at 10.02,
  // then once 12.02 is passed. A single one with 0 seconds isn't due at 10 itself, since 0 > 0
  // fails.
  bool isDue(double now) const { return repeats && !hasRun ? now > since : now - since > interval; }
};

void Call::cancel() {
  if (const auto entry = entry_.lock()) entry->done = true;
}

bool Call::isWaiting() const {
  const auto entry = entry_.lock();
  return entry && !entry->isOver();
}

Call Calls::after(const Tracked* owner, double seconds, std::function<void()> act, Follow follow) {
  return add(owner, seconds, false, [act = std::move(act)] { return act(), true; }, follow);
}

Call Calls::every(const Tracked* owner, double interval, std::function<bool()> act, Follow follow) {
  return add(owner, interval, true, std::move(act), follow);
}

Call Calls::add(const Tracked* owner, double interval, bool repeats, std::function<bool()> act, Follow follow) {
  auto entry = std::make_shared<Call::Entry>(Call::Entry{.owner = owner,
                                                         .owned = owner != nullptr,
                                                         .since = now(follow),
                                                         .interval = interval,
                                                         .repeats = repeats,
                                                         .follow = follow,
                                                         .act = std::move(act)});
  entries_.push_back(entry);
  return Call(entry);
}

double Calls::now(Follow follow) const { return follow == Follow::RealTime ? clock_.realTime() : clock_.fixedTime(); }

void Calls::run(Follow follow) {
  const double time = now(follow);
  const auto known = entries_.size();  // what is added meanwhile waits for the next time
  for (std::size_t i = 0; i < known; ++i) {
    // Held by a copy and found by index, because the call may add others and so move the list.
    const auto entry = entries_[i];
    if (entry->follow != follow || entry->isOver() || !entry->isDue(time)) continue;
    entry->hasRun = true;
    // Counts from now, not from the missed moment, so a late call isn't made up for.
    entry->since = time;
    if (!entry->repeats) entry->done = true;  // over before it runs, so that it can make itself anew
    try {
      if (entry->act()) entry->done = true;
    } catch (const std::exception& error) {
      logError("a delayed call failed: ", error.what());
      entry->done = true;
    }
  }
  std::erase_if(entries_, [](const auto& entry) { return entry->isOver(); });
}
