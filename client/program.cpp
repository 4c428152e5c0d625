#include "client/program.h"

#include "client/connection.h"
#include "client/gallery.h"
#include "client/rooms.h"
#include "client/texts_by_key.h"

#include "account/startup/auth_ui.h"
#include "engine/device/device.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/loop.h"
#include "engine/nodes/stage.h"
#include "engine/script/script.h"
#include "engine/time/lockstep.h"
#include "engine/time/random.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/global.h"
#include "shell/samples/practice_orders.h"
#include "shell/scenes/scene_loader.h"
#include "shell/shell.h"

#include <fstream>
#include <stdexcept>

namespace {

std::string contentsOf(const std::string& file) {
  std::ifstream stream(file, std::ios::binary);
  if (!stream) throw std::invalid_argument("there is no script " + file);
  return {std::istreambuf_iterator<char>(stream), {}};
}

// It needs no servers, and nothing of the shell but its layouts.
void openGallery(const std::filesystem::path& content) {
  registerShell();
  registerComponent<Gallery>("Gallery");
  engine().content().load("app", content / "app", Sharing::Common);
  engine().content().load("gallery", content / "gallery");
  loadLayout(engine().stage().scene(), "gallery", "gallery");
}

// The client as players know it.
void openGame(const std::filesystem::path& content) {
  registerComponent<ConnectionUI>("ConnectionUI");
  startShell(content / "app");
  registerRooms();
}

// Goes straight on from the start-up scene, once that has loaded what all scenes share. No login follows it there.
Routine goOnTo(std::string scene) {
  AuthUI::allowRelogin(false);
  const AssetBundleManager& bundles = *global().ab_manager;
  auto isReady = [&] {
    const std::size_t needed = bundles.defaultBundles_str.size();
    return needed > 0 && bundles.common_ab.size() == needed && SceneLoader::now().currentScene() == SceneConfig::AUTH;
  };
  co_await until(isReady);
  const bool isInClient = scene == ConnectionUI::scene;  // nothing of it has to be downloaded
  SceneLoader::Load(scene, isInClient);
}

}  // namespace

int runProgram(const ProgramOptions& options) {
  Engine engine(options.data);
  if (!options.pictures.empty()) engine.device().setPictures(options.pictures);
  Screen& screen = engine.screen();
  if (options.script) engine.random().seed(1);  // the same script sees the same pictures
  if (options.script) screen.resize(options.width, options.height);
  else if (!screen.open("Golden Ring", options.width, options.height)) return 1;

  std::optional<Lead> lead;
  const char* clock = std::getenv("CLIENT_CLOCK");
  if (options.script && clock && *clock && options.scene != "Gallery") lead.emplace(clock);

  engine.pictures().setCache(options.drawn);
  const bool isAlone = options.scene == "Gallery";
  if (isAlone) openGallery(options.content);
  else openGame(options.content);
  if (!isAlone && !options.scene.empty()) global().run(goOnTo(options.scene));

  if (!options.script) return runLoop();
  Script script(std::filesystem::path(*options.script).stem(), contentsOf(*options.script));
  script.ended = [&](int status) { engine.quit(status); };
  if (!isAlone) script.practice = [](const std::string& order) { return orderPractice(global().servers, order); };
  if (!isAlone) script.textsOf = [&](const auto& key) { return textsByKey(options.content, global().Language, key); };
  script.start();
  runLoop({.byHand = isAlone || lead});
  return script.statusAfterQuit();
}
