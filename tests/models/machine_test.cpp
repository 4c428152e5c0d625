/*
 * Plays slot machines through the models against the practice service and checks that no coin is
 * lost or counted twice. The usual road is enterRoom(), sitDown(), spin() or pick(), then a keep
 * or an exit; sitting down moves the wallet into the machine as credit, and leaving moves it back.
 * next() fixes the outcome of a coming round, and other orders delay, cut or replace answers to
 * bring about overlaps. expectGold() compares client and ledger after the steps, so a figure that
 * is wrong on one side alone is found too.
 */
#include "tests/models/models_test.h"

#include "engine/device/settings.h"
#include "models/player/wallet.h"
#include "session/socket/protocol.h"

using namespace Protocol::Request;
using testing::ElementsAre;

namespace {

struct MachineTest : ModelsTest {
  // The orders go to the base class before a test begins. A fixture that passes its own, such as
  // RatioTest, does without the default one.
  explicit MachineTest(std::initializer_list<const char*> orders = {R"({"do": "player", "vip": 3})"})
      : ModelsTest(orders) {}

  void next(const char* outcome) { practice.order(JSON{{"do", "next"}, {"gameID", game}, {"outcome", outcome}}); }

  // As the screens do, when they have shown the win.
  Reply writeCredit(const Reply& reply) {
    // A refused round brings no new credit, so the client's figures must stay as they are.
    if (reply.error != 0) return reply;
    user().mac_gold = reply.data["gold"].d();
    user().mac_chip = reply.data["chip"].d();
    return reply;
  }
  Reply spin(int level = 1) {
    const Slot::InfoData& info = *slot().getGameData(game);
    slot().target_bet_level = level;
    // at() throws if the room or the level has no bet, so a wrong table can't pass as a bet of 0.
    slot().target_lineBet = info.lineBets.at(slot().local_room_no).at(level);
    slot().target_line = info.lines;
    return writeCredit(ask([&](Completion done) { slot().MacSpin(owner, "", nullptr, done); }));
  }
  Reply pick() {
    return writeCredit(ask([&](Completion done) { slot().MacDouble(owner, {.choose = 1}, done); }));
  }

