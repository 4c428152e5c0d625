/*
 * Sets the bar's value from the finger's place plus a grip that is fixed when the touch begins, so
 * a thumb caught beside its middle doesn't jump.
 */
#include "engine/widgets/slider.h"

#include "engine/widgets/touches.h"

float Slider::valueUnder(const Touch& touch) const {
  const auto* bar = node().get<ProgressBar>();
  return bar ? bar->valueAt(toOwn(touch.at)) : 0;
}

void Slider::touchBegan(const Touch& touch) {
  const auto* bar = node().get<ProgressBar>();
  const Node* thumb = bar ? bar->thumb.get() : nullptr;
  const bool onThumb = thumb && Rect::around(thumb->position().flat(), thumb->size()).contains(toOwn(touch.at));
  // With the bar at 0.5 and the finger at 0.47 the grip is 0.03, and the value stays 0.5.
  grip_ = onThumb ? bar->value() - valueUnder(touch) : 0;
  touchMoved(touch);
}

void Slider::touchMoved(const Touch& touch) {
  if (auto* bar = node().get<ProgressBar>()) bar->setValue(valueUnder(touch) + grip_);
}
