/*
 * Drives a PomeloClient without an engine: the test moves the Clock, calls poll() and plays the
 * server through a GamePeer. The client's callbacks write to events, which the tests compare with
 * what should have happened and in what order. A session goes from the TLS connection through
 * handshake, answer and acknowledgement to data, and ends in one "lost" with a reason. After
 * emplace() the callbacks must be set again, since they belong to the client that was replaced.
 */
#include "session/socket/pomelo_client.h"

#include <gmock/gmock.h>

#include "engine/time/clock.h"
#include "tests/support/game_peer.h"

using pomelo::Message;
using pomelo::MessageType;
using pomelo::PackageType;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class PomeloClientTest : public testing::Test {
protected:
  void connect(const std::string& host = "127.0.0.1", const TlsSettings& tls = papers().settings) {
    client.emplace(clock, peer.address(host), tls);
    client->ready = [this](const JSON&) { events.push_back("ready"); };
    client->lost = [this](const std::string& reason) { events.push_back("lost: " + reason); };
    client->pushed = [this](const std::string& route, const JSON& body) {
      events.push_back(route + body.ToString());
    };
  }
  // Takes the session past the handshake and drops the "ready" event, so that later counts start
  // at zero.
  void connectFully(const std::string& sys = "{}") {
    connect();
    peer.welcome(sys);
    awaitEvents(1);
    events.clear();
  }

  PomeloClient::Answer note(const std::string& name) {
    return [this, name](const JSON& body) { events.push_back(name + body.ToString()); };
  }

  // Polls until so many things have happened.
  void awaitEvents(std::size_t count) {
    ASSERT_TRUE(stepUntil([&] { return events.size() >= count; }, [&] { client->poll(); }));
  }

  // Lets time pass in frames.
  void pass(double seconds) {
    // The client is polled after each step, as it would be in frames. For 3 seconds a step is
    // 0.375, which binary numbers hold exactly.
    for (int frame = 0; frame < 8; ++frame) {
      clock.advance(seconds / 8);
      client->poll();
    }
  }

  // Declared before client, so it is destroyed after the client that watches it.
  Clock clock;
  GamePeer peer;
  std::optional<PomeloClient> client;
  std::vector<std::string> events;
};

TEST_F(PomeloClientTest, SendsEarlyRequestsOnceTheHandshakeIsAnswered) {
  connect();
  // Quote, backslash, line break, emoji and Khmer letters check that both escapes and UTF-8
  // survive the way.
  const JSON body{{"text", "\"\\\n🎰 ខ្មែរ"}};
  client->request("a.b.c", body.ToString(), note("answer "));
  client->notify("d.e.f", "{}");
  ASSERT_TRUE(peer.accept());
  const auto handshake = peer.read();
  EXPECT_EQ(handshake->type, PackageType::Handshake);
  EXPECT_TRUE(JSON::Parse(handshake->body)["sys"].has("version"));

  // The answer comes in single bytes.
  for (const char byte : encodePackage(PackageType::Handshake, R"({"code":200,"sys":{"dict":{"a.b.c":7}}})"))
    peer.write({&byte, 1});
  // The acknowledgement has to come before any data, though the request and the notification were
  // waiting since before the handshake.
  EXPECT_EQ(peer.read()->type, PackageType::Acknowledgement);

  const auto request = peer.read();
  // Flag 01 is a request (type 0, doubled) plus 1 for a numbered route, then come id 1 and the
  // number 7 in two bytes. The length 4 is needed because the literal contains a zero byte, which
  // would end the string.
  EXPECT_EQ(request->body.substr(0, 4), std::string("\x01\x01\x00\x07", 4));  // compressed route
  peer.routes.add("a.b.c", 7);
  EXPECT_EQ(JSON::Parse(decodeMessage(request->body, peer.routes).body)["text"].str(), body["text"].str());
  // This route is not in the server's dictionary, so it travels as text.
  EXPECT_EQ(peer.readMessage().route, "d.e.f");

  peer.send({MessageType::Push, 0, "a.b.c", R"({"n":1})"});
  // Id 1 is that of the first request. A response carries no route, so an empty dictionary is
  // enough to encode it.
  const Message answer{MessageType::Response, 1, "", R"({"error":0})"};
  peer.send(PackageType::Data, encodeMessage(answer, {}, pomelo::Packing::Gzip));
  awaitEvents(3);
  EXPECT_THAT(events, ElementsAre("ready", R"(a.b.c{"n":1})", R"(answer {"error":0})"));
}

