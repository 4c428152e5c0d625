// The door to everything that runs: `engine().clock()`, `engine().stage()` and so on.
//
// One engine exists at a time. The program makes one and lets its main loop call `frame`; a test makes one and calls
// `frame` by hand, so that a whole round of a game runs in milliseconds, the same way every time.
//
// A frame always runs in this order:
//   1. the clock advances; touches, keys and focus changes are handed out
//   2. `messages` (sockets, the main-thread queue), due delayed calls, `loads` (scene loads)
//   3. fixed steps of 0.02 s, none or several: overlaps of areas, then components
//   4. frame steps of components, then routines whose wait is over
//   5. tweens, then timelines with their events
//   6. late steps
//   7. anchors, destruction; then the screen is drawn
#pragma once

#include "engine/base/event.h"

#include <filesystem>
#include <memory>
#include <string>

class Areas;
class Calls;
class Clock;
class Content;
class Device;
class Fonts;
class Pictures;
class Random;
class Routines;
class Screen;
class Secrets;
class Settings;
class Sounds;
class Stage;
class Touches;

class Engine {
public:
  // Settings and downloads live in the data folder; without one nothing outlives the run.
  explicit Engine(const std::filesystem::path& dataFolder = {});
  ~Engine();
  Engine(const Engine&) = delete;
  Engine& operator=(const Engine&) = delete;

  Clock& clock() const { return *clock_; }
  Random& random() const { return *random_; }
  Calls& calls() const { return *calls_; }
  Routines& routines() const { return *routines_; }
  Content& content() const { return *content_; }
  Stage& stage() const { return *stage_; }
  Pictures& pictures() const { return *pictures_; }
  Screen& screen() const { return *screen_; }
  Fonts& fonts() const { return *fonts_; }
  Touches& touches() const { return *touches_; }
  Areas& areas() const { return *areas_; }
  Settings& settings() const { return *settings_; }
  Secrets& secrets() const { return *secrets_; }
  Device& device() const { return *device_; }
  Sounds& sounds() const { return *sounds_; }
  void setDevice(std::unique_ptr<Device> device);  // for tests
  const std::filesystem::path& dataFolder() const { return dataFolder_; }
  // A random text made when it is first asked for, the same from then on. Each name has one of its own.
  std::string installation(const std::string& name = "Installation") const;

  Event<> messages;     // what other threads and peers have sent
  Event<> loads;        // scene loads

  // Runs one frame, `seconds` after the last; all but the drawing.
  void frame(double seconds);

  // Frames a second that the main loop aims at: 30 in the lobby, 60 at a machine.
  int frameRate() const { return frameRate_; }
  void setFrameRate(int framesPerSecond) { frameRate_ = framesPerSecond; }

  // Frees the memory of all pictures and sounds that nothing uses. They are made anew when they are asked for.
  void dropUnused();

  void setFocus(bool hasFocus);
  void setSuspended(bool suspended);

  // Ends the program after the running frame.
  void quit(int status = 0);
  bool isQuitting() const { return quitting_; }
  int exitStatus() const { return exitStatus_; }

private:
  std::filesystem::path dataFolder_;
  std::unique_ptr<Clock> clock_;
  std::unique_ptr<Random> random_;
  std::unique_ptr<Calls> calls_;
  std::unique_ptr<Routines> routines_;
  std::unique_ptr<Content> content_;
  std::unique_ptr<Pictures> pictures_;
  std::unique_ptr<Screen> screen_;
  std::unique_ptr<Fonts> fonts_;
  std::unique_ptr<Touches> touches_;
  std::unique_ptr<Areas> areas_;
  std::unique_ptr<Stage> stage_;
  std::unique_ptr<Settings> settings_;
  std::unique_ptr<Secrets> secrets_;
  std::unique_ptr<Device> device_;
  std::unique_ptr<Sounds> sounds_;
  int frameRate_ = 30;
  bool quitting_ = false;
  int exitStatus_ = 0;
};

// The engine that runs. There must be one.
Engine& engine();
