/*
 * Runs a fishing table without a server: the fixture builds one from a sea description and a
 * generator with a fixed seed, and the tests drive its sea, programme and seats directly. Time is
 * a plain number that each test passes in, so minutes of play need no waiting. The tests measure
 * how many fish are in view, which shots are paid for, what the programme sends and how much of
 * the stakes comes back.
 */
#include "practice/fishing/fishing_table.h"

#include <gtest/gtest.h>

#include "engine/base/places.h"
#include "engine/base/read_file.h"

namespace {

struct PracticeFishing : testing::Test {
  PracticeFishing() { random.seed(1); }

  // Must stay above the table, which is built from it. The seed is set in the constructor's body,
  // when both exist.
  Random random;
  practice::FishingTable table{JSON::Parse(readFile(sourceFolder() / "content/8004/sea.json").value()), {10}, random};
};

TEST_F(PracticeFishing, TheSeaKeepsSomeFortyFishInView) {
  constexpr int looks = 300;
  table.sea.stock(1000);
  std::size_t seen = 0;
  for (int look = 0; look < looks; ++look) {
    table.sea.replenish(1000 + 0.8 * look);
    seen += table.sea.inView(1000 + 0.8 * look).size();
  }
  EXPECT_NEAR(static_cast<double>(seen) / looks, 42, 8);
}

TEST_F(PracticeFishing, OnlyAPaidShotCanCatch) {
  practice::Player player;
  player.ledger.credit.gold = 15;
  table.seats[0].player = &player;
  table.sea.send({{"type", "F06"}, {"count", 2}}, 0);
  const auto shootAt = [&](int number) {
    // Set before each batch, so that the result rests on payment and on the fish being there, not
    // on chance.
    table.nextHit = practice::FishingTable::Luck::Catch;
    table.takeBatch(table.seats[0], JSON::Parse(R"([{"bullets": {"data": [{"a": 0, "t": 0}]}},
        {"bets": {"data": [{"fishGroupID": "G1", "fishType": "F06", "fishNUM": )" + std::to_string(number) + "}]}}]"), 0);
    return player.ledger.credit.gold;
  };
  // A shot costs 10 and this fish pays 150: 15 - 10 + 150 = 155, then 155 - 10 = 145.
  EXPECT_EQ(shootAt(0), 155);
  EXPECT_EQ(shootAt(0), 145) << "that fish is gone";
  player.ledger.credit.gold = 5;
  EXPECT_EQ(shootAt(1), 5);
}

TEST_F(PracticeFishing, LeftToItselfATableHasItemFishAndBossesAndWavesInTurnsButNeverTogether) {
  std::string shows, boss, wave;
  int items = 0;
  table.programme.begin(0);
  for (double now = 0; now < 480; now += 0.8) {
    const auto [name, body] = table.programme.next(table.sea, now, false);
    if (!name) continue;
    ASSERT_FALSE(table.sea.holds(wave, now)) << name << " in a parade, at " << now;
    if (name == std::string("MIGRATION")) {
      ASSERT_EQ(boss, "");
      wave = body["groupID"].str();
      shows += body["background"].str() + " ";
      continue;
    }
    for (const auto& [_, group] : body["list"]) {
      const std::string& kind = group["type"].str();
      items += kind.starts_with('I');
      if (!kind.starts_with("BS")) continue;
      boss = group["groupID"].str();
      shows += kind + " ";
    }
    // An empty boss means that none is in turn, which is what a parade demands above.
    if (body["isLastBoss"].i() == 1) boss.clear();
    ASSERT_EQ(body["isSupplement"].i() == 1, table.sea.holds(boss, now)) << now;
  }
  EXPECT_EQ(shows, "BS202 wreck BS203 night ");
  EXPECT_NEAR(items, 15, 1);
}

TEST_F(PracticeFishing, ItemFishReturnAboutAsMuchAsOthers) {
  constexpr int shots = 2500;
  practice::Player player;
  practice::FishingSeat& seat = table.seats[0] = {.player = &player};
  const auto sendToTheMiddle = [&](const char* kind) {
    return table.sea.send({{"type", kind}, {"path", "L03"}, {"speed", 2}, {"ago", 15}, {"formation", "fn000"},
                           {"count", 1}}, 0)["groupID"].str();
  };
  for (const char* kind : {"F02", "I001", "I003"}) {
    // The purse equals all stakes together, 10 * 2500, so what is left at the end is just the
    // winnings.
    const double purse = player.ledger.credit.gold = 10 * shots;
    for (int shot = 0; shot < shots; ++shot) {
      table.sea.clear();
      sendToTheMiddle("F01");
      const JSON hit{{"fishGroupID", sendToTheMiddle(kind)}, {"fishType", kind}, {"fishNUM", 0}};
      const JSON batch{{"bullets", JSON{{"data", std::array{JSON()}}}}, {"bets", JSON{{"data", std::array{hit}}}}};
      table.takeBatch(seat, JSON::Parse(std::array{batch}), 0);
      table.finishBlasts(seat, 0);
    }
    EXPECT_NEAR(player.ledger.credit.gold / purse, 0.95, 0.12) << kind;
  }
}

}  // namespace
