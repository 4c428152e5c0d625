/*
 * Switches components on and off, ends them, and passes their delayed calls and routines to the
 * engine. `refreshActivity` derives activity from the flags and the node; on a change it updates
 * the stage's step lists first and tells the component after. Destroying takes the same path
 * before the stage receives the object.
 */
#include "engine/nodes/component.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"

void Component::setEnabled(bool enabled) {
  if (enabled_ == enabled) return;
  enabled_ = enabled;
  if (node_) engine().stage().orderChanged();
  refreshActivity();
}

void Component::refreshActivity() {
  const bool active = enabled_ && created_ && isAlive() && node_ && node_->isActive();
  if (active == active_) return;
  active_ = active;
  Stage& stage = engine().stage();
  for (StepList& list : stage.lists_) active ? list.join(*this) : list.leave(*this);
  if (active) {
    // Hidden and shown again before it starts, it is queued twice; the stage skips the repeat.
    if (!started_) stage.newcomers_.push_back(this);
    shown();
  } else {
    hidden();
  }
}

void Component::perform(void (Component::*act)()) {
  try {
    (this->*act)();
  } catch (const std::exception& error) {
    logError(node_->path(), ": a component failed: ", error.what());
  }
}

void Component::destroy() {
  if (!isAlive()) return;
  setEnabled(false);
  destroyed();
  dismiss();
  auto& siblings = node_->components_;
  const auto own = std::find_if(siblings.begin(), siblings.end(), [&](const auto& one) { return one.get() == this; });
  if (own == siblings.end()) return;
  // The stage owns it until `clean`, so calls still running on this object keep valid memory.
  engine().stage().deadComponents_.push_back(std::move(*own));
  siblings.erase(own);
  engine().stage().orderChanged();
}

Call Component::after(double seconds, std::function<void()> act, Follow follow) {
  return engine().calls().after(this, seconds, std::move(act), follow);
}

Call Component::every(double interval, std::function<bool()> act, Follow follow) {
  return engine().calls().every(this, interval, std::move(act), follow);
}

Routines& Component::routines() { return engine().routines(); }

void Component::stopRoutines() { routines().stopAllOf(*this); }
