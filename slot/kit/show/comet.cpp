/*
 * Moves a row of nodes along one curve, one behind the other. A flight stores its ends and sets
 * one shared time back to zero; each step adds the frame time and places the parts anew from it,
 * so none keeps a state of its own.
 */
#include "slot/kit/show/comet.h"

#include "engine/engine.h"
#include "engine/time/clock.h"

#include <algorithm>

void Comet::describe(ClassTable<Comet>& table) {
  table.field("duration", &Comet::duration_).field("lag", &Comet::lag_).field("bend", &Comet::bend_);
}

Routine Comet::fly(Vec2 from, Vec2 to) {
  from_ = from;
  to_ = to;
  flown_ = 0;
  clear();
  placeParts();
  node().show();
  co_await seconds(duration_);
}

Routine Comet::fly(Vec2 from, const Node& target) {
  const Vec3 place = node().toLocal(target.worldPosition());
  return fly(from, Vec2{place.x, place.y});
}

void Comet::step() {
  flown_ += engine().clock().frameTime();
  placeParts();
  if (flown_ >= duration_ + lag_ * node().childCount()) clear();
}

// It gains speed on its way.
Vec2 Comet::placeAt(float share) const {
  // Half the time covers 0.5 * 0.7 = 0.35 of the way. The curve is highest, by just `bend_`, where
  // `way` is 0.5.
  const float way = share * (0.4f + 0.6f * share);
  return from_ + (to_ - from_) * way + Vec2{0, 4 * bend_ * way * (1 - way)};
}

void Comet::placeParts() {
  double flown = flown_;
  for (Node* part : node().children()) {
    part->setShown(flown >= 0 && flown < duration_);
    part->setPosition(placeAt(static_cast<float>(std::clamp(flown / duration_, 0.0, 1.0))));
    flown -= lag_;
  }
}
