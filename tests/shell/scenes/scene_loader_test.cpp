/*
 * Drives the shell's scene changes from order to arrival. SceneLoader::Load only queues a load;
 * the frames that a test passes carry it out. Room notes when it is prepared and left, the
 * loader's hooks note retries, and all of it lands in one global list whose order the tests
 * compare. Where a load can't succeed, they check which scene the player ends in: Lobby or Auth.
 */
#include "shell/scenes/scene_loader.h"

#include "engine/device/device.h"
#include "engine/layouts/files.h"
#include "session/socket/event_bus.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/scenes/scene_root.h"
#include "shell/windows/window_manager.h"
#include "tests/support/shell_test.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::vector<std::string> events;
void note(const std::string& event) { events.push_back(event); }

struct Room : SceneRoot {
  static void describe(ClassTable<Room>& table) { table.base<SceneRoot>(); }
  // The loader builds the rooms from their layouts, so a test steers them through statics that it
  // sets beforehand.
  static inline double preparation = 0;  // seconds
  static inline bool fails = false, failsToLeave = false;

  // Notes first, so that a room that then fails still shows up in the events. With preparation at
  // 0 nothing is awaited.
  Routine Prepare(std::string preScene, JSON arg) override {
    note(node().name() + " after " + preScene + " with " + arg.ToString());
    if (fails) throw std::runtime_error("no table");
    if (preparation > 0) co_await seconds(preparation);
  }
  void OnRelease(const std::string& nextScene) override {
    note(node().name() + " leaves for " + nextScene);
    if (failsToLeave) throw std::runtime_error("the door sticks");
  }
};

struct SceneLoaderTest : ShellTest {
  SceneLoaderTest() {
    events.clear();
    Room::preparation = 0;
    Room::fails = Room::failsToLeave = false;
    registerComponent<Room>("Room");
    // Bare has a layout without a Room; Cellar, which some tests ask for, has no layout at all.
    std::map<std::string, std::string> layouts{{"Bare.layout.xml", "<node name='Bare'/>"}};
    for (const std::string scene : {"Auth", "Lobby", "Hall", "Garden"}) {
      layouts[scene + ".layout.xml"] = "<node name='" + scene + "' tag='SCENEROOT'><Room/></node>";
    }
    engine.content().load("rooms", std::make_unique<Files>(layouts), Sharing::Common);
    engine.device().setNetwork(true);
    loader.reDownloadAct = [](auto reply) {
      note("again?");
      reply(true);
    };
    // Replying 0 lets the loader try again and 1 makes it give up, so the third failure ends a
    // load.
    loader.checkLoadCount = [](int count, auto reply) {
      if (count == 3) note("too often");
      reply(count < 3 ? 0 : 1);
    };
  }

  // Brings the player to a scene and forgets the events of the way there, so that a test sees only
  // what follows.
  void go(const std::string& scene) {
    SceneLoader::Load(scene);
    pass(3);
    events.clear();
  }
  // What no server has makes every load fail.
  static void breakBundles(bool broken = true) {
    global().ab_manager->Bundles_str.assign(broken ? 1 : 0, "/screens");
  }

  // Presses Ok in the first window that is shown. One must be open, which the tests assert
  // beforehand. The half second afterwards gives a notice time to come back.
  void answerNotice() {
    const auto windows = engine.stage().findNamed("windows")->children();
    const auto alert = std::find_if(windows.begin(), windows.end(), [](const Node* one) { return one->isShown(); });
    (*alert)->get<Window>()->Ok();
    pass(0.5);
  }

  SceneLoader& loader = SceneLoader::now();
};

TEST_F(SceneLoaderTest, LoadsRunOneAfterAnother) {
  SceneLoader::Load("Hall", {{"door", 1}});
  SceneLoader::Load("Garden");
  // Nothing has begun yet: the first frame takes Hall up, and Garden waits until Hall is done.
  EXPECT_FALSE(loader.loading());
  engine.frame(0.02);
  EXPECT_EQ(loader.loadingScene(), "Hall");
  pass(3);
  EXPECT_THAT(events, ElementsAre(R"(Hall after Boot with {"door":1})", "Hall leaves for Garden",
                                  "Garden after Hall with null"));
  EXPECT_EQ(loader.currentScene(), "Garden");
  EXPECT_FALSE(loader.loading());
  EXPECT_TRUE(engine.stage().findNamed("Garden"));
  EXPECT_FALSE(engine.stage().findNamed("Hall"));
}

