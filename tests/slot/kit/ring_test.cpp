/*
 * Follows the ring game from the server's reply to the moving light. Replies are read into rounds
 * with a running win, and each round is judged by its reels and the id the light stops on. The
 * ring's cells give a target for that id, and a run of steps is planned from the last cell to the
 * target. The last test looks at wilds that shine on winning lines.
 */
#include "engine/base/places.h"
#include "engine/time/random.h"
#include "practice/files.h"
#include "slot/kit/ring/ring_reply.h"
#include "slot/kit/ring/ring_run.h"
#include "tests/slot/kit/small_game.h"

#include <gtest/gtest.h>

#include <set>

namespace {

// For each id, its cells for draws 0 to 3. An id with fewer than four cells repeats some of them
// to fill the row.
const std::map<int, std::array<int, 4>> cellsByDraw = {
    {0, {4, 4, 4, 4}},    {1, {12, 12, 25, 25}}, {2, {1, 1, 14, 14}},  {3, {7, 7, 20, 20}}, {4, {9, 17, 22, 22}},
    {5, {2, 6, 15, 19}},  {6, {5, 11, 18, 24}},  {7, {3, 10, 16, 23}}, {88, {0, 8, 13, 21}}};
// One letter for each of the 26 cells, in order. The dashes at 0, 8, 13 and 21 are corners, which
// belong to no side.
constexpr std::string_view sides = "-ttttttt-rrrr-bbbbbbb-llll";

RingCells harvestRing() {
  std::vector<std::string> mistakes;
  // Uses the settings in the content folder, so a change to that game's ring must be matched in
  // the two tables above.
  const JSON file = JSON::Parse(*practice::readFileBelow(sourceFolder() / "content/1002", "game.json"));
  return RingCells(GameSettings::read(file, 9, mistakes).ring.cells);
}

TEST(Ring, FromEveryCellTheLightRestsOnItsIdAndLeavesTheSideOfTheLastTarget) {
  const RingCells ring = harvestRing();
  Random random;
  // A fixed seed makes a failure repeatable.
  random.seed(1);
  for (const auto& [id, cells] : cellsByDraw) {
    for (int draw = 0; draw < 4; ++draw) EXPECT_EQ(ring.cellOf(id, draw), cells[draw]);
    for (int last = 0; last < ring.size(); ++last) {
      SCOPED_TRACE(testing::Message() << "id " << id << " after cell " << last);
      std::set<int> allowed, reached;
      for (const int cell : cells) {
        // From cell 2 on the top side, id 3 may only go to 20, because its other cell 7 is on top
        // as well. Id 0 has the single cell 4 and must be exempt, or it would have no target from
        // the top.
        if (id == 0 || sides[cell] == '-' || sides[cell] != sides[last]) allowed.insert(cell);
      }
      // Sixty draws are enough for each allowed cell to turn up in practice, and a forbidden one
      // would show as well.
      for (int turn = 0; turn < 60; ++turn) reached.insert(ring.drawTarget(id, last, random));
      EXPECT_EQ(reached, allowed);
      for (const int target : reached) EXPECT_EQ(planRun(ring.size(), last, target, 5, 1).back().cell, target);
    }
  }
  // No cell carries id 42, so the light stays where it was.
  EXPECT_EQ(ring.drawTarget(42, 17, random), 17);
}

TEST(Ring, TheLightSlowsDownOnlyAfterItsLaps) {
  // From 24 the light passes cell 0 three times and reaches 22. The six slow steps are then 23,
  // 24, 25, 0, 1 and 2, which end exactly on the target.
  const std::vector<LightStep> steps = planRun(26, 24, 2, 6, 2);
  const auto slow = std::ranges::find(steps, LightStep::Phase::SlowDown, &LightStep::phase);
  EXPECT_EQ(std::prev(slow)->cell, 22);
  EXPECT_EQ(std::ranges::count(steps.begin(), slow, 0, &LightStep::cell), 3);
  EXPECT_EQ(steps.end() - slow, 6);
}

TEST(Ring, RoundsAreJudgedInOrderAndEndWithTheLastExit) {
  const JSON reply = JSON::Parse(R"({"bonus": {"times": 2, "prizes": [[[1,1,1,1],1,8,50], [[0,1,2,3],88,0,0],
      [[2,0,2,3],2,4,0], [[0,0,1,3],2,0,0], [[3,3,3,3],88,0,50], [[1,1,1,1],1,8,50]]},
      "short": {"times": 1, "prizes": [[[1,1,1],88,0,0]]}, "unknown": {"times": 1, "prizes": [[[1,1,1,9],88,0,0]]}})");
  using enum RingResult;
  std::vector<std::tuple<RingResult, double, int>> read;
  // The win starts at 5 and the stake is 10, so the first round gives 5 + (8 + 50) * 10 = 585.
  const auto rounds = readRingRounds(reply["bonus"], smallGame(), 10, 5);
  for (const MaryData& round : rounds.value()) read.emplace_back(judge(round), round.total_win, round.times);
  // The times go down with each exit on 88 and reach 0 in the fifth round, so the sixth prize
  // isn't read.
  EXPECT_EQ(read, (decltype(read){{All, 585, 2}, {Exit, 585, 1}, {Some, 625, 1}, {Miss, 625, 1}, {Four, 1125, 0}}));
  // Three reels instead of four make the whole reply unreadable, and no round is returned.
  EXPECT_FALSE(readRingRounds(reply["short"], smallGame(), 10, 5));
  EXPECT_TRUE(readRingRounds(reply["unknown"], smallGame(), 10, 5));  // a symbol without a picture
}

