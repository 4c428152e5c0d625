/*
 * Runs the login against the practice server, from the first connection to the services that join
 * at its end, and checks the outcome through the recorded events and progress. Faults are ordered
 * from the server before login() is called, or while a chosen step is held open by silence. Tests
 * that try several faults make a new facade for each, so that no login builds on the one before.
 */
#include <climits>

#include "engine/device/settings.h"
#include "engine/time/clock.h"
#include "tests/session/facade/facade_test.h"

using testing::ElementsAre;

namespace {

class LoginTest : public FacadeTest {};

TEST_F(LoginTest, GoesThroughAllStepsAndLetsTheServicesIn) {
  login();
  awaitThat([&] { return !qor->user->gid.empty(); });
  // The key needs the player's gid, so the room can be stored only after the gid has arrived, yet
  // before the login ends and takes it over.
  engine.settings().set("ROOM" + qor->user->gid, 2);
  await("login 0");
  // Each service counts as a step beside four fixed ones. Progress is reported from 0 up to and
  // including the total: one service would give 5 steps and 6 reports.
  const int steps = static_cast<int>(qor->onLogin.size()) + 4;
  ASSERT_EQ(progress.size(), steps + 1);
  for (int step = 0; step <= steps; ++step) EXPECT_EQ(progress[step], std::pair(step, steps));

  EXPECT_TRUE(qor->isLogin && qor->loginOnce);
  EXPECT_EQ(qor->user->room, 2);
  EXPECT_TRUE(qor->sysConfig_json["roomRule"].isArray());
  EXPECT_TRUE(qor->gameInfo_json && qor->loginJP_json);
  EXPECT_NEAR(qor->timestamp(), std::time(nullptr), 60);
}

TEST_F(LoginTest, WhateverTimeAServerNamesOthersCanBeAddedToIt) {
  // A month is 2592000 seconds; added to an int that holds INT_MAX it would overflow, and taken
  // from INT_MIN it would underflow.
  constexpr int month = 30 * 86400;
  engine.clock().setCalendar(1.8e9, 0);
  for (const int named : {INT_MIN, INT_MAX}) {
    qor->setTimestamp(named);
    EXPECT_GE(qor->timestamp() - month + month, 0);
    EXPECT_GT(qor->timestamp() + month, 0);
  }
}

TEST_F(LoginTest, ReportsTheStepThatFailed) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({"do":"refuse","route":"connector.authHandler.auth"})", "error socket.connector error"},
      {R"({"do":"refuse","route":"lobby.centerHandler.entry"})", "error socket.lobbyEntry error"},
      {R"({"do":"refuse","route":"prefab/getSystemBasic"})", "error webserver.getSystemBasic error"},
      {R"({"do":"refuse","route":"prefab/getGameInfo"})", "error webserver.getGameInfo error"},
      {R"({"do":"refuse"})", "error socket.connector error"},  // the handshake
  };
  for (const auto& [order, error] : cases) {
    events.clear();
    makeFacade();
    practice.order(order);
    login();
    await(error);
    EXPECT_THAT(events, ElementsAre(error));
  }
}

TEST_F(LoginTest, FailsWithTheConnectionUnderAnyStep) {
  for (const char* route : {"connector.authHandler.auth", "lobby.centerHandler.entry", "prefab/getSystemBasic"}) {
    events.clear();
    makeFacade();
    // Counted afresh each round, so that requests from an earlier round can't end the wait.
    const int before = seen(route);
    practice.order(JSON{{"do", "silence"}, {"route", route}});
    login();
    awaitThat([&] { return seen(route) > before; });
    practice.order(R"({"do":"cut"})");
    // Whichever step was waiting, the error names the connection and comes once.
    await("error socket.connector error");
    EXPECT_EQ(events.size(), 1);
  }
}

TEST_F(LoginTest, GivesTheConnectionFiveSeconds) {
  practice.order(R"({"do":"silence","route":"handshake"})");
  login();
  awaitThat([&] { return !progress.empty(); });
  // 49 frames of 0.1 make 4.9 seconds, just short of the limit; the 0.2 after them leads to 5.1.
  for (int i = 0; i < 49; ++i) engine.frame(0.1);
  EXPECT_THAT(events, ElementsAre());
  engine.frame(0.2);
  EXPECT_THAT(events, ElementsAre("error socket.connector error"));
}

TEST_F(LoginTest, StopsWithItsFacade) {
  practice.order(R"({"do":"late","route":"prefab/getSystemBasic","seconds":0.1})");
  login();
  awaitThat([&] { return seen("prefab/getSystemBasic") > 0; });
  qor->QORDestory();
  // The old facade is kept alive so that its loginOnce can still be read after the late answer was
  // due.
  const auto old = std::move(qor);
  makeFacade();
  loginFully();
  EXPECT_FALSE(old->loginOnce);
  EXPECT_THAT(events, ElementsAre());
}

}  // namespace
