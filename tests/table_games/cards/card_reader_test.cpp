// What both games make of the wire, without a client.
#include <gmock/gmock.h>

#include "engine/base/places.h"
#include "practice/core/replies.h"
#include "table_games/baccarat/baccarat.h"
#include "table_games/dragon_tiger/dragon_tiger.h"

namespace {

using testing::ElementsAre;
using Phase = CardRecord::Phase;

// Feeds stored replies and pushes to the readers of the two games and compares the records, bets
// and limits that come out. The parameterized tests run once for each game: its name picks the
// samples, and what differs between the games stands in Game, so that one list of expectations
// serves both. Changed and hand-written JSON covers what the samples don't, and the limits of a
// table are read without any reader.
const BaccaratReader baccarat;
const DragonTigerReader dragonTiger;
const std::string gid = "10001";

struct Game {
  std::string name, entryRoute;
  const CardReader* reader;
  Cards wonWith;  // the player's cards in the sample "won"
  // What a stake of 100 on the player brings back on a tie: all of it in baccarat, half in dragon
  // tiger.
  double backOnTie;
};
void PrintTo(const Game& game, std::ostream* out) { *out << game.name; }

struct CardReaderTest : testing::TestWithParam<Game> {
  const CardReader& reader = *GetParam().reader;
  const practice::Replies replies{sourceFolder() / "practice/cards"};

