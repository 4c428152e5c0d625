// Seen from a client that knows nothing of the service's inside: TLS, HTTP and the game socket's packages.
#include "tests/practice/game_client.h"

// As the library was built.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <httplib.h>

#include "engine/base/places.h"
#include "practice/files.h"
#include "tests/support/practice_service.h"

using namespace std::literals;
using pomelo::PackageType;

namespace {

const std::string remind = "lobby.centerHandler.getRemind";

// Talks to the web server, and checks its certificate against the given authority.
class WebClient {
public:
  explicit WebClient(const practice::Service& service) : WebClient(service, service.certificates().authorityFile) {}
  // The service's address ends in a slash, which is cut off because httplib wants only scheme,
  // host and port here.
  WebClient(const practice::Service& service, const std::filesystem::path& authority)
      : client_(service.web().substr(0, service.web().size() - 1)) {
    client_.set_ca_cert_path(authority.string());
    client_.enable_server_certificate_verification(true);
  }

  void giveUpAfter(std::chrono::milliseconds silence) { client_.set_read_timeout(silence); }

  // No document when there was no answer, or a broken one.
  JSON post(const std::string& route, const JSON& body = {}) {
    const auto result = client_.Post("/" + route, body.ToString(), "application/json");
    return JSON::Parse(result ? result->body : "");
  }

