/*
 * Starts the shell with a scene of its own named Auth and watches the boot screen hand over to it.
 * Door, the root of that scene, writes each visit into visits, which is global because the Door is
 * made from the layout and a test holds none. The tests pass time frame by frame and then look at
 * the visits.
 */
#include "engine/base/places.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/nodes/stage.h"
#include "engine/text/label.h"
#include "shell/root/global.h"
#include "shell/scenes/scene_loader.h"
#include "shell/scenes/scene_root.h"
#include "shell/shell.h"
#include "tests/support/folder.h"

#include <gmock/gmock.h>

#include <fstream>

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::vector<std::string> visits;

struct Door : SceneRoot {
  static void describe(ClassTable<Door>& table) { table.base<SceneRoot>(); }
  Routine Prepare(std::string preScene, JSON arg) override {
    visits.push_back(preScene + " " + arg.ToString());
    // Nothing is awaited; the co_return makes this a coroutine.
    co_return;
  }
  void OnRelease(const std::string&) override {}
};

struct BootTest : testing::Test {
  BootTest() { visits.clear(); }
  // Another first page than the client's own.
  void start(const std::filesystem::path& app = sourceFolder() / "content/app") {
    startShell(app);
    registerComponent<Door>("Door");
    const std::string layout = "<node name='Auth' tag='SCENEROOT'><Door/></node>";
    const std::map<std::string, std::string> files{{"Auth.layout.xml", layout}};
    engine.content().load("page", std::make_unique<Files>(files), Sharing::Common);
  }
  void pass(double seconds) {
    for (int i = 0; i < seconds * 30; ++i) engine.frame(1.0 / 30);
  }
  // Declared before the engine, which is given its path, and so destroyed after it.
  TestFolder data;
  Engine engine{data.path};
};

TEST_F(BootTest, GoesOnWhenTheLogoHasBeenSeen) {
  start();
  pass(4);
  EXPECT_EQ(SceneLoader::now().currentScene(), "Boot");
  pass(1);
  EXPECT_THAT(visits, ElementsAre(R"(Boot {"version":"1.0.1","platform":"Linux"})"));
  SceneLoader::Load("Boot", true);
  pass(5);
  EXPECT_EQ(visits.size(), 2u) << "the boot screen goes on again when it is loaded again";
}

// A device that opens its first files can stand still for a second, at any moment of the logo.
struct SlowBootTest : BootTest, testing::WithParamInterface<double> {};

TEST_P(SlowBootTest, GoesOnAfterAFrameOfASecond) {
  start();
  pass(GetParam());
  engine.frame(1);
  pass(5);
  // One visit, no more and no less: the long frame must neither stop the boot screen nor send it
  // on twice.
  EXPECT_EQ(visits.size(), 1u);
}
INSTANTIATE_TEST_SUITE_P(At, SlowBootTest, testing::Values(0, 0.3, 0.8, 1.3, 2));

TEST_F(BootTest, NamesWhatItsConfigurationLacksAndEnds) {
  const TestFolder content;
  std::filesystem::copy(sourceFolder() / "content/app", content.path, std::filesystem::copy_options::recursive);
  // Written into a copy, so the content in the source folder stays whole. The temporary stream
  // closes at the end of the statement, before the shell starts.
  std::ofstream(content.path / "Config/app.json") << R"({"platform": "Linux", "version": "1.0"})";
  start(content.path);
  pass(1);
  EXPECT_THAT(engine.stage().findNamed("mistake_lab")->get<Label>()->text(), HasSubstr("\"client\""));
  // The message stays up for a while before the engine quits with a status of 1.
  EXPECT_FALSE(engine.isQuitting());
  pass(5);
  EXPECT_TRUE(engine.isQuitting());
  EXPECT_EQ(engine.exitStatus(), 1);
  EXPECT_TRUE(visits.empty());
}

}  // namespace