TEST_F(SceneLoaderTest, ReportsEachStage) {
  using Name = const std::string&;
  loader.onLoadStart.add([](double time, Name from, Name to) { note(joined("start ", time, " ", from, " ", to)); });
  loader.onLoading.add([](Name to) { note("loading " + to); });
  loader.onLoadEnd.add([](double time, Name from, Name to) { note(joined("end ", time, " ", from, " ", to)); });
  const char* const keys[] = {"SCENELOADER_START", "SCENELOADER_BEGAIN", "SCENELOADER_DONE"};
  std::vector<QOREventManager::callback<std::string>> listeners;
  for (const std::string key : keys) {
    listeners.emplace_back([key](const std::string& text) { note(key + " " + text); });
    QOREventManager::On(key, listeners.back());
  }

  SceneLoader::Load("Hall");
  pass(3);
  EXPECT_THAT(events, ElementsAre("SCENELOADER_START Hall", "start 0.2 Boot Hall", "loading Hall",
                                  "SCENELOADER_BEGAIN Boot#Hall", "Hall after Boot with null", "SCENELOADER_DONE Hall",
                                  "end 0.2 Boot Hall"));
  events.clear();
  // With true the change is over within 0.1 s instead of about 0.9 s. onLoadStart and onLoading
  // are left out, while onLoadEnd still comes and reports 0.2.
  SceneLoader::Load("Garden", true);
  pass(0.1);
  EXPECT_THAT(events, ElementsAre("SCENELOADER_START Garden", "SCENELOADER_BEGAIN Hall#Garden",
                                  "Hall leaves for Garden", "Garden after Hall with null", "SCENELOADER_DONE Garden",
                                  "end 0.2 Hall Garden"));
  for (std::size_t i = 0; i < listeners.size(); ++i) QOREventManager::UnListen(keys[i], listeners[i]);
}

TEST_F(SceneLoaderTest, AChangeTakesItsLeastTimeAndAsLongAsTheScene) {
  SceneLoader::Load("Hall");
  pass(0.8);
  EXPECT_TRUE(loader.loading());  // 0.2 to appear, 0.2 before the change, then 0.5 at least
  pass(0.3);
  EXPECT_FALSE(loader.loading());
  // The change begins 0.4 s after the order, so 10 s of preparation last until about 10.4 s: still
  // PREPARE at 10, done by 11.
  Room::preparation = 10;
  SceneLoader::Load("Garden");
  pass(10);
  EXPECT_EQ(loader.status(), SceneLoader::STATE::PREPARE);
  pass(1);
  EXPECT_FALSE(loader.loading());
}

// The reply takes a refusal, a scene and its argument. Asking for Hall but replying Garden loads
// Garden alone; a refusal leaves the current scene as it is.
TEST_F(SceneLoaderTest, APreloadMayRedirectOrRefuse) {
  SceneLoader::Load("Hall", [](const auto& reply) { reply(false, "Garden", {{"door", 2}}); });
  pass(3);
  EXPECT_THAT(events, ElementsAre(R"(Garden after Boot with {"door":2})"));
  EXPECT_EQ(loader.currentScene(), "Garden");
  SceneLoader::Load("Hall", [](const auto& reply) { reply(true, "", nullptr); });
  pass(3);
  EXPECT_EQ(loader.currentScene(), "Garden");
  EXPECT_FALSE(loader.loading());
  EXPECT_TRUE(engine.stage().findNamed("Garden"));
}

TEST_F(SceneLoaderTest, BundlesThatFailThreeTimesLeadToTheLobby) {
  go("Garden");
  breakBundles();
  SceneLoader::Load("Hall");
  // Stops in the very frame of the third failure. The bundles must work again before the Lobby is
  // loaded, or that would fail too and end in Auth.
  ASSERT_TRUE(stepUntil([] { return !events.empty() && events.back() == "too often"; }, [&] { engine.frame(0.05); }));
  breakBundles(false);
  pass(3);
  EXPECT_THAT(events, ElementsAre("again?", "again?", "again?", "too often", "Garden leaves for Lobby",
                                  "Lobby after Garden with null"));
}

// No scene has been entered since Boot, so the fallback is Auth instead of Lobby, and it comes
// although the bundles are still broken.
TEST_F(SceneLoaderTest, BeforeTheLoginTheyLeadToAuth) {
  breakBundles();
  loader.reDownloadAct = [](auto reply) { reply(false); };
  SceneLoader::Load("Hall");
  pass(2);
  EXPECT_THAT(events, ElementsAre(HasSubstr("Auth after Boot")));
}

