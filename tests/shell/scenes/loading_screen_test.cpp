/*
 * Watches the loading screen while SceneLoader moves between small scenes. A test first calls go
 * to stand in some scene, then starts a load and looks at the screen at chosen moments. Loads are
 * finished, answered with nothing, abandoned, failed or overtaken by another. In each case the
 * screen has to close and the back key, locked when the load began, has to be free again.
 */
#include "engine/drawing/picture_set.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/layouts/files.h"
#include "engine/text/label.h"
#include "engine/widgets/progress_bar.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/scenes/scene_change_texture.h"
#include "shell/scenes/scene_loader.h"
#include "tests/support/shell_test.h"

namespace {

// With the client's own layouts, so that these are tested too.
struct LoadingScreenTest : ShellTest {
  LoadingScreenTest() {
    const Node& loading = *engine.stage().findNamed("loading");
    message = loading.findDescendant("msg_lab")->get<Label>();
    bar = loading.findDescendant("slider")->get<ProgressBar>();
    sign = loading.findDescendant("loadingTexture")->get<Sprite>();
    std::map<std::string, std::string> files;
    for (const std::string scene : {"Auth", "Lobby", "Hall"}) files[scene + ".layout.xml"] = "<node/>";
    // Only Hall has a picture of its own, so that a scene with a sign and one without can be
    // compared.
    files["loading/Hall.pictures.xml"] = "<pictures><picture name='Hall' size='8 8'/></pictures>";
    engine.content().load("rooms", std::make_unique<Files>(files), Sharing::Common);
  }
  // Brings the client to the scene from which a test sets out and gives the change a second to
  // finish.
  void go(const std::string& scene) {
    SceneLoader::Load(scene, true);
    pass(1);
  }

  static SceneChangeTexture& screen() { return SceneChangeTexture::now(); }

