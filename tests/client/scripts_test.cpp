// The way of a player through the client.
#include "tests/support/play_script.h"

namespace {

TEST(Scripts, AGuestLogsInAndIsBroughtBackAfterALostConnection) {
  const Servers servers("en-us");
  EXPECT_EQ(play("connection", {.scene = "Connection"}).size(), 3u);
}

TEST(Scripts, ScenesChangeAndTheirContentIsFetchedOnce) {
  const Servers servers("en-us");
  EXPECT_EQ(play("scenes", {.scene = "Connection"}).size(), 6u);
}

TEST(Scripts, ANewcomerReachesTheLobby) {
  const Servers servers("en-us");
  EXPECT_EQ(play("first_start").size(), 11u);
}

TEST(Scripts, TheLobbyComesBackWithTheNetworkAndMakesWayForAnotherDevice) {
  const Servers servers("en-us");
  EXPECT_EQ(play("lost").size(), 3u);
}

}  // namespace
