// The way into the lobby, and back there after whatever befalls the connection.
#include "session/socket/protocol.h"
#include "tests/support/client_test.h"

namespace {

// Runs a whole client against the practice server in a temporary folder and follows it from the
// sign-in scene to the lobby and back. Each test gives the server an order, such as to keep
// silent, refuse, cut or push, then lets time pass and compares what the player is shown with the
// requests the server has counted. The fixtures start the client on the sign-in scene, and
// LobbyTest also signs a guest in, so its tests begin with a live connection.
constexpr const char* counts = Protocol::Request::getRemind;

// A start on a device that has no protected storage. Minutes pass here in moments, so the server does without signs of
// life.
struct Start : ClientTest {
  explicit Start(const std::filesystem::path& device)
      : ClientTest({.data = device / "practice", .bundles = PackedContent::folder(), .game = {.heartbeat = 0}},
                   device / "client") {
    SceneLoader::Load(SceneConfig::AUTH, true);
  }
  // Lets Start be created as a plain object inside a test, since GoogleTest leaves this method
  // pure virtual.
  void TestBody() override {}
  using ClientTest::playAsGuest;
};

TEST(SecondStart, WithoutProtectedStorageTheSameGuestComesBackAfterATouch) {
  const TestFolder device;
  // The temporary client is destroyed at the end of this statement, so the second one finds the
  // folder left by a client that has closed.
  const std::string name = Start(device.path).playAsGuest();
  EXPECT_EQ(Start(device.path).playAsGuest(), name);
}

// TestFolder has to stand before Start among the bases: its path is then ready for Start's
// constructor, and the folder is removed only after the client has gone.
struct LanguageChoiceTest : TestFolder, Start {
  LanguageChoiceTest() : Start(TestFolder::path) {}

  void askForChinese() {
    await([&] { return shown("language_btn"); });
    tap("language_btn");
    await([&] { return shown("item_obj"); });
    tap("item_obj");
    await([&] { return shown("ok_btn"); });
  }
  void confirm() {
    tap("ok_btn");
    await([] { return global().Language == "zh-tw"; });
    awaitChoice();
  }
};

TEST_F(LanguageChoiceTest, WaitsForTheNewSceneWhileContentIsFetched) {
  await([&] { return seen("AssetFileHash.json") > 0; });
  askForChinese();
  confirm();
  EXPECT_THAT(warnings, testing::Not(testing::Contains(testing::HasSubstr("text.vi-vn"))));
}

TEST_F(LanguageChoiceTest, LetsAnotherSceneFinishItsLoad) {
  awaitChoice();
  askForChinese();
  // The load begins while the language question is still open, and the answer is given only once
  // the loader is busy. The new language must still take effect and the sign-in choice must still
  // appear.
  SceneLoader::Load(SceneConfig::LOBBY);
  await([] { return SceneLoader::now().loading(); });
  confirm();
}

struct LobbyTest : TestFolder, Start {
  LobbyTest() : Start(TestFolder::path) {
    playAsGuest();
  }

  void returnThroughTheStart() {
    tap("ok_btn");
    awaitScene(SceneConfig::AUTH);
    awaitScene(SceneConfig::LOBBY);
  }
  void askForCounts() {
    // No count is negative, so -1 shows that the answer is still outstanding, even when the answer
    // is 0.
    mail = -1;
    global().QOR->Request(owner, counts, nullptr, [this](int, const JSON& data) { mail = data["mail"].i(); });
  }
  void expectMail(int count) {
    await([&] { return mail == count; });
  }
  void cutOff() {
    // The network goes first, so that the client can't connect again as soon as the server cuts
    // the line.
    engine.device().setNetwork(false);
    practice.order(R"({"do": "cut"})");
    await([] { return global().pb->mState == pomeloBehaviour::STATE::DISCONNECT; });
  }

  int mail = -1;
};

TEST_F(LobbyTest, WhatWasAskedForComesWithTheConnection) {
  struct Case {
    int requests, refusedLogins;
  };
  for (const auto& [requests, refusedLogins] : {Case{1, 0}, Case{2, 0}, Case{2, 2}}) {
    SCOPED_TRACE(joined(requests, " requests, ", refusedLogins, " refused logins"));
    const int before = seen(counts), againBefore = seenAgain(counts);
    practice.order({{"do", "silence"}, {"route", counts}, {"sample", "more"}, {"times", requests}});
    askForCounts();
    int others = 0;
    const auto count = [&](int error, const JSON&) { others += error == 0; };
    if (requests == 2) global().QOR->Request(owner, counts, nullptr, count);
    // The line is cut only when the server has seen the requests, so they are sent but unanswered
    // at that moment and have to be repeated.
    await([&] { return seen(counts) == before + requests; });
    // No order is given for zero refusals, because zero times stands for a refusal without end, as
    // the next test uses it.
    if (refusedLogins > 0) practice.order({{"do", "refuse"}, {"route", "member/login"}, {"times", refusedLogins}});

    cutOff();
    pass(20);
    EXPECT_EQ(message(), text("waitNetWork_msg"));
    engine.device().setNetwork(true);
    // Each refused login costs up to 30 more seconds: two of them make 10 + 30 * 2 = 70.
    pass(10 + 30 * refusedLogins);
    expectMail(5);
    pass(1);
    EXPECT_EQ(message(), "");
    EXPECT_EQ(seenAgain(counts), againBefore + requests);
    EXPECT_EQ(others, requests - 1);
    askForCounts();
    expectMail(0);
  }
}

TEST_F(LobbyTest, GivesUpWithOneMessageThatLeadsBackToTheStart) {
  practice.order(R"({"do": "refuse", "route": "member/login", "times": 0})");
  const int before = seen("member/login");
  cutOff();
  engine.device().setNetwork(true);
  askForCounts();
  await([this] { return message() == text("error_msg"); }, 600);
  await([&] { return seen("member/login") == before + 21; });
  EXPECT_EQ(WindowManager::count(), 1);
  // Without this the login on the way back would be refused as well.
  practice.order(R"({"do": "forget"})");
  returnThroughTheStart();
  EXPECT_EQ(WindowManager::count(), 0);
}

TEST_F(LobbyTest, MakesWayForAnotherDeviceUntilThePlayerComesBack) {
  const int before = seen("member/login");
  practice.order(R"({"do": "push", "route": "LEAVE"})");
  await([this] { return message() == text("doubleLogin_msg"); });
  // As long as the longest reconnection above, so a client that tried to come back by itself would
  // have been counted by now.
  pass(70);
  EXPECT_EQ(message(), text("doubleLogin_msg"));
  EXPECT_EQ(seen("member/login"), before);
  returnThroughTheStart();
  EXPECT_EQ(seen("member/login"), before + 1);
}

}  // namespace
