/*
 * Drives IdleWatch with a clock of whole seconds and notes which callback ran at which second. The
 * watch needs no engine: step takes the time passed and whether there was a touch. It counts
 * nothing before startIdle. From then on it reports active players, warns idle ones and at last
 * ends the session.
 */
#include "shell/root/idle_watch.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct IdleWatchTest : testing::Test {
  IdleWatchTest() {
    watch.report = [this] { note("report"); };
    watch.warn = [this] { note("warn"); };
    watch.end = [this] { note("end"); };
  }
  void note(const std::string& event) { events.push_back(event + " " + std::to_string(now)); }
  // Whole seconds, with a touch at the end of those named.
  void pass(int seconds, int touchEvery = 0) {
    for (int left = seconds; left > 0; --left) {
      ++now;
      watch.step(1, touchEvery > 0 && now % touchEvery == 0);
    }
  }

  IdleWatch watch;
  std::vector<std::string> events;
  int now = 0;
};

TEST_F(IdleWatchTest, RestsUntilTheFirstLogin) {
  pass(2000);
  EXPECT_THAT(events, IsEmpty());
}

TEST_F(IdleWatchTest, WarnsOnePeriodBeforeTheEnd) {
  watch.startIdle();
  pass(2000);
  // Nothing happens at 300, as there was no touch to report. The end comes once 900 seconds are
  // exceeded, hence 901, and nothing follows it up to 2000.
  EXPECT_THAT(events, ElementsAre("warn 600", "end 901"));
}

TEST_F(IdleWatchTest, TheServerHearsOfActivePlayers) {
  watch.startIdle();
  pass(900, 50);
  EXPECT_THAT(events, ElementsAre("report 300", "report 600", "report 900"));
}

TEST_F(IdleWatchTest, ATouchStartsTheCountAnewAndIsReportedAtOnce) {
  watch.startIdle();
  pass(1500, 650);
  // The touch at 650 restarts the count, so the next warning is due at 650 + 600 = 1250.
  EXPECT_THAT(events, ElementsAre("warn 600", "report 650", "warn 1250", "report 1300"));
}

TEST_F(IdleWatchTest, WhereTouchesCantBeSeenNobodyIsIdle) {
  watch.isAway = [] { return true; };
  watch.startIdle();
  pass(700);
  EXPECT_THAT(events, ElementsAre("report 300", "report 600"));
}

TEST_F(IdleWatchTest, FollowsTheTimeOfThePlayersLevel) {
  const std::vector<std::pair<float, std::vector<std::string>>> cases{
      {250, {"end 1"}}, {300, {"end 301"}}, {1200, {"warn 900", "end 1201"}}};
  for (const auto& [timeout, expected] : cases) {
    events.clear();
    now = 0;
    watch.setTimeoutTime(timeout);
    watch.startIdle();
    pass(1500);
    EXPECT_EQ(events, expected) << timeout;
  }
}

}  // namespace
