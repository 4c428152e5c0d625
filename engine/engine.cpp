/*
 * Owns the engine's parts and drives them frame by frame. The constructor makes itself known as
 * the one running engine and then creates the parts in the order they need each other. Each frame
 * passes time on, hands out input, runs as many fixed steps as the clock grants, then walks the
 * stage through its later steps and cleans up.
 */
#include "engine/engine.h"

#include "engine/device/device.h"
#include "engine/device/secrets.h"
#include "engine/device/settings.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/screen.h"
#include "engine/motion/motion.h"
#include "engine/motion/overlap.h"
#include "engine/layouts/content.h"
#include "engine/nodes/stage.h"
#include "engine/text/fonts.h"
#include "engine/text/text.h"
#include "engine/sound/sound_source.h"
#include "engine/time/calls.h"
#include "engine/time/clock.h"
#include "engine/time/lockstep.h"
#include "engine/time/random.h"
#include "engine/time/routine.h"
#include "engine/widgets/touches.h"
#include "engine/widgets/widgets.h"

#include <climits>
#include <iomanip>
#include <random>
#include <sstream>
#include <stdexcept>

namespace {

Engine* running = nullptr;

void registerComponents() {
  registerDrawing();
  registerText();
  registerMotion();
  registerSound();
  registerWidgets();
}

}  // namespace

Engine& engine() {
  if (!running) throw std::logic_error("no engine is running");
  return *running;
}

Engine::Engine(const std::filesystem::path& dataFolder) : dataFolder_(dataFolder) {
  if (running) throw std::logic_error("an engine is running already");
  // Set before the parts are made, so that they can already reach the engine while they are
  // constructed.
  running = this;
  registerComponents();
  clock_ = std::make_unique<Clock>();
  random_ = std::make_unique<Random>();
  calls_ = std::make_unique<Calls>(*clock_);
  routines_ = std::make_unique<Routines>(*clock_);
  content_ = std::make_unique<Content>();
  pictures_ = std::make_unique<Pictures>();
  screen_ = std::make_unique<Screen>();
  fonts_ = std::make_unique<Fonts>();
  touches_ = std::make_unique<Touches>();
  areas_ = std::make_unique<Areas>();
  stage_ = std::make_unique<Stage>();
  // Settings and the random numbers must exist before the secrets, because the installation's name
  // is read from the one and may be drawn from the other.
  settings_ = std::make_unique<Settings>(dataFolder);
  secrets_ = std::make_unique<Secrets>(dataFolder.empty() ? "" : installation());
  device_ = std::make_unique<Device>();
  sounds_ = std::make_unique<Sounds>();
}

void Engine::setDevice(std::unique_ptr<Device> device) { device_ = std::move(device); }

std::string Engine::installation(const std::string& name) const {
  const std::string known = settings_->text(name);
  if (!known.empty()) return known;
  std::random_device source;
  std::ostringstream made;
  // In lockstep the digits come from the engine's own random numbers instead of the system's
  // source.
  const auto draw = [&] { return Lead::lockstep() ? static_cast<unsigned>(random_->whole(0, INT_MAX)) : source(); };
  // Four draws of eight hex digits make 32 characters. The padding keeps the length fixed: 255 is
  // written as 000000ff. The width has to be set each time, as it lasts for one output only.
  for (int i = 0; i < 4; ++i) made << std::hex << std::setw(8) << std::setfill('0') << draw();
  settings_->set(name, made.str());
  return made.str();
}

Engine::~Engine() {
  // The stage ends while the component classes and the engine can still be reached. The parts
  // themselves are destroyed after this body, when engine() already throws.
  stage_->end();
  ComponentClass::forgetAll();
  running = nullptr;
}

void Engine::frame(double seconds) {
  Lead::pass(seconds);
  clock_->advance(seconds);
  touches_->handOut();

  messages();
  calls_->run(Follow::RealTime);
  loads();

  // May run not at all or several times in a frame. Calls and routines that follow game time
  // advance only in here, those that follow real time once per frame outside.
  while (clock_->takeFixedStep()) {
    areas_->step();
    calls_->run(Follow::GameTime);
    routines_->step(Follow::GameTime);
    stage_->walk(Step::Fixed);
    touches_->endFixedStep();
  }

  // The order counts: each walk sees what the earlier ones did in this frame, so anchors come
  // after all other movement.
  stage_->walk(Step::Frame);
  routines_->step(Follow::RealTime);
  stage_->walk(Step::Tween);
  stage_->walk(Step::Timeline);
  stage_->walk(Step::Late);
  stage_->walk(Step::Anchor);

  // Cleaning waits until all walks of the frame are over.
  routines_->clean();
  stage_->clean();
  Lead::settle();
}

void Engine::dropUnused() {
  pictures_->dropUnused();
  sounds_->dropUnused();
}

void Engine::setFocus(bool hasFocus) {
  // Touches are let go before the stage hears that the focus is lost.
  if (!hasFocus) touches_->releaseAll();
  stage_->tellFocus(hasFocus);
}

void Engine::setSuspended(bool suspended) {
  clock_->setSuspended(suspended);
  sounds_->setSuspended(suspended);
  stage_->tellSuspended(suspended);
}

void Engine::quit(int status) {
  // Only noted here; a frame under way still runs to its end.
  quitting_ = true;
  exitStatus_ = status;
}
