// What HUGA brings beside the plain rounds: wins told symbol by symbol, and wilds that change.
#include "slot_games/huga/prize_groups.h"

#include "slot/kit/round/plate.h"
#include "tests/support/ring_machine_test.h"

using testing::ElementsAre;

namespace {

constexpr int wild = 20;

// A wholePlate of 0 or more adds a win of 100 for the whole plate, put in ap_list and copied to
// prize_list; -1 adds none.
SlotData plateOf(std::vector<SlotData::Prize> prizes, int wholePlate = -1) {
  SlotData plate(1, 3);
  plate.prize_list = std::move(prizes);
  if (wholePlate < 0) return plate;
  plate.ap_list.push_back({.type = allPlatePrize, .item = wholePlate, .pos = {5, 5, 5}, .base_win = 100});
  plate.prize_list.push_back(plate.ap_list.front());
  return plate;
}

// The wins are powers of two, so a sum tells which prizes went into it: 5 can be made from 1 and 4
// alone. A -1 in pos is a cell without a part in the line.
const SlotData::Prize five{.line = 3, .item = 5, .pos = {5, wild, -1}, .base_win = 1},
    two{.line = 4, .item = 2, .pos = {-1, wild, 2}, .base_win = 2},
    fiveAgain{.line = 7, .item = 5, .pos = {5, -1, 5}, .base_win = 4},
    wilds{.line = 1, .item = wild, .pos = {-1, wild, -1}, .base_win = 8};

TEST(HUGAGroups, GatherLinesByTheirSymbolAndShowWildsAsIt) {
  const std::vector<Mydict> groups = groupPrizes(plateOf({five, two, fiveAgain, wilds}), wild);
  ASSERT_EQ(groups.size(), 3);
  EXPECT_THAT(groups[0].line, ElementsAre(3, 7));
  // The two lines cover {5, wild, -1} and {5, -1, 5}. Together they fill the three cells, with the
  // wild shown as 5 and its place kept in wildpos.
  EXPECT_THAT(groups[0].prizes, ElementsAre(5, 5, 5));
  EXPECT_THAT(groups[0].wildpos, ElementsAre(-1, wild, -1));
  EXPECT_THAT(groups[1].prizes, ElementsAre(-1, 2, 2));
  EXPECT_FALSE(groups[2].haveWild());
}

TEST(HUGAGroups, NeverLoseTheWinOfAWholePlate) {
  using Wins = std::vector<std::pair<int, double>>;
  // With item 6 and a single group of fives, the whole plate's win joins that group: 1 + 4 + 100 =
  // 105. In the other cases it becomes a group of its own with winItem -1, so the wins still add
  // up to the full sum.
  const std::pair<SlotData, Wins> cases[] = {{plateOf({five, fiveAgain}, 6), {{5, 105}}},
                                             {plateOf({five}, 7), {{5, 1}, {-1, 100}}},
                                             {plateOf({five, two}, 6), {{5, 1}, {2, 2}, {-1, 100}}},
                                             {plateOf({}, 6), {{-1, 100}}}};
  for (const auto& [plate, expected] : cases) {
    Wins wins;
    for (const Mydict& group : groupPrizes(plate, wild)) wins.emplace_back(group.winItem, group.line_win);
    EXPECT_EQ(wins, expected);
  }
}

class HUGATest : public RingMachineTest {
protected:
  HUGATest() { sitDown("1502"); }

  int face() const { return scene().plate().symbols()[7]; }  // of the wild in the sample "groups"
  void awaitChange() {
    // The end of the roll is awaited first, since another symbol in this cell before then would
    // pass for a changed wild.
    awaitBar(BarState::AFTER_ROLL);
    await([&] { return face() != wild; });
  }
};

TEST_F(HUGATest, ClientAndServiceAgreeAndWhatCannotBeShownIsRefused) {
  expectAgreementWithTheService();
  expectBrokenRepliesRefused("bonus");
}

TEST_F(HUGATest, AWildTakesTheFaceOfEachGroupAndTurnsBack) {
  spin("groups");
  awaitBar(BarState::AFTER_ROLL);
  std::vector<int> faces{face()};
  await([&] {
    if (face() != faces.back()) faces.push_back(face());
    return bar().state() == BarState::GAME_END;
  });
  EXPECT_THAT(faces, ElementsAre(wild, 4, 1, wild));
}

TEST_F(HUGATest, AStopShowsAllGroupsAtOnce) {
  spin("groups");
  awaitChange();
  bar().ClickStop();
  pass(0.2);
  EXPECT_EQ(face(), wild);
  EXPECT_EQ(label("plateWinLabel"), winText(scene().spin().slotdata.totalWin));
  pass(0.8);
  EXPECT_EQ(bar().state(), BarState::GAME_END);
}

TEST_F(HUGATest, AReplayLeftInAGroupLeavesNothing) {
  replay("groups");
  awaitChange();
  await([&] { return shown("stone") != nullptr; });
  leaveReplayAndSitDown();
  // Leaves time for steps that the replay still had pending, so that one which outlived it would
  // show up in the checks below.
  pass(3);
  EXPECT_EQ(face(), wild);
  EXPECT_FALSE(shown("stone"));
  EXPECT_FALSE(shown("dimmer"));

  spin("bonus");
  awaitRing();
  EXPECT_THAT(watchRounds(0.25, true), ElementsAre("2:2666", "3:1115", "88:6666"));
  takeWin();
  expectLedgerShown();
}

}  // namespace
