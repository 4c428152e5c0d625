/*
 * Runs the command-line trial of a server against a practice peer and compares its exit code and
 * printed lines. Also checks how addresses and server settings are read from the app's document
 * and the environment.
 */
#include "session/socket/try_server.h"

#include <thread>

#include <gmock/gmock.h>

#include "session/json/json.h"
#include "session/server_settings.h"
#include "tests/support/game_peer.h"

namespace {

// The code is 0 for a session that took place and 2 for words that cannot be used. What is printed
// is captured, so it does not mix with the test's own output.
std::string run(int expected, const std::vector<std::string>& words, const TlsSettings& tls = {}) {
  testing::internal::CaptureStdout();
  EXPECT_EQ(tryServer(words, tls), expected);
  return testing::internal::GetCapturedStdout();
}

TEST(TryServer, PrintsWhatTheServerSays) {
  GamePeer peer;
  const std::string server = "localhost:" + std::to_string(peer.address().port);
  // tryServer() returns only when the session is over, so the server has to play on a thread of
  // its own.
  std::thread playing([&] {
    peer.welcome(R"({"heartbeat":3})");
    const auto request = peer.readMessage();
    peer.answer(request, R"({"echo":)" + request.body + "}");
    peer.send({pomelo::MessageType::Push, 0, "JP", R"({"v":1})"});
    peer.send(pomelo::PackageType::Kick, R"({"reason":"enough"})");
    peer.read();
  });
  EXPECT_EQ(run(0, {"--connect", server, "a.b.c", R"({"n":1})", "--for", "10"}, papers().settings),
            R"({"handshake":{"code":200,"sys":{"heartbeat":3}}}
{"answer":{"echo":{"n":1}}}
{"push":"JP","body":{"v":1}}
{"end":"the server ends the session: enough"}
)");
  playing.join();
}

TEST(TryServer, RefusesWordsThatMakeNoSense) {
  // Port or host is missing, the port is 0, above 65535 or followed by a letter, or an IPv6
  // address lacks the brackets that set it apart from its port.
  for (const char* server : {"localhost", ":80", "host:", "host:0", "host:70000", "host:80x", "::1:80"})
    run(2, {"--connect", server, "a.b.c", "{}"});
  // A route needs a body after it.
  run(2, {"--connect", "localhost:80", "a.b.c"});
  run(2, {"--connect", "localhost:80", "a.b.c", "no document"});
}

TEST(ServerSettings, PreferTheEnvironment) {
  const JSON app = JSON::Parse(R"({"gates":["https://a/","https://b/"],"connector":"[::1]:3010","ca":"ca.pem"})");
  ServerSettings settings = readServerSettings(app);
  EXPECT_THAT(settings.gates, testing::ElementsAre("https://a/", "https://b/"));
  EXPECT_EQ(settings.connector.host, "::1");
  EXPECT_EQ(settings.connector.port, 3010);
  EXPECT_EQ(settings.tls.authorities, "ca.pem");

  setenv("CLIENT_GATES", "https://c/,https://d/", 1);
  setenv("CLIENT_CA", "other.pem", 1);
  settings = readServerSettings(app);
  // Removed before the checks, since the environment is shared with later tests in the process.
  unsetenv("CLIENT_GATES");
  unsetenv("CLIENT_CA");
  EXPECT_THAT(settings.gates, testing::ElementsAre("https://c/", "https://d/"));
  EXPECT_EQ(settings.tls.authorities, "other.pem");
}

}  // namespace
