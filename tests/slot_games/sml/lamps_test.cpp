/*
 * Checks the moving lights of the board without a scene, by stepping them by hand from every start
 * to every goal, with stops at different moments. The last test covers the tables that drive them.
 */
#include "slot_games/sml/board_settings.h"
#include "slot_games/sml/lamps.h"
#include "slot_games/sml/odds_frame.h"

#include <gtest/gtest.h>

namespace {

TEST(LampBoard, FromEveryLampToEveryStopOnlyTheStopStaysLit) {
  const BoardSettings settings;
  // Ticks count from 0, so -1 stands for a chase that nobody stops.
  for (const int stopAtTick : {0, 4, 30, -1}) {
    for (int run = 0; run < Lamps::perRing * Lamps::perRing; ++run) {
      // One number holds both ends: the start lies on the first ring, the stop on the second.
      const int from = run / Lamps::perRing, stop = Lamps::perRing + run % Lamps::perRing;
      Lamps lamps;
      Chaser chaser(lamps, settings, 1, from, stop);
      for (int tick = 0; chaser.tick(); ++tick) {
        // Ends a chase that would run for ever.
        ASSERT_LT(tick, 100);
        if (tick == stopAtTick) chaser.FastStop();
      }
      std::vector<int> lit;
      for (int lamp = 0; lamp < Lamps::count; ++lamp) {
        if (lamps[lamp].alpha > Lamps::min) lit.push_back(lamp);
      }
      ASSERT_EQ(lit, std::vector{stop}) << "from " << from << ", stopped at tick " << stopAtTick;
    }
  }
}

TEST(LampBoard, TheFrameRestsOnItsLevelWheneverItMayStop) {
  // The second value is a very slow frame, which must not carry the frame past its level.
  for (const double frameTime : {1.0 / 60, 0.4}) {
    for (int run = 0; run < 9; ++run) {
      for (int frames = 0; frames < 90; ++frames) {
        FrameSwing swing;
        swing.position = run / 3;
        swing.start(BoardSettings().frameRate);
        for (int frame = 0; frame < frames; ++frame) swing.advance(frameTime);
        swing.stopOn(run % 3);
        for (int frame = 0; frame < 300; ++frame) swing.advance(frameTime);
        ASSERT_FALSE(swing.isMoving());
        ASSERT_EQ(swing.position, run % 3) << "from " << run / 3 << " after " << frames;
      }
    }
  }
}

TEST(LampBoard, TablesWithWhichAStopWouldBeMissedAreRefused) {
  std::vector<std::string> mistakes;
  const JSON own{{"arrivalRate", std::vector(8, 0.1)}, {"frameRate", std::vector(5, 0.1)},
                 {"gambleRunRate", std::vector(10, 0.1)}, {"treasureBowlPath", std::vector{52}}};
  const BoardSettings read = BoardSettings::read(own, mistakes);
  // Four tables are given and one passes. The short ones come back with nine and six entries, so a
  // refused table is replaced.
  EXPECT_EQ(mistakes.size(), 3u);
  EXPECT_EQ(read.arrivalRate.size(), 9u);
  EXPECT_EQ(read.frameRate.size(), 6u);
  EXPECT_EQ(read.gambleRunRate.size(), 10u);
}

}  // namespace
