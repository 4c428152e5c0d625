/*
 * Works out from the wheel's angle which slice is below, and kicks the pointer aside at the step
 * where that number changes. The awarded slice is kept, raised and moved, until the pointer is
 * shown again, which undoes both.
 */
#include "slot/kit/show/wheel_pointer.h"

#include "engine/motion/tweens.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float kick = 14;  // degrees
constexpr double backSeconds = 0.08;
constexpr float stepForward = 12;
constexpr double stepSeconds = 0.15;

// The slice with what stands on it.
void raise(Node& slice, int depth) {
  slice.setDepth(slice.depth() + depth);
  for (Node* part : slice.children()) raise(*part, depth);
}

}  // namespace

void WheelPointer::describe(ClassTable<WheelPointer>& table) {
  table.field("wheel", &WheelPointer::wheel_).field("rim", &WheelPointer::rim_);
}

void WheelPointer::shown() {
  slices_ = static_cast<int>(std::ranges::count_if(wheel_->children(), &Node::isShown));
  below_ = sliceBelow();
  if (!awarded_) return;
  awarded_->setPosition({});
  raise(*awarded_, -rim_);
  awarded_ = nullptr;
}

int WheelPointer::sliceBelow() const {
  // Rounding puts the change halfway between two slices: with 8 of them, 100 degrees gives 2.2 and
  // so slice 2, while 350 gives 7.8, rounded to 8, which the remainder turns into slice 0.
  const long slice = std::lround(wheel_->angles().z / 360 * static_cast<float>(slices_));
  return slices_ > 0 ? static_cast<int>(slice % slices_) : 0;
}

void WheelPointer::step() {
  const int before = std::exchange(below_, sliceBelow());
  if (below_ == before) return;
  node().setAngle(kick);
  TweenRotation::begin(node(), {}, backSeconds);
}

void WheelPointer::award(Node& slice) {
  awarded_ = slice;
  raise(slice, rim_);
  const float angle = slice.angles().z * std::numbers::pi_v<float> / 180;
  TweenPosition::begin(slice, {-std::sin(angle) * stepForward, std::cos(angle) * stepForward}, stepSeconds);
}
