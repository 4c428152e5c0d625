/*
 * Runs the real loop and holds up its first frame, to check that the next one shows the current
 * calendar time.
 */
#include "engine/loop.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/time/clock.h"
#include "tests/support/owner.h"

namespace {

double secondsSince1970() {
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

// A long frame looks like a device's sleep to the loop.
TEST(LoopTest, TheFirstFrameAfterASleepHasTodaysDate) {
  Engine engine;
  Owner owner;
  engine.screen().resize(64, 36);
  engine.messages.add(owner, [&] {
    // 2.5 s is well over the tolerance of 1 s, so a date that lags behind by the pause would be
    // noticed.
    if (engine.clock().frame() == 1) return std::this_thread::sleep_for(std::chrono::milliseconds(2500));
    EXPECT_NEAR(engine.clock().calendarTime(), secondsSince1970(), 1);
    engine.quit();
  });
  runLoop();
}

}  // namespace
