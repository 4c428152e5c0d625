/*
 * Checks what the client knows of its player: the money shown, the flags, the VIP rule of relief,
 * the profile and the archive kept on the server. The tests of UserTest order replies from the
 * practice service, let User fetch or write, and compare its fields with what the service holds or
 * has counted. UserData and VipData need no service, since they work on records built in place.
 */
#include "engine/device/settings.h"
#include "engine/text/format.h"
#include "models/player/money.h"
#include "session/facade/text_filter.h"
#include "session/socket/protocol.h"
#include "tests/models/models_test.h"

using namespace Protocol::Request;

namespace {

struct UserTest : ModelsTest {
  using ModelsTest::ModelsTest;

  // As the server has it now.
  JSON storedArchive() {
    // Asks the route directly and not through User, so the result can't come from what the client
    // keeps. The content arrives as encoded text and has to be decoded before it is parsed.
    const Reply reply = ask([&](Completion next) { global().QOR->Request(owner, getArchive, JSON(), next); });
    return JSON::Parse(TextFilter::toServerStringDecode(reply.data["content"].str()));
  }
  void write(const char* key, const char* entry) {
    // Relies on updateArchive running its callback even when it sends nothing, as happens after a
    // failed read.
    ask([&](Completion next) { user().updateArchive(owner, key, JSON::Parse(entry), [next] { next(0, nullptr); }); });
  }
};

TEST_F(UserTest, ShowsTheMoneyOfThePositionWithinItsBounds) {
  global().QOR->sysConfig_json["roomInfo"]["ratio"] = JSON::Parse("[1, 0.5]");
  struct Case {
    State position;
    int room;
    double wallet, credit, gold;
    int gems;
  };
  User& player = user();
  // The lobbies of the first two cases show the wallet, the other positions the credit. Gems lose
  // their fraction and stop at 999, and a negative amount shows as 0. The upper bound follows the
  // ratio of the room: in room 1 it is half of 999,999,999,999, so 6e11 is cut to 499,999,999,999.
  for (const Case& one : {Case{State::LOBBY, 0, 100.5, 20, 100.5, 100},
                          {State::SLOT_LOBBY, 0, 100, 20, 100, 100},
                          {State::SLOT_MAC, 0, 100, 12.7, 12.7, 12},
                          {State::OTHER_LOBBY, 0, 100, 1000, 1000, 999},
                          {State::LOBBY, 0, -5, 0, 0, 0},
                          {State::LOBBY, 0, 1e30, 0, 999'999'999'999, 999},
                          {State::SLOT_MAC_PLAYING, 1, 0, 6e11, 499'999'999'999, 999}}) {
    player.setUserState(one.position, "");
    player.room = one.room;
    player.player_gold = player.player_chip = player.player_gem = one.wallet;
    player.mac_gold = player.mac_chip = player.mac_gem = one.credit;
    EXPECT_EQ(std::tuple(player.show_gold(), player.show_chip(), player.show_gem()),
              std::tuple(one.gold, one.gold, one.gems));
  }

  common().InstallValueFormat(JSON::Parse(R"([{"gameID": "lobby", "value": ["N0"]}, {"gameID": "1099", "value": ["N2"]},
                                              {"gameID": "8000", "value": ["N1"]}])"));
  slot().local_game_id = game;
  global().QOR->pluginGame->local_game_id = "8000";
  common().setTargetSlotGameForValueFormat();
  common().SetTargetPluginGameForValueFormat();
  const std::pair<State, const char*> cases[] = {
      {State::SLOT_LOBBY, "2,001"}, {State::SLOT_MAC, "1,000.50"}, {State::OTHER_PLAYING, "2,001.0"}};
  // The last case above left the player in room 1 with its ratio of 0.5. At the machine 2001
  // therefore shows as 1,000.50, while the slot lobby and the other game leave the amount whole
  // and differ in decimals.
  for (const auto& [position, text] : cases) {
    EXPECT_EQ(formatNumber(shownMoney(2001, position), moneyFormat(position)), text);
  }
}

TEST(UserData, ReadsFlagsPastTheEndOfTheTextAsZero) {
  struct Case {
    const char* flags;
    bool password, chat, send, upload, skipsCheck;
    int sales;
  };
  // A '1' takes away the right to chat, send or upload, so an empty text permits all three. Sales
  // is the digit at index 15: 7 in the third case, and 0 for the x, which is no digit.
  for (const Case& one : {Case{"", false, true, true, true, false, 0},
                          {"00001100", true, true, false, true, false, 0},
                          {"0000000000101107", false, false, true, false, true, 7},
                          {"000000000000000x", false, true, true, true, false, 0}}) {
    USERDATA record;
    record.InitFlag(one.flags);
    EXPECT_EQ(std::tuple(record.have_safePW(), record.canChat(), record.canSend(), record.canUpdatePic(),
                         record.disableOpenAllGameCheck(), record.sales()),
              std::tuple(one.password, one.chat, one.send, one.upload, one.skipsCheck, one.sales))
        << one.flags;
  }
  USERDATA record;
  // Setting index 11 of an empty text fills the eleven places before it with zeros.
  record.InitFlag(USERDATA::wasApprentice, '1');
  EXPECT_EQ(record.flags, "000000000001");
}

TEST(VipData, CountsTheMoneyThatTheRuleOfReliefNames) {
  // Each amount loses its fraction before the sum: 1 + 10 + 100 is 111, where adding first would
  // give 112. The third amount counts along with gold, and a rule without kinds counts everything.
  // Relief needs a sum below the bound, so an equal one fails.
  for (const auto& [kinds, counted] : {std::pair{R"(["gold", "chip"])", 111}, {R"(["gold"])", 101}, {R"(["chip"])", 10},
                                       {"null", 111}}) {
    VIPDATA rule(0, JSON::Parse(std::string(R"({"reviveRule": [{"boundTypes": )") + kinds + "}]}"));
    rule.reviveBound = counted;
    EXPECT_FALSE(rule.checkReviveUpBound(1.9, 10.9, 100)) << kinds;
    rule.reviveBound = counted + 1;
    EXPECT_TRUE(rule.checkReviveUpBound(1.9, 10.9, 100)) << kinds;
  }
}

TEST_F(UserTest, ARefreshKeepsWhatOnlyTheLoginAndTheMachineKnow) {
  User& player = user();
  EXPECT_EQ(std::tuple(player.vip_max, player.vipCanSaveGold, player.vipCanSetPhonePWD), std::tuple(5, 3, 4));
  const std::string guest = player.userdata.superAccount;
  ASSERT_NE(guest, "");
  const auto refresh = [&] { ask([&](Completion next) { player.GetProfile([next](auto all) { next(0, all); }); }); };

  practice.order(R"({"do": "player", "level": 9, "gold": 12.5, "tel": "84_555"})");
  // At a machine the level and experience stay as the machine left them, though the profile
  // already says 9. The gold is taken over at once. Back in the lobby, the same refresh brings
  // level 9 and experience 0.
  player.setUserState(State::SLOT_MAC, game);
  player.userdata.exp = 77;
  refresh();
  EXPECT_EQ(std::tuple(player.level(), player.userdata.exp, player.player_gold), std::tuple(1, 77, 12.5));
  player.setUserState(State::LOBBY, "");
  refresh();
  EXPECT_EQ(std::tuple(player.level(), player.userdata.exp, player.userdata.bind_phone), std::tuple(9, 0, "555"));
  EXPECT_EQ(player.userdata.superAccount, guest);

  countFailures();
  const auto lookUp = [&](const std::string& gid) {
    return ask([&](Completion next) { player.GetProfile(owner, gid, "", [next](auto all) { next(0, all); }, false); });
  };
  EXPECT_FALSE(lookUp("nobody").data);
  practice.order(R"({"do": "refuse", "route": "member/getProfile"})");
  // A refused profile of the player's own goes to the session's error callback and not to this
  // one.
  player.GetProfile([](const JSON&) { ADD_FAILURE(); });
  await([&] { return failures == 1; });
}

TEST_F(UserTest, MoneyThatAProfileLeavesOutIsGone) {
  // Without gold at the start, the zero at the end would prove nothing.
  ASSERT_GT(user().player_gold, 0);
  practice.order(R"({"do": "player", "gold": 0, "chip": 7})");
  ask([](Completion next) { user().GetProfile([next](auto all) { next(0, all); }); });
  EXPECT_EQ(std::tuple(user().player_gold, user().player_chip), std::tuple(0, 7));
}

TEST_F(UserTest, NoKeyOfAProfileBarsTheSlotGames) {
  for (const char* code : {"null", R"("")", R"("GOLD88")"}) {
    user().setProfile(JSON::Parse(joined(R"({"gid": ")", user().gid, R"(", "masterCode": )", code, "}")));
    EXPECT_EQ(user().userdata.masterCode, "") << code;
  }
}

TEST_F(UserTest, TheNameCanBeChangedOnce) {
  const auto rename = [&](const char* name) {
    return ask([&](Completion next) { user().updateNickname(owner, name, [next](int code) { next(code, nullptr); }); });
  };
  EXPECT_EQ(rename("Ada").error, 0);
  EXPECT_EQ(rename("Eve").error, 202);
  EXPECT_EQ(user().userdata.nickname, "Ada");
  // The second attempt gets its 202 without a request to the server.
  EXPECT_EQ(seen(updateNickname), 1);
}

struct NewcomerTest : UserTest {
  // The orders go through the constructor because they concern the arrival itself, which is over
  // when the test body begins. The late archive makes the defaults wait for its answer.
  NewcomerTest()
      : UserTest({R"({"do": "player", "level": 0})",
                  R"({"do": "late", "route": "lobby.centerHandler.getArchive", "seconds": 1.5})"}) {}
};

TEST_F(NewcomerTest, HasTheDefaultsOnArrivalAndMayUseEveryRoom) {
  const JSON& defaults = global().QOR->newbie_json;
  // With empty defaults the comparisons below could pass without anything having been stored.
  ASSERT_FALSE(defaults["defaultPhrase"].empty());
  EXPECT_EQ(user().userdata.introduce, defaults["defaultIntroduction"].str());
  EXPECT_GT(engine.settings().whole("KX_checkIsNewRegister" + user().gid), 0);
  const JSON archive = storedArchive();
  EXPECT_EQ(archive["phrase"].ToString(), defaults["defaultPhrase"].ToString());
  EXPECT_EQ(archive["rookie"][12].i(), 1);
  EXPECT_TRUE(global().QOR->rooms.CheckRoomRule(1, true).pass);
  EXPECT_FALSE(user().checkRookie(16));
  EXPECT_TRUE(user().checkRookie(7) && user().checkRookie(25));

  // Steps 12 and 25 already count as done, so setting them writes nothing. Step 16 is new and
  // causes the one write. The archive is read before counting, which gives that write time to
  // arrive.
  const int writes = seen(updateArchive);
  user().setRookie(12);
  user().setRookie(25);
  user().setRookie(16);
  EXPECT_EQ(storedArchive()["rookie"][16].i(), 1);
  EXPECT_EQ(seen(updateArchive), writes + 1);
}

TEST_F(UserTest, AnArchiveThatCannotBeReadIsNeverOverwritten) {
  await([&] { return user().checkArchiveData("rookie")[12].i() == 1; });
  const char* phrases = R"(["say \"hi\""])";
  write("phrase", phrases);
  // One fault is a refusal, the other a reply that succeeds but whose content can't be parsed.
  // Writing after either would replace the stored phrases with an archive that lacks them.
  for (const char* fault : {R"({"do": "refuse", "code": 500})",
                            R"({"do": "reply", "body": {"error": 0, "data": {"content": "{half"}}})"}) {
    const JSON order = JSON::Parse(fault);
    order.Add("route", getArchive);
    order.Add("times", 0);
    practice.order(order);
    const int writes = seen(updateArchive);
    startAgain();
    write("agencyIntro", "[1]");
    EXPECT_EQ(seen(updateArchive), writes) << fault;
    practice.order(R"({"do": "forget"})");
  }
  // This is still the session whose read failed, but the server answers again. The entry has to be
  // stored now, and the phrases from before have to remain beside it.
  write("agencyIntro", "[2]");
  startAgain();
  const Reply read = ask([&](Completion next) { user().getArchive(owner, "all", [next](auto all) { next(0, all); }); });
  EXPECT_EQ(read.data["phrase"].ToString(), phrases);
  EXPECT_EQ(read.data["agencyIntro"].ToString(), "[2]");
}

}  // namespace
