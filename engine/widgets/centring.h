// Brings one child of a scroll view's content to the middle: pages, cards. It stands on the content.
//
// A swipe ends at the child that it would have reached, at most one window further. `begins` and `rests` are told of
// every move, whether by code or by hand; `centred` names the child in both.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

class ScrollView;

class Centring : public Component {
public:
  static void describe(ClassTable<Centring>&) {}

  Event<> begins, rests;

  // The child in the middle, or on its way there. Null without shown children.
  Node* centred() const;
  void centre(Node& child, bool atOnce = false);

  // ---- for the scroll view
  Node* first() const;
  Node* last() const;
  // After a swipe that would end at an offset of the view: the child there, or for a quick flick the next one.
  void settleNear(float offset, float velocity);

  void lateStep() override;

private:
  ScrollView* view() const { return node().getInParents<ScrollView>(); }
  template <class Judge> Node* best(Judge judge) const;
  Node* nearest(float offset) const;
  Node* next(float offset, float direction) const;

  Ref<Node> centred_;
  bool moving_ = false;
};
