/*
 * Stops a practice service and starts another on the same data folder, to check that the safe and
 * a pending transfer are still there and that the transfer runs out on time.
 */
#include <gtest/gtest.h>

#include "practice/bank/sample_customers.h"
#include "tests/support/practice_service.h"

namespace {

using Customers = practice::SampleCustomers;

void askAsSaver(PracticeService& service, const char* route, const JSON& body) {
  service.with([&](practice::World& world) {
    body.Add("gid", Customers::saver);
    practice::Call call{"web", route, body, world.players.withGid(Customers::saver)};
    EXPECT_EQ(world.answer(call)["error"].i(), 0) << route;
  });
}

// Wallet, safe and what is held.
std::string goldOfSaver(PracticeService& service) {
  const JSON ledger = service.order(JSON{{"do", "ledger"}, {"gid", Customers::saver}})["data"].json();
  return std::to_string(ledger["wallet"]["gold"].i()) + " " + std::to_string(ledger["safe"].i()) + " " +
         std::to_string(ledger["held"].i());
}

TEST(PracticeBankTest, TheSafeAndAPendingTransferOutliveARestart) {
  const TestFolder data;
  {
    // The inner block ends this service before the second one opens the folder.
    PracticeService before({.data = data.path, .ledClock = true});
    askAsSaver(before, "transaction/deposit", {{"gold", 30000}});
    askAsSaver(before, "transaction/transferLaunch",
               {{"receiverGID", Customers::careful}, {"gold", 10000}, {"password", "second"}});
  }
  PracticeService after({.data = data.path, .ledClock = true});
  // Held are the 10,000 of the transfer and 200 on top; with the 9,800 in the wallet that makes
  // 20,000.
  EXPECT_EQ(goldOfSaver(after), "9800 280000 10200");
  after.pass(601);
  // After 601 seconds nobody has accepted, and the whole 10,200 is back in the wallet.
  EXPECT_EQ(goldOfSaver(after), "20000 280000 0");
}

}  // namespace
