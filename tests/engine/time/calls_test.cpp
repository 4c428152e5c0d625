/*
 * Schedules functions on the engine's calls and steps time by frames to see when, in which order
 * and how often they run. Each function leaves a note in the log. A call ends by its handle, with
 * its owner, by returning true when it repeats, or by throwing.
 */
#include "engine/time/calls.h"

#include "engine/base/log.h"
#include "engine/engine.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// Makes dismiss() public, so that a test can end the owner's life while the object still exists.
struct Owner : Tracked {
  using Tracked::dismiss;
};

struct CallsTest : testing::Test {
  Engine engine;
  std::vector<std::string> log;
  std::function<void()> note(std::string text) {
    return [this, text] { log.push_back(text); };
  }
};

TEST_F(CallsTest, RunWhenStrictlyMoreThanTheirTimeHasPassed) {
  engine.calls().after(nullptr, 0.5, note("half"));
  engine.calls().after(nullptr, 0, note("zero"));
  EXPECT_THAT(log, ElementsAre());
  engine.frame(0.25);
  EXPECT_THAT(log, ElementsAre("zero"));
  // Exactly 0.5 s have passed now, which is not yet more than 0.5.
  engine.frame(0.25);
  EXPECT_THAT(log, ElementsAre("zero"));
  engine.frame(0.25);
  EXPECT_THAT(log, ElementsAre("zero", "half"));
}

TEST_F(CallsTest, DueTogetherRunInTheOrderTheyWereMadeAndNewOnesWaitForTheNextFrame) {
  // "first" has the longer delay but was made earlier; among calls due in the same frame that
  // decides.
  engine.calls().after(nullptr, 0.2, note("first"));
  engine.calls().after(nullptr, 0.1, [&] {
    log.push_back("second");
    engine.calls().after(nullptr, 0, note("inner"));
  });
  engine.frame(1);
  EXPECT_THAT(log, ElementsAre("first", "second"));
  engine.frame(0.1);
  EXPECT_THAT(log, ElementsAre("first", "second", "inner"));
}

TEST_F(CallsTest, RepeatUntilTheFunctionSaysSo) {
  int left = 3;
  // The comma expression logs and then returns whether this was the third tick. After the first
  // frame the ticks come in frames 4 and 7, because two frames are exactly 0.5 s and a third is
  // needed to exceed it.
  engine.calls().every(nullptr, 0.5, [&] { return log.push_back("tick"), --left == 0; });
  std::vector<std::size_t> counts;
  for (int i = 0; i < 8; ++i) {
    engine.frame(0.25);
    counts.push_back(log.size());
  }
  EXPECT_THAT(counts, ElementsAre(1, 1, 1, 2, 2, 2, 3, 3));
}

TEST_F(CallsTest, EndByHandleWithTheirOwnerOrByAnException) {
  std::string message;
  LogListener listener([&](LogLevel, const std::string& text) { message = text; });
  Owner owner;
  engine.calls().after(&owner, 0, note("owner is gone"));
  owner.dismiss();
  Call cancelled = engine.calls().after(nullptr, 0, note("cancelled"));
  cancelled.cancel();
  // Declared before it is assigned, since the function refers to its own handle. It returns false,
  // so it is cancel() that ends it.
  Call self;
  self = engine.calls().every(nullptr, 0, [&] { return log.push_back("self"), self.cancel(), false; });
  engine.calls().every(nullptr, 0, []() -> bool { throw std::runtime_error("broken"); });
  engine.calls().after(nullptr, 0, note("still here"));
  engine.frame(1);
  // A second frame shows that neither the cancelled nor the throwing call repeats.
  engine.frame(1);
  EXPECT_THAT(log, ElementsAre("self", "still here"));
  EXPECT_THAT(message, testing::HasSubstr("broken"));
}

TEST_F(CallsTest, OnGameTimeStandStillWhileSuspended) {
  engine.calls().after(nullptr, 0.5, note("game"), Follow::GameTime);
  engine.setSuspended(true);
  engine.frame(1);
  engine.setSuspended(false);
  // The suspended second is not counted, so this is exactly 0.5 s of game time.
  engine.frame(0.5);
  EXPECT_THAT(log, ElementsAre());
  engine.frame(0.02);
  EXPECT_THAT(log, ElementsAre("game"));
}

}  // namespace