  Ref<Label> message;
  Ref<ProgressBar> bar;
  Ref<Sprite> sign;
};

TEST_F(LoadingScreenTest, CoversAChangeAndFreesTheBackKeyBehindIt) {
  go("Lobby");
  SceneLoader::Load("Hall");
  // The key is locked within Load itself, before any frame has run, so no press can slip in
  // between.
  EXPECT_FALSE(global().canClickBackBtn);
  pass(0.1);
  EXPECT_TRUE(screen().isLoading());
  EXPECT_EQ(message->text(), global().tool.texts("", "SceneChange").message("enterGame_msg"));
  EXPECT_FALSE(bar->node().isShown()) << "nothing is downloaded";
  pass(2.5);
  EXPECT_EQ(bar->value(), 1);
  EXPECT_FALSE(screen().isLoading());
  EXPECT_TRUE(global().canClickBackBtn);
}

TEST_F(LoadingScreenTest, ShowsTheSignOfTheSceneAhead) {
  go("Lobby");
  SceneLoader::Load("Hall");
  pass(0.1);
  // An ASSERT, as the next line would follow a null atlas.
  ASSERT_TRUE(sign->atlas());
  EXPECT_TRUE(sign->atlas()->find(sign->picture()));
  pass(2.5);
  SceneLoader::Load("Lobby");
  pass(0.1);
  // The sign of the load before must be taken away, not left standing for a scene that has none.
  EXPECT_FALSE(sign->atlas());
}

TEST_F(LoadingScreenTest, ClosesAfterALoadThatCameToNothing) {
  go("Lobby");
  // A reply without a scene name ends the load, yet the screen is still there at 0.3 seconds and
  // closes later.
  SceneLoader::Load("Hall", [](const auto& reply) { reply(true, "", nullptr); });
  pass(0.3);
  EXPECT_TRUE(screen().isLoading());
  pass(2);
  EXPECT_FALSE(screen().isLoading());
  // This one never replies, so only Dispose can end the load.
  SceneLoader::Load("Hall", [](const auto&) {});
  pass(1);
  SceneLoader::Dispose();
  pass(2);
  EXPECT_FALSE(screen().isLoading());
  EXPECT_TRUE(global().canClickBackBtn);
}

TEST_F(LoadingScreenTest, IsGoneFromTheSceneThatAFailedLoadLeadsTo) {
  for (const char* from : {"Lobby", "Auth"}) {
    go(from);
    global().ab_manager->Bundles_str = {"/screens"};  // no server has it
    SceneLoader::now().reDownloadAct = [](const auto& reply) {
      // Emptied before the refusal, so that the way back to the earlier scene doesn't ask for the
      // missing bundle again.
      global().ab_manager->Bundles_str.clear();
      reply(false);
    };
    SceneLoader::Load("Hall");
    pass(5);
    EXPECT_EQ(SceneLoader::now().currentScene(), from);
    EXPECT_FALSE(screen().isLoading());
    EXPECT_TRUE(global().canClickBackBtn);
  }
}

TEST_F(LoadingScreenTest, ALoadTakesOverAScreenThatIsClosing) {
  go("Lobby");
  SceneLoader::Load("Hall");
  const Node& cover = *engine.stage().findNamed("obj_fade");
  // The load is over but the cover has begun to fade. The small frames of 0.02 seconds are there
  // to catch this short moment.
  const auto isClosing = [&] { return !SceneLoader::now().loading() && cover.alpha() < 0.8f; };
  ASSERT_TRUE(stepUntil(isClosing, [&] { engine.frame(0.02); }));
  SceneLoader::Load("Lobby");
  pass(0.3);
  // The new load has to bring the cover back in full and stop the old fade, which would otherwise
  // close the screen and free the key in the middle of it.
  EXPECT_EQ(cover.alpha(), 1);
  EXPECT_TRUE(screen().isLoading());
  EXPECT_FALSE(global().canClickBackBtn);
  pass(2.5);
  EXPECT_FALSE(screen().isLoading());
}

TEST_F(LoadingScreenTest, StaysHiddenOnTheWayFromAuthToTheLobby) {
  go("Auth");
  bool closed = false;
  screen().loadingCloseEvent = [&] { closed = true; };
  SceneLoader::Load("Lobby");
  // Three seconds in small frames, checked at each one, as a screen that flashed up briefly would
  // be missed by a single look at the end.
  for (int i = 0; i < 60; ++i) {
    engine.frame(0.05);
    EXPECT_FALSE(screen().isLoading());
  }
  // The close event is sent even though the screen was never shown, so whoever waits for it can go
  // on.
  EXPECT_TRUE(closed);
  EXPECT_TRUE(global().canClickBackBtn);
}

TEST_F(LoadingScreenTest, WhereItStaysHiddenNobodyWaitsForPictures) {
  const char* frames = R"({"frames": {"star": {"frame": {"x": 0, "y": 0, "w": 2048, "h": 2048}}}})";
  // A large picture, to give a wait for pictures something to wait for.
  const std::map<std::string, std::string> files{{"stars.png", writePng(Image(2048, 2048))}, {"stars.json", frames}};
  engine.content().load("lobby", std::make_unique<Files>(files));
  engine.screen().resize(1280, 720);
  engine.screen().capture();
  go("Auth");
  SceneLoader::Load("Lobby");
  for (int i = 0; i < 60; ++i) {
    engine.frame(0.05);
    // In each frame there is a scene with content at full strength: with no screen to cover it, a
    // scene held back for its pictures would be seen as a gap.
    EXPECT_FALSE(engine.stage().scene().children().empty());
    EXPECT_EQ(engine.stage().scene().alpha(), 1);
  }
}

TEST_F(LoadingScreenTest, ShowsADownloadWithItsNumber) {
  go("Lobby");
  SceneLoader::Load("Hall");
  pass(0.1);
  // The bar is hidden until a download opens it. The share is then written as a whole percentage,
  // 0.42 as 42%.
  SceneLoader::now().openLoadSlider(true);
  global().setLoadingValueMsg(true, "Loading", 0.42f);
  EXPECT_TRUE(bar->node().isShown());
  EXPECT_EQ(message->text(), "Loading");
  EXPECT_EQ(bar->node().findDescendant("slider_lab")->get<Label>()->text(), "42%");
}

}  // namespace
