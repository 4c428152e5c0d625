/*
 * Checks the JSON client against real HTTPS servers on the loopback address, from certificates to
 * the envelope around the data. A test sets what the server answers, sends a request with note as
 * its completion, and runs frames until the answer is recorded as error and data, such as "0 {}".
 * Frames of no length wait for the network, while frames of a second drive the client's time
 * limit. The server's own list of bodies shows what really left the client.
 */
#include "session/web/http.h"

#include <gmock/gmock.h>

#include <openssl/x509_vfy.h>

#include <future>

#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/time/lockstep.h"
#include "session/gzip.h"
#include "tests/session/web/web_peer.h"
#include "tests/support/base64.h"
#include "tests/support/steps.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Whoever asks for the system's folder of authorities gets this file, so that a test can make the system trust a server.
static std::string authoritiesOfTheSystem;
// It needs the C linkage and signature of the OpenSSL function whose place it takes. With no file
// set it reports success and loads nothing, so the machine's own authorities play no part.
extern "C" int X509_STORE_load_path(X509_STORE* store, const char*) {
  return authoritiesOfTheSystem.empty() || X509_STORE_load_file(store, authoritiesOfTheSystem.c_str());
}

namespace {

struct HttpTest : testing::Test {
  // Made once and shared by the tests; the servers' identities are signed with it unless a test
  // brings a stranger.
  static const practice::Identity& authority() {
    static const auto identity = practice::makeAuthority("Test authority");
    return identity;
  }

  HttpTest() {
    engine.device().setNetwork(true);
    // The member http already has this path by now, since members are built before the
    // constructor's body. This works as long as Http does not need the file when it is
    // constructed.
    std::ofstream(authorities) << authority().certificate;
  }

  Completion note() {
    return [this](int error, const JSON& data) { answers.push_back(std::to_string(error) + " " + data.ToString()); };
  }
  // Runs frames in which no time passes, until there are so many answers.
  void await(std::size_t count) {
    // The count includes earlier answers unless the test has cleared them. The check below demands
    // it exactly, so an answer too many fails as well.
    stepUntil([&] { return answers.size() >= count; }, [&] { engine.frame(0); });
    ASSERT_EQ(answers.size(), count);
  }
  void pass(int seconds) {
    for (int i = 0; i < seconds; ++i) engine.frame(1);
  }

  Engine engine;
  TestFolder folder;
  const std::string authorities = folder.path / "ca.pem";
  std::vector<std::string> answers, warnings;
  LogListener log{[this](LogLevel, const std::string& text) { warnings.push_back(text); }};
  WebPeer server{practice::makeServerIdentity(authority())};
  std::optional<Http> http{authorities};
};

TEST_F(HttpTest, ReadsTheEnvelope) {
  // Pairs of a reply and what the caller must get. Without "error" the result is -1 but the data
  // is kept; without "data" it is null. A code of 500 gives -2, one of 404 gives -1, as do replies
  // that are no whole JSON. Data under "__base64__" is unpacked first, and -1 results where that
  // fails.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"error":0,"data":{"gold":5}})", R"(0 {"gold":5})"},
      {R"({"error":12,"data":{}})", "12 {}"},
      {R"({"error":0,"data":null})", "0 null"},
      {R"({"data":{"gold":5}})", R"(-1 {"gold":5})"},
      {R"({"error":5})", "5 null"},
      {R"({"code":500})", "-2 null"},
      {R"({"code":404})", "-1 null"},
      {R"({"error":0,"data":{"list":[1)", "-1 null"},
      {"<html>Bad gateway</html>", "-1 null"},
      {R"({"error":0,"data":{"__base64__":"H4sI"}})", "-1 null"},
      {R"({"error":0,"data":{"__base64__":"H4sIAAAAAAACA6tWSs/PSVGyMq0FAPr/MloKAAAA"}})", R"(0 {"gold":5})"},
  };
  for (const auto& [reply, expected] : cases) {
    answers.clear();
    server.answer = [text = reply](const auto&, auto& response) { response.set_content(text, "application/json"); };
    http->Request(server.url(), {}, note());
    await(1);
    EXPECT_THAT(answers, ElementsAre(expected)) << reply;
  }
}

