/*
 * Each late step sizes the thumb, then passes on whichever side has changed: a bar value other
 * than the one last set here moves the view, otherwise the view's offset sets the bar.
 */
#include "engine/widgets/scroll_bar.h"

void ScrollBar::lateStep() {
  auto* bar = node().get<ProgressBar>();
  if (!view || !bar) return;
  const auto [start, end] = view->range();
  fitThumb(*bar, end - start);
  if (bar->value() != shown_) view->setOffset(mix(start, end, bar->value()));
  else bar->setValue(end > start ? (view->offset() - start) / (end - start) : 0);
  shown_ = bar->value();
}

void ScrollBar::fitThumb(ProgressBar& bar, float hidden) const {
  if (!bar.thumb) return;
  const Vec2 window = view->node().size(), track = node().size();
  const float seen = view->direction == ScrollView::Direction::Vertical ? window.y : window.x;
  // With 300 pixels seen and 600 hidden the thumb takes 300 / 900, a third of the track.
  Vec2 size = bar.thumb->size();
  (bar.isUpright() ? size.y : size.x) = (bar.isUpright() ? track.y : track.x) * seen / (seen + hidden);
  bar.thumb->setShown(hidden > 0);
  if (size == bar.thumb->size()) return;
  bar.thumb->setSize(size);
  bar.apply();
}
