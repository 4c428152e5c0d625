/*
 * Makes the engine, opens a scene and runs the loop, either for a player or for a script. A script
 * gets a size but no window, a fixed seed and a device that opens no browser. The scene "Gallery"
 * stands alone: neither the shell nor the rooms are started for it, and its script gets no steps
 * for the servers. Device and screen are set up before any content opens, and the script starts
 * just before the loop.
 */
#include "client/program.h"

#include "client/rooms.h"
#include "client/texts_by_key.h"

#include "engine/base/read_file.h"
#include "engine/device/device.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/loop.h"
#include "engine/script/script.h"
#include "engine/time/lockstep.h"
#include "engine/time/random.h"
#include "lobby/top_bar/top_ui.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/root/global.h"
#include "shell/scenes/scene_loader.h"
#include "shell/shell.h"
#include "showroom/practice_orders.h"
#include "showroom/showroom.h"

#include <stdexcept>

namespace {

std::string contentsOf(const std::string& file) {
  const auto text = readFile(file);
  if (!text) throw std::invalid_argument("there is no script " + file);
  return *text;
}

// The client as players know it.
void openGame(const std::filesystem::path& content) {
  startShell(content / "app");
  registerRooms();
}

bool sendRequest(const std::string& route) {
  // The answer is ignored; the step succeeds as soon as the request is handed over.
  global().QOR->Request(global(), route, nullptr, [](int, const JSON&) {});
  return true;
}

// Wherever the top bar is shown to a player who is logged in, its money is what the practice service has booked.
std::string differenceToLedger() {
  // An empty text means that there is nothing to object to, which includes having no money on
  // show. Loading and rolling counters do give a text, because the amounts aren't settled yet.
  if (!global().top || !global().QOR->isLogin) return "";
  if (SceneLoader::now().loading()) return "a scene is still being loaded";
  if (!global().top->isShown()) return "";
  if (topUI().isRolling()) return "the top bar's counters don't come to rest";
  const JSON order{{"do", "ledger"}, {"gid", global().QOR->user->gid}, {"gold", topUI().gold_value()},
                   {"chip", topUI().chip_value()}};
  // The practice service does the comparing: the order carries both amounts, and its result is the
  // verdict.
  const bool agrees = orderPractice(global().servers, order.ToString());
  return agrees ? "" : "the ledger does not have the top bar's money: " + order.ToString();
}

// Scripts can give orders to the practice service (practice JSON) and ask the game server as a screen would (request
// ROUTE).
void connectToServers(Script& script) {
  script.ownSteps["practice"] = [](const auto& order) { return orderPractice(global().servers, order); };
  script.ownSteps["request"] = sendRequest;
  // Only the practice service can be asked for its ledger, so without it there is no last check.
  if (hasPractice()) script.lastCheck = differenceToLedger;
}

// Messages, and a live table's window with the round that the player has missed.
const std::vector<std::string> newsOfCuts{"alertWindow/box/btns/ok_btn", "lastInfoUI/window/box/close_btn",
                                          "reconnectWindowUI/window/box/close_btn"};

class DeviceWithoutBrowser : public Device {
  // Reports success, so that callers go on as if a browser had opened.
  bool open(const std::string&) override { return true; }
};

}  // namespace

int runProgram(const ProgramOptions& options) {
  Engine engine(options.data);
  // The device is exchanged before the pictures folder is set, since that setting belongs to the
  // device in place at the time.
  if (options.script) engine.setDevice(std::make_unique<DeviceWithoutBrowser>());
  if (!options.pictures.empty()) engine.device().setPictures(options.pictures);
  Screen& screen = engine.screen();
  if (options.script) engine.random().seed(1);  // the same script sees the same pictures
  // For a player, a window that can't be opened ends the program with status 1 before any content
  // is loaded.
  if (options.script) screen.resize(options.width, options.height);
  else if (!screen.open("Golden Ring", options.width, options.height)) return 1;

  // Declared out here because it has to last until the loop has ended; it stays empty unless the
  // condition below holds.
  std::optional<Lead> lead;
  const char* clock = std::getenv("CLIENT_CLOCK");
  // An empty CLIENT_CLOCK counts as unset, and neither a player's run nor the gallery is affected
  // by it.
  if (options.script && clock && *clock && options.scene != "Gallery") lead.emplace(clock);

  engine.pictures().setCache(options.drawn);
  const bool isAlone = options.scene == "Gallery";
  if (isAlone) openGallery(options.content);
  else openGame(options.content);
  if (!isAlone && !options.scene.empty()) goStraightTo(options.scene, options.content);

  if (!options.script) return runLoop();
  Script script(std::filesystem::path(*options.script).stem(), contentsOf(*options.script));
  // This only asks the engine to quit. The loop then returns, and the status is read from the
  // script below.
  script.ended = [&](int status) { engine.quit(status); };
  if (!options.weather.empty()) script.prepareFor(Weather(options.weather), newsOfCuts);
  if (!isAlone) connectToServers(script);
  if (!isAlone) script.textsOf = [&](const auto& key) { return textsByKey(options.content, global().Language, key); };
  script.start();
  runLoop({.byHand = isAlone || lead});
  return script.statusAfterQuit();
}
