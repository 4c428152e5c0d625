/*
 * Animates the scale of a pressed node through a component that `press` adds when first needed.
 * `press` and `release` only set the state; `tweenStep` moves the scale frame by frame and
 * switches the component off when there is nothing more to do. Each scale goes out through
 * `write`, which remembers it, so a differing scale on the node shows that somebody else set it.
 */
#include "engine/drawing/giving_way.h"

#include "engine/engine.h"
#include "engine/motion/curve.h"
#include "engine/time/clock.h"

namespace {

constexpr double sinkTime = 0.05, riseTime = 0.18;  // seconds
constexpr float deepest = 14;                    // pixels: long rows shrink by less
constexpr float longest = 900;                   // what fills the screen stays

}  // namespace

void GivingWay::press(Node& node) {
  if (std::max(node.size().x, node.size().y) > longest) return;
  GivingWay* way = node.get<GivingWay>();
  if (!way) way = &node.add<GivingWay>();
  // Only at rest is the node's scale its true one; a press during the movement would otherwise
  // take a shrunk scale for the resting one.
  if (way->phase_ == Phase::Rests) way->resting_ = way->written_ = node.scale();
  way->held_ = true;
  way->enter(Phase::Sinks);
  way->setEnabled(true);
}

void GivingWay::release(Node& node) {
  if (GivingWay* way = node.get<GivingWay>()) way->held_ = false;
}

void GivingWay::enter(Phase phase) {
  phase_ = phase;
  passed_ = 0;
  // Starts from the present share, so a press while it springs back causes no jump.
  from_ = share_;
}

void GivingWay::tweenStep() {
  if (node().scale() != written_) phase_ = Phase::Rests;
  if (phase_ == Phase::Rests) return setEnabled(false);
  const float size = std::max(node().size().x, node().size().y);
  // A side of 100 would give 0.86 and is held at 0.94; a side of 700 gives 0.98.
  const float sunk = std::max(least, 1 - deepest / std::max(size, 1.0f));
  passed_ += engine().clock().frameTime();
  if (phase_ == Phase::Sinks) {
    const double way = std::min(passed_ / sinkTime, 1.0);
    write(std::lerp(from_, sunk, static_cast<float>(way)));
    // Letting go early only clears `held_`; the node still sinks all the way before it turns.
    if (way == 1 && !held_) enter(Phase::Rises);
    return;
  }
  static const Curve spring = *Curve::parse("overshoot");
  write(std::lerp(from_, 1.0f, static_cast<float>(spring.at(passed_ / riseTime))));
  if (passed_ >= riseTime) setEnabled(false);
}

void GivingWay::hidden() {
  // Hiding can break off the movement midway, so the resting scale is put back, unless the node
  // has been scaled by others.
  if (node().scale() == written_) node().setScale(resting_);
  phase_ = Phase::Rests;
  share_ = 1;
}

void GivingWay::write(float share) {
  share_ = share;
  written_ = resting_ * share;
  node().setScale(written_);
}
