#include "practice/fishing/fishing_table.h"

#include <gtest/gtest.h>

#include "engine/base/places.h"
#include "engine/base/read_file.h"

namespace {

struct PracticeFishing : testing::Test {
  PracticeFishing() { random.seed(1); }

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
    table.nextHit = practice::FishingTable::Luck::Catch;
    table.takeBatch(table.seats[0], JSON::Parse(R"([{"bullets": {"data": [{"a": 0, "t": 0}]}},
        {"bets": {"data": [{"fishGroupID": "G1", "fishType": "F06", "fishNUM": )" + std::to_string(number) + "}]}}]"), 0);
    return player.ledger.credit.gold;
  };
  EXPECT_EQ(shootAt(0), 155);
  EXPECT_EQ(shootAt(0), 145) << "that fish is gone";
  player.ledger.credit.gold = 5;
  EXPECT_EQ(shootAt(1), 5);
}

}  // namespace
