// The client in a test, with all its servers in the same program. Time passes only as the test tells, for the servers
// too: what a frame asks is answered before the next one, unless it was ordered late.
#pragma once

#include "account/auth.h"
#include "account/startup/auth_ui.h"
#include "client/rooms.h"
#include "engine/device/device.h"
#include "engine/drawing/screen.h"
#include "engine/script/weather.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "engine/time/lockstep.h"
#include "engine/time/random.h"
#include "engine/widgets/touches.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "session/web/web_server.h"
#include "shell/scenes/scene_loader.h"
#include "shell/windows/window_manager.h"
#include "tests/support/packed_content.h"
#include "tests/support/practice_service.h"
#include "tests/support/shell_test.h"

// Comes before the client, which reads its settings when it starts.
struct PracticeHost {
  PracticeService practice;
  const Lead lead{practice.clock()};

  explicit PracticeHost(practice::Options options) : practice(led(std::move(options))) { practice.invite(); }
  static practice::Options led(practice::Options options) {
    options.ledClock = true;
    return options;
  }
};

class ClientTest : protected PracticeHost, public ShellTest {
protected:
  explicit ClientTest(practice::Options options = {}, const std::filesystem::path& kept = {})
      : PracticeHost(std::move(options)), ShellTest(kept) {
    engine.random().seed(1);
    engine.clock().setCalendar(Lockstep::firstDate, 0);
    AuthUI::allowRelogin(true);
    engine.device().setNetwork(true);
    registerRooms();
  }

  // From now on answers are late, lines are cut and so on: "7", "late:7" (engine/script/weather.h).
  void makeRough(const std::string& weather) {
    practice.order({{"do", "rough"}, {"weather", weather}});
    weather_ = Weather(weather);
  }

  // Runs frames until it holds, for at most that many seconds of the client's time.
  void await(const std::function<bool()>& done, double longest = 120) {
    if (const double absence = weather_.absence(); absence > 0) {
      engine.setFocus(false);
      pass(absence);
      engine.setFocus(true);
    }
    for (const double end = engine.clock().realTime() + longest; !done(); engine.frame(1.0 / engine.frameRate())) {
      ASSERT_LT(engine.clock().realTime(), end) << "open message: " << message();
    }
  }

  void awaitScene(const char* scene) {
    const SceneLoader& loader = SceneLoader::now();
    await([&] { return loader.currentScene() == scene && !loader.loading(); });
  }

  // The panel to log in; it slides in.
  void awaitChoice() {
    await([this] { return shown("guest_btn"); });
    pass(1);
  }
  // Gives the name of the player who then stands in the lobby.
  std::string playAsGuest() {
    awaitChoice();
    tap("guest_btn");
    return awaitPlayer();
  }
  std::string awaitPlayer() {
    awaitScene(SceneConfig::LOBBY);
    return global().QOR->user->userdata.nickname;
  }

  // The first node of that name that is shown; null if there is none.
  Node* shown(std::string_view name) const { return shown(engine.stage().root(), name); }
  // Touches it as a finger does, if nothing else lies above it.
  void tap(const char* name) {
    const Node* node = shown(name);
    ASSERT_TRUE(node) << name;
    const Rect bounds = node->bounds();
    const Vec3 middle = node->placement().point({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2});
    engine.touches().press(Touches::mouse, engine.screen().toWindow(middle.flat()));
    engine.touches().release(Touches::mouse, engine.screen().toWindow(middle.flat()));
  }

  // The text of the message box that is open; of several, that of one of them.
  std::string message() const {
    const Node* content = shown("content_lab");
    const Label* label = content ? content->getInDescendants<Label>() : nullptr;
    return label ? label->text() : "";
  }
  static std::string text(const char* key) { return global().system_lan_json[key]; }

  int seen(const char* route) const { return static_cast<int>(practice.seen(route).size()); }
  int seenAgain(const char* route) const {
    const auto requests = practice.seen(route);
    return static_cast<int>(std::ranges::count(requests, true, &practice::Backend::Seen::again));
  }

private:
  Weather weather_;

  static Node* shown(Node& below, std::string_view name) {
    for (Node* child : below.children()) {
      if (!child->isActive()) continue;
      if (child->name() == name) return child;
      if (Node* found = shown(*child, name)) return found;
    }
    return nullptr;
  }
};