TEST_F(PomeloClientTest, SendsOneHeartbeatEachInterval) {
  connectFully(R"({"heartbeat":3})");
  for (int interval = 0; interval < 20; ++interval) {
    pass(3);
    EXPECT_EQ(peer.read()->type, PackageType::Heartbeat);
    // A second heartbeat in the same interval would be read before this message and fail the next
    // check.
    client->notify("busy", "{}");
    EXPECT_EQ(peer.read()->type, PackageType::Data) << "more than one heartbeat";
    // Without it the client would give up after two intervals, at 6 of the 60 seconds that the
    // loop lasts.
    peer.send({MessageType::Push, 0, "alive", "{}"});  // any data is a sign of life
    awaitEvents(interval + 1);
  }
}

TEST_F(PomeloClientTest, ALongFrameDoesNotSilenceIt) {
  connectFully(R"({"heartbeat":0.1})");
  // Nobody calls poll() or moves the clock here, so the heartbeats must leave without a frame.
  for (int beat = 0; beat < 3; ++beat) EXPECT_EQ(peer.read()->type, PackageType::Heartbeat);
}

TEST_F(PomeloClientTest, GivesUpASilentServer) {
  connectFully(R"({"heartbeat":3})");
  client->request("a.b.c", "{}", note("answer "));
  // The limit is two intervals, 6 seconds: nothing happens at 5.9, and at 6.1 the session is lost.
  pass(5.9);
  EXPECT_THAT(events, ElementsAre());
  pass(0.2);
  // The answer callback of the open request is not called: the owner of the client has to end its
  // requests on "lost".
  EXPECT_THAT(events, ElementsAre("lost: nothing heard from the server"));
  EXPECT_FALSE(client->isOpen());
}

TEST_F(PomeloClientTest, GivesUpAHandshakeThatTakesTooLong) {
  connect();
  ASSERT_TRUE(peer.accept());
  // One byte is less than the four of a package head. It does not extend the limit, which lies
  // between 4.9 and 5.1 seconds.
  peer.write("\x01");
  pass(4.9);
  EXPECT_THAT(events, ElementsAre());
  pass(0.2);
  EXPECT_THAT(events, ElementsAre("lost: no answer to the handshake in time"));
}

TEST_F(PomeloClientTest, NeedsNoHeartbeatWithoutInterval) {
  connectFully();
  pass(10000);
  client->notify("still there", "{}");
  EXPECT_EQ(peer.read()->type, PackageType::Data);
  EXPECT_THAT(events, ElementsAre());
}

TEST_F(PomeloClientTest, EndsWithTheReasonForIt) {
  // Each case replaces the server's answer to the handshake, so "ready" must not appear among the
  // events. The type 72 is the letter H, read as the first byte of a package.
  struct {
    std::string bytes;  // after the client's handshake
    const char* reason;
  } const cases[] = {
      {encodePackage(PackageType::Handshake, R"({"code":500})"), "refuses the handshake with code 500"},
      {encodePackage(PackageType::Handshake, R"({"code":501})"), "too old"},
      {encodePackage(PackageType::Handshake, "nonsense"), "cannot be read"},
      {encodePackage(PackageType::Handshake, R"({"code":200,"sys":{"useProto":true}})"), "protobuf"},
      {encodePackage(PackageType::Handshake, R"({"code":200,"sys":{"protos":{"version":1}}})"), "protobuf"},
      {encodePackage(PackageType::Kick, R"({"reason":"maintenance"})"), "ends the session: maintenance"},
      {"HTTP/1.1 400 Bad Request", "unknown package type 72"},
      {"", "closed by the server"},
  };
  for (const auto& [bytes, reason] : cases) {
    events.clear();
    connect();
    ASSERT_TRUE(peer.accept());
    peer.read();
    // Empty bytes stand for a line that is cut without a word.
    if (bytes.empty()) peer.cut();
    else peer.write(bytes);
    awaitEvents(1);
    EXPECT_THAT(events, ElementsAre(HasSubstr(reason)));
  }
}

