/*
 * Runs coroutines that belong to an owner and lets frames carry them from one wait to the next.
 * run() executes the body at once up to its first co_await; after that engine.frame() resumes it.
 * Stopping a routine or dismissing its owner takes effect at a wait, so code already running
 * reaches the next one. The log shows which parts were reached.
 */
#include "engine/time/routine.h"

#include "engine/base/log.h"
#include "engine/engine.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct Owner : Tracked {
  using Tracked::dismiss;
};

struct RoutineTest : testing::Test {
  Engine engine;
  Owner owner;
  std::vector<std::string> log;
  Routine inner() {
    log.push_back("inner");
    co_await seconds(0.5);
    log.push_back("inner ends");
  }
};

TEST_F(RoutineTest, RunsAtOnceUpToItsFirstWaitAndThenFrameByFrame) {
  bool open = false;
  // The lambda is a temporary, gone once run() returns, yet the body reads its captures frames
  // later. The long string makes a lost capture show, as it would not fit into the object itself.
  const auto run = engine.routines().run(owner, [&, kept = std::string(40, 'x')]() -> Routine {
    log.push_back("start");
    co_await nextFrame();
    log.push_back("frame");
    co_await inner();
    const auto isOpen = [&] { return open; };
    co_await until(isOpen);
    log.push_back(kept.substr(0, 1));
  });
  EXPECT_THAT(log, ElementsAre("start"));
  engine.frame(0.25);
  EXPECT_THAT(log, ElementsAre("start", "frame", "inner"));
  engine.frame(0.25);
  // Two frames make exactly 0.5 s, and that is enough for seconds(0.5).
  engine.frame(0.25);
  EXPECT_THAT(log, ElementsAre("start", "frame", "inner", "inner ends"));
  engine.frame(0.25);
  EXPECT_TRUE(run.isRunning());
  open = true;
  engine.frame(0.25);
  EXPECT_EQ(log.back(), "x");
  EXPECT_FALSE(run.isRunning());
}

TEST_F(RoutineTest, StoppedFromInsideItEndsAtItsNextWait) {
  engine.routines().run(owner, [&]() -> Routine {
    // This happens while run() is still executing the first part, before the routine has waited
    // even once.
    engine.routines().stopAllOf(owner);
    log.push_back("still here");
    co_await nextFrame();
    log.push_back("never");
  });
  engine.frame(0.1);
  engine.frame(0.1);
  EXPECT_THAT(log, ElementsAre("still here"));
}

TEST_F(RoutineTest, EndsWithItsOwnerAlsoWhenItDestroysItItself) {
  engine.routines().run(owner, [&]() -> Routine {
    co_await nextFrame();
    // The routine cannot be torn down here, in the middle of its own code. It goes on to the next
    // co_await and ends there.
    owner.dismiss();
    log.push_back("last words");
    co_await nextFrame();
    log.push_back("never");
  });
  for (int i = 0; i < 3; ++i) engine.frame(0.1);
  EXPECT_THAT(log, ElementsAre("last words"));
}

TEST_F(RoutineTest, AnExceptionPassesToWhoWaitsAndIsLoggedAtTheEnd) {
  std::string message;
  LogListener listener([&](LogLevel, const std::string& text) { message = text; });
  const auto failing = [&]() -> Routine {
    co_await nextFrame();
    throw std::runtime_error("torn");
  };
  engine.routines().run(owner, [&]() -> Routine {
    try {
      // The first frame makes failing() throw into this try block. The second call outside it
      // throws in the next frame, where nothing catches, so the message reaches the log; the third
      // frame adds nothing.
      co_await failing();
    } catch (const std::runtime_error&) {
      log.push_back("caught");
    }
    co_await failing();
  });
  for (int i = 0; i < 3; ++i) engine.frame(0.1);
  EXPECT_THAT(log, ElementsAre("caught"));
  EXPECT_THAT(message, testing::HasSubstr("torn"));
}

}  // namespace
