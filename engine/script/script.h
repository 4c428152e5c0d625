// Drives the client like a hand, photographs it and notices what is wrong.
//
// A script is a list of lines, each one step:
//   wait NODE [SECONDS]    until a node of that name or path is shown; 20 s unless told
//   gone NODE [SECONDS]    until none is shown
//   see NODE [SECONDS]     as wait, for what passes by. In rough weather it may be missed: then the script goes on after the
//                          next empty line
//   tap NODE               on its middle, once it or something inside it is the topmost thing to touch there; within 3 s.
//                          After that a list that holds it is scrolled to it
//   poke NODE              on its middle, at once, whatever lies there: a second press, an early one
//   hold NODE SECONDS      as tap, held
//   drag NODE DX DY        from its middle, in pixels of the design
//   type NODE TEXT         taps it, then types
//   key NAME               "Escape" is the back key
//   roam COUNT             taps that many things, chosen by chance, with short waits between
//   expect NODE TEXT       a label on it or below it holds that text, now or within 3 s
//   expect NODE @KEY       the same for a text of the language tables, "@KEY" or "@TABLE.KEY", whatever fills its places
//   sleep SECONDS
//   moves NODE             what is seen in its bounds changes within 0.3 s
//   rests NODE             it doesn't
//   shot FILE              saves the screen as a PNG, and looks for flaws in it (flaws.h)
//   error TEXT             from here on, errors in the log that hold this text are meant to come
//   say TEXT               prints
//   network on|off         what the device says of its network
// The program adds steps of its own, such as orders to its servers (client/program.cpp).
// Empty lines and lines that begin with "#" count for nothing. Each step is printed. The first one that fails is named,
// leaves a picture and ends the script with status 1. Flaws and errors in the log give that status too, but the script
// goes on, so that one run shows them all.
#pragma once

#include "engine/base/event.h"
#include "engine/base/geometry.h"
#include "engine/base/log.h"
#include "engine/script/weather.h"
#include "engine/time/random.h"
#include "engine/time/routine.h"

#include <map>
#include <mutex>
#include <set>
#include <string>
#include <vector>

class Node;

class Script : public Tracked {
public:
  // `name` is for messages and for the picture of a failure.
  Script(std::string name, const std::string& text);

  // Further steps, by their first word. Each gets the rest of its line, and gives false when that was refused.
  std::map<std::string, std::function<bool(const std::string& rest)>> ownSteps;
  // The texts that a key stands for in the present language.
  Hook<std::vector<std::string>(const std::string& key)> textsOf;
  // What is wrong with the state in which the script leaves the client; empty when nothing is. It has 20 s to come right.
  Hook<std::string()> lastCheck;
  // Called after the last step, with the status.
  Hook<void(int status)> ended;

  // In rough weather each wait may take a minute longer, and the window loses its focus meanwhile. What tells the player
  // of a cut and keeps lying in the way is closed by one of these buttons.
  void prepareFor(const Weather& weather, std::vector<std::string> buttons);
  void start();
  // For a client that quit before the script had ended. Only its last step and a roam may do that.
  int statusAfterQuit();

private:
  struct Step {
    int line, paragraph;
    std::string verb, node, rest;
  };
  Routine play();
  Routine stayAway(double seconds);
  void comeBack();
  const Node* buttonInTheWay() const;
  Routine within(double patience, const std::function<bool()>& holds);
  Routine run(const Step& step);
  Routine await(const Step& step);
  Routine touch(const Step& step);
  Routine roam(int count);
  Routine watch(const Step& step);
  Routine checkLast();
  void shoot(const std::string& file);
  void hear(LogLevel level, const std::string& text);
  void tellErrors();
  void complain(const std::string& what);
  void fail(const std::string& why);

  std::string name_;
  std::vector<Step> steps_;
  const Step* current_ = nullptr;
  bool failed_ = false, ended_ = false;
  int missed_ = 0;  // the paragraph whose sight has passed by
  std::set<std::string> complaints_;
  Random chance_;
  Weather weather_;
  std::vector<std::string> buttonsInTheWay_;
  bool isAway_ = false;

  std::vector<std::string> announced_;
  std::mutex errorsLock_;  // any thread may log
  std::vector<std::string> errors_;
  LogListener listener_{[this](LogLevel level, const std::string& text) { hear(level, text); }};
};
