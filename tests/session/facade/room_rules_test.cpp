/*
 * Checks who may enter a room, and how amounts are converted into a room's money. Each test writes
 * its rules into the facade's sysConfig_json, from which RoomRules reads them together with the
 * player's level, vip, phone check and assets. The answer is a pair: whether the player may enter,
 * and the rule to show him, which can be present even when he may.
 */
#include "session/facade/room_rules.h"

#include "tests/session/facade/facade_test.h"

namespace {

class RoomRulesTest : public FacadeTest {
protected:
  // A player with fixed values that the rules below lie just above or below. Only step 12 of the
  // first steps can be unfinished.
  struct User : UserService {
    bool verified = false, finishedFirstSteps = true;
    int level() const override { return 10; }
    int vip() const override { return 1; }
    bool is_verify() const override { return verified; }
    bool checkRookie(int step) const override { return step != 12 || finishedFirstSteps; }
    double assets() const override { return 900; }
  } user;

  RoomRulesTest() {
    qor->user = &user;
    // Together with the 900 of assets() this makes 1000, the amount the money rules are measured
    // against.
    qor->bank->goldInCase = 100;
  }
  // "true" or "false", with the reported rule behind it.
  std::string check(const std::string& rules, int room, bool afresh = false) {
    // roomRule is a list with one list of rules for each room, so the room number is the index
    // into it.
    qor->sysConfig_json = JSON::Parse("{\"roomRule\":" + rules + "}");
    const auto [pass, rule] = RoomRules(*qor).CheckRoomRule(room, afresh);
    return (pass ? "true " : "false ") + rule.ToString();
  }
};

TEST_F(RoomRulesTest, LetsInWhoMeetsAnyRuleAndReportsTheEasiestOther) {
  // The digits of passMsg stand for phone, level and vip, with 1 for each that fails: level 10
  // against 11 gives "010". Among failed rules the lowest vip is reported, then the lowest level,
  // then the first in the list, so vip 2 with level 50 comes before vip 3 with level 5.
  const std::pair<const char*, const char*> cases[] = {
      {"[]", "true null"},
      {"[{}]", "true null"},
      {R"([{"phone":-1,"level":0,"vip":0}])", "true null"},
      {R"([{"phone":0,"level":10,"vip":1}])", "true null"},
      {R"([{"phone":1}])", R"(false {"phone":1,"passMsg":"100"})"},
      {R"([{"phone":0,"level":11,"vip":1}])", R"(false {"phone":0,"level":11,"vip":1,"passMsg":"010"})"},
      {R"([{"vip":2,"level":30},{"vip":2,"level":20}])", R"(false {"vip":2,"level":20,"passMsg":"011"})"},
      {R"([{"vip":2,"level":50},{"vip":3,"level":5}])", R"(false {"vip":2,"level":50,"passMsg":"011"})"},
      {R"([{"vip":2,"id":1},{"vip":2,"id":2}])", R"(false {"vip":2,"id":1,"passMsg":"001"})"},
      {R"([{"vip":2},{"vip":1}])", R"(true {"vip":2,"passMsg":"001"})"},
  };
  // Two empty lists come first, so that the rules belong to room 2.
  for (const auto& [rules, expected] : cases) EXPECT_EQ(check("[[],[]," + std::string(rules) + "]", 2), expected);
  EXPECT_EQ(check("[]", 2), "true null");
}

TEST_F(RoomRulesTest, CountsMoneyOnlyWhenAMachineIsEnteredAfresh) {
  // The player has 1000. An upper limit must lie above that, so 1000 fails and 1001 passes; a
  // lower limit may equal it. A limit of -1 switches the check off, and 5000000000 shows that
  // limits may exceed an int.
  const std::pair<const char*, bool> cases[] = {
      {R"({"assetUpperLimit":1000})", false}, {R"({"assetUpperLimit":1001})", true},
      {R"({"assetUpperLimit":-1})", true},    {R"({"assetLowerLimit":1000})", true},
      {R"({"assetLowerLimit":1001})", false}, {R"({"assetLowerLimit":-1})", true},
      {R"({"assetLowerLimit":5000000000})", false},
  };
  for (const auto& [rule, pass] : cases) {
    const std::string rules = "[[],[],[" + std::string(rule) + "]]";
    EXPECT_EQ(check(rules, 2, true).starts_with("true"), pass) << rule;
    // The check must leave the amount in the shared configuration as it was.
    EXPECT_EQ(qor->sysConfig_json["roomRule"][2][0][0].str(), JSON::Parse(rule)[0].str());
    EXPECT_TRUE(check(rules, 2, false).starts_with("true"));
  }
}

TEST_F(RoomRulesTest, OpensRoom0ToPlayersWhoHaveNowhereElseToGo) {
  const std::string failed = R"({"vip":2,"passMsg":"001"})";
  // The player has vip 1. Room 1 would take him, so room 0 keeps to its rule; in the next case
  // room 1 is closed too and room 0 opens, still reporting the rule he failed. Room 1 makes no
  // such exception.
  EXPECT_EQ(check(R"([[{"vip":2}],[{"vip":1}]])", 0), "false " + failed);
  EXPECT_EQ(check(R"([[{"vip":2}],[{"vip":3}]])", 0), "true " + failed);
  EXPECT_EQ(check(R"([[{"vip":1}],[{"vip":1}]])", 0), "true null");
  EXPECT_EQ(check(R"([[{"vip":1}],[{"vip":2}]])", 1), "false " + failed);
}

TEST_F(RoomRulesTest, KeepsNewcomersOutOfAllRoomsButTheirOwn) {
  user.finishedFirstSteps = false;
  // There are no rules here, so only the unfinished step shuts room 0, and statePass tells this
  // refusal from that of a rule.
  EXPECT_EQ(check("[]", 0), R"(false {"statePass":1})");
  EXPECT_EQ(check("[]", 3), "true null");
}

TEST_F(RoomRulesTest, TurnsAmountsIntoTheRoomsMoney) {
  qor->sysConfig_json = JSON::Parse(R"({"roomRule":[[],[]],"roomInfo":{"ratio":[0.5,0.01]}})");
  // A room of -1 means the player's own, here the one with ratio 0.01.
  user.room = 1;
  const RoomRules rooms(*qor);
  EXPECT_EQ(rooms.returnRoomCount(), 2);
  EXPECT_EQ(rooms.returnNowRatio(std::int64_t(3), 0, 0), 2);  // 1.5 and 2.5 both have 2 as their even neighbour
  EXPECT_EQ(rooms.returnNowRatio(std::int64_t(5), 0, 0), 2);
  EXPECT_EQ(rooms.returnNowRatio(1234.0, 1, 1), 12.3);
  EXPECT_EQ(rooms.returnNowRatio(1234.0f, -1, 2), 12.34f);
  EXPECT_EQ(rooms.turnBackRatioOriginValue(12, 0), 24);
  // 7 at 0.01 would be 0.07, but the result is no less than 1.
  EXPECT_EQ(rooms.returnNowRatioValue(7), 1);
  EXPECT_EQ(RoomRules::returnOriginNowRatio(12.39), 12.3);
  // Cuts downwards and not towards zero, hence -1.3 and not -1.2. The double keeps one decimal,
  // the float below two.
  EXPECT_EQ(RoomRules::returnOriginNowRatio(-1.25), -1.3);
  EXPECT_EQ(RoomRules::returnOriginNowRatio(12.399f), 12.39f);
}

}  // namespace
