/*
 * Drives a real reel frame by frame and checks which symbols it shows and how far it moves. A reel
 * is shown, rolled along a strip and then stopped with a result, which comes in from above before
 * the reel lands and bounces. The tests number the symbols so that the position can be read off
 * them.
 */
#include "slot/kit/reels/reel.h"

#include "engine/engine.h"
#include "engine/nodes/stage.h"

#include <gmock/gmock.h>

#include <numeric>

using testing::ElementsAre;

namespace {

class ReelTest : public testing::Test {
protected:
  static constexpr double rowHeight = 100, speed = 20;
  static constexpr Reel::Bounce bounce{.height = 14, .seconds = 0.3};

  Reel& makeReel(const std::vector<int>& shown) {
    Node& node = engine.stage().scene().add("reel");
    node.setSize({100, static_cast<float>(rowHeight * shown.size())});
    Reel& reel = node.add<Reel>();
    // The 499 is the symbol just above the window, at row -1. It continues the numbering of
    // windows that begin with 500.
    reel.show(shown, 499);
    return reel;
  }
  static Reel::Strip counting(int length) {
    Reel::Strip strip(static_cast<std::size_t>(length));
    std::iota(strip.begin(), strip.end(), 0);
    return strip;
  }

  Engine engine;
};

TEST_F(ReelTest, ReadsItsStripBackwardsAndTheResultStandsInForASymbol) {
  Reel& reel = makeReel({500});
  // Position 22 on a strip of 11 wraps to 0, so 0, 10 and 9 come in. The result 77 then takes the
  // place of 8, and 7 follows.
  reel.roll(counting(11), 22, speed);
  std::vector<int> came;
  // Half a row first, so that each later frame of one row ends mid-row, where rounding can't
  // decide which symbol is read.
  engine.frame(0.5 / speed);
  for (int wrap = 0; wrap < 5; ++wrap) {
    if (wrap == 3) reel.stop({77}, bounce);
    engine.frame(1 / speed);
    came.push_back(reel.symbolAt(-1));
  }
  EXPECT_THAT(came, ElementsAre(0, 10, 9, 77, 7));
  EXPECT_EQ(reel.symbolAt(0), 77);
}

// All symbols differ, and each that comes in is numbered one lower. So any of them tells how far the reel has come.
TEST_F(ReelTest, NoSymbolEverJumps) {
  constexpr int stopFrame = 6, frames = 50;
  for (const int rows : {1, 3}) {
    // Moves one slow frame of 0.25 seconds, worth five rows, through the time before, at and after
    // the stop.
    for (int longFrame = 0; longFrame < 30; ++longFrame) {
      SCOPED_TRACE(testing::Message() << rows << " rows, long frame " << longFrame);
      std::vector<int> symbols(static_cast<std::size_t>(rows));
      std::iota(symbols.begin(), symbols.end(), 500);
      Reel& reel = makeReel(symbols);
      int landings = 0;
      reel.landed = [&] { ++landings; };
      // Rows travelled since the start: with symbol 497 in row 0 and an offset of 0.4 the reel has
      // come 3.4 rows.
      const auto way = [&] { return 500 - reel.symbolAt(0) + reel.offset(); };

      reel.roll(counting(500), 498, speed);
      for (int frame = 0; frame < frames; ++frame) {
        if (frame == stopFrame) {
          // The result carries the numbering on. With 490 above a window of three it is 487, 488,
          // 489, so way() also holds across the stop.
          std::iota(symbols.begin(), symbols.end(), reel.symbolAt(-1) - rows);
          reel.stop(symbols, bounce);
        }
        const double before = way(), seconds = frame == longFrame ? 0.25 : 1.0 / 60;
        engine.frame(seconds);
        // Until it lands, the reel keeps its exact speed. After that the bounce goes both ways, so
        // only the size of a step is bounded.
        if (landings == 0) ASSERT_NEAR(way() - before, speed * seconds, 1e-6) << frame;
        else ASSERT_LE(std::abs(way() - before), speed * seconds + 1e-6) << frame;
        if (landings > 0) {
          ASSERT_LE(std::abs(reel.offset()) * rowHeight, bounce.height + 0.1) << frame;
        }
        // Starts with row -1, so a gap between the window and the incoming symbol is caught too.
        for (int row = 0; row < rows; ++row) ASSERT_EQ(reel.symbolAt(row), reel.symbolAt(row - 1) + 1) << frame;
      }
      EXPECT_TRUE(reel.isAtRest());
      EXPECT_EQ(landings, 1);
      EXPECT_EQ(reel.symbolAt(0), symbols.front());
      EXPECT_EQ(reel.offset(), 0);
    }
  }
}

}  // namespace
