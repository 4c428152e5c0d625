/*
 * Ties a node to the edges of its parent, another node or the screen. A resize only sets a flag,
 * which `anchorStep` picks up; `apply` gets the frame in the parent's pixels and has `tie` work
 * out each direction by itself.
 */
#include "engine/widgets/anchor.h"

#include "engine/drawing/screen.h"
#include "engine/engine.h"

namespace {

constexpr float design = 1280, notch = 76;

// Along one direction: finds the place and length of a node between two ends, from its distances to them.
void tie(float& place, float& length, float pivot, float scale, float start, float end, std::optional<float> fromStart,
         std::optional<float> fromEnd) {
  // Distances 20 and 30 between 0 and 400 at scale 2 give length 175; with pivot 0.5 the place is
  // 195, so the node covers 20 to 370. Scale 0 keeps the length, as it can't be divided by.
  if (fromStart && fromEnd && scale != 0) length = std::max(0.0f, (end - start - *fromStart - *fromEnd) / scale);
  if (fromStart) place = start + *fromStart + pivot * length * scale;
  else if (fromEnd) place = end - *fromEnd - (1 - pivot) * length * scale;
}

}  // namespace

std::span<const char* const> choiceNames(Anchor::When) {
  static constexpr const char* names[] = {"start", "always", "asked"};
  return names;
}

void Anchor::describe(ClassTable<Anchor>& table) {
  table.field("left", &Anchor::left)
      .field("right", &Anchor::right)
      .field("bottom", &Anchor::bottom)
      .field("top", &Anchor::top)
      .field("to", &Anchor::to)
      .field("toScreen", &Anchor::toScreen)
      .field("clearOfNotch", &Anchor::clearOfNotch)
      .field("when", &Anchor::when)
      .operation("apply", &Anchor::apply);
}

void Anchor::created() {
  engine().screen().resized.add(*this, [this] { resized_ = true; });
}

void Anchor::started() {
  if (when != When::Asked) apply();
}

void Anchor::anchorStep() {
  // Cleared whatever `when` says; several resizes between steps lead to one `apply`.
  const bool resized = std::exchange(resized_, false);
  if (when == When::Always || (resized && when == When::Start)) apply();
}

// What it is tied to, in pixels of the parent.
std::optional<Rect> Anchor::frame() const {
  const Node* parent = node().parent();
  if (!parent) return std::nullopt;
  if (!toScreen && !to) return parent->bounds();
  const Placement toParent = parent->placement().inverse();
  if (toScreen) {
    Vec2 screen = engine().screen().designSize();
    // Takes 76 off both sides but stays at 1280 or more: 1500 becomes 1348, 1400 becomes 1280.
    if (clearOfNotch) screen.x = std::max(design, screen.x - 2 * notch);
    return boundsOf(Rect::around({}, screen), toParent);
  }
  return boundsOf(to->bounds(), toParent * to->placement());
}

void Anchor::apply() {
  const auto outer = frame();
  if (!outer) return;
  // Starts from the present values, so a direction without distances keeps them.
  Vec3 at = node().position();
  Vec2 size = node().size();
  const Vec2 pivot = node().pivot();
  const Vec3 scale = node().scale();
  // A mirrored node has a negative scale, which would make its length come out as 0.
  tie(at.x, size.x, pivot.x, std::abs(scale.x), outer->x, outer->right(), left, right);
  tie(at.y, size.y, pivot.y, std::abs(scale.y), outer->y, outer->top(), bottom, top);
  node().setSize(size);
  node().setPosition(at);
}
