/*
 * Shows a value from 0 to 1 as a filled sprite and the place of a thumb. `setValue` limits it,
 * redraws through `apply` and then tells `changed`. `track` is the way of the thumb's middle, and
 * `valueAt` uses it backwards to turn a point into a value.
 */
#include "engine/widgets/progress_bar.h"

void ProgressBar::describe(ClassTable<ProgressBar>& table) {
  table.field("value", &ProgressBar::value, &ProgressBar::setValue)
      .field("changed", &ProgressBar::changed)
      .field("filling", &ProgressBar::filling)
      .field("thumb", &ProgressBar::thumb)
      .field("from", &ProgressBar::from)
      .operation("setValue", &ProgressBar::setValue);
}

void ProgressBar::setValue(float value) {
  value = value > 0 ? std::min(value, 1.0f) : 0;  // no number at all counts as 0
  if (value == value_) return;
  value_ = value;
  apply();
  if (!node().isAsleep()) changed();
}

void ProgressBar::apply() {
  if (filling) {
    filling->setKind(Sprite::Kind::Filled);
    filling->setFillFrom(from);
    filling->setFill(value_);
  }
  if (thumb) {
    const Track way = track();
    thumb->setPosition(mix(way.start, way.end, value_));
  }
}

// The thumb stays within the bounds.
ProgressBar::Track ProgressBar::track() const {
  const Rect bounds = node().bounds();
  const Vec2 middle = bounds.centre(), size = thumb ? thumb->size() : Vec2{};
  // A thumb 20 wide in a bar of 200 can go 90 to either side of the middle.
  const Vec2 reach = isUpright() ? Vec2{0, (bounds.height - size.y) / 2} : Vec2{(bounds.width - size.x) / 2, 0};
  const bool forward = from == Sprite::From::Left || from == Sprite::From::Bottom;
  return forward ? Track{middle - reach, middle + reach} : Track{middle + reach, middle - reach};
}

float ProgressBar::valueAt(Vec2 point) const {
  const auto [start, end] = track();
  const Vec2 way = end - start, covered = point - start;
  const float length = way.x + way.y;  // one of them is 0
  // The length is negative on a reversed track, and so is the covered part: -45 of -180 gives
  // 0.25. A thumb as long as the bar leaves no way, and the value stays.
  return length == 0 ? value_ : (isUpright() ? covered.y : covered.x) / length;
}