TEST_F(HttpTest, CarriesAnyTextUnchanged) {
  // The body comes back as the data, so the text must survive both the way out and the way back.
  server.answer = [](const httplib::Request& request, httplib::Response& response) {
    response.set_content(R"({"error":0,"data":)" + request.body + "}", request.get_header_value("Content-Type"));
  };
  const std::string text = "\"quoted\" \\ back\nline 🎰 黃金 Thời đại ยุคทอง យុគសម័យ";
  std::string received;
  http->Request(server.url(), {{"text", text}}, [&](int, const JSON& data) {
    received = data["text"].str();
    answers.push_back("");
  });
  await(1);
  EXPECT_EQ(received, text);
}

TEST_F(HttpTest, GivesUpAfterTenSecondsAndIgnoresALateAnswer) {
  std::promise<void> late;
  // A shared future is used because the handler is kept in a std::function, which must be
  // copyable.
  server.answer = [&, wait = late.get_future().share()](const httplib::Request& request, httplib::Response& response) {
    if (request.path == "/late") wait.wait();
    if (request.path == "/error") response.status = 502;
    response.set_content(request.path == "/short" ? "{" : R"({"error":0,"data":{}})", "application/json");
  };
  for (const char* path : {"late", "error", "short"}) http->Request(server.url() + path, {}, note());
  // Exactly ten seconds is still in time; the eleventh frame ends all three. The 502 and the lone
  // brace are not reported earlier than the silent server, and with the same -2.
  pass(10);
  EXPECT_THAT(answers, IsEmpty());
  pass(1);
  EXPECT_THAT(answers, ElementsAre("-2 null", "-2 null", "-2 null"));
  // Lets the held handler answer a request that was already given up.
  late.set_value();
  http->Request(server.url(), {}, note());
  // Three answers from before and one new one; the late one must not be added to them.
  await(4);
  EXPECT_EQ(answers.back(), "0 {}");
}

TEST_F(HttpTest, EndsWithoutWaitingForAnAnswer) {
  std::promise<void> end;
  server.answer = [&](const auto&, auto&) { end.get_future().wait(); };
  http->Request(server.url(), {}, note());
  while (server.bodies().empty()) std::this_thread::yield();
  // The request has arrived and its handler is blocked until the next line, so a destructor that
  // waited for the answer would hang here.
  http.reset();
  end.set_value();
  // Goes past the time limit, to show that no failure is reported either once the client is gone.
  pass(11);
  EXPECT_THAT(answers, IsEmpty());
}

TEST_F(HttpTest, SendsNothingWithoutANetwork) {
  engine.device().setNetwork(false);
  http->Request(server.url(), {}, note());
  // No frame has run: the refusal comes within Request itself.
  EXPECT_THAT(answers, ElementsAre("-1 null"));
  engine.device().setNetwork(true);
  server.answer = [](const auto&, auto& response) { response.set_content(R"({"error":0})", "application/json"); };
  http->Request(server.url(), {{"later", 1}}, note());
  await(2);
  // The first request was not kept to be sent once the network returned.
  EXPECT_THAT(server.bodies(), ElementsAre(R"({"later":1})"));
}

