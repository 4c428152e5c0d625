// What a node can do: draw, move, make sound, run a game.
//
// A component belongs to one node for its whole life. It is active while it is enabled and its node and all the node's
// ancestors are shown; only then it steps, is drawn and can be touched. Its functions below do nothing by default, and a
// class is only called for those steps that it overrides (publicly). Life runs in this order:
//   created    once, when its layout is loaded and all its references are set, even while hidden
//   shown      each time it becomes active, inside the call that causes it
//   started    once, before its first step
//   hidden     each time it stops being active, inside the call that causes it; nothing is reset
//   nodeShown  each time its node begins to be shown, also while it is disabled itself
//   destroyed  once; from then on every reference to it is empty
// Delayed calls and routines go on while it is hidden and end with it.
#pragma once

#include "engine/base/ref.h"
#include "engine/time/calls.h"
#include "engine/time/routine.h"

#include <array>
#include <cstdint>

class Node;
class ComponentClass;

// The steps of a frame in which components take part, in this order.
enum class Step { Fixed, Frame, Tween, Timeline, Late, Anchor };
inline constexpr int stepKinds = 6;

class Component : public Tracked {
public:
  Node& node() const { return *node_; }
  bool isEnabled() const { return enabled_; }
  virtual void setEnabled(bool enabled);
  bool isActive() const { return active_; }
  void destroy();

  virtual void created() {}
  virtual void shown() {}
  virtual void started() {}
  virtual void hidden() {}
  virtual void nodeShown() {}
  virtual void destroyed() {}
  virtual void focusChanged(bool /*hasFocus*/) {}
  virtual void suspendedChanged(bool /*suspended*/) {}

  virtual void fixedStep() {}     // every 0.02 s of game time
  virtual void step() {}          // every frame
  virtual void tweenStep() {}     // tweens write their values
  virtual void timelineStep() {}  // timelines move and fire their events
  virtual void lateStep() {}      // after all events of the frame
  virtual void anchorStep() {}    // last, when everything has found its place

  // Later, see calls.h; over time, see routine.h.
  Call after(double seconds, std::function<void()> act, Follow follow = Follow::RealTime);
  Call every(double interval, std::function<bool()> act, Follow follow = Follow::RealTime);
  template <class RoutineOrMaker>
  RoutineRun run(RoutineOrMaker routine, Follow follow = Follow::RealTime) {
    return routines().run(*this, std::move(routine), follow);
  }
  void stopRoutines();

  // The class under which data knows it; none for components that only code makes.
  const ComponentClass* componentClass() const { return class_; }

protected:
  Component() = default;

private:
  friend class Node;
  friend class StepList;
  friend class Stage;
  friend class ComponentClass;

  static Routines& routines();
  void refreshActivity();
  // Calls one of its functions; an exception is logged, and everybody else goes on.
  void perform(void (Component::*act)());

  Node* node_ = nullptr;
  const ComponentClass* class_ = nullptr;
  std::uint8_t steps_ = 0;  // a bit for each Step that its class overrides
  bool enabled_ = true;
  bool active_ = false;
  bool created_ = false;
  bool started_ = false;
  std::array<int, stepKinds> places_{-1, -1, -1, -1, -1, -1};  // in the lists of the stage
};

// The steps that a class overrides, a bit each.
template <class T>
constexpr std::uint8_t stepsOf() {
  using Inherited = void (Component::*)();
  int steps = 0;
  if (!std::is_same_v<decltype(&T::fixedStep), Inherited>) steps |= 1 << int(Step::Fixed);
  if (!std::is_same_v<decltype(&T::step), Inherited>) steps |= 1 << int(Step::Frame);
  if (!std::is_same_v<decltype(&T::tweenStep), Inherited>) steps |= 1 << int(Step::Tween);
  if (!std::is_same_v<decltype(&T::timelineStep), Inherited>) steps |= 1 << int(Step::Timeline);
  if (!std::is_same_v<decltype(&T::lateStep), Inherited>) steps |= 1 << int(Step::Late);
  if (!std::is_same_v<decltype(&T::anchorStep), Inherited>) steps |= 1 << int(Step::Anchor);
  return static_cast<std::uint8_t>(steps);
}
