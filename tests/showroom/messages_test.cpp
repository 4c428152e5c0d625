/*
 * Opens the samples scene in a given language and presses its message buttons. open() registers
 * the bundles before it loads the layout, then runs the scene's preparation, so that a test gets a
 * page ready for clicks. WindowManager::count() tells whether a message is up.
 */
#include "client/rooms.h"
#include "engine/base/places.h"
#include "engine/widgets/button.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/language_manager.h"
#include "shell/windows/window_manager.h"
#include "showroom/samples/samples.h"
#include "tests/support/shell_test.h"

using testing::IsEmpty;

namespace {

struct SamplesTest : ShellTest {
  SamplesTest() { registerRooms(); }  // the common windows are theirs

  // As if its bundles had been downloaded.
  Node& open(const std::string& language) {
    // For "en-us" the texts are named "/text.en-us-hd". The same name must stand in the list of
    // bundles and in the keys below.
    const std::string content = sourceFolder() / "content/", texts = "/text." + language + "-hd";
    const std::string own = sourceFolder() / "showroom/content/";
    global().lanManager.setLanguage(language);
    AssetBundleManager& bundles = *global().ab_manager;
    bundles.Bundles_str = {"/screens", "/pictures", texts};
    bundles.common_ab.put("common/screens", Bundle::open(content + "common"));
    bundles.common_ab.put("common" + texts, Bundle::open(content + "common/text/" + language));
    bundles.scene_abs.put("samples/screens", Bundle::open(own + "samples"));
    bundles.scene_abs.put("samples" + texts, Bundle::open(own + "samples/text/" + language));
    Node& scene = loadLayout(engine.stage().newScene(), "Samples", "samples");
    Samples& samples = *scene.get<Samples>();
    samples.run(samples.Prepare("", nullptr));
    return scene;
  }
};

TEST_F(SamplesTest, EachButtonShowsItsMessageInAllLanguages) {
  for (const char* language : languageManager::languages) {
    const Node& page = *open(language).findDescendant("messages");
    int buttons = 0;
    for (const Node* node : page.children()) {
      const auto* button = node->get<Button>();
      if (!button) continue;
      ++buttons;
      button->click();
      EXPECT_GT(WindowManager::count(), 0) << node->name();
      // Without this the message would still count for the next button, which could then pass
      // without showing anything.
      WindowManager::Reset();
    }
    // An exact number, so that a page without buttons can't pass.
    EXPECT_EQ(buttons, 13);
  }
  EXPECT_THAT(warnings, IsEmpty()) << "every name and every text is there";
}

TEST_F(SamplesTest, AMessageMayEndOnAnotherPage) {
  const Node& scene = open("en-us");
  scene.findDescendant("prompt_btn")->get<Button>()->click();
  // Pressed while the prompt is still up. The prompt must close by itself all the same.
  scene.findDescendant("lights_btn")->get<Button>()->click();
  pass(5);
  EXPECT_EQ(WindowManager::count(), 0);
}

}  // namespace
