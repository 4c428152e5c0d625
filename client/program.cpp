#include "client/program.h"

#include "client/gallery.h"

#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/loop.h"
#include "engine/nodes/stage.h"
#include "engine/script/script.h"
#include "engine/time/random.h"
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

}  // namespace

int runProgram(const ProgramOptions& options) {
  Engine engine(options.data);
  Screen& screen = engine.screen();
  if (options.script) engine.random().seed(1);  // the same script sees the same pictures
  if (options.script) screen.resize(options.width, options.height);
  else if (!screen.open("Gallery", options.width, options.height)) return 1;

  if (options.scene == "Gallery") openGallery(options.content);
  else startShell(options.content / "app");

  if (!options.script) return runLoop();
  Script script(std::filesystem::path(*options.script).stem(), contentsOf(*options.script));
  script.ended = [&](int status) { engine.quit(status); };
  script.start();
  return runLoop({.byHand = true});
}
