/*
 * Counts the fingers on an area, so that the press and its end are told once however many there
 * are, and finds the scroll view that a drag moves.
 */
#include "engine/widgets/touch_area.h"

#include "engine/widgets/scroll_view.h"

void TouchArea::describe(ClassTable<TouchArea>& table) {
  table.field("click", &TouchArea::click)
      .field("longPress", &TouchArea::longPress)
      .field("scrolls", &TouchArea::scrolls);
}

void TouchArea::begin(const Touch& touch) {
  const bool first = fingers_++ == 0;
  if (first) handlingChanged();
  touchBegan(touch);
  // The calls before this run code of the widget, which may have ended the area's life, so that is
  // asked first.
  if (first && isAlive()) press(true);
}

void TouchArea::end(const Touch& touch, bool clicked) {
  const bool last = --fingers_ == 0;
  if (last) handlingChanged();
  touchEnded(touch);
  if (last && isAlive()) press(false);
  if (!clicked || !isActive()) return;
  touchClicked(touch);
  click();
}

void TouchArea::hover(bool hovered) {
  hovered_ = hovered;
  handlingChanged();
}

ScrollView* TouchArea::scrollView() const {
  return scrolls ? scrolls.get() : node().getInParents<ScrollView>();
}

ScrollView* TouchArea::scrolledBy(Vec2 way) const {
  // With a horizontal list inside a vertical one, an upward drag isn't followed by the inner, so
  // the outer gets it.
  ScrollView* view = keepsDrags() ? nullptr : scrollView();
  while (view && !view->follows(way)) view = view->outer();
  return view;
}