TEST(Ring, FurtherRunsKeepTheirRoundsReelsAndAddToItsWin) {
  const JSON reply = JSON::Parse(R"({"bonus": {"times": 1, "prizes": [[[1,1,1,0],10,0,99,2,[3,10,1,5,2]],
      [[0,1,2,3],2,1,0,0,null], [[0,1,2,3],88,0,0,0,[88,0]], [[0,1,2,3],2,1,0,0,0]]}})");
  GameSettings game = smallGame();
  game.ring.furtherRuns = true;
  std::vector<std::tuple<int, int, double, double, int>> read;
  // The first round brings 2 * 100 on top of 5. Its list holds the pairs 3, 10 and 1, 5, which
  // become runs that add 1000 and 500 and end at 1705. The last 2 has no partner and makes no run.
  const auto rounds = readRingRounds(reply["bonus"], game, 100, 5);
  for (const MaryData& run : rounds.value()) {
    read.emplace_back(run.id, run.dragonCurTime, run.lastTotalWin, run.total_win, run.times);
  }
  // The second number is -1 for the round itself and counts its further runs from 0. These keep
  // the win from before the round, here 5, as their lastTotalWin.
  EXPECT_EQ(read, (decltype(read){{10, -1, 5, 205, 1}, {3, 0, 5, 1205, 1}, {1, 1, 5, 1705, 1},
                                  {2, -1, 1705, 1805, 1}, {88, -1, 1805, 1805, 0}, {88, 0, 1805, 1805, 0}}));
  EXPECT_EQ(rounds->at(2).reels, rounds->front().reels);
}

TEST(Ring, WhereThreesAreShownEqualSymbolsComeBeforeAMatch) {
  using enum RingResult;
  const struct {
    std::vector<int> reels;
    int id;
    RingResult inRound, inFurtherRun, withoutThrees;
  } cases[] = {{{3, 3, 3, 3}, 3, All, All, All},
               {{5, 5, 5, 5}, 88, Four, Exit, Exit},
               {{1, 1, 1, 4}, 4, LeftThree, Some, Some},
               {{1, 1, 1, 4}, 1, LeftThree, LeftThree, Some},
               {{2, 6, 6, 6}, 6, RightThree, RightThree, Some},
               {{2, 6, 6, 6}, 3, RightThree, Miss, Miss},
               {{7, 7, 2, 7}, 7, Some, Some, Some}};
  for (const auto& one : cases) {
    SCOPED_TRACE(testing::PrintToString(one.reels) + " on " + std::to_string(one.id));
    EXPECT_EQ(judge({.id = one.id, .reels = one.reels}, true), one.inRound);
    EXPECT_EQ(judge({.id = one.id, .reels = one.reels, .dragonCurTime = 0}, true), one.inFurtherRun);
    EXPECT_EQ(judge({.id = one.id, .reels = one.reels}), one.withoutThrees);
  }
}

TEST(Ring, OnlyThreeOrMoreWildsInARowShine) {
  const std::pair<std::string, std::string> cases[] = {
      {".www.", ".www."}, {"ww.ww", "....."}, {"w.www", "..www"}, {"wwww.", "wwww."}};
  for (const auto& [line, shining] : cases) {
    SlotData plate(1, 5);
    for (int cell = 0; cell < 5; ++cell) plate.reels[cell] = line[cell] == 'w' ? wild : 1;
    // The prize with line -1 names no line of the table, so it must be passed over and not used as
    // an index.
    plate.prize_list = {{.line = 0}, {.line = -1}};
    std::string marks;
    for (const int mark : wildRunsOf(plate, {{0, 1, 2, 3, 4}}, wild)) marks += mark == wild ? 'w' : '.';
    EXPECT_EQ(marks, shining);
  }
}

}  // namespace
