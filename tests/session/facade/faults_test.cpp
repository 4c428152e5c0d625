// The session stands when those who use it, or its servers, do the unexpected.
#include "engine/base/log.h"
#include "tests/session/facade/facade_test.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Route whose plain answer makes it a convenient probe: these tests use it to see whether requests
// still get through.
const char* const active = "lobby.centerHandler.active";

struct SessionFaultsTest : FacadeTest {
  // Returns only once the socket itself reports the loss, so a request made afterwards surely
  // meets a dead connection.
  void loseConnection() {
    practice.order(R"({"do":"cut"})");
    awaitThat([&] { return socket.mState == pomeloBehaviour::STATE::DISCONNECT; });
  }
  // A service that asks for something during the login, and lets the login go on at once.
  void askWithoutWaiting() {
    // The request goes out before done() is called, so the login is free to end while the answer
    // is still under way.
    qor->onLogin.push_back([this](const std::string&, const std::function<void()>& done) {
      qor->Request(owner, active, nullptr, note("service"));
      done();
    });
  }

  // Declared before the listener that fills it, so it is built first and outlives that listener.
  std::vector<std::string> errors;
  LogListener log{[this](LogLevel level, const std::string& text) {
    if (level == LogLevel::Error) errors.push_back(text);
  }};
};

TEST_F(SessionFaultsTest, AnAnswerThatThrowsTakesTheErrorRoad) {
  loginFully();
  // An empty callback is allowed: its answer leaves no trace in events or errors.
  qor->Request(owner, active, nullptr, {});
  qor->Request(owner, active, nullptr, [](int, const JSON&) { throw std::runtime_error("odd reply"); });
  qor->Request(owner, active, nullptr, note("next"));
  await("next 0");
  // The single "error " comes from the callback that threw, and the request after it is still
  // answered. The log names both the route and the exception's text.
  EXPECT_THAT(events, ElementsAre("error ", "next 0"));
  EXPECT_THAT(errors, ElementsAre(testing::AllOf(HasSubstr(active), HasSubstr("odd reply"))));
}

TEST_F(SessionFaultsTest, APushThatThrowsCostsOnlyItsListener) {
  loginFully();
  // Registered ahead of the good listener, so "heard" shows that the exception doesn't end the
  // round of calls.
  qor->On(owner, "GAMESTATUS", [](const JSON&) { throw std::runtime_error("odd push"); });
  qor->On(owner, "GAMESTATUS", [this](const JSON&) { events.push_back("heard"); });
  practice.order(R"({"do":"push","route":"GAMESTATUS"})");
  await("heard");
  EXPECT_THAT(events, ElementsAre("heard"));
  EXPECT_THAT(errors, Contains(HasSubstr("GAMESTATUS")));
}

TEST_F(SessionFaultsTest, AServiceGetsItsAnswerAfterTheLoginHasEnded) {
  askWithoutWaiting();
  login();
  await("login 0");
  qor->Request(owner, active, nullptr, note("later"));
  await("later 0");
  EXPECT_THAT(events, ElementsAre("login 0", "service 0", "later 0"));
}

TEST_F(SessionFaultsTest, AServiceGetsNoAnswerFromALoginThatFailed) {
  askWithoutWaiting();
  // This service never calls done, which keeps the login open until the connection is cut.
  qor->onLogin.push_back([](const std::string&, const std::function<void()>&) {});
  practice.order(R"({"do":"silence","route":"lobby.centerHandler.active"})");
  login();
  awaitThat([&] { return seen(active) == 1; });
  loseConnection();
  // The login's own error is all that is reported: the service's callback isn't called, not even
  // with -1.
  EXPECT_THAT(events, ElementsAre("error socket.connector error"));
}

TEST_F(SessionFaultsTest, AGameServerWithoutANameIsRefused) {
  qor->auth->reLogin([this](int, const JSON& reply) {
    // Port and token come from a real reply, so the empty server name is the only thing wrong. The
    // zero count below shows that the refusal comes before any request for authorisation.
    qor->AuthLogin(false, "", note("login"), {}, "", reply["connectorPort"].i(), reply["serverToken"].str());
  });
  awaitThat([&] { return !events.empty(); });
  EXPECT_THAT(events, ElementsAre("error socket.connector error"));
  EXPECT_EQ(seen("connector.authHandler.auth"), 0);
}

TEST_F(SessionFaultsTest, ThePlaceOfTheFirstLoginCountsNoMoreAfterAGame) {
  // With times 0 the order stays in force, so the entry after the reconnection names the machine
  // too.
  practice.order(R"({"do":"reply","route":"lobby.centerHandler.entry","sample":"machine","times":0})");
  loginFully();
  UserService::USERSTATE& state = dynamic_cast<StandInUser&>(*qor->user).state;
  // A request is answered while the player is in SLOT_MAC, and only then does the state return to
  // LOBBY. Without this stretch the same entry reply would be accepted, as ReconnectTest shows.
  state = UserService::USERSTATE::SLOT_MAC;
  qor->Request(owner, active, nullptr, note("in the game"));
  await("in the game 0");
  state = UserService::USERSTATE::LOBBY;

  // Drops "in the game 0", which would end the wait below at once.
  events.clear();
  loseConnection();
  qor->Request(owner, active, nullptr, note("request"));
  awaitThat([&] { return !events.empty(); });
  EXPECT_THAT(events, ElementsAre("disconnected"));
}

TEST_F(SessionFaultsTest, AnyRouteOfTheWebCanBePosted) {
  qor->http(owner, "prefab/getResourcePath", {{"vendorID", "own"}}, note("posted"));
  await("posted 0");
  EXPECT_EQ(seen("prefab/getResourcePath"), 1);
}

}  // namespace
