// Drives the client like a hand and photographs it.
//
// A script is a list of lines, each one step:
//   wait NODE [SECONDS]    until a node of that name or path is shown; 20 s unless told
//   gone NODE [SECONDS]    until none is shown
//   tap NODE               on its middle; only if it, or something inside it, is the topmost thing to touch there
//   hold NODE SECONDS      the same, held
//   drag NODE DX DY        from its middle, in pixels of the design
//   type NODE TEXT         taps it, then types
//   key NAME               "Escape" is the back key
//   expect NODE TEXT       a label on it or below it holds that text, now or within 3 s
//   sleep SECONDS
//   shot FILE              saves the screen as a PNG
//   say TEXT               prints
//   practice JSON          an order to the practice service
//   network on|off         what the device says of its network
// Empty lines and lines that begin with "#" count for nothing. Each step is printed. The first one that fails is named,
// leaves a picture and ends the script with status 1.
#pragma once

#include "engine/base/event.h"
#include "engine/time/routine.h"

#include <string>
#include <vector>

class Node;

class Script : public Tracked {
public:
  // `name` is for messages and for the picture of a failure.
  Script(std::string name, const std::string& text);

  // Brings an order to the practice service; false when it was refused. Without it such a step fails.
  Hook<bool(const std::string& order)> practice;
  // Called after the last step, with the status.
  Hook<void(int status)> ended;

  void start();

private:
  struct Step {
    int line;
    std::string verb, node, rest;
  };
  Routine play();
  Routine run(const Step& step);
  Routine touch(const Step& step);
  void fail(const std::string& why);
  void shoot(const std::string& file);

  std::string name_;
  std::vector<Step> steps_;
  const Step* current_ = nullptr;
  bool failed_ = false;
};
