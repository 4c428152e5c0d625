/*
 * Checks that the watch asks for one overdue sync and drops steps of an old round, and that the
 * server clock keeps its milliseconds.
 */
#include "table_games/kit/round_watch.h"

#include <gmock/gmock.h>

#include "engine/engine.h"
#include "engine/time/clock.h"

namespace {

struct RoundWatchTest : testing::Test {
  RoundWatchTest() { clock.setSeconds(5'000'000'000); }  // more than 32 bits hold
  void pass(double seconds) {
    for (int i = 0; i < seconds * 10; ++i) engine.frame(0.1);
  }

  Engine engine;
  ServerClock clock;
  RoundWatch watch{clock};
};

TEST_F(RoundWatchTest, AsksUntilOneSyncHasGoneOutWhateverTheDevicesClockDoes) {
  bool isBusy = true;
  int syncs = 0;
  // While busy this returns false without counting, so the watch has to ask again later.
  watch.onOverdue = [&] { return !isBusy && ++syncs; };
  watch.expect(5'000'000'010);
  isBusy = false;
  engine.clock().setCalendar(9e9, 0);
  pass(9.5);
  EXPECT_EQ(syncs, 0);
  isBusy = true;
  pass(2);
  isBusy = false;
  pass(20);
  EXPECT_EQ(syncs, 1);
}

TEST_F(RoundWatchTest, StepsEndWithTheirRoundAndWithTheTable) {
  std::string done;
  watch.begin(7);
  watch.after(1, [&] { done += "same round "; });
  watch.after(3, [&] { done += "old round "; });
  // Beginning the same round again keeps its steps; only the change to 8 drops the one due after 3
  // seconds.
  watch.begin(7);
  pass(2);
  watch.begin(8);
  watch.after(3, [&] { done += "old table "; });
  pass(2);
  watch.stop();
  watch.begin(8);
  pass(5);
  EXPECT_EQ(done, "same round ");
}

TEST_F(RoundWatchTest, TheClockKeepsItsMillisecondsOnceItKnowsThem) {
  clock.setMilliseconds(1'700'000'000'750);
  // The same second without its fraction must not wipe the known 750 milliseconds: 750 and the 500
  // that pass make 1'250.
  clock.setSeconds(1'700'000'000);
  pass(0.5);
  EXPECT_EQ(clock.milliseconds(), 1'700'000'001'250);
}

}  // namespace