TEST_F(PomeloClientTest, GoesOnAfterAnUnreadableMessage) {
  connectFully();
  for (const char* name : {"one ", "two ", "three "}) client->request("a.b.c", "{}", note(name));
  // The length of a route has one byte, so 300 letters cannot be sent. The request ends with null,
  // and the peer gets just the other three.
  client->request(std::string(300, 'r'), "{}", note("too long "));
  for (int i = 0; i < 3; ++i) peer.readMessage();
  peer.send({MessageType::Response, 1, "", "{\"broken"});
  // 14 is a response (04) with the gzip bit (10), and 02 is its id. The id can be read before
  // unpacking fails, so request two can be ended with null.
  peer.send(PackageType::Data, "\x14\x02not gzip");
  // A push has no request to end, so it is dropped without an event.
  peer.send({MessageType::Push, 0, "ignored", "nonsense"});
  peer.send({MessageType::Response, 3, "", "{\"error\":0}"});
  awaitEvents(4);
  EXPECT_THAT(events, testing::UnorderedElementsAre("too long null", "one null", "two null", "three {\"error\":0}"));
}

TEST_F(PomeloClientTest, RefusesAndIsRefusedByCertificate) {
  const auto& [authority, server, settings] = papers();
  const practice::Identity stranger = practice::makeAuthority("Stranger");
  // The lists hold thumbprints of authorities: "listed" is accepted with that of the authority
  // alone, although the server shows its own certificate. "unlisted" shows that a list narrows the
  // accepted authorities and does not replace them.
  const std::string known = practice::thumbprint(authority.certificate);
  const std::string unknown = practice::thumbprint(stranger.certificate);
  const auto elsewhere = practice::makeServerIdentity(authority, {.hosts = {"example.org"}});
  // Works on a copy, because papers() serves the other tests too. Each case then differs from the
  // good settings in one point.
  const auto with = [&](auto change) {
    TlsSettings changed = settings;
    change(changed);
    return changed;
  };
  struct {
    const char* name;
    practice::Identity identity;
    TlsSettings settings;
    const char* reason;       // none: accepted
    bool isLocal = false;     // refused before anything is sent
  } const cases[] = {
      {"good", server, settings, nullptr},
      {"listed", server, with([&](auto& tls) { tls.thumbprints = {known}; }), nullptr},
      {"expired", practice::makeServerIdentity(authority, {.daysFromNow = -1}), settings, "expired"},
      {"other host", elsewhere, settings, "not for 127.0.0.1"},
      {"stranger", practice::makeServerIdentity(stranger), settings, "no accepted authority; they are set by \"ca\""},
      {"unlisted", server, with([&](auto& tls) { tls.thumbprints = {unknown}; }),
       "not listed in \"thumbprints\""},
      {"no certificate", server, with([](auto& tls) { tls.certificate = ""; }), "none is set by \"cert\""},
      {"wrong password", server, with([](auto& tls) { tls.certificatePassword = "guess"; }), "\"certPassword\"", true},
      {"no file", server, with([](auto& tls) { tls.certificate = "/nowhere"; }), "\"cert\"", true},
      {"no authorities", server, with([](auto& tls) { tls.authorities = "/nowhere"; }), "\"ca\"", true},
  };
  for (const auto& [name, identity, tls, reason, isLocal] : cases) {
    SCOPED_TRACE(name);
    GamePeer other(identity);
    events.clear();
    client.emplace(clock, other.address(), tls);
    client->lost = [this](const std::string& why) { events.push_back(why); };
    // Queued before the server has been checked. In the refused cases it must not reach the peer.
    client->request("secret", "{}", note(""));
    if (!reason) {
      other.welcome();
      EXPECT_EQ(other.readMessage().route, "secret");
      continue;
    }
    // For a local failure accept() is left out, since nothing is sent that it could take.
    EXPECT_FALSE(!isLocal && other.accept());
    awaitEvents(1);
    EXPECT_THAT(events, ElementsAre(HasSubstr(reason)));
  }
}

TEST_F(PomeloClientTest, AcceptsHostNamesAndSendsWhatItWasGivenBeforeClosing) {
  connect("localhost");
  peer.welcome();
  awaitEvents(1);
  client->notify("leave", "{}");
  // close() must still deliver what was queued before it. The peer reads "leave" first and then
  // the end of the stream.
  client->close();
  EXPECT_EQ(peer.readMessage().route, "leave");
  EXPECT_FALSE(peer.read());
}

}  // namespace