  struct Download {
    int status = 0;  // 0: it was not completed
    std::string content;
  };
  Download get(const std::string& path) {
    Download download;
    // Gathers the content piece by piece, so that what came before a break is kept even though
    // there is no result and the status stays 0.
    const auto result = client_.Get("/" + path, [&](const char* bytes, std::size_t count) {
      download.content.append(bytes, count);
      return true;
    });
    if (result) download.status = result->status;
    return download;
  }

private:
  httplib::Client client_;
};

JSON loginBody(const char* type, const JSON& sign, const char* device = "phone") {
  return {{"platform", "Linux"},
          {"info", JSON{{"type", type}, {"deviceData", JSON::Parse({device, "1"})}, {"sign", sign}}}};
}

// Without a code, a guest can be known only by the device; with one, the code is enough on any
// device.
JSON guest(const std::string& code = "", const char* device = "phone") {
  return loginBody("FREE", {{"freeAccount", code}, {"freeCode", code}}, device);
}

JSON account(const std::string& name, const std::string& password) {
  return loginBody("QOR", {{"account", name}, {"password", password}});
}

// Logs in on the web and then on the game server.
std::unique_ptr<GameClient> enter(const practice::Service& service, int requestId = 0) {
  const JSON login = WebClient(service).post("member/login", guest());
  auto client = std::make_unique<GameClient>(service);
  const JSON body{{"token", login["data"]["serverToken"]}, {"RID", requestId}};
  EXPECT_EQ(client->request("connector.authHandler.auth", body)["error"].str(), "0");
  return client;
}

// True only if the connection ends before another package arrives. GameClient reports its own ten
// seconds of waiting as timed_out, which does not count as an end.
bool ended(GameClient& client) {
  try {
    client.next();
    return false;
  } catch (const asio::system_error& error) {
    return error.code() != asio::error::timed_out;
  }
}

TEST(Practice, LeadsAPlayerFromTheGateToTheLobby) {
  const PracticeService service;
  WebClient web(service);
  EXPECT_EQ(web.post("/entry")["data"]["webURL"].str(), service.web());
  const JSON login = web.post("member/login", guest());

  GameClient game(service);
  // Both refusals come on the connection that then logs in: a failed attempt must not spoil it.
  EXPECT_EQ(game.request("lobby.centerHandler.entry")["error"].i(), 1);
  EXPECT_EQ(game.request("connector.authHandler.auth", {{"token", "made up"}})["error"].i(), 1);
  EXPECT_EQ(game.request("connector.authHandler.auth", {{"token", login["data"]["serverToken"]}})["error"].str(), "0");
  const JSON lobby = game.request("lobby.centerHandler.entry");
  // The token alone ties the two logins together, so the game server must find the same player by
  // it.
  EXPECT_EQ(lobby["data"]["profile"]["gid"].str(), login["data"]["gid"].str());
  EXPECT_GT(lobby["data"]["profile"]["gold"].d(), 0);
}

TEST(Practice, KnowsItsPlayersAgainAfterARestart) {
  const TestFolder data;
  // Quotes, a backslash and Thai letters must survive being written to the file and read back.
  const std::string name = "a\"b\\c ไทย", password = "secret \" word";
  const JSON lan{{"name", "Lan"}};
  JSON first;
  std::string socialID;
  {
    // Lives in a block of its own, so that it is gone before the second service opens the same
    // folder. What the second one knows can only come from there.
    const PracticeService service({.data = data.path});
    WebClient web(service);
    first = web.post("member/login", guest())["data"].json();
    EXPECT_EQ(web.post("member/register", account(name, password))["error"].str(), "0");
    EXPECT_EQ(web.post("member/register", account(name, "other"))["error"].i(), 201);
    socialID = web.post("social/login", lan)["id"].str();
  }
  const PracticeService service({.data = data.path});
  WebClient web(service);
  const std::string code = first["freeCode"].str(), gid = first["gid"].str();
  EXPECT_EQ(web.post("member/login", guest())["data"]["gid"].str(), gid);
  EXPECT_EQ(web.post("member/login", guest(code, "new phone"))["data"]["gid"].str(), gid);
  EXPECT_NE(web.post("member/login", guest("", "new phone"))["data"]["gid"].str(), gid);
  // 202 answers an unknown code or account, and 210 a known account with a wrong password; 201
  // above was for a name already taken.
  EXPECT_EQ(web.post("member/login", guest("guessed"))["error"].i(), 202);
  // A guest's first login also gives an account and a password, which must lead to the same player
  // through the other kind of login.
  const JSON sameGuest = account(first["account"].str(), first["password"].str());
  EXPECT_EQ(web.post("member/login", sameGuest)["data"]["gid"].str(), gid);
  EXPECT_EQ(web.post("member/login", account(name, password))["data"]["account"].str(), name);
  EXPECT_EQ(web.post("member/login", account(name, "wrong"))["error"].i(), 210);
  EXPECT_EQ(web.post("member/login", account("nobody", password))["error"].i(), 202);

  EXPECT_EQ(web.post("social/login", lan)["id"].str(), socialID);
  EXPECT_NE(web.post("social/login", {{"name", "Minh"}})["id"].str(), socialID);

  // Neither the password nor the guest's code may be readable in the file. Only "secret" is looked
  // for, because the quote that follows it in the password would be escaped in JSON.
  const std::string stored = practice::readFile(data.path / "players.json").value();
  EXPECT_EQ(stored.find("secret"), stored.npos);
  EXPECT_EQ(stored.find(code), stored.npos);
}

TEST(Practice, ARequestThatIsSentAgainActsOnce) {
  PracticeService service;
  const auto game = enter(service, 5);
  const auto mail = [&](const JSON& body) { return game->request(remind, body)["data"]["mail"].i(); };
  // Changes one answer only: request 6 gets 5 mails and request 7 the usual 0. When 6 is sent
  // again it must get 5 once more, which shows that the first answer was kept and not made anew.
  service.order({{"do", "reply"}, {"route", remind}, {"sample", "more"}});
  EXPECT_EQ(mail({{"RID", 6}}), 5);
  EXPECT_EQ(mail({{"RID", 7}}), 0);
  EXPECT_EQ(mail({{"RID", 6}, {"RETRY", 1}}), 5);
  EXPECT_EQ(mail({{"RID", 8}, {"RETRY", 1}}), 0);  // its first sending was lost on the way
  // The requests were 6, 7, 6 again and 8: four in all, two of them marked RETRY. A wrong count
  // must be refused, as the next line shows.
  EXPECT_EQ(service.order({{"do", "seen"}, {"route", remind}, {"count", 4}, {"again", 2}})["error"].str(), "0");
  EXPECT_EQ(service.order({{"do", "seen"}, {"route", remind}, {"count", 3}})["error"].i(), 1);

  // A client that was started anew counts its requests from the beginning.
  const auto later = enter(service, 1);
  // A 5 here would be the answer kept for the former client's request 6.
  EXPECT_EQ(later->request(remind, {{"RID", 6}, {"RETRY", 1}})["data"]["mail"].i(), 0);
}

TEST(Practice, ASecondLoginSendsTheFirstAway) {
  const PracticeService service;
  const auto first = enter(service);
  const auto second = enter(service);
  EXPECT_EQ(first->message().route, "LEAVE");
  // The first connection is still open and answered, but it is treated like one that never logged
  // in.
  EXPECT_EQ(first->request("lobby.centerHandler.entry")["error"].i(), 1);
  EXPECT_EQ(second->request("lobby.centerHandler.entry")["error"].str(), "0");
}

TEST(Practice, SpoilsTheAnswersItIsToldTo) {
  PracticeService service;
  WebClient web(service);
  const auto game = enter(service);
  const auto ask = [&] { return game->request(remind); };

  // Given over the web this time, by the same route that a client outside this program would use.
  // It is spent after two answers, so the third is ordinary.
  web.post("practice", {{"do", "refuse"}, {"route", remind}, {"code", 7}, {"times", 2}});
  EXPECT_EQ(ask()["error"].i(), 7);
  EXPECT_EQ(ask()["error"].i(), 7);
  EXPECT_EQ(ask()["error"].str(), "0");
  service.order({{"do", "broken"}, {"route", remind}});
  // The spoilt text cannot be parsed, which leaves no document.
  EXPECT_FALSE(ask());
  service.order({{"do", "reply"}, {"route", remind}, {"body", JSON{{"code", 500}}}});
  EXPECT_EQ(ask()["code"].i(), 500);

  // The late answer comes behind the one to the next request.
  service.order({{"do", "late"}, {"route", remind}, {"seconds", 2}});
  // Uses ask instead of request, because request takes the next message for its own answer and
  // would throw when the other one comes first.
  game->ask(remind, {});
  game->ask("lobby.centerHandler.active", {});
  EXPECT_NE(game->message().body.find("time"), std::string::npos);
  EXPECT_NE(game->message().body.find("mail"), std::string::npos);

  // With times at 0 the order is not used up; it holds until "forget".
  service.order(R"({"do": "silence", "route": "/entry", "times": 0})");
  // Each of the twenty posts below waits this long in vain, which makes about a second in all.
  web.giveUpAfter(50ms);
  for (int i = 0; i < 20; ++i) EXPECT_FALSE(web.post("/entry"));  // none of them is in the way of those that follow
  service.order(R"({"do": "forget"})");
  web.giveUpAfter(10s);
  EXPECT_TRUE(web.post("/entry"));
  EXPECT_EQ(web.post("no/such/route")["error"].i(), 404);
}

TEST(Practice, DisturbsGameConnectionsAsTold) {
  PracticeService service;
  // Also checks that the service accepted the order, so that a misspelt one fails here and not
  // further down.
  const auto order = [&](const char* text) { EXPECT_EQ(service.order(text)["error"].str(), "0"); };

  GameClient pushed(service);
  // GameClient's constructor does not wait after its acknowledgement. The answer to any later
  // request shows that the service has read it, so the push finds the connection ready.
  pushed.request("none");
  order(R"({"do": "push", "route": "UPDATECONFIG"})");
  order(R"({"do": "push", "route": "JP", "body": {"jp2": 5}})");
  // A push without a body gets one from the service; the next one carries the body that was
  // ordered.
  EXPECT_EQ(JSON::Parse(pushed.message().body)["key"].str(), "getSystemBasic");
  EXPECT_EQ(pushed.message().body, R"({"jp2":5})");

  order(R"({"do": "kick", "reason": "maintenance"})");
  const pomelo::Package kick = pushed.next();
  EXPECT_EQ(kick.type, PackageType::Kick);
  EXPECT_EQ(kick.body, R"({"reason":"maintenance"})");
  EXPECT_TRUE(ended(pushed));

  GameClient silenced(service);
  silenced.request("none");
  // Without a route it silences the whole connection, answers and pushes alike. Since ended()
  // gives false as soon as a package arrives, the check below also proves that neither the answer
  // nor the push came through before the cut.
  order(R"({"do": "silence"})");
  silenced.ask("none", {});
  order(R"({"do": "push", "route": "JP"})");
  order(R"({"do": "cut"})");
  EXPECT_TRUE(ended(silenced));

  // With a route, the cut waits for that request: the connection is made as usual and ends only
  // when it is asked.
  order(R"({"do": "cut", "route": "connector.authHandler.auth"})");
  GameClient lost(service);
  lost.ask("connector.authHandler.auth", {});
  EXPECT_TRUE(ended(lost));

  // Strikes one handshake only: the last client here is welcome again.
  order(R"({"do": "refuse"})");
  GameClient refused(service);
  EXPECT_EQ(refused.handshake["code"].i(), 500);
  EXPECT_TRUE(ended(refused));
  EXPECT_EQ(GameClient(service).handshake["code"].i(), 200);
}

TEST(Practice, SpeaksEveryFormOfTheProtocol) {
  const PracticeService service({.game = {.dictionary = true, .gzip = true, .split = true}});
  // GameClient learns the route numbers from the handshake and uses them from then on, so the
  // login already travels in these forms.
  const auto game = enter(service);
  EXPECT_TRUE(game->handshake["sys"]["dict"].has("lobby.centerHandler.entry"));
  // The service sends this route on its own, so the dictionary must hold more than the routes that
  // clients ask for.
  EXPECT_TRUE(game->handshake["sys"]["dict"].has("LEAVE"));
  EXPECT_EQ(game->request("lobby.centerHandler.entry")["error"].str(), "0");
}

TEST(Practice, AnswersHeartbeatsAndGivesUpWhoSendsNone) {
  const PracticeService service({.game = {.heartbeat = 0.3}});
  GameClient game(service);
  game.send(PackageType::Heartbeat);
  EXPECT_EQ(game.next().type, PackageType::Heartbeat);
  // After its one heartbeat the client sends nothing more. The ten seconds that ended() allows are
  // far more than the service's patience at 0.3.
  EXPECT_TRUE(ended(game));
}

TEST(Practice, OnlyTheRightCertificatesAreAccepted) {
  const PracticeService service;
  const practice::Identity stranger = practice::makeAuthority("Stranger");
  for (const bool foreign : {false, true}) {
    // Has no orders to check the service, so that it is the service that turns the client away:
    // first for showing no certificate, then for one from a strange authority. In TLS 1.3 this may
    // show only at the first read, which the constructor also does.
    asio::ssl::context tls(asio::ssl::context::tls_client);
    if (foreign) practice::show(practice::makeClientIdentity(stranger), tls.native_handle());
    EXPECT_THROW(GameClient(service.gamePort(), std::move(tls)), asio::system_error);
  }

  const TestFolder data;
  // Made in the folder that the services below are given, so that they and the client share this
  // authority.
  const practice::Identity authority = practice::certificatesIn(data.path / "certificates").authority;
  // Each refused identity differs from the accepted one in a single point: the host, the time or
  // the authority.
  const std::pair<practice::Identity, bool> identities[] = {
      {practice::makeServerIdentity(authority), true},
      {practice::makeServerIdentity(authority, {.hosts = {"example.org"}}), false},
      {practice::makeServerIdentity(authority, {.daysFromNow = -1}), false},
      {practice::makeServerIdentity(stranger), false}};
  for (const auto& [identity, accepted] : identities) {
    const PracticeService shown({.data = data.path, .identity = identity});
    EXPECT_EQ(bool(WebClient(shown).post("/entry")), accepted);
  }
}

TEST(Practice, HandsOutConfigurationAndBundles) {
  const TestFolder bundles;
  std::filesystem::create_directories(bundles.path / "th-th/common");
  // Lies beside the language folder, where the paths with dots below try to reach it.
  practice::writeFile(bundles.path / "secret", "not for clients");
  practice::writeFile(bundles.path / "th-th/AssetFileHash.json", R"({"common": {"screens": ["1", 9]}})");
  practice::writeFile(bundles.path / "th-th/common/screens", std::string(100000, 'x'));
  PracticeService service({.bundles = bundles.path});
  WebClient web(service);

  // One hash differs from the others' own exactly when it is told to.
  const auto hashes = [&] { return JSON::Parse(web.get("config/th-th/i18nHash.json").content); };
  const JSON before = hashes();
  EXPECT_EQ(before.count(), 5);
  service.order(R"({"do": "reply", "route": "i18nHash.json", "sample": "changed"})");
  const JSON changed = hashes();
  EXPECT_EQ(changed["vipData"].str(), "changed");
  EXPECT_EQ(changed["appIntroduce"].str(), before["appIntroduce"].str());
  EXPECT_EQ(hashes().ToString(), before.ToString());
  const JSON introduction = JSON::Parse(web.get("config/th-th/appIntroduce.json").content);
  // A PNG file starts with one other byte and then these three letters.
  EXPECT_EQ(web.get("config/" + introduction["auth"]["registerTip"]["pic"].str()).content.substr(1, 3), "PNG");

  const std::string list = web.get("bundles/1.0.1/th-th/AssetFileHash.json").content;
  EXPECT_EQ(list, R"({"common": {"screens": ["1", 9]}})");
  EXPECT_EQ(web.get("bundles-2/1.0.1/AssetFileHash.json").content, list);
  service.order({{"do", "reply"}, {"route", "AssetFileHash.json"}, {"sample", "changed"}});
  // A changed list is written anew, without the spaces; an unchanged one above came byte for byte
  // as in the file.
  EXPECT_EQ(web.get("bundles/1.0.1/th-th/AssetFileHash.json").content, R"({"common":{"screens":["changed",9]}})");
  // The first four try to climb out of their folder, once with the dots encoded; the last names a
  // folder instead of a file.
  for (const char* path : {"bundles/1/th-th/../secret", "bundles/1/th-th/%2e%2e/secret", "bundles/1/../secret",
                           "config/../web/entry.json", "bundles/1/th-th/common"}) {
    EXPECT_EQ(web.get(path).status, 404) << path;
  }

  struct Case {
    const char* fault;
    int status;
    std::size_t size;
  };
  // Sizes are out of the 100000 bytes written above. "short" counts as completed with half of
  // them, while "stop" never completes, so its status stays 0.
  const Case cases[] = {{"short", 200, 50000}, {"missing", 404, 0}, {"stop", 0, 50000}, {"slow", 200, 100000}};
  for (const auto& [fault, status, size] : cases) {
    // Only "stop" ends by the client's giving up, so waiting less there saves time.
    web.giveUpAfter(fault == "stop"sv ? 500ms : 10s);
    service.order({{"do", fault}, {"route", "common/screens"}, {"seconds", 0.05}});
    const WebClient::Download download = web.get("bundles/1.0.1/th-th/common/screens");
    EXPECT_EQ(download.status, status) << fault;
    EXPECT_NEAR(double(download.content.size()), double(size), 5001) << fault;
  }
  // Each fault was spent on its one download, so the file comes whole again.
  EXPECT_EQ(web.get("bundles/1.0.1/th-th/common/screens").content.size(), 100000u);
}

TEST(Practice, TheProgramNamesItsPlacesAndEndsWithItsInput) {
  const TestFolder data;
  // The empty input makes the program end by itself; otherwise the loop below would wait for it
  // forever.
  const std::string command =
      (buildFolder() / "practice_service").string() + " --data '" + data.path.string() + "' < /dev/null";
  FILE* program = popen(command.c_str(), "r");
  std::string output;
  // An int, since EOF must differ from every char. Reading goes on to the end before pclose, so
  // the program cannot get stuck on a full pipe.
  for (int letter; (letter = fgetc(program)) != EOF;) output += char(letter);
  EXPECT_EQ(pclose(program), 0);
  // The pattern must match the whole output, so the order of the lines and the empty one at the
  // end are checked too.
  EXPECT_THAT(output, testing::MatchesRegex("CLIENT_GATES=https://127.0.0.1:[0-9]+/\n"
                                            "CLIENT_PRACTICE=https://127.0.0.1:[0-9]+/practice\n"
                                            "CLIENT_SOCIAL=https://127.0.0.1:[0-9]+/social/\n"
                                            "CLIENT_BILLING=https://127.0.0.1:[0-9]+/billing/\n"
                                            "CLIENT_CA=/.*/authority.pem\n"
                                            "CLIENT_CERT=/.*/client.p12\n"
                                            "CLIENT_CERT_PASSWORD=[0-9A-F]+\n"
                                            "CLIENT_CLOCK=\n\n"));
}

}  // namespace
