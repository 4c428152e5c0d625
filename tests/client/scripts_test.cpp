// The way of a player through the client.
#include "tests/support/play_script.h"

namespace {

TEST(Scripts, AGuestLogsInAndIsBroughtBackAfterALostConnection) {
  // The servers are a local object, so they stay up until the whole script has been played.
  const Servers servers("en-us");
  play("connection", {.scene = "Connection"});
}

TEST(Scripts, ScenesChangeAndTheirContentIsFetchedOnce) {
  const Servers servers("en-us");
  play("scenes", {.scene = "Connection"});
}

TEST(Scripts, ANewcomerReachesTheLobby) {
  const Servers servers("en-us");
  // No scene is named here, so the script begins wherever the default options of play lead.
  play("first_start");
}

TEST(Scripts, TheLobbyComesBackWithTheNetworkAndMakesWayForAnotherDevice) {
  const Servers servers("en-us");
  play("lost");
}

}  // namespace
