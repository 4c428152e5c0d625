/*
 * Plays both the server and the login for a ReconnectRoad. When the line is lost or the server
 * gives up, the road holds Important requests, asks for a login and sends them again in order once
 * it is done. The fixture stores the end of the latest try in endLogin, so a test chooses when and
 * how it ends. A session needs reconnect() before endLogin(Login::Done) if anything is to be sent.
 * The road reports its own end through ended.
 */
#include "session/socket/reconnect_road.h"

#include "tests/session/socket/session_test.h"

using testing::ElementsAre;
using Login = ReconnectRoad::Login;
using enum RequestKind;

namespace {

class ReconnectRoadTest : public SessionTest {
protected:
  ReconnectRoadTest() {
    road.guard();
    road.login = [this](const ReconnectRoad::Try& login) {
      events.push_back("login");
      // Replaced by each new try. Calling it again after the try has ended must have no effect.
      endLogin = [login](Login result) { login.end(result); };
    };
    // Two lengths, so that the times of the tries show that the count goes up.
    road.pause = [this] { return road.reconnectCount < 3 ? 30.0 : 1.0; };
    road.waiting = [this] { events.push_back("waiting"); };
    road.ended = [this](ReconnectRoad::End end) {
      events.push_back(end == ReconnectRoad::End::Recovered ? "recovered"
                       : end == ReconnectRoad::End::Refused ? "refused"
                                                            : "given up");
    };
  }

  // The session that a login would bring.
  void reconnect() {
    // connect() empties events, but the tests want to see the whole road, so they are put back.
    const auto before = events;
    connect();
    events = before;
  }

  void expectAgain(const char* route) {
    const auto request = peer.readMessage();
    EXPECT_EQ(request.route, route);
    EXPECT_EQ(JSON::Parse(request.body)["RETRY"].i(), 1);
    // Grows over the whole test: in the first one, index 2 is the second sending of "second" and 3
    // is "late".
    requests.push_back(request);
  }

