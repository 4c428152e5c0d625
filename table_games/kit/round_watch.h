// Keeps a live round from hanging, and its steps from reaching into the next.
//
//   watch.begin(record["roundNO"].l());                      // the steps of another round are dropped
//   watch.expect(record["expire"].l() + stateDelayTime);     // no record by then: one sync
//   watch.after(1.5, [this] { payOut(); });
//   watch.closing = record["expire"].l();                    // of a betting: a bet that still waits then is too late
//
// The session owns one, asks for the sync, and stops it on every way from a table.
#pragma once

#include <limits>
#include <optional>

#include "engine/base/event.h"
#include "engine/time/calls.h"
#include "table_games/kit/server_clock.h"

class RoundWatch : public Tracked {
public:
  static constexpr auto never = std::numeric_limits<std::int64_t>::max();

  explicit RoundWatch(const ServerClock& clock) : clock_(clock) {}

  // Asks for a sync and tells whether that went out. If not, it is called again in the next frame.
  Hook<bool()> onOverdue;

  // Once the server's clock has reached that second, asks once. It replaces the deadline before.
  void expect(std::int64_t deadline);
  void rest() { watching_.cancel(); }  // no deadline

  // Names the present round. True if it is another than before, whose steps are then dropped.
  bool begin(std::int64_t round);
  std::int64_t round() const { return round_.value_or(-1); }
  // A delayed step of the present round, in seconds of real time.
  Call after(double seconds, std::function<void()> step);
  void dropSteps();

  std::int64_t closing = never;  // the last second in which bets may go out

  // No round, no deadline, no steps.
  void stop();

private:
  const ServerClock& clock_;
  std::optional<std::int64_t> round_;
  Call watching_;
  std::vector<Call> steps_;
};
