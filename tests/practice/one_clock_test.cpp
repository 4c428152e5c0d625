// The client's transfers and connections against a service whose clock they lead.
#include <gmock/gmock.h>

#include "engine/time/lockstep.h"
#include "session/server_settings.h"
#include "session/socket/connection.h"
#include "session/web/transfers.h"
#include "tests/support/practice_service.h"

namespace {

struct OneClockTest : testing::Test {
  OneClockTest() {
    practice.invite();
    Lead::settle();
  }

  // The seconds until it holds, in frames of a quarter of a second; 100 if it never does.
  static double secondsUntil(const std::function<bool()>& done) {
    // Done is asked before any time passes, so what happens at once gives exactly 0. A quarter has
    // an exact binary form, so the sum has no rounding error and the tests may compare it with
    // EXPECT_EQ.
    double seconds = 0;
    for (Lead::settle(); !done() && seconds < 100; seconds += 0.25) Lead::pass(0.25);
    return seconds;
  }

  PracticeService practice{{.ledClock = true}};
  // Declared after the service, because it takes the service's clock.
  const Lead lead{practice.clock()};
};

TEST_F(OneClockTest, ATransferTakesJustTheTimeThatWasOrdered) {
  using enum Transfers::Outcome;
  // With longest at 0, a silent transfer is lost after 20 seconds, yet a slow one may run for 40:
  // that limit is on silence, not on length. A longest of 4 ends the wait for an answer that is
  // due at 15.
  const struct {
    const char* order;
    int longest;
    double seconds;
    Transfers::Outcome outcome;
  } cases[] = {{R"({"do": "forget"})", 0, 0, Answered},
               {R"({"do": "late", "seconds": 15})", 0, 15, Answered},
               {R"({"do": "late", "seconds": 15})", 4, 4, Lost},
               {R"({"do": "slow", "seconds": 40})", 0, 40, Answered},
               {R"({"do": "silence", "route": "20001.png"})", 0, 20, Lost},
               {R"({"do": "stop"})", 0, 20, Lost}};
  Transfers transfers(practice.certificates().authorityFile);
  for (const auto& one : cases) {
    practice.order(one.order);
    std::optional<Transfers::Outcome> outcome;
    transfers.start({.url = practice.web() + "avatars/20001.png",
                     .longest = one.longest,
                     .finished = [&](Transfers::Outcome how, const std::string&) { outcome = how; }});
    EXPECT_EQ(secondsUntil([&] { return outcome.has_value(); }), one.seconds) << one.order;
    EXPECT_EQ(outcome, one.outcome) << one.order;
  }
}

TEST_F(OneClockTest, AConnectionHearsAtOnceOrWhenItIsDueAndLeavesNothingBehind) {
  using enum Connection::Event::Kind;
  const struct {
    const char* order;
    double seconds;
    Connection::Event::Kind event;
  } cases[] = {{R"({"do": "forget"})", 0, Answer},
               {R"({"do": "late", "route": "ask", "seconds": 7})", 7, Answer},
               {R"({"do": "cut", "route": "ask"})", 0, Lost},
               {R"({"do": "refuse"})", 0, Lost},
               {R"({"do": "silence", "route": "ask"})", 20, Lost}};  // two heartbeats are missed
  for (const auto& one : cases) {
    // Ordered before the connection is made, because a refusal already strikes while it is being
    // set up.
    practice.order(one.order);
    Connection connection({"127.0.0.1", practice.gamePort()}, readServerSettings({}).tls);
    connection.send({pomelo::MessageType::Request, 1, "ask", "{}"});
    // Events of other kinds may come first; they are passed over and do not stop the count.
    const auto hasCome = [&] {
      return std::ranges::count(connection.take().events, one.event, &Connection::Event::kind) > 0;
    };
    EXPECT_EQ(secondsUntil(hasCome), one.seconds) << one.order;
  }
}

TEST_F(OneClockTest, AHoldThatLastsTooLongNamesItsHolder) {
  const Underway work(Lead::lockstep(), "a slow painter");
  work.hold();
  // Settling with a patience of 0 must fail while the work is held, and the error must carry the
  // holder's name.
  const auto settle = [] { Lead::lockstep()->settle(0); };
  EXPECT_THAT(settle, testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("a slow painter")));
}

}  // namespace
