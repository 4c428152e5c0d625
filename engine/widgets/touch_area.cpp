#include "engine/widgets/touch_area.h"

#include "engine/engine.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/touches.h"

void TouchArea::describe(ClassTable<TouchArea>& table) {
  table.field("click", &TouchArea::click)
      .field("long_press", &TouchArea::long_press)
      .field("scroll_view", &TouchArea::scroll_view);
}

TouchArea::TouchArea() { engine().touches().join(*this); }
TouchArea::~TouchArea() { engine().touches().leave(*this); }

bool TouchArea::contains(Vec2 point) const {
  const Placement& placement = node().placement();
  const float area = placement.right.x * placement.up.y - placement.right.y * placement.up.x;
  return area != 0 && node().bounds().contains(placement.inverse().point(point).flat());
}

void TouchArea::begin(const Touch& touch) {
  const bool first = fingers_++ == 0;
  if (first) handlingChanged();
  touchBegan(touch);
  if (first && isAlive()) press(true);
}

void TouchArea::end(const Touch& touch, bool clicked) {
  const bool last = --fingers_ == 0;
  if (last) handlingChanged();
  touchEnded(touch);
  if (last && isAlive()) press(false);
  if (clicked && isActive()) click();
}

bool TouchArea::hold() {
  if (!long_press) return false;
  long_press();
  return true;
}

void TouchArea::hover(bool hovered) {
  hovered_ = hovered;
  handlingChanged();
}

ScrollView* TouchArea::scrollView() const {
  return scroll_view ? scroll_view.get() : node().getInParents<ScrollView>();
}

ScrollView* TouchArea::scrolledBy(Vec2 way) const {
  ScrollView* view = keepsDrags() ? nullptr : scrollView();
  while (view && !view->follows(way)) view = view->outer();
  return view;
}
