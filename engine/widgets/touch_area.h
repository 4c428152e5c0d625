// A part of the screen that can be touched: the bounds of its node.
//
// Of several areas under a finger only the topmost in drawing order is touched, so a mask blocks what lies below it. An
// area works while it is active, however its node looks; `setEnabled` switches it apart from all looks. What a panel
// clips away can't be touched. Buttons, inputs, sliders and scroll views are touch areas too.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/region.h"
#include "engine/layouts/action.h"

class ScrollView;
struct Touch;

class TouchArea : public Region {
public:
  static void describe(ClassTable<TouchArea>& table);

  // Released on itself without a drag.
  Actions click;
  // Held still for half a second. Where something listens to it, no click follows.
  Actions longPress;
  // One listener, for whoever sets it last: true when a finger comes down, false when the last one has left. The end is
  // also told when the area was switched off or hidden meanwhile, so that nobody goes on pressing for ever.
  Hook<void(bool)> press;

  // What a drag on it scrolls. Unless set, that is the nearest scroll view around it that can follow.
  Ref<ScrollView> scrolls;

  bool isPressed() const { return fingers_ > 0; }
  bool isHovered() const { return hovered_; }

  // ---- called by Touches
  void begin(const Touch& touch);
  void move(const Touch& touch) { touchMoved(touch); }
  void end(const Touch& touch, bool clicked);
  void hover(bool hovered);
  // The scroll view that follows a finger moving this way from it; null if there is none.
  ScrollView* scrolledBy(Vec2 way) const;
  // The nearest one, whatever it can do.
  ScrollView* scrollView() const;

protected:
  // For the widgets made of it.
  virtual void touchBegan(const Touch&) {}
  virtual void touchMoved(const Touch&) {}
  virtual void touchEnded(const Touch&) {}
  virtual void touchClicked(const Touch&) {}
  virtual void handlingChanged() {}  // pressed or hovered
  virtual bool keepsDrags() const { return false; }  // then nothing scrolls

private:
  int fingers_ = 0;
  bool hovered_ = false;
};