  ReconnectRoad road{socket, 3};
  std::function<void(Login)> endLogin;
  std::vector<pomelo::Message> requests;
};

TEST_F(ReconnectRoadTest, LogsInOnceAndSendsAgainWhatIsImportant) {
  connect();
  road.request("first", nullptr, Important, note("first"));
  road.request("plain", nullptr, Plain, note("plain"));
  road.request("second", nullptr, Important, note("second"));
  peer.readMessage();
  peer.cut();
  await(3);
  EXPECT_THAT(events, ElementsAre("lost", "login", "plain -1 null"));
  // Held without a word while the login runs, whereas a Plain request fails at once.
  road.request("late", nullptr, Important, note("late"));
  road.request("late and plain", nullptr, Plain, note("late and plain"));
  EXPECT_THAT(events, ElementsAre("lost", "login", "plain -1 null", "late and plain -1 null"));
  events.clear();

  reconnect();
  endLogin(Login::Done);
  expectAgain("first");
  expectAgain("second");
  const auto late = peer.readMessage();
  EXPECT_EQ(late.route, "late");
  // It had not been sent before, so this is no repetition. After the next cut it is one, and
  // expectAgain("late") finds the mark.
  EXPECT_FALSE(JSON::Parse(late.body).has("RETRY"));

  // The connection breaks again before everything is answered.
  answer(requests[0]);
  await(1);
  peer.cut();
  await(3);
  EXPECT_THAT(events, ElementsAre("first 0 {}", "lost", "login"));
  events.clear();
  reconnect();
  endLogin(Login::Done);
  expectAgain("second");
  expectAgain("late");
  answer(requests[2]);
  peer.answer(requests[3], R"({"error":7,"data":{}})");
  await(3);
  // An error number is an answer too and settles the request. With the last one settled the road
  // ends first, and only then does the callback run.
  EXPECT_THAT(events, ElementsAre("second 0 {}", "recovered", "late 7 {}"));
  EXPECT_EQ(road.reconnectCount, 0);
}

TEST_F(ReconnectRoadTest, PausesBetweenTriesAndGivesUpOnce) {
  road.request("important", nullptr, Important, note("answer"));
  std::vector<int> seconds;
  for (int second = 0; events.back() != "given up"; ++second) {
    if (events.back() == "login") {
      seconds.push_back(second);
      endLogin(Login::Failed);
      endLogin(Login::Done);  // too late
    }
    engine.frame(1);
  }
  // Each gap is the pause plus one frame: 30 + 1 twice, then 1 + 1 once the count has reached 3.
  // The fourth failure ends the road.
  EXPECT_THAT(seconds, ElementsAre(0, 31, 62, 64));
  EXPECT_EQ(std::ranges::count(events, "given up"), 1);
  engine.frame(100);
  EXPECT_EQ(events.back(), "given up");
}

// A server that is in trouble is not stormed.
TEST_F(ReconnectRoadTest, RestsWhenTheServerGivesUpOnAResend) {
  connect();
  road.request("hard", nullptr, Important, note("hard"));
  const auto giveUp = [this] { peer.answer(peer.readMessage(), R"({"code":500})"); };
  giveUp();
  await(1);
  EXPECT_THAT(events, ElementsAre("login"));
  reconnect();
  endLogin(Login::Done);
  giveUp();
  await(2);
  EXPECT_THAT(events, ElementsAre("login", "waiting"));
  // The rest lasts about 3 seconds, not the 30 that road.pause would give here.
  engine.frame(2.9);
  EXPECT_THAT(events, ElementsAre("login", "waiting"));
  engine.frame(0.2);
  EXPECT_THAT(events, ElementsAre("login", "waiting", "login"));
  // After a new cut it goes at once.
  reconnect();
  endLogin(Login::Done);
  peer.readMessage();
  peer.cut();
  await(5);
  EXPECT_THAT(events, ElementsAre("login", "waiting", "login", "lost", "login"));
}

// Whoever gives up a game takes its requests along, wherever they are; all others get their answers.
TEST_F(ReconnectRoadTest, EndsWithoutWhatIsForgotten) {
  const auto begin = [&] {
    connect();
    for (const char* route : {"game.spin", "game.exit"}) road.request(route, nullptr, Important, note(route));
    peer.answer(peer.readMessage(), R"({"code":500})");
    // Takes "game.exit" off the line unanswered, so that later reads start with the resends.
    peer.readMessage();
    await(1);
    road.request("game.late", nullptr, Important, note("late"));
    reconnect();
  };
  begin();
  road.request("archive", nullptr, Important, note("archive"));
  endLogin(Login::Done);
  // They come in the order spin, exit, late, archive, so index 0 is forgotten below and 3 is the
  // one that still counts.
  for (int i = 0; i < 4; ++i) requests.push_back(peer.readMessage());
  road.forget("game.");
  // The server gives up on a request that is already forgotten, which must not send the road to a
  // new login.
  peer.answer(requests[0], R"({"code":500})");
  answer(requests[3]);
  await(6);
  // Requests on the line end with a number of their own, so callers can tell this from a failure
  // with -1.
  const std::string ended = " " + std::to_string(pomeloBehaviour::forgotten) + " null";
  EXPECT_THAT(events, ElementsAre("login", "game.spin" + ended, "game.exit" + ended, "late" + ended, "recovered",
                                  "archive 0 {}"));
  EXPECT_FALSE(road.isOnItsWay());

  // While the road rests from a server that has given up again, and while it logs in.
  begin();
  endLogin(Login::Done);
  peer.answer(peer.readMessage(), R"({"code":500})");
  await(2);
  road.forget("game.");
  // Nothing is left to wait for, so the road ends within forget() and does not finish its rest.
  EXPECT_EQ(events.back(), "recovered");
  EXPECT_FALSE(road.isOnItsWay());
  begin();
  road.forget("game.");
  endLogin(Login::Done);
  // Here the requests were still held by the road, and they go without any callback.
  EXPECT_THAT(events, ElementsAre("login", "recovered"));

  // A login that has failed at one of its steps leaves a line, but no session.
  begin();
  endLogin(Login::Failed);
  road.forget("game.");
  // Although nothing is left to send, the road may not call itself recovered without a session,
  // and it goes on waiting.
  EXPECT_THAT(events, ElementsAre("login", "waiting"));
}

TEST_F(ReconnectRoadTest, EndsWhenRefusedOrClosed) {
  road.request("important", nullptr, Important, note("answer"));
  endLogin(Login::Refused);
  EXPECT_THAT(events, ElementsAre("login", "refused"));
  // A refusal ends the road without a pause and leaves the count as it is; in these tests recovery
  // brings it back to 0.
  EXPECT_EQ(road.reconnectCount, 1);

  road.request("important", nullptr, Important, note("answer"));
  endLogin(Login::Failed);
  // Closing ends the road silently: 100 seconds outlast the pause without a new login, and the
  // late Done is ignored.
  socket.CloseClient();
  engine.frame(100);
  endLogin(Login::Done);
  road.request("too late", nullptr, Important, note("closed"));
  EXPECT_THAT(events, ElementsAre("login", "refused", "login", "waiting", "closed -1 null"));
}

TEST_F(ReconnectRoadTest, SendsDirectlyOnceTheServerTakesRequests) {
  road.go();
  reconnect();
  road.request("early", nullptr, Important, note(""));
  // From here requests go straight out, so the login can make its own. Held ones such as "early"
  // still wait for its end.
  road.admit();
  road.request("step of the login", nullptr, Important, note(""));
  EXPECT_EQ(peer.readMessage().route, "step of the login");
  endLogin(Login::Done);
  EXPECT_EQ(peer.readMessage().route, "early");
}

TEST_F(ReconnectRoadTest, KeepsHeldAnswersForTheEndOfTheLogin) {
  road.keep([this](const std::function<void()>& answered) {
    events.push_back("held");
    answered();
  });
  road.go();
  road.keep([this](const std::function<void()>& answered) {
    events.push_back("held too");
    answered();
  });
  // Kept functions run in the order they were given, whether before or during the login, and the
  // road ends after both.
  endLogin(Login::Done);
  EXPECT_THAT(events, ElementsAre("login", "held", "held too", "recovered"));
}

}  // namespace
