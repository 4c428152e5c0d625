// What the shared core does for a domain, seen from a client of a small one.
#include "practice/core/domain.h"

#include "practice/files.h"
#include "tests/practice/game_client.h"
#include "tests/support/practice_service.h"

using namespace practice;

namespace {

// On a game server of its own. Each visit is counted and costs 100 gold; a bell rings ten seconds after it.
struct Fair : Domain {
  explicit Fair(World& world) : Domain(world, "fair") {
    // Logs in by name alone and creates the player on the first visit. The player and gameID set
    // here stay with the connection, and orders that name a game find it by them.
    entrance("fair", "enter", [this](Call& call) {
      const std::string& name = call.body["name"].str();
      call.player = players().with(&Player::account, name);
      if (!call.player) call.player = &players().add({.account = name});
      call.gameID = call.body["gameID"].str();
      return success();
    });
    route("fair", "visit", &Fair::visit);
    // Adds to the answer that visit has already made. The number comes from the world's own random
    // source, which lets a test compare the draws of two starts.
    amend("fair/visit", [this](Call&, const JSON& data) { data.Add("luck", random().whole(0, 1'000'000)); });
    order("hush", &Fair::hush);
  }

  JSON visit(Call& call) {
    // record gives access to the stored entry itself, so Set changes what is kept although the
    // variable is const.
    const JSON kept = record(*call.player);
    kept.Set("visits", kept["visits"].i() + 1);
    call.player->ledger.moveIn({.gold = 100});
    const double start = now();
    // The gid is copied because the call is over when the bell rings. The timer repeats, and after
    // counts from this visit.
    bell = every(10, [=, this, gid = call.player->gid] { push(gid, "BELL", {{"after", now() - start}}, "fair"); });
    return success({{"visits", kept["visits"]}, {"credit", call.player->ledger.credit.gold}});
  }
  JSON hush(const JSON& wish) {
    // A null answer means that the order isn't for this domain; the client then gets 404.
    if (wish["what"].str() != "bell") return nullptr;
    cancel(bell);
    return success();
  }

  // Member initializers run before the constructor's body, so the server is open when the routes
  // are added.
  const int port = openGameServer("fair");
  Timer bell = 0;
};

struct Fairground : PracticeService {
  explicit Fairground(const std::filesystem::path& data = {})
      : PracticeService({.data = data, .game = {.heartbeat = 0}, .ledClock = true, .domains = open}) {}
  static void open(World& world) { world.add<Fair>(); }

