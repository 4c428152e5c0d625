/*
 * Checks delayed calls, loops and chained steps of Async by the order of their notes in log.
 * Delays and loops move on only with engine.frame(), while WaterFall and Counter here run through
 * within the call.
 */
#include "session/timers/async.h"

#include <gmock/gmock.h>

#include "engine/engine.h"

using testing::ElementsAre;

namespace {

class AsyncTest : public testing::Test {
protected:
  Async::Action note(const std::string& text) {
    return [this, text] { log.push_back(text); };
  }
  // The frame from now in which something was first noted.
  int framesUntilNote() {
    // The bound keeps a call that never comes from hanging the test; -1 then matches no expected
    // count.
    for (int frame = 1; frame < 100; ++frame) {
      engine.frame(0.1);
      if (!log.empty()) return frame;
    }
    return -1;
  }

  Engine engine;
  std::vector<std::string> log;
};

TEST_F(AsyncTest, SurvivesWhatCallsDoToEachOther) {
  Call second, third;
  Async::DelayTime(0, [&] {
    log.push_back("first");
    // Both were due in this same frame. The call added next waits for the following frame, so a
    // callback may add to the list while it runs.
    second.cancel();
    Async::DelayTime(0, note("added"));
    throw std::runtime_error("the others go on");
  });
  second = Async::DelayTime(0, note("second"));
  third = Async::StartLoop([&] { return log.push_back("third"), false; });
  engine.frame(0.1);
  EXPECT_THAT(log, ElementsAre("first", "third"));
  // The loop has already ended by returning false, and cancelling it then does no harm.
  third.cancel();
  engine.frame(0.1);
  EXPECT_THAT(log, ElementsAre("first", "third", "added"));
}

TEST_F(AsyncTest, DelaysByFrames) {
  // The call comes frames + 2 frames from now, so -1 is what gives the next frame.
  for (const auto& [frames, expected] : std::map<int, int>{{-1, 1}, {0, 2}, {1, 3}, {5, 7}}) {
    log.clear();
    Async::DelayFrame(frames, note("now"));
    EXPECT_EQ(framesUntilNote(), expected) << frames;
  }
}

TEST_F(AsyncTest, GivesAnOperationAMinimumDuration) {
  const auto early = Async::CallNextOverTime(1.5, note("early"));
  const auto late = Async::CallNextOverTime(1.5, [&](const std::string& text) { log.push_back(text); });
  engine.frame(0.4);
  early();
  // That makes 1.4 of 1.5 seconds, so the note has to wait. At 1.6 it comes, and late() then runs
  // at once, as its time is already over.
  engine.frame(1);
  EXPECT_THAT(log, ElementsAre());
  engine.frame(0.2);
  EXPECT_THAT(log, ElementsAre("early"));
  late(std::string("late"));
  EXPECT_THAT(log, ElementsAre("early", "late"));
}

TEST_F(AsyncTest, RunsStepsUntilOneFails) {
  const auto step = [&](const std::string& name, const std::string& error) {
    return [this, name, error](const Async::Continue& next) {
      log.push_back(name);
      next(error);
    };
  };
  const Async::Continue end = [&](const std::string& error) { log.push_back("end " + error); };
  Async::WaterFall(end, {step("a", ""), step("b", "")});
  // An empty error means success. "broken" skips step e and goes to the end.
  Async::WaterFall(end, {step("c", ""), step("d", "broken"), step("e", "")});
  EXPECT_THAT(log, ElementsAre("a", "b", "end ", "c", "d", "end broken"));
}

TEST_F(AsyncTest, CountsDownUntilItIsStopped) {
  Async::Counter(3, [&](int i, const Async::Action& next) {
    log.push_back(std::to_string(i));
    // Without this call the countdown stops, here at 1.
    if (i > 1) next();
  });
  EXPECT_THAT(log, ElementsAre("3", "2", "1"));
}

}  // namespace
