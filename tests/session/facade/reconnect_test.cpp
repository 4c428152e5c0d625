/*
 * Breaks the connection of a session that has logged in and follows what becomes of its requests,
 * its pushes and its further tries. Most tests leave requests open, cut or silence the server, and
 * then move the engine's time forward to reach the next try. Important requests are sent again
 * after a new login, while plain ones end with -1. A reconnection also checks where the server
 * places the player, and gives up if that place is unexpected.
 */
#include "tests/session/facade/facade_test.h"

using testing::ElementsAre;

namespace {

const char* const active = "lobby.centerHandler.active";

class ReconnectTest : public FacadeTest {
protected:
  // Two important requests and a plain one, which the server has got but never answers.
  void leaveRequestsOpen() {
    // Earlier requests on this route are left out of the count, so the wait below ends when
    // exactly these three have reached the server.
    const int before = seen(active);
    practice.order(R"({"do":"silence","route":"lobby.centerHandler.active","times":3})");
    qor->Request(owner, active, nullptr, note("first"));
    qor->Request(owner, active, nullptr, RequestKind::Plain, note("plain"));
    qor->Request(owner, active, nullptr, note("second"));
    awaitThat([&] { return seen(active) == before + 3; });
    // Taken after the first login, so that expectAnswersOnce counts only the logins made since.
    logins = seen("connector.authHandler.auth");
  }
  // Waits for both important answers and then demands that no event came twice. Two of the three
  // requests reach the server again, since the plain one isn't repeated. newLogins counts
  // authorisations, including those of tries that failed later on.
  void expectAnswersOnce(int newLogins) {
    awaitThat([&] { return happened("first 0") && happened("second 0"); });
    for (const char* event : {"first 0", "second 0", "plain -1"}) EXPECT_EQ(std::ranges::count(events, event), 1);
    EXPECT_EQ(seenAgain(active), 2);
    EXPECT_EQ(seen("connector.authHandler.auth"), logins + newLogins);
    EXPECT_EQ(qor->road.reconnectCount, 0);
  }
  int logins = 0;
};

TEST_F(ReconnectTest, SendsAgainWhatWasImportant) {
  loginFully();
  leaveRequestsOpen();
  practice.order(R"({"do":"cut"})");
  expectAnswersOnce(1);
}

TEST_F(ReconnectTest, SendsAgainAfterATryThatFailed) {
  loginFully();
  leaveRequestsOpen();
  // The refusal comes after authorisation, so the failed try counts as one login and the good one
  // as another: hence the 2 below.
  practice.order(R"({"do":"refuse","route":"lobby.centerHandler.entry"})");
  practice.order(R"({"do":"cut"})");
  await("window");
  // The next try is due after 30 seconds, so 31 surely reach it.
  engine.frame(31);
  expectAnswersOnce(2);
  EXPECT_TRUE(happened("window closed"));
}

TEST_F(ReconnectTest, SendsAgainWhenTheServerFellSilent) {
  loginFully();
  leaveRequestsOpen();
  practice.order(R"({"do":"silence"})");
  const auto isLost = [&] { return socket.mState == pomeloBehaviour::STATE::DISCONNECT; };
  // Nothing is cut here: the session has to notice the silence by itself as time passes in steps
  // of five seconds.
  ASSERT_TRUE(stepUntil(isLost, [&] { engine.frame(5); }));
  expectAnswersOnce(1);
}

TEST_F(ReconnectTest, GivesUpAfterTwentyOneTries) {
  loginFully();
  leaveRequestsOpen();
  int failures = 0;
  // Takes the place of the usual hook, so a failed try is counted here and adds no event to the
  // list checked at the end.
  qor->road.waiting = [&] { ++failures; };
  const int before = seen("member/login");
  practice.order(R"({"do":"refuse","route":"member/login","times":0})");
  practice.order(R"({"do":"cut"})");
  for (int tries = 1; tries <= 21; ++tries) {
    awaitThat([&] { return failures == tries; });
    EXPECT_EQ(seen("member/login"), before + tries);
    // After each of the first 19 tries the next is due at 30 seconds: 29.9 is too early and 30.1
    // is past it. After the 20th the pause is one second, so 0.9 and 1.1 enclose it.
    engine.frame(tries < 20 ? 29.9 : 0.9);
    EXPECT_EQ(failures, tries);
    engine.frame(0.2);
  }
  for (int i = 0; i < 100; ++i) engine.frame(31);
  // The two important requests end in a single "error ", without a call to their own callbacks.
  EXPECT_THAT(events, ElementsAre("plain -1", "error "));
  EXPECT_EQ(seen("member/login"), before + 21);
}

TEST_F(ReconnectTest, GivesUpWhenThePlayerIsElsewhere) {
  loginFully();
  leaveRequestsOpen();
  // The server now places the player at a machine, though the login had found none and no open
  // request leads there.
  practice.order(R"({"do":"reply","route":"lobby.centerHandler.entry","sample":"machine"})");
  practice.order(R"({"do":"cut"})");
  await("disconnected");
  // Long enough for several more tries, had giving up not ended them.
  engine.frame(100);
  EXPECT_THAT(events, ElementsAre("plain -1", "disconnected"));
}

// The client has led the player from there to the lobby, since it doesn't know the game.
TEST_F(ReconnectTest, AcceptsThePlaceThatWasHeldAtTheLogin) {
  // Times 0 makes the login and the reconnection hear of the same place, which is why it is
  // accepted.
  practice.order(R"({"do":"reply","route":"lobby.centerHandler.entry","sample":"machine","times":0})");
  loginFully();
  practice.order(R"({"do":"cut"})");
  awaitThat([&] { return socket.mState == pomeloBehaviour::STATE::DISCONNECT; });
  qor->Request(owner, active, nullptr, note("request"));
  await("request 0");
}

// The answer to a request that leads to another place may get lost on the way back.
TEST_F(ReconnectTest, AcceptsThePlaceToWhichARequestLeads) {
  const char* const entry = "slotGame.macHandler.entryMAC";
  loginFully();
  const int before = seen(entry);
  // Only the first entry is met with silence, so the one sent again after the reconnection can be
  // answered.
  practice.order(R"({"do":"silence","route":"slotGame.macHandler.entryMAC"})");
  practice.order(R"({"do":"reply","route":"lobby.centerHandler.entry","sample":"machine"})");
  qor->Request(owner, entry, {{"gameID", "1000"}}, [this](int, const JSON&) { events.push_back("answered"); });
  awaitThat([&] { return seen(entry) == before + 1; });
  practice.order(R"({"do":"cut"})");
  await("answered");
  // The open request explains the new place, so the session goes on and repeats the request
  // instead of reporting "disconnected".
  EXPECT_EQ(seenAgain(entry), 1);
  EXPECT_FALSE(happened("disconnected"));
}

TEST_F(ReconnectTest, GivesEachPushToItsListenerOnce) {
  qor->updateGameStateAction.add([this](const JSON&) { events.push_back("push"); });
  loginFully();
  // If each login subscribed anew, three reconnections would leave four subscriptions and the
  // first push alone would be heard four times.
  for (int i = 0; i < 3; ++i) {
    practice.order(R"({"do":"cut"})");
    awaitThat([&] { return socket.mState == pomeloBehaviour::STATE::DISCONNECT; });
    qor->Request(owner, active, nullptr, note("request"));
    await("request 0");
    // Otherwise the "request 0" of this round would satisfy the await of the next.
    events.clear();
  }
  practice.order(R"({"do":"push","route":"GAMESTATUS"})");
  practice.order(R"({"do":"push","route":"GAMESTATUS"})");
  awaitThat([&] { return events.size() >= 2; });
  EXPECT_THAT(events, ElementsAre("push", "push"));
}

TEST_F(ReconnectTest, HoldsAnswersWhileThereIsNoNetwork) {
  loginFully();
  qor->noNetworkEvent = [this] { events.push_back("no network"); };
  engine.device().setNetwork(false);
  practice.order(R"({"do":"cut"})");
  awaitThat([&] { return socket.mState == pomeloBehaviour::STATE::DISCONNECT; });
  qor->Request(owner, active, nullptr, RequestKind::Plain, note("plain"));
  // The plain request has no answer yet, not even a failure; its -1 comes only once the network is
  // back and reConnect2Target has been called.
  EXPECT_THAT(events, ElementsAre("no network"));
  engine.device().setNetwork(true);
  qor->reConnect2Target();
  await("plain -1");
  EXPECT_EQ(socket.mState, pomeloBehaviour::STATE::CONNECT);
}

TEST_F(ReconnectTest, EndsATryWhenAServiceLosesItsConnection) {
  int answers = 0;
  qor->onLogin.push_back([&](const std::string&, const std::function<void()>& done) {
    // done is captured by value because the parameter is a reference that may not outlive this
    // call. Even the 404 counts as an answer and lets the login go on.
    qor->Request(owner, "service.work", nullptr, [&answers, done](int error, const JSON&) {
      EXPECT_EQ(error, 404);  // the server knows no such route
      ++answers;
      done();
    });
  });
  loginFully();
  leaveRequestsOpen();
  const int before = seen("service.work");
  practice.order(R"({"do":"silence","route":"service.work"})");
  practice.order(R"({"do":"cut"})");
  awaitThat([&] { return seen("service.work") == before + 1; });
  // Cuts the second connection while the try still waits for the service, so that this try fails
  // as a whole.
  practice.order(R"({"do":"cut"})");
  await("window");
  engine.frame(31);
  expectAnswersOnce(2);
  // One answer belongs to the first login and one to the last try. The request lost in between is
  // neither answered nor sent again, since the service asks anew at each login.
  EXPECT_EQ(answers, 2);
  EXPECT_EQ(seenAgain("service.work"), 0);
}

TEST_F(ReconnectTest, EndsWhenTheSessionIsClosed) {
  loginFully();
  leaveRequestsOpen();
  practice.order(R"({"do":"refuse","route":"member/login"})");
  practice.order(R"({"do":"cut"})");
  await("window");
  // Closed in the pause between two tries, when the next one is already due; the ten long frames
  // below must not start it.
  socket.CloseClient();
  events.clear();
  const int tries = seen("member/login");
  for (int i = 0; i < 10; ++i) engine.frame(100);
  EXPECT_EQ(seen("member/login"), tries);
  EXPECT_THAT(events, ElementsAre());
}

}  // namespace
