// A common window that takes part in the lobby's greeting (lobby/greeting.cpp has the order of the steps).
//
//   class lostSignUI : public WindowBase, public Greeter {
//     void greet(Step step, Next next) override { step == Step::Init ? Init(next) : Open(next); }
//
// It calls `next` once: when its window has closed, or at once if it has nothing to show. Calling it after the lobby is
// gone is harmless.
#pragma once

#include <functional>

class Greeter {
public:
  using Next = std::function<void()>;
  // What is asked, for the windows that take part more than once.
  enum class Step {
    Init,          // while the lobby prepares, behind the loading screen; and "agency" again after a game
    Open,          // its turn in the greeting
    getStoreInfo,  // "store", before anything is offered
    recheck,       // after a game: "bindAgency" asks for the advertising id, "store" checks its rule
  };

  virtual ~Greeter() = default;
  virtual void greet(Step step, Next next) = 0;
};