  JSON push(const std::string& sample) const {
    return replies.document("push/ROUNDINFO", GetParam().name + "_" + sample);
  }
  JSON reply(const std::string& route, const std::string& sample) const {
    // A reply wraps its content in "data", while a push is read as it stands.
    return replies.document("tables/" + GetParam().name + ".tableHandler." + route, sample)["data"].json();
  }
  JSON entry(const std::string& sample) const { return reply(GetParam().entryRoute, sample); }
};

TEST_P(CardReaderTest, EverySampleGivesItsRecord) {
  struct Case {
    const char* sample;
    std::optional<CardRecord> record;
    Phase phase;
    int results;
    double gold;
    // Empty when the record has no deal to show.
    std::optional<int> winner;
    double totalWin = 0;
  };
  const double back = GetParam().backOnTie;
  for (const Case& one : {
           Case{"betting", reader.readEntry(entry("betting"), gid), Phase::Betting, 2, 50000},
           Case{"result", reader.readEntry(entry("result"), gid), Phase::Result, 3, 50100},
           Case{"won", reader.readRound(push("won"), gid), Phase::Result, 3, 50100, CardAreas::Player, 200},
           Case{"tied", reader.readRound(push("tied"), gid), Phase::Result, 3, 49900 + back, CardAreas::Tie, back},
           Case{"broken", reader.readRound(push("broken"), gid), Phase::Result, 3, 50100, std::nullopt, 200},
           Case{"shuffle", reader.readRound(push("shuffle"), gid), Phase::Shuffle, 0, 50000},
           Case{"missed", reader.readSync(reply("syncRoundInfo", "missed"), gid), Phase::Betting, 4, 50100},
       }) {
    SCOPED_TRACE(one.sample);
    ASSERT_TRUE(one.record);
    const CardRecord& record = *one.record;
    EXPECT_EQ(record.phase, one.phase);
    EXPECT_EQ(record.results(), one.results);
    // A fresh record starts with a greater count than the samples carry, so this holds only if the
    // count was really read.
    EXPECT_LT(record.roundMaxCount, CardRecord().roundMaxCount);
    EXPECT_EQ(record.money["gold"].d(), one.gold);
    EXPECT_EQ(record.deal ? std::optional(record.deal->result.winner) : std::nullopt, one.winner);
    EXPECT_EQ(record.totalWin, one.totalWin);
    EXPECT_EQ(record.wins[CardAreas::Player], one.totalWin);
  }
}

TEST_P(CardReaderTest, ALastInfoIsTheRunningBetOrASettledRound) {
  // Copied out, because the record it belongs to is gone at the end of the statement.
  const CardLastInfo running = *reader.readEntry(entry("running"), gid)->lastInfo;
  EXPECT_EQ(stakeOn(running.bet, CardAreas::Player), 100);
  // An empty totalWin tells a bet that is still running from a settled round, which has 200 here.
  EXPECT_FALSE(running.totalWin);
  EXPECT_THAT(reader.readBets(entry("running")["status"].json(), gid)[CardAreas::Player].bettors, ElementsAre(0, 50));

  const CardLastInfo settled = *reader.readSync(reply("syncRoundInfo", "missed"), gid)->lastInfo;
  EXPECT_EQ(settled.roundNO, 3);
  EXPECT_EQ(settled.totalWin, 200);
  ASSERT_TRUE(settled.deal);
  EXPECT_EQ(settled.deal->player, GetParam().wonWith);
  EXPECT_EQ(reader.points(settled.deal->player), 9);
  EXPECT_EQ(reader.points(settled.deal->banker), 6);
}

TEST_P(CardReaderTest, WhatIsOfNoUseIsLeftOut) {
  // An unusable state, one that isn't a number, a missing expire, and a list instead of an object:
  // each gives no record at all.
  for (const char* text : {R"({"state": 3, "expire": 9})", R"({"state": "x", "expire": 9})", R"({"state": 0})", "[]"}) {
    EXPECT_FALSE(reader.readRound(JSON::Parse(text), gid)) << text;
  }
  const JSON round = push("won");
  // The games keep their cards under different keys. What is assigned through this reference
  // changes the document in round, const or not, and the reader sees it below.
  const JSON& cards = round["opt"][round["opt"].has("poker") ? "poker" : "plateInfo"].json();
  cards["winner"] = 3;
  round["opt"]["history"][0]["winner"] = 7;
  const CardRecord record = *reader.readRound(round, gid);
  // An unknown winner costs the round its deal, but a past result stays in the history as unknown,
  // so that the later ones keep their places.
  EXPECT_FALSE(record.deal);
  EXPECT_EQ(record.history[0].winner, CardResult::unknown);
}

TEST_P(CardReaderTest, ASwapAndAReleaseAreCutToTheTablesLimits) {
  const int areas = reader.game.areas;
  const JSON last = JSON::Parse(R"({"banker": 700, "tie": 20, "bankerPairs": 30})");
  const auto placed = [&](const Bet& bet) {
    BetSlip slip(cardBetRules(areas));
    // Each area takes 10 to 500. Swapped, the banker's 700 goes to the player and is cut to 500,
    // while the tie's 20 fits and stays.
    slip.setLimits({.areas = std::vector(std::size_t(areas), BetLimits::Range{10, 500})});
    slip.place(bet, 1000);
    return writeCardBet(slip.placed(), areas).ToString();
  };
  const bool hasPairs = areas == CardAreas::Count;
  EXPECT_EQ(placed(swappedBet(readCardBet(last, areas))),
            hasPairs ? R"({"banker":0,"player":500,"bankerPairs":0,"playerPairs":30,"tie":20})"
                     : R"({"banker":0,"player":500,"tie":20})");
  // A release leaves nothing but the banker's stake, again cut to 500.
  EXPECT_EQ(placed(releasedBet(readCardBet(last, areas))),
            hasPairs ? R"({"banker":500,"player":0,"bankerPairs":0,"playerPairs":0,"tie":0})"
                     : R"({"banker":500,"player":0,"tie":0})");
}

// The cards differ, but both winning hands are worth 9 points, as the test of the last info
// expects.
INSTANTIATE_TEST_SUITE_P(Games, CardReaderTest,
                         testing::Values(Game{"baccarat", "entry", &baccarat, {1, 15, 3}, 100},
                                         Game{"dragonTiger", "entryTable", &dragonTiger, {8}, 50}),
                         testing::PrintToStringParamName());

// Level 10 lies in two bands, 1 to 10 and 10 upwards, where an upperLV of -1 sets no end. Its
// range of 20 to 200 comes from the later band and its chip 1 from the earlier one. At level 1 the
// tie's 5 is added to the banker's 100, which makes 105; at level 10 the player's 9 adds nothing
// to the banker's 200.
TEST(CardTableInfoTest, TheLastBandGivesTheRangesAndTheFirstTheChips) {
  const JSON record = JSON::Parse(R"({"rule": {"bet": [
      {"lowerLV": 1, "upperLV": 10, "vipLowerBet": {"banker": [10]}, "vipUpperBet": {"banker": [100], "tie": [5]}},
      {"lowerLV": 10, "upperLV": -1, "vipLowerBet": {"banker": [20]}, "vipUpperBet": {"banker": [200], "player": [9]}},
      {"lowerLV": 0, "upperLV": 0, "vipLowerBet": {"banker": [30]}, "vipUpperBet": {"banker": [300, 400]}}]},
    "bet": [{"lowerLV": 1, "upperLV": 10, "vipBet": [[1]]}, {"lowerLV": 10, "upperLV": -1, "vipBet": [[2]]}]})");
  struct Case {
    int level;
    Amount minTotal, maxTotal, chip;
  };
  for (const Case one : {Case{1, 10, 105, 1}, Case{10, 20, 200, 1}, Case{99, 20, 200, 2}}) {
    CardTableInfo table(3);
    table.read(record, one.level);
    ASSERT_TRUE(table.limitsFor(0)) << one.level;
    EXPECT_EQ(table.limitsFor(0)->minTotal, one.minTotal) << one.level;
    EXPECT_EQ(table.limitsFor(0)->maxTotal, one.maxTotal) << one.level;
    EXPECT_THAT(table.limitsFor(0)->chips, ElementsAre(one.chip)) << one.level;
  }
  CardTableInfo table(3);
  table.read(record, 0);
  EXPECT_FALSE(table.limitsFor(0));
  // These two span all bands whatever the level: 10 comes from the first, 400 from the third.
  EXPECT_EQ(std::pair(table.minBet, table.maxBet), (std::pair<Amount, Amount>(10, 400)));
}

}  // namespace
