/*
 * Follows transfers of gold from launch to success, cancel or time-out, and checks the sending
 * limit and the requests made to a master. launch(), take() and reload() turn the model's
 * differing callbacks into one awaited answer, and as() lets the same client act for the other
 * side. A launch takes the gold and its fee from the sender and holds both until the transfer
 * ends. The tests compare the model's lists and its announced count with the service's ledger.
 */
#include "models/bank/send.h"

#include "models/bank/sell_gold.h"
#include "practice/bank/sample_customers.h"
#include "tests/models/bank/customer.h"

namespace {

using Customers = practice::SampleCustomers;

struct SendTest : CustomerTest {
  // Member initialisers run before this body, so send is already bound although it is declared
  // further down.
  SendTest() {
    send.onSendMsgCountChange.add(owner, [this](int count) { announced = count; });
  }

  Reply launch(const char* receiver, std::int64_t gold, const char* password = secret) {
    return ask([&](Completion next) { send.sendInvite(owner, receiver, gold, password, next); });
  }
  std::string launchPending() { return launch(Customers::careful, 10000).data["transferCode"].str(); }

  // Takes a step that answers with a code alone.
  template <class Step, class... Arguments> int take(Step step, const Arguments&... arguments) {
    // The steps may pass more than a code to their callback; the variadic lambda accepts that and
    // discards it.
    return ask([&](Completion next) {
      (send.*step)(owner, arguments..., [next](int error, const auto&...) { next(error, nullptr); });
    }).error;
  }
  void reload(void (Send::*update)(const Tracked&, Send::Done)) {
    ask([&](Completion next) { (send.*update)(owner, [next] { next(0, nullptr); }); });
  }
  // The web API knows a player by his id alone, so this client can take the other side too.
  void as(const char* gid, const std::function<void()>& act) {
    // A failed ASSERT inside act returns from act alone, so the own id is put back even then.
    const std::string own = std::exchange(user().gid, gid);
    act();
    user().gid = own;
  }
  std::string history() const {
    std::string states;
    for (const auto& record : send.transferRecordList) states += record.state + " ";
    return states;
  }

