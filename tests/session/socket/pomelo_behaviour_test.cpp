/*
 * Plays the game server against a pomeloBehaviour and follows requests to their end: either the
 * callback gets an error number and data, or reqRetry gets the request as a function that sends it
 * again. The tests answer, give up, cut the line or keep silent, then run frames until the result
 * shows. The kind of the request, the answer and whether a reqRetry is set decide between the two
 * ends. connect() empties events, so counts start at zero after it.
 */
#include "session/gzip.h"
#include "tests/session/socket/session_test.h"

using testing::ElementsAre;
using testing::ElementsAreArray;
using enum RequestKind;

namespace {

class PomeloBehaviourTest : public SessionTest {};

// The server's answer, and what the caller gets of it.
const std::pair<const char*, const char*> answers[] = {
    {R"({"error":0,"data":{"gold":5}})", R"(0 {"gold":5})"},
    {R"({"error":12,"data":{}})", "12 {}"},
    {R"({"error":3,"data":null})", "3 null"},
    {R"({"CACHE":{"error":0,"data":{"gold":6}}})", R"(0 {"gold":6})"},
    {R"({"code":500})", "-1 null"},
    {R"({"error":0})", "-1 null"},
    {R"({"data":{}})", "-1 null"},
    // {"n":1} as gzip in Base64
    {R"({"error":0,"data":{"__base64__":"H4sIAAAAAAACA6tWylOyMqwFAH47S9QHAAAA"}})", R"(0 {"n":1})"},
    {R"({"error":0,"data":{"__base64__":"H4sIAAAA"}})", "-1 null"},
};

TEST_F(PomeloBehaviourTest, ReadsTheEnvelopeOfAnswers) {
  connect();
  std::vector<std::string> expected;
  for (const auto& [reply, result] : answers) {
    // The empty name makes note() write " 12 {}" with a leading space, so the expected text gets
    // one too.
    socket.Request(0, "a.b.c", nullptr, Plain, note(""));
    peer.answer(peer.readMessage(), reply);
    expected.push_back(std::string(" ") + result);
    await(expected.size());
  }
  EXPECT_THAT(events, ElementsAreArray(expected));
}

TEST_F(PomeloBehaviourTest, LeavesToTheRetryWhatCanBeSentAgain) {
  connect();
  int retries = 0;
  // Writes an event as well, so that await() sees one more entry whether the request goes to the
  // retry or to its callback.
  socket.reqRetry = [&](auto, const pomeloBehaviour::Sending&) { events.push_back("retry"), ++retries; };
  for (const auto& [reply, result] : answers) {
    socket.Request(0, "a.b.c", nullptr, Important, note(""));
    peer.answer(peer.readMessage(), reply);
    await(events.size() + 1);
  }
  // The three are the code 500, the answer without data and the answer without an error number.
  // Errors 12 and 3 are proper answers and reach the callback.
  EXPECT_EQ(retries, 3);  // not the answer that can't be unpacked: it would be the same again
}

// What follows when the line is lost, when the server gives up, and after a minute of silence on a line that lives.
const std::tuple<RequestKind, const char*, const char*, const char*> kinds[] = {{Plain, "-1", "-1", "-1"},
                                                                                {Side, "again", "-1", "-1"},
                                                                                {Important, "again", "again", "again"},
                                                                                {Unseen, "again", "again", ""}};

TEST_F(PomeloBehaviourTest, TheKindOfARequestDecidesWhatFollowsWithoutAnAnswer) {
  for (const auto& [kind, afterLoss, afterGivingUp, afterSilence] : kinds) {
    std::string outcome;
    const auto ask = [&] {
      outcome.clear();
      connect();
      // A retry shows as "again", or as the route itself if that is not the one asked for. A
      // callback shows as its error number.
      socket.reqRetry = [&](const std::string& route, const auto&) { outcome = route == "a.b.c" ? "again" : route; };
      socket.Request(0, "a.b.c", nullptr, kind, [&](int error, const JSON&) { outcome = std::to_string(error); });
      return peer.readMessage();
    };
    const auto awaitOutcome = [&] {
      ASSERT_TRUE(stepUntil([&] { return !outcome.empty(); }, [&] { engine.frame(0); }));
    };
    ask();
    peer.cut();
    awaitOutcome();
    EXPECT_EQ(outcome, afterLoss);

    peer.answer(ask(), R"({"code":500})");
    awaitOutcome();
    EXPECT_EQ(outcome, afterGivingUp);

    ask();
    for (int second = 0; second < 59; ++second) engine.frame(1);
    EXPECT_EQ(outcome, "");
    for (int second = 0; second < 5; ++second) engine.frame(1);
    EXPECT_EQ(outcome, afterSilence);
    // After the silence Important gives up the connection as well. The other kinds leave it up,
    // even Unseen, which reports nothing at all.
    EXPECT_EQ(socket.mState == pomeloBehaviour::STATE::CONNECT, kind != Important);
  }
}

TEST_F(PomeloBehaviourTest, NumbersRequestsInTheirBodies) {
  connect();
  // Both objects draw from one count, so the numbers seen by the peer go up by 2 in each round.
  pomeloBehaviour& other = engine.stage().scene().add<pomeloBehaviour>();
  const JSON reused{{"bet", 5}};
  std::vector<int> ids;
  for (int i = 0; i < 3; ++i) {
    other.Request(0, "not connected", nullptr, Plain, note(""));  // takes a number as well
    socket.Request(0, "a.b.c", reused, Plain, note(""));
    const JSON body = JSON::Parse(peer.readMessage().body);
    EXPECT_EQ(body.count(), 2);
    ids.push_back(body["RID"].i());
  }
  // Compared with the first number found, so the test does not depend on where the count starts.
  EXPECT_THAT(ids, ElementsAre(ids[0], ids[0] + 2, ids[0] + 4));
}

TEST_F(PomeloBehaviourTest, SendsARequestAgainUnderItsNumber) {
  connect();
  std::vector<pomeloBehaviour::Sending> failed;
  socket.reqRetry = [&](auto, const pomeloBehaviour::Sending& resend) { failed.push_back(resend); };
  const JSON body{{"bet", 5}};
  socket.Request(0, "a.b.c", body, Important, note("answer"));
  const JSON first = JSON::Parse(peer.readMessage().body);
  body["bet"] = 6;  // the caller goes on with its document

  peer.cut();
  ASSERT_TRUE(stepUntil([&] { return !failed.empty(); }, [&] { engine.frame(0); }));
  EXPECT_THAT(events, ElementsAre("lost"));
  connect();
  // The function given to the resend is called before the request's own callback.
  failed[0]([&] { events.push_back("answered"); });
  const auto again = peer.readMessage();
  // The bet is still 5 though the caller's document now says 6: the resend uses the body as it was
  // at Request(). The number stays the same, and RETRY is added only to what is sent.
  EXPECT_EQ(again.body, R"({"bet":5,"RID":)" + first["RID"].str() + R"(,"RETRY":1})");
  EXPECT_FALSE(body.has("RETRY"));
  answer(again);
  await(2);
  EXPECT_THAT(events, ElementsAre("answered", "answer 0 {}"));
}

TEST_F(PomeloBehaviourTest, FailsOpenRequestsAfterTellingOfTheLoss) {
  connect();
  // No reqRetry is set here, so even Important requests fail with -1, in the order they were made.
  for (const char* name : {"one", "two", "three"}) socket.Request(0, "a.b.c", nullptr, Important, note(name));
  EXPECT_TRUE(socket.Notify("d.e.f", nullptr));
  peer.readMessage();
  peer.cut();
  await(4);
  EXPECT_THAT(events, ElementsAre("lost", "one -1 null", "two -1 null", "three -1 null"));
  EXPECT_FALSE(socket.Notify("d.e.f", nullptr));
  // With the line down the callback runs within Request(), so no frame is needed before the check.
  socket.Request(0, "a.b.c", nullptr, Important, note("four"));
  EXPECT_EQ(events.back(), "four -1 null");
}

TEST_F(PomeloBehaviourTest, FailsOpenRequestsBeforeANewSessionAndForgetsThemWhenClosed) {
  connect();
  socket.Request(0, "a.b.c", nullptr, Plain, note("replaced"));
  socket.ConnectServer("127.0.0.1", peer.address().port, [](bool) {});
  // The open request fails inside ConnectServer(), and the replaced session's own callback is not
  // told of a loss.
  EXPECT_THAT(events, ElementsAre("replaced -1 null"));
  EXPECT_FALSE(socket.Notify("d.e.f", nullptr));

  // While the new session is still being set up a request is kept, not failed at once.
  // CloseClient() then drops it without calling back.
  socket.Request(0, "a.b.c", nullptr, Plain, note("closed"));
  socket.CloseClient();
  for (int i = 0; i < 10; ++i) engine.frame(1);
  EXPECT_THAT(events, ElementsAre("replaced -1 null"));
}

TEST_F(PomeloBehaviourTest, GivesPushesToTheListenersOfTheSession) {
  const auto listen = [&](const std::string& name) {
    socket.On(socket, "JP", [this, name](const JSON& body) { events.push_back(name + body.ToString()); });
  };
  connect();
  // Lasts only as long as this session: the next connect() drops it. "a" is added twice below and
  // is called twice, in the order of adding.
  listen("old");
  connect();
  listen("a");
  listen("b");
  listen("a");
  peer.send({pomelo::MessageType::Push, 0, "JP", R"({"v":1})"});
  await(3);
  EXPECT_THAT(events, ElementsAre(R"(a{"v":1})", R"(b{"v":1})", R"(a{"v":1})"));
}

}  // namespace
