/*
 * Picks a shown child by the offset that would centre it, and moves the scroll view there. Each
 * search is a cost handed to `best`. `centre` starts a move and tells `begins`; `lateStep` waits
 * until the view stands still, then tells `rests`.
 */
#include "engine/widgets/centring.h"

#include "engine/widgets/scroll_view.h"

namespace {
constexpr float flick = 200;  // pixels a second: a finger that leaves faster wants the next child
}

// The shown child for which the judgement of its offset is the least; those judged infinite don't count.
template <class Judge> Node* Centring::best(Judge judge) const {
  const ScrollView* scroll = view();
  Node* found = nullptr;
  float least = INFINITY;
  for (int i = 0; scroll && i < node().childCount(); ++i) {
    Node& child = node().child(i);
    const float cost = child.isShown() ? judge(scroll->centreOf(child)) : INFINITY;
    // On a tie the earlier child stays. An infinite cost never gets past this either, so the
    // result can be null.
    if (cost >= least) continue;
    least = cost;
    found = &child;
  }
  return found;
}

Node* Centring::first() const {
  return best([](float place) { return place; });
}

Node* Centring::last() const {
  return best([](float place) { return -place; });
}

Node* Centring::nearest(float offset) const {
  return best([&](float place) { return std::abs(place - offset); });
}

Node* Centring::next(float offset, float direction) const {
  return best([&](float place) {
    // Positive for children that lie ahead: from 300 in direction -1, one at 100 is 200 away. The
    // child at the offset itself fails the test for more than 1.
    const float way = (place - offset) * std::copysign(1.0f, direction);
    return way > 1 ? way : INFINITY;
  });
}

Node* Centring::centred() const {
  const ScrollView* scroll = view();
  // During a move the goal counts, not the child that happens to pass the middle.
  if (!scroll || (scroll->isMoving() && centred_)) return centred_.get();
  return nearest(scroll->offset());
}

void Centring::centre(Node& child, bool atOnce) {
  ScrollView* scroll = view();
  if (!scroll) return;
  const float place = scroll->centreOf(child);
  if (atOnce) scroll->setOffset(place);
  else scroll->moveTo(place);
  centred_ = child;
  moving_ = true;
  begins();
}

void Centring::settleNear(float offset, float velocity) {
  const ScrollView* scroll = view();
  Node* child = nearest(offset);
  if (child && child == centred() && std::abs(velocity) > flick) {
    // Behind the last child there is no further one, and the view settles on that child.
    if (Node* further = next(scroll->centreOf(*child), velocity)) child = further;
  }
  if (child) centre(*child);
}

void Centring::lateStep() {
  const ScrollView* scroll = view();
  if (!scroll || scroll->isMoving()) return;
  centred_ = nearest(scroll->offset());
  // Cleared before the call, so that a listener may start the next move with `centre`.
  if (std::exchange(moving_, false)) rests();
}
