// Work that goes on later: after some time, after some frames, again and again, or step by step.
//
// Times are real seconds, whatever scene is shown. What is due runs once a frame on the main thread, in the order in
// which it was added, and an error in it ends nothing but itself. Code that may be destroyed in the meantime uses the
// delayed calls of its own component instead: those end with it.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/time/calls.h"

struct Async {
  using Action = std::function<void()>;

  // The returned call can be cancelled.
  static Call DelayTime(double seconds, Action action);
  // Runs after `frames` + 2 frames; in the next one for a negative number.
  static void DelayFrame(int frames, Action action);
  // Runs in the next frame, then whenever more than the interval has passed, until it returns true.
  static Call StartLoop(double interval, std::function<bool()> function);
  static Call StartLoop(std::function<bool()> function) { return StartLoop(0, std::move(function)); }

  // Gives an operation a minimum duration: `next` runs when the returned function is called, with its arguments, but
  // not before that many seconds have passed since now.
  static auto CallNextOverTime(double seconds, auto next) {
    return [end = now() + seconds, next = std::move(next)](auto... arguments) {
      if (now() > end) next(arguments...);
      else DelayTime(end - now(), [next, arguments...] { next(arguments...); });
    };
  }

  // Runs steps one after another. Each calls its continuation once, with an empty text to go on. `end` gets the first
  // error, or an empty text after the last step.
  using Continue = std::function<void(const std::string& error)>;
  static void WaterFall(Continue end, std::vector<std::function<void(Continue)>> steps, std::size_t index = 0);

  // Calls `next` with `i` and a continuation that does the same with `i` - 1, and so on until it isn't called.
  static void Counter(int i, std::function<void(int, Action)> next);

private:
  static double now();
};