  Send& send = goldTransfer();
  // -1 stands for no announcement so far, since 0 is a count that the model does announce.
  int announced = -1;
};

TEST_F(SendTest, WhatMayBeSentFollowsTheRuleOfTheLevel) {
  // The result is what can be sent before the fee, rounded down. In the first row 50000 of the
  // quota are left, and 50000 / 1.02 gives 49019. From level 50 the quota doesn't count, which
  // leaves (60000 - 1000) / 1.02, or 57843. The larger of keep and lockGold stays behind: with
  // 9001 locked it is 50999 / 1.02, or 49999.
  const struct {
    std::int64_t quota;
    int unlimitedLevel, level;
    double gold;
    std::int64_t lockGold, expected;
  } cases[] = {
      {100000, 50, 10, 60000, 0, 49019},   // what is left of the quota
      {100000, 50, 50, 60000, 0, 57843},   // above it
      {100000, -1, 500, 60000, 0, 49019},  // never above it
      {40000, 50, 10, 60000, 0, 0},        // used up
      {-2, 50, 10, 60000, 0, 57843},
      {0, 50, 49, 60000, 0, 0},
      {-1, 50, 50, 60000, 0, 57843},
      {-2, 50, 10, 60000, 9001, 49999},  // more is locked than must be kept
      {-2, 50, 10, 999, 0, 0},
      {-2, 50, 10, 1020001023, 0, 1000000022},  // beyond single precision
  };
  send.todaySend = 50000;
  for (const auto& one : cases) {
    const JSON rule{{"quota", one.quota}, {"keep", 1000}, {"fee", 0.02}, {"unlimitedLevel", one.unlimitedLevel}};
    global().QOR->sysConfig_json.Set("sendRule", JSON::Parse({rule}));
    user().userdata.reallv = one.level;
    user().player_gold = one.gold;
    send.lockGold = one.lockGold;
    EXPECT_EQ(send.upboundSendValue(0), one.expected) << rule.ToString() << " at level " << one.level;
  }
  // The list holds one rule, so index 1 has none. -1 means that there is no rule, while 0 means
  // that nothing may be sent.
  EXPECT_EQ(send.upboundSendValue(1), -1);
  global().QOR->sysConfig_json.Remove("sendRule");
  EXPECT_EQ(send.upboundSendValue(0), -1);
}

TEST_F(SendTest, ATransferIsLaunchedAgreedAndSentOn) {
  take(&Send::checkSendState);
  const std::string code = launchPending();
  expectGold(39800, 0);
  // 10000 and a fee of 2 percent. The receiver gets the 10000 in the end, and the fee comes back
  // only if the transfer fails.
  EXPECT_EQ(ledger()["held"].d(), 10200);
  EXPECT_EQ(send.todaySend, 10200);
  EXPECT_EQ(announced, 1);
  EXPECT_NE(take(&Send::transferSend, code, Customers::careful), 0) << "before the receiver has agreed";

  as(Customers::careful, [&] {
    reload(&Send::updateTransferList);
    EXPECT_EQ(take(&Send::transferAgree, code), 0);
    EXPECT_EQ(send.transferingList.at(0).state, "WAIT_SENDER");
  });
  EXPECT_EQ(take(&Send::transferSend, code, Customers::careful), 0);
  EXPECT_EQ(announced, 0);
  EXPECT_EQ(history(), "SUCCESS ");
  EXPECT_EQ(ledgerOf(Customers::careful)["wallet"]["gold"].d(), 60000);
  EXPECT_EQ(ledger()["held"].d(), 0);
  take(&Send::checkSendState);
  EXPECT_EQ(send.todaySend, 10200);
}

TEST_F(SendTest, ACancelAndATimeOutBringGoldAndFeeBackIntoTheMachine) {
  enterRoom(0);
  sitDown(2);
  const std::string code = launchPending();
  expectGold(0, 39800);
  EXPECT_EQ(take(&Send::transferCancel, code), 0);
  expectGold(0, 50000);
  EXPECT_EQ(history(), "CANCEL ");
  EXPECT_NE(take(&Send::transferCancel, code), 0) << "a second time";

  launchPending();
  for (int second = 0; second < 602; ++second) engine.frame(1);
  pass(1);
  expectGold(0, 50000);
  EXPECT_EQ(announced, 0);
  reload(&Send::updateTransferRecordList);
  // The newest record comes first: the transfer that timed out was launched after the cancelled
  // one.
  EXPECT_EQ(history(), "TIMEOUT CANCEL ");
  EXPECT_EQ(ledgerOf(Customers::careful)["wallet"]["gold"].d(), 50000);
}

TEST_F(SendTest, ARefusedLaunchLeavesTheCreditInTheMachine) {
  enterRoom(0);
  sitDown(2);
  EXPECT_EQ(launch(Customers::saver, 1000, "a guess").error, Send::wrongSecret);
  EXPECT_EQ(launch("nobody", 1000).error, Send::notPossible);
  // The fee of 990 brings this to 50490, more than the 50000 in the machine.
  EXPECT_EQ(launch(Customers::saver, 49500).error, Send::notPossible) << "the fee isn't covered";
  expectGold(0, 50000);

  countFailures();
  refuse("transaction/transferLaunch", 299);
  // This refusal must end in the failure count and not in the caller's callback, which would fail
  // the test.
  send.sendInvite(owner, Customers::saver, 1000, secret, [](int, const JSON&) { ADD_FAILURE(); });
  await([&] { return failures == 1; });
  expectGold(0, 50000);

  user().InitFlag(USERDATA::mayNotSend, '1');
  EXPECT_EQ(launch(Customers::saver, 1000).error, Send::mayNotSend);
  // Five launches were tried, but the flag stops the last one in the client before a request is
  // sent.
  EXPECT_EQ(seen("transaction/transferLaunch"), 4);
  EXPECT_TRUE(send.transferingList.empty());
}

TEST_F(SendTest, ARequestWaitsInTheMastersListUntilItIsGrantedOrRemoved) {
  const auto buy = [&](std::int64_t gold) {
    return ask([&](Completion next) { sellGold().buyGold(owner, gold, next); }).error;
  };
  EXPECT_EQ(buy(500), 210) << "without a master";
  practice.order(R"({"do": "master"})");
  // The order changed the player at the service, so the client has to read its profile again
  // before it can buy.
  ask([&](Completion next) { user().GetProfile([next](const JSON&) { next(0, nullptr); }); });
  // 1 << 31 is one more than a signed 32-bit number holds.
  for (const std::int64_t gold : {0ll, -5ll, 1ll << 31}) EXPECT_EQ(buy(gold), SellGold::badAmount);
  EXPECT_EQ(buy(700), 0);
  EXPECT_EQ(buy(3000), 0);

  as(Customers::master, [&] {
    reload(&Send::updateAgencyList);
    EXPECT_EQ(send.requestCount(), 0) << "without a master code";
    user().userdata.masterCode = "GOLD88";
    reload(&Send::updateAgencyList);
    ASSERT_EQ(send.requestCount(), 2);
    // take() passes its arguments on by reference and the removal changes the list, so the code is
    // copied first.
    EXPECT_EQ(take(&Send::removeAgency, std::string(send.agencyList[0].transferCode)), 0);
    EXPECT_EQ(send.agencyList.at(0).gold, 3000);
  });
  pass(6);
  reload(&Send::updateTransferList);
  ASSERT_EQ(send.pendingCount(), 1) << "it waits until the player accepts it";
  EXPECT_EQ(take(&Send::transferAgree, std::string(send.transferingList[0].transferCode)), 0);
  EXPECT_EQ(announced, 1);
  pass(3);
  // The request for 700 was removed, so only the 3000 arrive on top of the first 50000.
  EXPECT_EQ(ledger()["wallet"]["gold"].d(), 53000);
  EXPECT_EQ(announced, 0) << "it is over";
}

}  // namespace