// Whoever has ordered it hears of its end once, and may lead the player elsewhere.
TEST_F(SceneLoaderTest, TellsWhatHasBecomeOfALoad) {
  go("Garden");
  // The callback hears true before the old scene is left, and false before the fallback begins. A
  // refusal also counts as false but changes no scene.
  const auto load = [&](const std::string& scene, bool refuses = false) {
    const auto preload = [=](const auto& reply) { reply(refuses, scene, nullptr); };
    SceneLoader::Load(scene, preload, [=](bool changes) { note(scene + (changes ? " comes" : " fails")); });
    pass(3);
  };
  load("Hall");
  load("Cellar");
  load("Garden", true);
  EXPECT_THAT(events, ElementsAre("Hall comes", "Garden leaves for Hall", "Hall after Garden with null", "Cellar fails",
                                  "Hall leaves for Lobby", "Lobby after Hall with null", "Garden fails"));
  events.clear();
  // A load ordered from within the callback takes the place of the fallback: Lobby is left for
  // Garden and not loaded anew.
  SceneLoader::Load("Cellar", [](const auto& reply) { reply(false, "Cellar", nullptr); },
                    [](bool) { SceneLoader::Load("Garden"); });
  pass(3);
  EXPECT_THAT(events, ElementsAre("Lobby leaves for Garden", "Garden after Lobby with null"));
}

// The usual fallback is the very scene that has just failed, so the loader goes on to Auth.
TEST_F(SceneLoaderTest, ALobbyThatCantBeLoadedLeadsToTheStart) {
  go("Garden");
  breakBundles();
  loader.reDownloadAct = [](auto reply) { reply(false); };
  SceneLoader::Load("Lobby");
  pass(3);
  EXPECT_EQ(loader.currentScene(), "Auth");
}

TEST_F(SceneLoaderTest, WithoutANetworkItWaitsForIt) {
  go("Garden");
  breakBundles();
  engine.device().setNetwork(false);
  SceneLoader::Load("Hall");
  pass(2);
  ASSERT_EQ(WindowManager::count(), 1);
  answerNotice();
  ASSERT_EQ(WindowManager::count(), 1) << "the notice comes back until there is a network";
  // Both must be back before the answer, because the next try follows it. Ok is pressed twice in
  // all, yet the question comes once.
  engine.device().setNetwork(true);
  breakBundles(false);
  answerNotice();
  pass(2);
  EXPECT_THAT(events, ElementsAre("again?", "Garden leaves for Hall", "Hall after Garden with null"));
}

TEST_F(SceneLoaderTest, ItWaitsBehindANoticeThatIsOpenAlready) {
  breakBundles();
  engine.device().setNetwork(false);
  // The load finds this notice open and adds none of its own, so the count stays 1. Answering it
  // lets the load go on.
  global().noNetWorkEvent_noReconnect({});
  SceneLoader::Load("Hall");
  pass(2);
  ASSERT_EQ(WindowManager::count(), 1);
  engine.device().setNetwork(true);
  breakBundles(false);
  answerNotice();
  pass(3);
  EXPECT_EQ(loader.currentScene(), "Hall");
}

// Garden hears that it leaves for Lobby, never for Cellar: the failed load has not touched it.
TEST_F(SceneLoaderTest, AMissingSceneLeavesTheOldOneToTheFallBack) {
  go("Garden");
  SceneLoader::Load("Cellar");
  pass(3);
  EXPECT_THAT(events, ElementsAre("Garden leaves for Lobby", "Lobby after Garden with null"));
  EXPECT_THAT(warnings, Contains(HasSubstr("\"Cellar\" has no layout")));
}

TEST_F(SceneLoaderTest, ADroppedLoadGoesNoFurther) {
  SceneLoader::Load("Hall", [](const auto&) {});  // is never answered
  SceneLoader::Load("Garden");
  pass(3);
  EXPECT_EQ(loader.loadingScene(), "Hall");
  // Dispose gives up the load under way but keeps the queue, so Garden, ordered behind it, is
  // loaded next.
  SceneLoader::Dispose();
  EXPECT_FALSE(loader.loading());
  pass(3);
  EXPECT_THAT(events, ElementsAre("Garden after Boot with null"));
}

TEST_F(SceneLoaderTest, AMistakeOfTheSceneDoesNotKeepThePlayerWaiting) {
  // Every Room throws now, so the fallback fails as well. It still becomes the current scene,
  // which ends the chain.
  Room::fails = true;
  go("Hall");
  EXPECT_FALSE(loader.loading());
  EXPECT_EQ(loader.currentScene(), "Lobby");  // though that has failed as well
  EXPECT_THAT(warnings, Contains(HasSubstr("no table")));
  go("Bare");
  EXPECT_EQ(loader.currentScene(), "Bare");
  EXPECT_THAT(warnings, Contains("Bare no SceneRoot"));
}

TEST_F(SceneLoaderTest, AThrowNeverLeavesItLoading) {
  go("Hall");
  // This stays set, so Garden throws too when it is left for the Lobby after the preload has
  // thrown.
  Room::failsToLeave = true;
  go("Garden");
  EXPECT_EQ(loader.currentScene(), "Garden");
  SceneLoader::Load("Hall", SceneLoader::Preload([](const auto&) { throw std::runtime_error("no key"); }));
  pass(5);
  EXPECT_EQ(loader.currentScene(), "Lobby");
  EXPECT_FALSE(loader.loading());
}

}  // namespace
