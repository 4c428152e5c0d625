/*
 * Checks who is called when an event is sent, and that listeners can be added and removed even
 * during the sending. Listeners belong to a key, and those with an argument are kept apart from
 * those without.
 */
#include "session/socket/event_bus.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct EventBus : testing::Test {
  using Bus = QOREventManager;
  // The listeners are reached through static calls and aren't tied to a fixture, so each test uses
  // its own name as the key.
  const std::string key = testing::UnitTest::GetInstance()->current_test_info()->name();
  std::vector<std::string> log;
  Bus::callback<> note(std::string text) {
    return [this, text] { log.push_back(text); };
  }
};

TEST_F(EventBus, CallsThoseWhoListenedWhenItWasSent) {
  const auto b = note("b"), c = note("c");
  const Bus::callback<> a = [&] {
    log.push_back("a");
    Bus::UnListen(key, b);
    Bus::On(key, c);
  };
  Bus::On(key, a);
  Bus::On(key, b);
  EXPECT_TRUE(Bus::Send(key));
  // The first sending keeps to the listeners it began with: b is still called though a has just
  // removed it, and c has to wait for the next.
  EXPECT_THAT(log, ElementsAre("a", "b"));
  EXPECT_TRUE(Bus::Send(key));
  EXPECT_THAT(log, ElementsAre("a", "b", "a", "c"));
}

TEST_F(EventBus, RemovesOneListenerForEachOneAdded) {
  const auto a = note("a");
  Bus::On(key, a);
  Bus::On(key, a);
  Bus::UnListen(key, a);
  EXPECT_TRUE(Bus::Send(key));
  EXPECT_THAT(log, ElementsAre("a"));
  Bus::UnListen(key, a);
  Bus::UnListen(key, a);
  EXPECT_FALSE(Bus::Send(key));
}

TEST_F(EventBus, CallsOnceListenersOnceUnlessOneOfThemThrows) {
  const auto a = note("a"), b = note("b");
  bool broken = true;
  const Bus::callback<> sometimes = [&] {
    if (broken) throw std::runtime_error("broken");
  };
  Bus::OnOnce(key, a);
  Bus::OnOnce(key, b);
  Bus::UnListenOnce(key, b);
  Bus::On(key, sometimes);
  EXPECT_THROW(Bus::Send(key), std::runtime_error);
  broken = false;
  Bus::Send(key);
  Bus::Send(key);
  // a is called in the first sending, but the exception keeps it registered. The second calls it
  // again and removes it, so the third finds it gone.
  EXPECT_THAT(log, ElementsAre("a", "a"));
}

TEST_F(EventBus, KeepsListenersWithAnArgumentApart) {
  const auto a = note("a");
  const Bus::callback<std::string> b = [&](const std::string& scene) { log.push_back(scene); };
  Bus::On(key, b);
  EXPECT_FALSE(Bus::Send(key));
  Bus::On(key, a);
  EXPECT_TRUE(Bus::Send(key, std::string("Lobby")));
  EXPECT_THAT(log, ElementsAre("Lobby"));
  // The first listener with an argument fixed the type for this key as std::string, so both
  // listening and sending with an int throw.
  const Bus::callback<int> number = [](int) {};
  EXPECT_THROW(Bus::On(key, number), std::bad_any_cast);
  EXPECT_THROW(Bus::Send(key, 5), std::bad_any_cast);
}

}  // namespace
