// The reader of a result, the dials, and the odds of the practice game.
#include "practice/party_animal/wheel_round.h"
#include "table_games/party_animal/session/pa_game_data.h"
#include "table_games/party_animal/table/spin_dial.h"

#include <gmock/gmock.h>

namespace {

TEST(PartyResult, IsReadIntoAShowAndItsPrizes) {
  struct Case {
    const char* flags;
    int winType, extra, show;
    std::vector<std::pair<int, int>> prizes;  // item and ticket
  };
  // A flag counts from one and its column from the right: 9 in column 2 gives item 3 - 2 = 1 and
  // ticket 9 - 1 = 8. An extra of 1 leaves win type 1 a plain show, while 3 makes it show 9. In
  // the last row the negative flag and the malformed lines are passed over, and 99 comes to ticket
  // 98, which wraps at 24 to 2.
  const Case cases[] = {
      {"[[0,0,0,0],[0,0,9,0],[0,0,0,0],[0,1,0]]", 0, 1, 0, {{1, 8}}},
      {"[[0,0,0,0],[0,0,9,0],[0,0,0,0],[0,1,0]]", 1, 3, 9, {{1, 8}}},
      {"[[0,0,0,0],[0,0,9,0],[0,0,0,0],[0,1,0]]", 2, 2, 10, {{1, 8}}},
      {"[[0,0,0,0],[0,0,9,0],[0,0,0,0],[0,1,0]]", 1, 1, 0, {{1, 8}}},
      {"[[0,0,0,1],[0,0,0,2],[0,0,0,24],[0,1,0]]", 3, 1, 1, {{0, 0}, {0, 1}, {0, 23}}},
      {"[[1,0,0,0],[2,0,0,0],[3,0,0,0],[0,1,0]]", 3, 1, 4, {{3, 0}, {3, 1}, {3, 2}}},
      {"[[0,0,0,0],[0,0,0,0],[1,2,3,4],[0,1,0]]", 4, 1, 5, {{3, 0}, {2, 1}, {1, 2}, {0, 3}}},
      {"[[1,2,3,4],[5,0,0,0],[0,0,0,0],[0,1,0]]", 4, 1, 7, {{3, 0}, {2, 1}, {1, 2}, {0, 3}}},
      {"[[0,0,0,2],[0,0,0,3],[0,0,0,4],[0,1,0]]", 5, 1, 8, {{0, 1}, {0, 2}, {0, 3}}},
      {"[[0,-4,0,99],[],7,[0,1]]", 0, 1, 0, {{0, 2}}},
  };
  Random random;
  for (const Case& one : cases) {
    SCOPED_TRACE(one.flags);
    paGameData data;
    const JSON flags = JSON::Parse(std::string(one.flags));
    data.ParseGameData({{"winFlag", flags}, {"winType", one.winType}, {"extra", one.extra}},
                       random);
    EXPECT_EQ(data.mShowtype, one.show);
    EXPECT_EQ(data.targetRollType, 1);
    std::vector<std::pair<int, int>> prizes;
    for (const auto& prize : data.prizes) {
      prizes.emplace_back(prize.item, prize.StopColorPos);
      // Only the remainder by 4 is fixed, so the position itself may differ between runs.
      EXPECT_EQ(prize.itemOffsetPos % 4, prize.item);
    }
    EXPECT_EQ(prizes, one.prizes);
  }
}

TEST(SpinDial, RestsOnItsTargetWithoutAJumpWhateverTheFrames) {
  for (const int direction : {1, -1}) {
    for (const double frame : {1.0 / 30, 1.0 / 60, 0.9}) {
      for (int target = 0; target < 360; target += 15) {
        SpinDial dial({.direction = direction});
        dial.spin(target, true);
        dial.advance(1.234);
        dial.release();
        double time = 0;
        // The limit of 10 seconds ends the loop for a dial that never rests, and the check of the
        // time then fails.
        for (; dial.state() != SpinDial::State::still && time < 10; time += frame) {
          const double before = dial.angle();
          dial.advance(frame);
          // Adding 720 keeps the step positive across zero: from 350 to 5 degrees is -345, and 375
          // leaves 15.
          const double turned = std::fmod((dial.angle() - before) * direction + 720, 360);
          // This allows 420 degrees a second, so 7 in a frame of 1/60.
          ASSERT_LE(turned, 14 * 30 * frame + 1e-6);
        }
        ASSERT_EQ(dial.angle(), target);
        ASSERT_LT(time, 2.5 + frame);
      }
    }
  }
}

TEST(PartyOdds, ReturnMostOfWhatIsBetOnTheAnimals) {
  Random random;
  // A fixed seed makes the sum repeatable, so the bounds below cannot fail by chance.
  random.seed(7);
  practice::WheelRound round;
  constexpr int rounds = 60'000, animals = 12;
  double paid = 0;
  for (int turn = 0; turn < rounds; ++turn) {
    round.deal(random);
    round.draw(random, "");
    for (int area = 0; area < animals; ++area) paid += round.pays(area);
  }
  // One unit on each of 12 areas in 60'000 rounds stakes 720'000, of which between 633'600 and
  // 705'600 must come back.
  EXPECT_THAT(paid / rounds / animals, testing::AllOf(testing::Gt(0.88), testing::Lt(0.98)));
}

}  // namespace
