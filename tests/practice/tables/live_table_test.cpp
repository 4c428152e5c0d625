// The frame of the live tables, with the coin toss and without a client.
#include <gmock/gmock.h>

#include "tests/support/practice_service.h"
#include "tests/table_games/coin_toss/coin_service.h"

namespace {

using namespace practice;
using Phase = LiveTable::Phase;

// With the clock led by the test, phases change only through pass(), and the coin game is the one
// domain added to the world.
Options withCoinToss(const std::filesystem::path& data) {
  return {.data = data, .scripted = true, .ledClock = true, .domains = [](World& world) { world.add<CoinGame>(); }};
}

// The clock stands still between the steps of a test, so nothing else touches the world meanwhile.
struct LiveTableTest : testing::Test {
  LiveTableTest() {
    start();
    player = &world->players.add({.device = "test"});
    enter();
  }
  // Starts the service on the same folder, so a second call acts as a restart that keeps what was
  // saved. It renews the world pointer but not the player, who has to be looked up again by gid.
  void start() {
    service.reset();
    service.emplace(withCoinToss(folder.path));
    service->with([this](World& own) { world = &own; });
  }
  JSON ask(const char* road, const char* route, const JSON& body = {}) {
    Call call{.road = road, .route = route, .body = body, .player = player, .gameID = "8900"};
    return world->answer(call);
  }
  int authenticate() { return ask("tables", "connector.authHandler.auth", login)["error"].i(); }
  // Fetches a fresh token from the web side and logs in with it. The body stays in login, so that
  // a test can try the same token again later.
  void enter() {
    login = {{"gameID", "8900"}, {"token", ask("web", "game/entryGame", {{"gameID", "8900"}})["data"]["opt"]["token"]}};
    ASSERT_EQ(authenticate(), 0);
  }

  CoinGame& game() const { return world->domain<CoinGame>(); }
  LiveTable& table() const { return *game().table("open"); }
  double gold() const { return player->ledger.credit.gold; }
  void passUntil(Phase phase) {
    while (table().phase() != phase) service->pass(0.5);
  }
  // Waiting for a result first makes sure that the betting phase has just begun, even if the table
  // was already taking bets.
  void sitDownAtANewRound() {
    passUntil(Phase::Result);
    passUntil(Phase::Betting);
    ASSERT_EQ(game().sitDown(*player, "open"), 0);
  }

  TestFolder folder;
  std::optional<PracticeService> service;
  World* world = nullptr;
  Player* player = nullptr;
  JSON login;
};

TEST_F(LiveTableTest, TakesBetsUntilTheDrawAndKeepsTheRoundUntilItIsShown) {
  sitDownAtANewRound();
  service->order(R"({"do": "next", "gameID": "8900", "outcome": "tails"})");
  passUntil(Phase::Closing);
  const auto expire = table().expire();
  // A negative stake, no stake at all, a third field that the coin does not have, and 1200 in
  // total, which the player's gold would cover.
  for (const Stakes& odd : {Stakes{-10, 20}, Stakes{0, 0}, Stakes{10, 0, 10}, Stakes{600, 600}}) {
    EXPECT_EQ(table().bet(*player, odd), LiveTable::BadBet);
  }
  // Bets still count while the table is closing, but the next one in the same round is refused and
  // costs nothing: 50000 - 10 - 100 = 49890.
  EXPECT_EQ(table().bet(*player, {10, 100}), 0);
  EXPECT_EQ(table().bet(*player, {10, 0}), LiveTable::BadBet);
  EXPECT_EQ(gold(), 49890);

  passUntil(Phase::Result);
  EXPECT_EQ(table().began(), expire + 2);
  EXPECT_EQ(table().bet(*player, {10, 0}), LiveTable::TooLate);
  game().standUp(*player);
  // Standing up does not forfeit the win: the 100 on tails pays 200, and 49890 + 200 = 50090.
  EXPECT_EQ(gold(), 50090);
  // Asking for the last round does not use it up; it is kept until the player's client reports it
  // as shown.
  for (int asked = 0; asked < 2; ++asked) {
    EXPECT_THAT(game().lastRound(*player).value().wins, testing::ElementsAre(0, 200));
  }
  game().reportShown(*player);
  EXPECT_FALSE(game().lastRound(*player));
}

TEST_F(LiveTableTest, AStakeThatWasNeverDrawnComesBack) {
  sitDownAtANewRound();
  ASSERT_EQ(table().bet(*player, {100, 0}), 0);
  // Ending the session in mid-round returns the stake and also spoils the token, so enter() has to
  // fetch another.
  ask("tables", "center.sessionHandler.del");
  EXPECT_EQ(player->ledger.wallet.gold, 50000);
  EXPECT_NE(authenticate(), 0);

  enter();
  sitDownAtANewRound();
  ASSERT_EQ(table().bet(*player, {100, 0}), 0);
  // The gid is copied before the restart, because the player object belongs to the service that
  // start() takes down.
  const std::string gid = player->gid;
  start();
  EXPECT_EQ(world->players.withGid(gid)->ledger.credit.gold, 50000);
}

TEST_F(LiveTableTest, OthersComeBetAndGoAtTablesThatAreOutOfStep) {
  EXPECT_GT(table().roundNO, 1);
  EXPECT_NE(table().expire(), game().table("rich")->expire());
  EXPECT_EQ(game().sitDown(*player, "full"), LiveTable::Full);
  EXPECT_EQ(game().sitDown(*player, "rich"), LiveTable::BelowEntryLimits);

  // The player has been refused at two tables and sits at none, so the stakes and the changing
  // crowd of three to seven come from the others.
  std::set<int> crowds;
  for (int round = 0; round < 30; ++round) {
    passUntil(Phase::Betting);
    passUntil(Phase::Result);
    crowds.insert(table().curPlayer());
    EXPECT_GT(table().totals()[0] + table().totals()[1], 0);
  }
  EXPECT_THAT(crowds, testing::AllOf(testing::SizeIs(testing::Gt(1)), testing::Each(testing::Ge(3)),
                                     testing::Each(testing::Le(7))));
  EXPECT_TRUE(world->file("avatars/" + table().seats().front().gid + ".png"));
}

}  // namespace
