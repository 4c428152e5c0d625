/*
 * Keeps a widget's mesh until something it was built from changes, and decides whether the widget
 * can be seen. Colour marks the mesh stale, whereas a place in front of or behind another widget
 * only changes the stage's order.
 */
#include "engine/drawing/widget.h"

#include "engine/drawing/panel.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"

namespace {

constexpr float faintestWidget = 1.0f / 255;

// Rectangles that merely touch at an edge don't overlap.
bool overlap(const Rect& a, const Rect& b) {
  return a.x < b.right() && b.x < a.right() && a.y < b.top() && b.y < a.top();
}

}  // namespace

void Widget::describe(ClassTable<Widget>& table) {
  table.field("colour", &Widget::colour, &Widget::setColour)
      .field("inFrontOf", &Widget::inFrontOf, &Widget::setInFrontOf)
      .field("behind", &Widget::behind, &Widget::setBehind);
}

void Widget::setColour(Colour colour) {
  if (colour_ == colour) return;
  colour_ = colour;
  changed();
}

void Widget::setInFrontOf(Ref<Widget> widget) {
  inFrontOf_ = widget;
  engine().stage().orderChanged();
}

void Widget::setBehind(Ref<Widget> widget) {
  behind_ = widget;
  engine().stage().orderChanged();
}

bool Widget::isVisible() const {
  if (!isActive() || node().worldAlpha() < faintestWidget || !shownPlace()) return false;
  for (const Panel* panel = this->panel(); panel; panel = panel->outer()) {
    // A panel that doesn't clip is passed over, but those around it still count.
    if (!panel->clips()) continue;
    // The widget's bounds are carried into the panel's own space, where its clip rectangle is
    // given.
    const Rect seen = boundsOf(node().bounds(), panel->node().placement().inverse() * node().placement());
    if (!overlap(seen, panel->clipRect())) return false;
  }
  return true;
}

const Mesh& Widget::mesh(std::uint32_t look) {
  if (stale_ || builtSize_ != node().size() || builtPivot_ != node().pivot() || builtLook_ != look) {
    // Cleared before building, so that a change reported during the build leads to another one.
    stale_ = false;
    builtSize_ = node().size();
    builtPivot_ = node().pivot();
    builtLook_ = look;
    mesh_.clear();
    build(mesh_);
  }
  return mesh_;
}