TEST_F(HttpTest, SendsNothingToServersThatItCannotTrust) {
  const auto stranger = practice::makeAuthority("Stranger");
  const WebPeer expired(practice::makeServerIdentity(authority(), {.daysFromNow = -1}));
  const WebPeer elsewhere(practice::makeServerIdentity(authority(), {.hosts = {"example.com"}}));
  const WebPeer unknown(practice::makeServerIdentity(stranger));
  // One server each for a certificate out of date, one made for another host, and one from an
  // authority the client does not know. The second text is what the warning must contain.
  const std::pair<const WebPeer&, const char*> cases[] = {
      {expired, "certificate has expired"}, {elsewhere, "127.0.0.1"}, {unknown, "setting \"ca\""}};
  for (const auto& [peer, cause] : cases) {
    answers.clear();
    warnings.clear();
    http->Request(peer.url(), {{"password", "secret"}}, note());
    await(1);
    EXPECT_THAT(answers, ElementsAre("-1 null"));
    EXPECT_THAT(warnings, ElementsAre(HasSubstr(cause)));
    // The connection is refused before the body, here a password, is sent.
    EXPECT_THAT(peer.bodies(), IsEmpty());
  }
}

TEST_F(HttpTest, AcceptsNoAuthorityOfTheSystemBesidesItsOwn) {
  // The system would now trust the server, while the client is given another authority's file. An
  // answer would show that the client also consults the system's folder.
  authoritiesOfTheSystem = authorities;
  std::ofstream(folder.path / "other.pem") << practice::makeAuthority("Another").certificate;
  http.emplace(folder.path / "other.pem");
  http->Request(server.url(), {}, note());
  await(1);
  // The variable outlives this test and would change what later ones trust.
  authoritiesOfTheSystem.clear();
  EXPECT_THAT(answers, ElementsAre("-1 null"));
  EXPECT_THAT(server.bodies(), IsEmpty());
}

TEST_F(HttpTest, NamesAFileOfAuthoritiesThatIsMissing) {
  http.emplace(folder.path / "missing.pem");
  http->Request(server.url(), {}, note());
  await(1);
  EXPECT_THAT(answers, ElementsAre("-1 null"));
  EXPECT_THAT(warnings, ElementsAre(HasSubstr("missing.pem")));
}

TEST_F(HttpTest, FollowsRedirectsToHttpsAlone) {
  server.answer = [&](const httplib::Request& request, httplib::Response& response) {
    if (request.path == "/there") response.set_content(R"({"error":0,"data":{}})", "application/json");
    else response.set_redirect(server.url("localhost", request.path.substr(1)) + "there", 307);
  };
  http->Request(server.url() + "https", {{"a", 1}}, note());
  await(1);
  // The body is seen twice, once before and once after the redirect.
  EXPECT_THAT(server.bodies(), ElementsAre(R"({"a":1})", R"({"a":1})"));
  http->Request(server.url() + "http", {}, note());
  await(2);
  // Here the address itself is plain HTTP, with no redirect involved, and fails in the same way.
  http->Request(server.url("127.0.0.1", "http"), {}, note());
  await(3);
  EXPECT_THAT(answers, ElementsAre("0 {}", "-1 null", "-1 null"));
}

TEST_F(HttpTest, TakesNoMoreThan16Megabytes) {
  server.answer = [](const httplib::Request& request, httplib::Response& response) {
    // 16,777,216 spaces, so either text passes the limit by the length of its JSON. Spaces after
    // the value are valid, so without a limit the answers would succeed. The packed one is small
    // on its way and too large only when unpacked, so the limit must hold there too.
    const std::string spaces(16 * 1024 * 1024, ' ');
    if (request.path == "/plain") response.set_content(R"({"error":0,"data":{}})" + spaces, "application/json");
    else response.set_content(R"({"error":0,"data":{"__base64__":")" + base64(gzip("{}" + spaces)) + "\"}}",
                              "application/json");
  };
  // Such answers may take a busy machine longer than the client waits. With a led clock it has no real limit.
  const auto clock = Lockstep::make();
  const Lead lead(clock->path());
  for (const char* path : {"plain", "packed"}) http->Request(server.url() + path, {}, note());
  await(2);
  EXPECT_THAT(answers, ElementsAre("-1 null", "-1 null"));
}

}  // namespace
