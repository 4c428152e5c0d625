/*
 * Feeds small JSON replies to the functions that read plates, prizes, jackpots and free spins,
 * with no engine or scene around them. A plate is filled first, then the line prizes and the
 * scatter prize are added to it, and both readers add to the same win. Jackpots and free spins are
 * read by themselves.
 */
#include "slot/kit/reply/plate_reply.h"
#include "slot/kit/reply/prize_reply.h"

#include "tests/slot/kit/small_game.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

// An entry below 0 in pos marks a cell outside the prize. The result is in ascending order,
// whatever way the prize runs.
std::vector<int> cellsOf(const SlotData::Prize& prize) {
  std::vector<int> cells;
  for (int cell = 0; cell < std::ssize(prize.pos); ++cell) {
    if (prize.pos[cell] >= 0) cells.push_back(cell);
  }
  return cells;
}

// Two reels of two rows.
bool reads(const std::string& reels, const std::string& strips, SlotData& into) {
  GameSettings game = smallGame();
  game.reels = game.rows = 2;
  const JSON plate = JSON::Parse("{\"reels\": " + reels + ", \"strips\": " + strips + "}");
  return readPlate(plate, game, {{0, 1}, {2, 3}, {}}, into);
}

TEST(SpinReply, APlateComesReelByReelAndIsCheckedWhole) {
  const std::string reels = "[[0, 1], [2, 20]]", strips = "[[[0,5,0], [0,6,0]], [[1,7,0], [1,8,0]]]";
  SlotData plate;
  ASSERT_TRUE(reads(reels, strips, plate));
  // The reply goes reel by reel, the plate row by row: [0, 1] and [2, 20] become 0, 2, 1, 20. Of
  // each strip entry the first number lands in ribbon_idx and the second in ribbon_start.
  EXPECT_THAT(plate.reels, ElementsAre(0, 2, 1, 20));
  EXPECT_THAT(plate.ribbon_idx, ElementsAre(0, 1, 0, 1));
  EXPECT_THAT(plate.ribbon_start, ElementsAre(5, 7, 6, 8));

  for (const char* wrong : {"null", "[[0, 1]]", "[[0, 1], [2]]", "[[0, 1], [2, 3, 3]]"}) {
    EXPECT_FALSE(reads(wrong, strips, plate)) << wrong;
  }
  EXPECT_TRUE(reads("[[0, 1], [2, 9]]", strips, plate));  // the symbol 9 has no picture
  // Three strips were handed in, the last of them empty: 3 and -1 lie outside, 2 names the empty
  // one, and "" leaves the second reel one entry short.
  for (const std::string last : {"", ", [3,0,0]", ", [-1,0,0]", ", [2,0,0]"}) {
    EXPECT_FALSE(reads(reels, "[[[0,0,0], [0,0,0]], [[1,0,0]" + last + "]]", plate)) << last;
  }
}

TEST(SpinReply, PrizesMarkTheirCellsAndUnknownOnesKeepTheirMoney) {
  SlotData plate = plateWithScatters({0, 7, 9, 17});
  const Stake stake{.lineBet = 2, .lines = 50};
  const JSON main = JSON::Parse(R"({"win": [100, 1], "prizes": [
      [0, 0, 3, 4, 30], [1, 1, 3, 3, 10], [0, 2, 3, 3, 20], [0, -1, 3, 3, 20], [0, 0, 3, 6, 10], [1, 0, 3, 0, 10]]})");
  // Only the first two prizes can be placed; the others have a direction of 2 or -1, or a count of
  // 6 or 0. The second runs from the right, so three cells of its line are 19, 13 and 2. The money
  // comes from "win": 100 * 2 + 1 * (2 * 50) = 300, and the scatters add 3 * 100.
  readLinePrizes(main, {{10, 11, 12, 13, 14}, {15, 11, 2, 13, 19}}, stake, plate);
  readScatterPrize(JSON::Parse(R"({"win": [0, 3]})"), scatter, stake, plate);

  ASSERT_EQ(plate.prize_list.size(), 3u);
  EXPECT_THAT(cellsOf(plate.prize_list[0]), ElementsAre(10, 11, 12, 13));
  EXPECT_THAT(cellsOf(plate.prize_list[1]), ElementsAre(2, 13, 19));
  EXPECT_EQ(plate.prize_list[1].base_win, 20);
  const SlotData::Prize& last = plate.prize_list.back();
  EXPECT_THAT(cellsOf(last), ElementsAre(7, 17));  // those of the middle reel
  EXPECT_EQ(last.count, 2);
  EXPECT_EQ(last.base_win, 300);
  EXPECT_EQ(plate.mainWin, 600);
  EXPECT_EQ(last.final_win, 600);
}

TEST(SpinReply, TheBonusOfAJackpotIsWhatLiesBeyondItsPot) {
  struct Case {
    int type;
    bool replay;
    std::int64_t bonus, pot;
  };
  // The pot is the one that the type names: 3,000,000,500 less jp1 leaves 20, less jp0 leaves
  // 3,000,000,400. Type 3 has no pot and gets no bonus, and a replay counts the whole win as
  // bonus. The amounts exceed a signed 32-bit integer.
  for (const Case& one : {Case{1, false, 20, 3'000'000'480}, Case{0, false, 3'000'000'400, 3'000'000'480},
                          Case{3, false, 0, 3'000'000'480}, Case{1, true, 3'000'000'500, 0}}) {
    const JSON sent{{"type", one.type}, {"win", 3'000'000'500}, {"jp0", 100}, {"jp1", 3'000'000'480}, {"jp2", 7}};
    const SlotData::JpPrize prize = readJackpot(sent, one.replay);
    EXPECT_EQ(prize.bonus, one.bonus) << one.type;
    EXPECT_EQ(prize.JPOne, one.pot) << one.type;
  }
}

TEST(SpinReply, AddedFreeGamesCountAtOnceOrAfterTheirSetAndEndWithTheResults) {
  const JSON reply =
      JSON::Parse(R"({"free": {"times": 2, "results": [{"free": 1}, {"free": 1}, {}, {"free": 9}, {}]}})");
  const auto counts = [&](GameSettings::MoreFree moreFree) {
    std::string text;
    for (const SpinData& spin : countFreeSpins(reply["free"], {.moreFree = moreFree})) {
      text += std::to_string(spin.total_times) + "+" + std::to_string(spin.pendingTimes) + " ";
    }
    return text;
  };
  EXPECT_EQ(counts(GameSettings::MoreFree::AtOnce), "3+0 4+0 4+0 5+0 5+0 ");
  // The first two spins add one each, which waits until the set of 2 is over: 2+1, 2+2, then 4+0.
  // The 9 is cut down to 1, because there are only five results.
  EXPECT_EQ(counts(GameSettings::MoreFree::AfterSet), "2+1 2+2 4+0 4+1 5+0 ");
}

}  // namespace
