/*
 * Checks how gold moves between wallet, machine and safe by driving the bank models against the
 * practice service and comparing requests, client figures and ledger. deposit() and withdraw()
 * wait for an answer and return its code, while moves() turns the requests sent since its last
 * call into words. Several tests call moves() right after sitting down, to discard the requests of
 * entering. The last test turns to a game that is paid for in gems.
 */
#include "models/bank/bank.h"
#include "models/bank/game_credit.h"
#include "models/bank/gold_mary.h"
#include "session/socket/protocol.h"
#include "tests/models/bank/customer.h"

namespace {

struct SafeTest : CustomerTest {
  int deposit(std::int64_t gold) {
    return ask([&](Completion next) { bank().deposit(owner, gold, next); }).error;
  }
  int withdraw(std::int64_t gold, const char* password) {
    return ask([&](Completion next) { bank().withdrawals(owner, gold, password, next); }).error;
  }

  // The moves of money since the last call, in their order.
  std::string moves() {
    std::string told;
    const auto all = practice.seen("");
    // exchange() hands back the old count and stores the new one, so after 5 of 8 requests were
    // told the loop covers the last three.
    for (const auto& request : std::span(all).subspan(std::exchange(known, all.size()))) {
      if (request.route.ends_with("buyMAC")) told += JSON::Parse(request.body)["io"].i() == 1 ? "in " : "out ";
      if (request.route.ends_with("deposit")) told += "deposit ";
      if (request.route.ends_with("withdrawals")) told += "withdrawal ";
    }
    return told;
  }
  std::size_t known = 0;
};

TEST_F(SafeTest, AtAMachineTheCreditIsBackAfterEveryMoveAndEveryRefusal) {
  enterRoom(0);
  sitDown(2);
  moves();
  // The rows build on each other: credit and safe hold 58000 together, 8000 of it in the safe at
  // first. 30000 leaves 20000 at the machine, which 20001 exceeds by one. A refused deposit has to
  // bring the credit back in, whereas a refused withdrawal never took it out.
  const struct {
    std::int64_t gold;
    const char* password;  // makes it a withdrawal
    int error;
    const char* moves;
    std::int64_t safe;
  } steps[] = {
      {30000, nullptr, 0, "out deposit in ", 38000},
      {20001, nullptr, 201, "out deposit in ", 38000},
      {1000, "a guess", 205, "withdrawal ", 38000},
      {38001, secret, 208, "withdrawal ", 38000},
      {37500, secret, 0, "withdrawal in ", 500},
  };
  for (const auto& step : steps) {
    SCOPED_TRACE(step.gold);
    EXPECT_EQ(step.password ? withdraw(step.gold, step.password) : deposit(step.gold), step.error);
    EXPECT_EQ(moves(), step.moves);
    EXPECT_EQ(bank().goldInCase, step.safe);
    EXPECT_EQ(ledger()["safe"].l(), step.safe);
    expectGold(0, static_cast<double>(58000 - step.safe));
  }
}

TEST_F(SafeTest, TwoPaymentsAtAMachineMoveInOneAfterTheOther) {
  enterRoom(0);
  sitDown(2);
  moves();
  practice.order(JSON{{"do", "late"}, {"route", Protocol::Request::slotMacBuy}, {"seconds", 1}});
  practice.order(R"({"do": "transfer", "gold": 700})");
  practice.order(R"({"do": "transfer", "gold": 500})");
  // The first way in is still unanswered here, so the second must not have been sent yet.
  pass(0.5);
  EXPECT_EQ(moves(), "in ");
  pass(3);
  EXPECT_EQ(moves(), "in ");
  expectGold(0, 51200);
}

// Each move takes a second. A gift's way in that was asked before the deposit doesn't count; one that is asked after it
// wants more than the deposit has left, and is made twice.
TEST_F(SafeTest, TheCreditIsOutUntilItsWayBackIsAnswered) {
  enterRoom(0);
  sitDown(2);
  for (const auto& [isGiftFirst, expected] : {std::pair{true, "in out out in in "}, {false, "out out out in in "}}) {
    practice.order(JSON{{"do", "late"}, {"route", Protocol::Request::slotMacBuy}, {"seconds", 1}, {"times", 3}});
    for (const bool isGift : {isGiftFirst, !isGiftFirst}) {
      if (isGift) practice.order(R"({"do": "transfer", "gold": 700})");
      else bank().deposit(owner, 100, [](int, const JSON&) {});
      pass(0.1);
    }
    std::string told;
    // With the two passes of 0.1 the samples fall at 0.6, 1.6, 2.6, 3.6 and 4.6 seconds, in the
    // middle of the one-second moves. The three late answers cover in, out, in with the gift
    // first, and out, in, in otherwise.
    for (const double time : {0.4, 1.0, 1.0, 1.0, 1.0}) {
      pass(time);
      told += GameCredit::isOut() ? "out " : "in ";
    }
    EXPECT_EQ(told, expected);
  }
}

TEST_F(SafeTest, ABuyInThatIsRefusedTakesWhatIsReallyThere) {
  countFailures();
  enterRoom(0);
  sitDown(2);
  moves();
  // In the second row the client asks for 900, is refused, and asks again for the 200 that are
  // there. A refusal for another reason is not repeated, but counts as a failure only if gold is
  // left behind in the wallet.
  const struct {
    double believed, there;
    bool isBarred;  // for another reason than the amount
    const char* moves;
    double wallet, credit;
  } cases[] = {
      {700, 0, false, "in ", 0, 50000},
      {900, 200, false, "in in ", 0, 50200},
      {0, 0, true, "in ", 0, 50200},
      {300, 300, true, "in ", 300, 50200},
  };
  // failures is not set back between rows, so the one row that fails has to stay last. The credit
  // carries over too.
  for (const auto& one : cases) {
    SCOPED_TRACE(one.believed);
    practice.order(JSON{{"do", "player"}, {"gold", one.there}});
    user().player_gold = one.believed;
    if (one.isBarred) refuse(Protocol::Request::slotMacBuy, 1);
    bool isIn = false;
    GameCredit::moveWalletIn(owner, [&] { isIn = true; });
    pass(2);
    EXPECT_EQ(isIn, one.wallet == 0);
    EXPECT_EQ(failures, one.wallet == 0 ? 0 : 1);
    EXPECT_EQ(moves(), one.moves);
    expectGold(one.wallet, one.credit);
  }
}

TEST_F(SafeTest, ASecondMoveWhileOneRunsIsDropped) {
  practice.order(R"({"do": "late", "route": "transaction/deposit", "seconds": 2})");
  int answers = 0;
  const auto count = [&](int, const JSON&) { ++answers; };
  // The dropped calls get no answer at all, so count runs once. The withdrawal at the end shows
  // that the bank takes moves again.
  bank().deposit(owner, 100, count);
  bank().deposit(owner, 100, count);
  bank().withdrawals(owner, 100, secret, count);
  pass(5);
  EXPECT_EQ(answers, 1);
  EXPECT_EQ(bank().goldInCase, 8100);
  EXPECT_EQ(withdraw(100, secret), 0);
}

using GoldBarTest = CustomerTest;

TEST_F(GoldBarTest, ReadsItsTableAndKeepsTheWalletWithinItsBounds) {
  ASSERT_EQ(goldMary().eventList.size(), 2u);
  std::string rows;
  for (const auto& row : goldMary().eventList[0].paytable) {
    rows += formatText("{0}:{1}:{2} ", row.roomNo, static_cast<int>(row.type), row.prizeItem());
  }
  EXPECT_EQ(rows, "0:0:500 1:0:0 2:1:1 0:-1:0 ");

  practice.order(R"({"do": "player", "gem": 1200})");
  EXPECT_EQ(ask([&](Completion next) { goldMary().MacSpin(owner, 1, next); }).error, 0);
  EXPECT_EQ(ledger()["wallet"]["gem"].d(), 1195);
  // The ledger has 1195 after a price of 5, but the client's figure for gems stops at 999.
  EXPECT_EQ(user().player_gem, 999);
  EXPECT_GT(user().player_gold, 50000);
  EXPECT_EQ(user().player_gold, ledger()["wallet"]["gold"].d());
}

}  // namespace