  // Of client and service alike.
  void expectGold(double wallet, double credit, const std::string& place) {
    SCOPED_TRACE(place);
    const JSON ledger = practice.order(R"({"do": "ledger"})")["data"].json();
    const User& player = user();
    // The extra parentheses keep the commas inside the braces from splitting the macro's
    // arguments.
    EXPECT_THAT((std::array{player.player_gold, player.player_chip, player.player_gem}),
                ElementsAre(ledger["wallet"]["gold"].d(), ledger["wallet"]["chip"].d(), ledger["wallet"]["gem"].d()));
    EXPECT_THAT((std::array{player.mac_gold, player.mac_chip, player.mac_gem}),
                ElementsAre(ledger["credit"]["gold"].d(), ledger["credit"]["chip"].d(), ledger["credit"]["gem"].d()));
    EXPECT_EQ(player.player_gold, wallet);
    EXPECT_EQ(player.mac_gold, credit);
    // The place is the game, the room and the machine joined by underscores; it gets shorter as
    // the player leaves, and is empty in the lobby.
    EXPECT_EQ(ledger["place"]["id"].str(), place);
  }
};

TEST_F(MachineTest, AccountsForEveryCoinOnTheMainRoad) {
  EXPECT_EQ(enterRoom(0).data["macStatus"].str(), std::string(23, '0'));
  // One request for each of the two servers that share the room's 23 machines.
  EXPECT_EQ(seen(slotThemeEntry), 2);
  EXPECT_EQ(user().getUserState(), State::SLOT_LOBBY);
  expectGold(50000, 0, "1099_0");
  ASSERT_EQ(sitDown(17).error, 0);
  EXPECT_EQ(user().getUserState(), State::SLOT_MAC);
  expectGold(0, 50000, "1099_0_17");

  spin();
  expectGold(0, 49800, "1099_0_17");
  next("win");
  // The second stake of 200 is off before the win of 500 is added: 49800 - 200 = 49600, then
  // 50100.
  EXPECT_EQ(spin().data["startGold"].d(), 49600);
  EXPECT_EQ(slot().ReturnDoubleBet(), 500);
  EXPECT_TRUE(slot().IsGold());
  expectGold(0, 50100, "1099_0_17");
  next("doubleWin");
  pick();
  // The doubled win replaces the stake of 500, so the credit rises by 500. The loss that follows
  // takes the whole 1000, from 50600 to 49600.
  EXPECT_EQ(slot().ReturnDoubleBet(), 1000);
  expectGold(0, 50600, "1099_0_17");
  next("doubleLoss");
  pick();
  expectGold(0, 49600, "1099_0_17");

  const Reply kept = ask([&](Completion done) { slot().MacKeep(owner, "1234", done); });
  // The kept machine is marked at its own position, counted from 0.
  EXPECT_EQ(kept.data["macStatus"].str().find('2'), 17u);
  EXPECT_EQ(slot().getKeepMac(), 17);
  expectGold(49600, 0, "1099_0");
  // While one machine is kept another is refused. Sitting down at the kept one ends the keep.
  EXPECT_EQ(sitDown(3).error, 206);
  ASSERT_EQ(sitDown(17).error, 0);
  EXPECT_EQ(slot().getKeepMac(), -1);
  expectGold(0, 49600, "1099_0_17");

  ask([&](Completion done) { slot().MacBuyOut(owner, 600, 0, 0, done); });
  expectGold(600, 49000, "1099_0_17");
  ask([&](Completion done) { slot().MacAllBuy(owner, 1, done); });
  expectGold(0, 49600, "1099_0_17");
  ask([&](Completion done) { slot().MacExit(owner, done); });
  ask([&](Completion done) { slot().GameExit(owner, game, 0, [done](int error) { done(error, nullptr); }); });
  EXPECT_EQ(user().getUserState(), State::LOBBY);
  expectGold(49600, 0, "");
}

TEST_F(MachineTest, ASpinCountsOnceWhenTheConnectionIsCutBeforeItsAnswer) {
  enterRoom(0);
  sitDown(2);
  user().userdata.superPW = "the guest's";
  next("win");
  practice.order(JSON{{"do", "cut"}, {"route", slotMacSpin}});
  ASSERT_EQ(spin().error, 0);
  // The request was sent again, but the credit of 50000 - 200 + 500 and the experience of one
  // stake show that it counted once.
  EXPECT_EQ(seenAgain(slotMacSpin), 1);
  expectGold(0, 50300, "1099_0_2");
  // Getting back in after the cut must not replace this value.
  EXPECT_EQ(user().userdata.superPW, "the guest's");
  EXPECT_EQ(user().userdata.exp, 200);
}

TEST_F(MachineTest, AnOlderAnswerDoesNotOverwriteNewerMoney) {
  // Two ways of asking for the wallet. The answer is made late, so it tells of a time before the
  // exit.
  const std::function<void(std::function<void()>)> questions[] = {
      [this](auto next) { user().GetProfile(owner, user().gid, "", [next](const JSON&) { next(); }, false); },
      [this](auto next) { readWallet(owner, next); },
  };
  enterRoom(0);
  for (const auto& question : questions) {
    sitDown(2);
    practice.order(R"({"do": "late", "route": "member/getProfile", "seconds": 2})");
    bool isAnswered = false;
    question([&] { isAnswered = true; });
    ask([&](Completion done) { slot().MacExit(owner, done); });
    // Checked before and after the late answer: the first shows that the exit has filled the
    // wallet, the second that old news hasn't emptied it again.
    expectGold(50000, 0, "1099_0");
    await([&] { return isAnswered; });
    expectGold(50000, 0, "1099_0");
  }
}

TEST_F(MachineTest, GoldThatIsPaidWhileTheExitIsCutOffIsInTheWallet) {
  enterRoom(0);
  sitDown(2);
  practice.order(JSON{{"do", "cut"}, {"route", slotMacExit}, {"seconds", 3}});
  bool hasLeft = false;
  slot().MacExit(owner, [&](int, const JSON&) { hasLeft = true; });
  pass(1);
  // The gift comes while the client doesn't know whether its exit was received, so the repeated
  // exit must not bring back a wallet without the 700.
  practice.order(R"({"do": "transfer", "gold": 700})");
  await([&] { return hasLeft; });
  EXPECT_EQ(seenAgain(slotMacExit), 1);
  expectGold(50700, 0, "1099_0");
}

TEST_F(MachineTest, GoldThatArrivesWhileThePlayerSitsDownComesToTheMachine) {
  enterRoom(0);
  practice.order(JSON{{"do", "late"}, {"route", slotMacEntry}, {"seconds", 2}});
  const Reply entry = ask([&](Completion done) {
    slot().MacEntry(owner, game, 2, 0, 0, "", done);
    // Still inside ask(), so the gift arrives between the request to sit down and its delayed
    // answer.
    pass(0.5);
    practice.order(R"({"do": "transfer", "gold": 700})");
  });
  EXPECT_EQ(entry.error, 0);
  expectGold(0, 50700, "1099_0_2");
}

TEST_F(MachineTest, GoldThatArrivesWhileThePlayerGetsUpStaysInTheWallet) {
  countFailures();
  // A refused attempt to buy the gift into a machine that is being left could show up here, so
  // messages count as failures too.
  global().QOR->errorMsg_callback = [this](const std::string&) { ++failures; };
  enterRoom(0);
  sitDown(2);
  practice.order(JSON{{"do", "late"}, {"route", slotMacExit}, {"seconds", 2}});
  bool hasLeft = false;
  slot().MacExit(owner, [&](int, const JSON&) { hasLeft = true; });
  pass(0.5);
  practice.order(R"({"do": "transfer", "gold": 700})");
  await([&] { return hasLeft; });
  pass(1);
  EXPECT_EQ(failures, 0);
  expectGold(50700, 0, "1099_0");
}

TEST_F(MachineTest, AllGoldComesToTheMachineThoughItArrivesTwiceInARow) {
  enterRoom(0);
  sitDown(2);
  // The first buy-in takes two seconds and the second gift comes after half a second, so its gold
  // has to wait and must not be forgotten.
  practice.order(JSON{{"do", "late"}, {"route", slotMacBuy}, {"seconds", 2}});
  for (const int gold : {700, 50}) {
    practice.order(JSON{{"do", "transfer"}, {"gold", gold}});
    pass(0.5);
  }
  pass(4);
  expectGold(0, 50750, "1099_0_2");
}

TEST_F(MachineTest, ABetAboveTheCreditIsNotSent) {
  practice.order(R"({"do": "player", "gold": 150, "chip": 60})");
  enterRoom(0);
  sitDown(0);
  // The stake is 200 and the credit 150. The client refuses by itself, as the count of requests
  // shows.
  EXPECT_EQ(spin().error, 208);
  EXPECT_EQ(seen(slotMacSpin), 0);

  enterRoom(1);  // plays with gold, then chips
  sitDown(0, 1);
  EXPECT_EQ(spin().error, 0);
  // The stake of 200 takes the 150 gold first and then 50 of the 60 chips.
  expectGold(0, 0, "1099_1_0");
  EXPECT_EQ(user().mac_chip, 10);
  // A free spin costs nothing, so a credit below the stake doesn't stop it.
  EXPECT_EQ(ask([&](Completion done) { slot().FreeSpin(owner, {{"option", 1}}, done); }).error, 0);
}

TEST_F(MachineTest, OnlyKnownRefusalsOfAnEntryReachTheCaller) {
  countFailures();
  // Hides the fixture's function of the same name within this test.
  const auto refuse = [&](int code) {
    practice.order(JSON{{"do", "refuse"}, {"route", slotMacEntry}, {"code", code}});
  };
  for (const int code : {205, 206, 209}) {
    refuse(code);
    EXPECT_EQ(sitDown(0).error, code);
  }
  EXPECT_EQ(sitDown(23).error, 209);
  EXPECT_EQ(sitDown(0, 4).error, 209);
  EXPECT_EQ(enterRoom(-1).error, 209);
  user().userdata.reallv = 0;
  EXPECT_EQ(sitDown(0).error, 210);
  // Only the three ordered refusals were requests. A machine or room that doesn't exist and a
  // level of 0 are turned down in the client.
  EXPECT_EQ(seen(slotMacEntry), 3);
  EXPECT_EQ(failures, 0);

  user().userdata.reallv = 1;
  refuse(207);
  // An unexpected code goes to the failure count, and the caller's callback must not run. The
  // player ends up in the lobby.
  slot().MacEntry(owner, game, 0, 0, 0, "", [](int, const JSON&) { ADD_FAILURE(); });
  await([&] { return failures == 1; });
  EXPECT_EQ(user().getUserState(), State::LOBBY);
}

TEST_F(MachineTest, MergesWhatEachServerTellsOfItsMachines) {
  const auto tell = [&](const char* data) {
    practice.order(JSON{{"do", "reply"}, {"route", slotThemeEntry}, {"body", practice::success(JSON::Parse(data))}});
  };
  tell(R"({"macFrom": 1, "macTo": 2, "macStatus": "1299"})");
  tell(R"({"macFrom": 21, "macTo": 40, "macStatus": "0139"})");
  // Each server counts only within its own range and the room's 23 machines: two characters from
  // machine 1 on, and two from 21, since 22 is the last. Machines that no server tells of stay
  // zero bytes, one before and 18 between.
  EXPECT_EQ(enterRoom(0).data["macStatus"].str(), std::string(1, '\0') + "12" + std::string(18, '\0') + "01");
}

TEST_F(MachineTest, ASpinRaisesTheLevelOnceAndIsRemembered) {
  enterRoom(0);
  sitDown(5);
  next("level");
  EXPECT_EQ(spin().data["levelUp"].i(), 1);
  EXPECT_EQ(user().level(), 2);
  next("win");
  const Reply won = spin();
  // The rise is told with the spin that caused it and not again with the next one.
  EXPECT_FALSE(won.data.has("levelUp"));

  const auto replay = [&](const char* version) {
    return ask([&](Completion done) { slot().macReplay(owner, 5, won.data["replayID"].str(), version, done); });
  };
  EXPECT_EQ(replay("v1").data["spinResult"].ToString(), won.data["spinResult"].ToString());
  // A replay needs the strips it was played with, so another version is refused.
  EXPECT_EQ(replay("v0").error, 201);

  ask([&](Completion done) { slot().MacExit(owner, done); });
  for (int line = 0; line < 99; ++line) slot().initGameHistory(1, 0.5, line);
  std::vector<JSON> history;
  user().getGameHistory(owner, [&](const auto& lines) { history = lines; });
  await([&] { return !history.empty(); });
  ASSERT_EQ(history.size(), 100u);
  // The fifth field is the win. The two spins come first, and one of them won 500.
  EXPECT_EQ(history[0][4].d() + history[1][4].d(), 500);
  EXPECT_EQ(history[99].ToString(), R"(["1099","0","5","1","0.5","1"])");
}

struct RatioTest : MachineTest {
  RatioTest() : MachineTest({R"({"do": "reply", "route": "prefab/getSystemBasic", "sample": "ratios", "times": 0})"}) {}
};

TEST_F(RatioTest, TheStakeOfADoubleUpIsExactInTheRoomsMoney) {
  enterRoom(3);  // ten times the server's money, in chips
  sitDown(0, 3);
  next("pot");
  const Reply won = spin(0);
  // Far above 32 bits and beyond what single precision can hold exactly, so the last digits would
  // show any detour through a smaller type.
  EXPECT_EQ(won.data["spinResult"]["jpPrize"]["win"].d(), 30'000'000'010);
  EXPECT_EQ(slot().ReturnDoubleBet(), 30'000'000'020);
  EXPECT_FALSE(slot().IsGold());
  EXPECT_EQ(won.data["startChip"].d(), 9990);
  next("doubleWin");
  EXPECT_EQ(pick().data["totalWin"].d(), 60'000'000'040);
  // The room plays with chips, so the gold must be untouched by the pot.
  expectGold(0, 50000, "1099_3_0");

  practice.order(JSON{{"do", "reply"}, {"route", slotMacSpin}, {"body", JSON::Parse(R"({"error": 0, "data":
    {"spinResult": {"totalWin": [3, 0], "winType": "gold"}, "isGoldOut": 1, "gold": 100.5, "chip": 7}})")}});
  // The start is worked out from the end: 100.5 less the win of 3. IsGold() follows this answer
  // although the room plays with chips.
  EXPECT_EQ(spin(0).data["startGold"].d(), 97.5);
  EXPECT_TRUE(slot().IsGold());
}

TEST_F(MachineTest, ASecondStartUsesTheStoredStripsAndFindsTheKeptMachine) {
  const auto strips = [&] {
    return ask([&](Completion done) { slot().GameRibbon(owner, game, 0, [done](auto theme) { done(0, theme); }); });
  };
  const Slot::PayTable pays{{0, 5}, {0, 0}, {1, 9}};
  enterRoom(0);
  strips();
  EXPECT_EQ(slot().getGameData(game)->paytable, pays);
  sitDown(4);
  ask([&](Completion done) { slot().MacKeep(owner, "", done); });
  ask([&](Completion done) { slot().GameExit(owner, game, 0, [done](int error) { done(error, nullptr); }); });

  startAgain();
  await([&] { return slot().getKeepMac(game, 0) == 4; });
  enterRoom(0);
  EXPECT_EQ(Slot::ParseRibbonAry(strips().data["sticks"].json()), (Slot::PayTable{{1, 2, 3}, {3, 2}}));
  EXPECT_EQ(slot().getGameData(game)->fgPaytable, pays);
  // One request over both starts: the strips and pay tables of the second came from the settings.
  EXPECT_EQ(seen(slotGetReel), 1);

  // Stored data that can't be parsed has to lead to a new request.
  engine.settings().set("RIBBON_DATA_1099", "{\"cut");
  EXPECT_TRUE(strips().data.has("sticks"));
  engine.settings().set("RIBBON_VERSION_1099", "");
  // Both versions are empty now. They are equal, but that must not count as a match, so the strips
  // are asked for a third time.
  slot().reelVersion = "";
  strips();
  EXPECT_EQ(seen(slotGetReel), 3);
}

TEST_F(MachineTest, AKeepEndsWithItsSecondOrWithThePush) {
  // A keep that ends in this very second is over already; one that ends a second later still
  // holds.
  const int now = global().QOR->timestamp();
  slot().AddKeepList(game, 0, 7, now);
  EXPECT_FALSE(slot().CheckKeepList(game, 0));
  slot().AddKeepList(game, 0, 8, now + 1);
  slot().AddKeepList(game, 0, 9, now + 600);
  // 8 is answered although 9 was added later and is kept longer.
  EXPECT_EQ(slot().getKeepMac(game, 0), 8);

  // The end is far off, so only the push can have removed this keep.
  slot().AddKeepList(game, 1, 2, now + 6000);
  practice.order(R"({"do": "push", "route": "RESERVEDMAC", "body": {"gameID": "1099", "roomNO": 1}})");
  await([&] { return !slot().CheckKeepList(game, 1); });
}

}  // namespace
