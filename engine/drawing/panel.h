// A layer of widgets that are drawn together and may be clipped together.
//
// Panels are drawn by sorting order, then depth; both may be negative and change at run time. Widgets outside all
// panels count as one with 0 for both. A clipping panel cuts everything below it to its rectangle; panels inside clip
// as well. Its edges can fade out softly.
#pragma once

#include "engine/layouts/component_class.h"

class Panel : public Component {
public:
  static void describe(ClassTable<Panel>& table);

  int sortingOrder() const { return sortingOrder_; }
  void setSortingOrder(int order);
  int depth() const { return depth_; }
  void setDepth(int depth);
  // Added to its own sorting order and to those of all panels inside, so that they rise together.
  int lift() const { return lift_; }
  void setLift(int lift);
  // While it is not, touches pass through all that lies inside.
  bool isTouchable() const { return touchable_; }
  void setTouchable(bool touchable);

  bool clips() const { return clips_; }
  void setClips(bool clips) { clips_ = clips; }
  // The rectangle in the node's own pixels: its bounds, moved by the offset.
  Rect clipRect() const;
  Vec2 clipOffset() const { return clipOffset_; }
  void setClipOffset(Vec2 offset) { clipOffset_ = offset; }
  Vec2 softness() const { return softness_; }  // width of the fading edges: left and right, bottom and top
  void setSoftness(Vec2 softness) { softness_ = softness; }

  // The next panel above this one, or null.
  Panel* outer() const;

private:
  int sortingOrder_ = 0, depth_ = 0, lift_ = 0;
  bool clips_ = false, touchable_ = true;
  Vec2 clipOffset_, softness_;
};
