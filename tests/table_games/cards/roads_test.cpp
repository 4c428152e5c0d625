/*
 * Checks how a shoe's results are turned into roads: the columns of the big road, the three roads
 * derived from it, the cells in which the marks are drawn and the forecast of the next mark.
 * Histories come from short strings of letters, from sample documents of the practice service or
 * from a seeded generator. They go through bigRoad(), then derivedRoad() or cellsOf(), and small
 * helpers turn the outcome into text that can be compared at a glance.
 */
#include "table_games/cards/roads.h"

#include <gmock/gmock.h>

#include <random>

#include "engine/base/places.h"
#include "practice/core/replies.h"
#include "table_games/cards/card_reader.h"

namespace {

using namespace Roads;

// "B", "P" and "T", one a round.
CardHistory historyOf(std::string_view letters) {
  CardHistory history;
  // The place in "TBP" is the winner's number: T gives 0, B 1 and P 2.
  for (const char letter : letters) history.push_back({.winner = int(std::string_view("TBP").find(letter))});
  return history;
}

CardHistory sample(const char* name) {
  const practice::Replies replies{sourceFolder() / "practice/cards"};
  return CardReader::readHistory(replies.document("push/ROUNDINFO", name)["opt"]["history"].json());
}

// Each column as colour × length.
std::string told(const Road& road) {
  std::string text;
  for (const Column& column : road) {
    text += std::to_string(column[0].winner) + "x" + std::to_string(column.size()) + " ";
  }
  return text;
}

// The cell of each streak's last mark.
std::string tails(const Road& road) {
  const std::vector<Cell> cells = cellsOf(road);
  std::string text;
  // `marks` runs on across the columns because the cells lie in one flat list. Columns of 2 and 3
  // marks end at cells 1 and 4.
  for (std::size_t marks = 0; const Column& column : road) {
    const Cell& last = cells.at((marks += column.size()) - 1);
    text += std::to_string(last.column) + "," + std::to_string(last.row) + " ";
  }
  return text;
}

TEST(Roads, AShoeGivesItsColumnsAndAskRoads) {
  CardHistory history = historyOf("BBPPPTBPPBBBB");
  // One pair sits on a player's win and one on the tie. The win must keep its flag in the road,
  // while the tie gets no mark and does not split a column.
  history[3].bankerPair = history[5].playerPair = true;
  const Road big = bigRoad(history);
  EXPECT_EQ(told(big), "1x2 2x3 1x1 2x2 1x4 ");
  EXPECT_EQ(big[1], (Column{history[2], history[3], history[4]}));
  EXPECT_EQ(told(derivedRoad(big, Eye)), "1x1 2x5 1x1 2x1 1x1 ");
  EXPECT_EQ(told(derivedRoad(big, Small)), "2x1 1x1 2x2 1x2 ");
  EXPECT_EQ(told(derivedRoad(big, Cockroach)), "1x4 2x1 ");
  for (const int offset : {Eye, Small, Cockroach}) {
    EXPECT_EQ(askRoad(big, offset, CardAreas::Banker), 1);
    EXPECT_EQ(askRoad(big, offset, CardAreas::Player), 2);
  }
}

TEST(Roads, TailsTurnRightAndPushLaterStreaksOnFromTheTopRow) {
  // Eight bankers fill six rows and turn right to 2,5. The seven players then start in column 1,
  // find row 5 taken, and turn one row higher to 3,4.
  EXPECT_EQ(tails(bigRoad(historyOf("BBBBBBBBPPPPPPPBBBBBPPPPPBBBPPPB"))), "2,5 3,4 3,3 4,3 5,1 6,1 7,0 ");
  EXPECT_EQ(tails(bigRoad(sample("roads_streak"))), "6,5 4,4 5,3 3,1 ");
}

TEST(Roads, ALongShoeEndsAtTheLastColumn) {
  const Road big = bigRoad(sample("roads_alternating"));
  EXPECT_EQ(big.size(), 108u);
  EXPECT_EQ(told(derivedRoad(big, Eye)), "1x106 ");
  // Six of the 106 marks go down and the other 100 to the right, which ends in column 100.
  EXPECT_EQ(tails(derivedRoad(big, Eye)), "100,5 ");
}

TEST(Roads, AnAskRoadIsTheMarkThatTheNextResultGets) {
  // A fixed seed gives the same shoes on every run.
  std::mt19937 random(7);
  for (int shoe = 0; shoe < 10; ++shoe) {
    CardHistory history;
    for (int round = 0; round < 60; ++round) {
      const Road before = bigRoad(history);
      history.push_back({.winner = int(1 + random() % 2)});
      for (const int offset : {Eye, Small, Cockroach}) {
        const Road after = derivedRoad(bigRoad(history), offset);
        // The forecast is made from the road before the result, then compared with the last mark
        // after it. A derived road that has not begun must be forecast as noMark.
        ASSERT_EQ(askRoad(before, offset, history.back().winner), after.empty() ? noMark : after.back().back().winner);
      }
    }
  }
}

}  // namespace
