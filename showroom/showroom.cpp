/*
 * Registers the showroom's components and opens its scenes in one of two ways. openGallery()
 * registers shell and showroom itself and loads the gallery's layout into the stage.
 * goStraightTo() registers nothing; it loads the content for the connection and starts a routine
 * that waits in the start-up scene and then loads the wanted one.
 */
#include "showroom/showroom.h"

#include "account/startup/auth_ui.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/global.h"
#include "shell/scenes/scene_loader.h"
#include "shell/shell.h"
#include "showroom/connection.h"
#include "showroom/gallery.h"
#include "showroom/samples/animations_page.h"
#include "showroom/samples/console_page.h"
#include "showroom/samples/numbers_page.h"
#include "showroom/samples/players_page.h"
#include "showroom/samples/samples.h"
#include "showroom/samples/services_page.h"
#include "showroom/samples/sound_page.h"
#include "showroom/samples/wins_page.h"

namespace {

// For "client/content" this gives "client/content/../showroom/content", which is
// client/showroom/content.
std::filesystem::path ownContent(const std::filesystem::path& content) { return content / "../showroom/content"; }

// Takes the name by value: the routine can go on after its caller has returned, when a reference
// might no longer be valid.
Routine goOnTo(std::string scene) {
  AuthUI::allowRelogin(false);
  const AssetBundleManager& bundles = *global().ab_manager;
  auto isReady = [&] {
    const std::size_t needed = bundles.defaultBundles_str.size();
    // While the list of bundles is still empty, both sizes can be 0 and would count as equal;
    // needed > 0 keeps the routine waiting then.
    return needed > 0 && bundles.common_ab.size() == needed && SceneLoader::now().currentScene() == SceneConfig::AUTH;
  };
  co_await until(isReady);
  const bool isInClient = scene == ConnectionUI::scene;  // nothing of it has to be downloaded
  SceneLoader::Load(scene, isInClient);
}

}  // namespace

void registerShowroom() {
  registerComponent<Gallery>("Gallery");
  registerComponent<ConnectionUI>("ConnectionUI");
  registerComponent<Samples>("Samples");
  registerComponent<PlayersPage>("PlayersPage");
  registerComponent<ServicesPage>("ServicesPage");
  registerComponent<SoundPage>("SoundPage");
  registerComponent<WinsPage>("WinsPage");
  registerComponent<AnimationsPage>("AnimationsPage");
  registerComponent<NumbersPage>("NumbersPage");
  registerComponent<ConsolePage>("ConsolePage");
}

void openGallery(const std::filesystem::path& content) {
  registerShell();
  registerShowroom();
  engine().content().load("app", content / "app", Sharing::Common);
  engine().content().load("gallery", ownContent(content) / "gallery");
  // Comes last, as the layout needs its components registered and its content loaded.
  loadLayout(engine().stage().scene(), "gallery", "gallery");
}

void goStraightTo(const std::string& scene, const std::filesystem::path& content) {
  engine().content().load("connection", ownContent(content) / "connection", Sharing::Common);
  global().run(goOnTo(scene));
}