  std::unique_ptr<GameClient> enter(const char* name, const char* gameID = "1") {
    int port = 0;
    with([&](World& world) { port = world.domain<Fair>().port; });
    auto client = std::make_unique<GameClient>(*this, port);
    // A new connection has no player, so the route answers 1 until enter has named one.
    EXPECT_EQ(client->request("visit")["error"].i(), 1) << "nobody has logged in yet";
    client->request("enter", {{"name", name}, {"gameID", gameID}});
    return client;
  }
};

// A request throws if anything has come before its answer.
void expectNothingFor(GameClient& client) { EXPECT_NO_THROW(client.request("none")); }

TEST(Domains, KeepRecordAndLedgerOverARestartAndDrawTheSameAgain) {
  const TestFolder data;
  // Each call starts a service on the folder and ends it again, so there is a restart between any
  // two visits. Visits and credit go on from the folder, while the random numbers begin anew,
  // which is why luck repeats.
  const auto visit = [&](const char* name) { return Fairground(data.path).enter(name)->request("visit"); };
  const JSON first = visit("Lan"), second = visit("Lan"), other = visit("Minh");
  EXPECT_EQ(second["data"]["visits"].i(), 2);
  EXPECT_EQ(second["data"]["credit"].d(), 200);
  EXPECT_EQ(other["data"]["visits"].i(), 1);
  EXPECT_TRUE(first["data"].has("luck"));
  EXPECT_EQ(first["data"]["luck"].i(), second["data"]["luck"].i());
}

TEST(Domains, PushToOnePlayerOnTheServicesClock) {
  Fairground fair;
  const auto lan = fair.enter("Lan"), minh = fair.enter("Minh");
  lan->request("visit");
  fair.pass(9.5);
  expectNothingFor(*lan);
  // The clock stands at 24.5 seconds and has passed two rings in one step. Both come, with their
  // own times of 10 and 20.
  fair.pass(15);
  EXPECT_EQ(JSON::Parse(lan->message().body)["after"].d(), 10);
  EXPECT_EQ(JSON::Parse(lan->message().body)["after"].d(), 20);
  expectNothingFor(*minh);

  fair.order(R"({"do": "late", "route": "BELL", "seconds": 3})");
  // At 30.5 seconds the ring of 30 is being held back until 33; the next step reaches 33.5.
  fair.pass(6);
  expectNothingFor(*lan);
  fair.pass(3);
  EXPECT_EQ(lan->message().route, "BELL");

  EXPECT_EQ(fair.order(R"({"do": "hush", "what": "organ"})")["error"].i(), 404);
  EXPECT_EQ(fair.order(R"({"do": "hush", "what": "bell"})")["error"].i(), 0);
  fair.pass(60);
  expectNothingFor(*lan);
}

TEST(Domains, OrdersReachTheGameTheyNameAndElseTheLobby) {
  Fairground fair;
  GameClient lobby(fair);
  // An answered request shows that the lobby's connection is up before anything is pushed to it.
  lobby.request("none");
  const auto one = fair.enter("Lan", "1"), two = fair.enter("Minh", "2");

  fair.order(R"({"do": "push", "route": "FOR_TWO", "gameID": "2", "body": {}})");
  fair.order(R"({"do": "push", "route": "FOR_LOBBY", "body": {}})");
  EXPECT_EQ(two->message().route, "FOR_TWO");
  EXPECT_EQ(lobby.message().route, "FOR_LOBBY");

  // The refusal names game 2, so the same route still works for the player in game 1.
  fair.order(R"({"do": "refuse", "route": "visit", "gameID": "2", "code": 7})");
  EXPECT_EQ(one->request("visit")["error"].i(), 0);
  EXPECT_EQ(two->request("visit")["error"].i(), 7);

  fair.order(R"({"do": "cut", "gameID": "1"})");
  // The cut closes the connection of game 1, which the client sees as a network error; the lobby
  // and game 2 stay connected.
  EXPECT_THROW(one->request("visit"), asio::system_error);
  expectNothingFor(lobby);
  expectNothingFor(*two);
}

TEST(Domains, ASecondOfTheSameNameStopsTheStart) {
  struct Copycat : Domain {
    // tell runs inside the constructor, so each case can make its clash while the domain is being
    // added.
    Copycat(World& world, const char* name, void (*tell)(Domain&)) : Domain(world, name) { tell(*this); }
  };
  const struct {
    const char *name, *complaint;
    void (*tell)(Domain&);
  } cases[] = {{"login", "domain login", [](Domain&) {}},
               {"copycat", "route web/member/login", [](Domain& own) { own.web("/member/login", nullptr); }},
               {"copycat", "file avatars/", [](Domain& own) { own.file("avatars/", nullptr); }}};
  for (const auto& one : cases) {
    // The constructor of the service has to throw, so the temporary is all that the lambda needs.
    const auto start = [&] { PracticeService({.domains = [&](World& all) { all.add<Copycat>(one.name, one.tell); }}); };
    EXPECT_THAT(start, testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(one.complaint)));
  }

  const TestFolder samples;
  // Two sample folders hold a push of the same name, and a route can have one sample only. The
  // complaint has to name the file.
  for (const char* domain : {"one", "other"}) {
    std::filesystem::create_directories(samples.path / domain / "replies/push");
    writeFile(samples.path / domain / "replies/push/JP.json", "{}");
  }
  const auto start = [&] { PracticeService({.replies = samples.path}); };
  EXPECT_THAT(start, testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("push/JP.json")));
}

}  // namespace
