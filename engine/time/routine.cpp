/*
 * Drives coroutines from the frame loop. `start` ties a routine to the strand in its entry and
 * runs it to its first wait; each wait notes on the strand where to go on and when, and `step`
 * resumes those that are due. Ended entries stay listed until `clean`.
 */
#include "engine/time/routine.h"

#include "engine/base/log.h"
#include "engine/time/clock.h"

struct RoutineRun::Entry {
  std::shared_ptr<void> maker;  // declared first: the routine inside it may still use its captures while it is freed
  Ref<const Tracked> owner;
  Routine routine;
  // The promises point to it, so the entry must stay where it is; hence the shared pointers.
  Strand strand;
  Follow follow;
  double since = 0;
  std::int64_t frame = 0;
  bool stopped = false;

  bool isOver() const { return stopped || !owner || routine.await_ready(); }
};

void RoutineRun::stop() {
  if (const auto entry = entry_.lock()) entry->stopped = true;
}

bool RoutineRun::isRunning() const {
  const auto entry = entry_.lock();
  return entry && !entry->isOver();
}

Routines::~Routines() = default;

double Routines::now(Follow follow) const {
  return follow == Follow::RealTime ? clock_.realTime() : clock_.fixedTime();
}

RoutineRun Routines::start(const Tracked& owner, Routine routine, std::shared_ptr<void> maker, Follow follow) {
  const auto entry = std::make_shared<RoutineRun::Entry>(RoutineRun::Entry{
      .maker = std::move(maker), .owner = owner, .routine = std::move(routine), .strand = {}, .follow = follow});
  auto handle = entry->routine.handle_;
  handle.promise().strand = &entry->strand;
  entry->strand.current = handle;
  // Listed before it first runs, so that `stopAllOf` finds it even from inside the routine.
  entries_.push_back(entry);
  resume(*entry);
  return RoutineRun(entry);
}

void Routines::resume(RoutineRun::Entry& entry) {
  // This may be an inner routine; when it ends, control passes straight to the one waiting for it.
  entry.strand.current.resume();
  entry.since = now(entry.follow);
  entry.frame = clock_.frame();
  if (!entry.routine.await_ready()) return;
  try {
    // Rethrows what the outermost routine left in its promise.
    entry.routine.await_resume();
  } catch (const std::exception& error) {
    logError("a routine failed: ", error.what());
  }
}

void Routines::step(Follow follow) {
  // A wait counted in steps of the clock may miss its moment by rounding alone.
  constexpr double hair = 1e-9;
  const auto known = entries_.size();
  for (std::size_t i = 0; i < known; ++i) {
    const auto entry = entries_[i];
    if (entry->follow != follow || entry->isOver()) continue;
    const double passed = now(follow) - entry->since;
    // In real time once a frame at most; in game time only after a fixed step has passed.
    if (follow == Follow::RealTime ? entry->frame == clock_.frame() : passed <= 0) continue;
    try {
      // A wait of 0.5 that adds up to 0.4999999999 is still due now, not a step later.
      const bool due = entry->strand.condition ? entry->strand.condition() : passed >= entry->strand.wait - hair;
      if (due) resume(*entry);
    } catch (const std::exception& error) {
      logError("the condition of a routine failed: ", error.what());
      entry->stopped = true;
    }
  }
}

void Routines::stopAllOf(const Tracked& owner) {
  for (const auto& entry : entries_) {
    if (entry->owner == &owner) entry->stopped = true;
  }
}

void Routines::clean() {
  std::erase_if(entries_, [](const auto& entry) { return entry->isOver(); });
}
