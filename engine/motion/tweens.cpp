/*
 * Supplies what colour and flight tweens read and write; a flight asks for its target's place at
 * each write and so follows one that moves.
 */
#include "engine/motion/tweens.h"

#include "engine/drawing/widget.h"

Colour tweened::colour(const Node& node) {
  const Widget* widget = node.get<Widget>();
  return widget ? widget->colour() : Colour();
}

void tweened::setColour(Node& node, Colour colour) {
  if (Widget* widget = node.get<Widget>()) widget->setColour(colour);
}

void TweenFlight::describe(ClassTable<TweenFlight>& table) {
  table.base<Tween>().field("from", &TweenFlight::from).field("to", &TweenFlight::to);
}

void TweenFlight::begins() {
  // Begun at any other share, the flight keeps the `start_` it had.
  if (share() == 0) start_ = node().worldPosition();
}

void TweenFlight::write(double share) {
  if (!to || (!from && share == 0)) return;
  const Vec3 start = from ? from->worldPosition() : start_;
  const auto part = static_cast<float>(share);
  node().setWorldPosition(start * (1 - part) + to->worldPosition() * part);
}
