#include "client/program.h"

#include "client/rooms.h"
#include "client/texts_by_key.h"

#include "engine/device/device.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/loop.h"
#include "engine/script/script.h"
#include "engine/time/lockstep.h"
#include "engine/time/random.h"
#include "shell/root/global.h"
#include "shell/shell.h"
#include "showroom/practice_orders.h"
#include "showroom/showroom.h"

#include <fstream>
#include <stdexcept>

namespace {

std::string contentsOf(const std::string& file) {
  std::ifstream stream(file, std::ios::binary);
  if (!stream) throw std::invalid_argument("there is no script " + file);
  return {std::istreambuf_iterator<char>(stream), {}};
}

// The client as players know it.
void openGame(const std::filesystem::path& content) {
  startShell(content / "app");
  registerRooms();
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
  if (!isAlone && !options.scene.empty()) goStraightTo(options.scene, options.content);

  if (!options.script) return runLoop();
  Script script(std::filesystem::path(*options.script).stem(), contentsOf(*options.script));
  script.ended = [&](int status) { engine.quit(status); };
  if (!isAlone) script.ownSteps["practice"] = [](const auto& order) { return orderPractice(global().servers, order); };
  if (!isAlone) script.textsOf = [&](const auto& key) { return textsByKey(options.content, global().Language, key); };
  script.start();
  runLoop({.byHand = isAlone || lead});
  return script.statusAfterQuit();
}
