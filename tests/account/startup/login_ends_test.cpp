// What may befall a login between the web's answer and the lobby.
#include "tests/support/client_test.h"

namespace {

// Every test begins at the choice of logins, with the content already unpacked from bundles.
struct LoginEndsTest : ClientTest {
  LoginEndsTest() : ClientTest({.bundles = PackedContent::folder()}) {
    SceneLoader::Load(SceneConfig::AUTH, true);
    awaitChoice();
  }
};

TEST_F(LoginEndsTest, AGameServerThatRefusesLeadsBackToTheChoiceOfLogins) {
  practice.order(R"({"do": "refuse", "route": "connector.authHandler.auth", "code": 500, "times": 0})");
  tap("guest_btn");
  await([&] { return shown("ok_btn"); });
  pass(0.5);
  tap("ok_btn");
  // Waits for either outcome, so that a login repeated by itself shows as a wrong count and not as
  // a wait that runs out.
  await([&] { return shown("guest_btn") || seen("member/login") > 1; });
  EXPECT_EQ(seen("member/login"), 1);
}

TEST_F(LoginEndsTest, SharedScreensAreMadeAnewWhenTheirContentHasChanged) {
  tap("guest_btn");
  awaitPlayer();
  // The Ref becomes empty when its node is destroyed, which proves that the old screens are gone
  // and not merely hidden.
  const Ref<Node> old = global().slotEffect;
  practice.order(R"({"do": "reply", "route": "AssetFileHash.json", "sample": "changed"})");
  global().uiGoToGate();
  awaitScene(SceneConfig::AUTH);
  await([&] { return shown("guest_btn") || SceneLoader::now().loading(); });
  EXPECT_EQ(seen("common/screens"), 2);
  EXPECT_FALSE(old);
}

TEST_F(LoginEndsTest, NobodyGoesOnWithSharedScreensThatAreOutdated) {
  tap("guest_btn");
  awaitPlayer();
  practice.order(R"({"do": "reply", "route": "AssetFileHash.json", "sample": "changed"})");
  practice.order(R"({"do": "missing", "route": "common/screens"})");
  global().uiGoToGate();
  awaitScene(SceneConfig::AUTH);
  const int logins = seen("member/login");
  await([&] { return message() == text("reDownloadAct_msg") || SceneLoader::now().loading(); });
  // While the message is up no login may have been sent; the count was taken on arrival at the
  // gate.
  EXPECT_EQ(seen("member/login"), logins);
  pass(0.5);
  tap("ok_btn");
  awaitScene(SceneConfig::LOBBY);
  // One load at the first login, one that was missing, and one after the player confirmed.
  EXPECT_EQ(seen("common/screens"), 3);
}

TEST_F(LoginEndsTest, AChangeOfLanguageDropsTheLobbyThatTheOldLoginAsksFor) {
  tap("language_btn");
  await([&] { return shown("item_obj"); });
  tap("item_obj");
  await([&] { return shown("ok_btn"); });
  pass(0.5);
  tap("ok_btn");
  await([] { return SceneLoader::now().loading(); });
  bool wentToLobby = false;
  SceneLoader::now().onLoadStart.add([&](double, auto&, auto& to) { wentToLobby |= to == SceneConfig::LOBBY; });
  // Stands for the old login, which asks for the lobby while the change of language is still
  // loading. The wait below ends at the lobby or at the gate in the new language, whichever comes
  // first.
  SceneLoader::Load(SceneConfig::LOBBY);
  await([&] { return wentToLobby || (global().Language == "zh-tw" && shown("guest_btn")); });
  EXPECT_FALSE(wentToLobby);
}

}  // namespace
