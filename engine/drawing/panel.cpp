/*
 * Keeps the settings that order, clip and touch a panel. Setters that bear on order or touch tell
 * the stage, but only when the value really changes, so setting the same one again costs nothing.
 */
#include "engine/drawing/panel.h"

#include "engine/engine.h"
#include "engine/nodes/stage.h"

void Panel::describe(ClassTable<Panel>& table) {
  table.field("sortingOrder", &Panel::sortingOrder, &Panel::setSortingOrder)
      .field("depth", &Panel::depth, &Panel::setDepth)
      .field("clips", &Panel::clips, &Panel::setClips)
      .field("clipOffset", &Panel::clipOffset, &Panel::setClipOffset)
      .field("softness", &Panel::softness, &Panel::setSoftness);
}

void Panel::setSortingOrder(int order) {
  if (sortingOrder_ == order) return;
  sortingOrder_ = order;
  engine().stage().orderChanged();
}

void Panel::setDepth(int depth) {
  if (depth_ == depth) return;
  depth_ = depth;
  engine().stage().orderChanged();
}

void Panel::setLift(int lift) {
  // Stores the new value in any case and compares the old one with it.
  if (std::exchange(lift_, lift) != lift) engine().stage().orderChanged();
}

void Panel::setTouchable(bool touchable) {
  if (std::exchange(touchable_, touchable) != touchable) engine().stage().orderChanged();
}

Rect Panel::clipRect() const {
  const Rect bounds = node().bounds();
  // The offset moves the area without resizing it: bounds from 0 to 100 with an offset of 10 clip
  // from 10 to 110.
  return {bounds.x + clipOffset_.x, bounds.y + clipOffset_.y, bounds.width, bounds.height};
}

Panel* Panel::outer() const {
  const Node* parent = node().parent();
  // Starts at the parent so that the search can't find this panel itself; a node without a parent
  // has no outer panel.
  return parent ? parent->getInParents<Panel>() : nullptr;
}
