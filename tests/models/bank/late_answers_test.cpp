// Gold that arrives while an answer with an older wallet is on its way.
#include "models/activities/activity.h"
#include "models/activities/activity_new.h"
#include "models/bank/bank.h"
#include "models/bank/revive.h"
#include "models/bank/send.h"
#include "models/player/setting.h"
#include "models/store/store.h"
#include "practice/bank/sample_customers.h"
#include "session/socket/protocol.h"
#include "tests/models/bank/customer.h"

using namespace Protocol::Request;

namespace {

using LateAnswersTest = CustomerTest;

// Sends ten different questions whose answers carry an outdated wallet, and lets gold arrive
// before each answer does. The client must keep the newer amount, so the wallet grows by 700 a
// round, from 50,000 to 57,000.
TEST_F(LateAnswersTest, HideNoNewerGold) {
  revive().maxCount = -1;
  const std::string receiver = practice::SampleCustomers::careful;
  const std::pair<const char*, std::function<void(const Completion&)>> questions[] = {
      {"transaction/deposit", [&](auto& next) { bank().deposit(owner, 1000, next); }},
      {"transaction/withdrawals", [&](auto& next) { bank().withdrawals(owner, 1000, secret, next); }},
      {"transaction/transferLaunch",
       [&](auto& next) { goldTransfer().sendInvite(owner, receiver, 1000, secret, next); }},
      {"transaction/transferCancel",
       [&](auto& next) { goldTransfer().transferCancel(owner, "", [next](int error) { next(error, nullptr); }); }},
      {"transaction/codeRedemption", [&](auto& next) { store().codeRedemption(owner, "GIFT", next); }},
      {getRevive, [&](auto& next) { revive().getRevive(owner, [next](int error, auto...) { next(error, nullptr); }); }},
      {"dailyLogin/getReward", [&](auto& next) { loginReward().getReward(owner, next); }},
      {apprenticeTo, [&](auto& next) { activity().materApprenticeTo(owner, "", next); }},
      {getMentorReward, [&](auto& next) { activity().masterReward(owner, next); }},
      {bindTel, [&](auto& next) { setting().accountBindPhone(owner, "", next); }},
  };
  double gold = 50000;
  for (const auto& [route, question] : questions) {
    SCOPED_TRACE(route);
    // A wallet of 1 gold can't be mistaken for the real one, so a client that believed it would
    // fail at once.
    const JSON older = practice::success({{"player", JSON{{"gold", 1}, {"chip", 2}, {"gem", 3}}}});
    // The fixed reply takes the place of the real handling, so the server's ledger changes only
    // through the transfer.
    practice.order(JSON{{"do", "reply"}, {"route", route}, {"body", older}, {"seconds", 2}});
    EXPECT_EQ(ask([&](const Completion& next) {
      question(next);
      // Ordered after the question but within the reply's two seconds, so the gold overtakes the
      // older answer.
      practice.order(R"({"do": "transfer", "gold": 700})");
    }).error, 0);
    pass(0.5);
    expectGold(gold += 700, 0);
  }
}

}  // namespace
