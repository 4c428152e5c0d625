/*
 * Tells where a region is shown and whether a point touches it. The point goes back through the
 * view and the node's placement to local coordinates, is tested against the bounds there, and then
 * against the clipping of each panel around it.
 */
#include "engine/drawing/region.h"

#include "engine/drawing/giving_way.h"
#include "engine/drawing/panel.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/view.h"
#include "engine/engine.h"

Panel* Region::panel() const { return node().getInParents<Panel>(); }

namespace {

// Pressed it is smaller, but covers as much as before.
bool coversAtRest(const Node& node, Vec2 local) {
  const Rect bounds = node.bounds();
  if (bounds.contains(local)) return true;
  if (!bounds.contains(local * GivingWay::least)) return false;
  const auto* way = node.get<GivingWay>();
  // Undoes the shrinking: at share 0.8 a point 48 from the middle arrives as 60, and 60 * 0.8 is
  // 48 again.
  return way && bounds.contains(local * way->share());
}

}  // namespace

std::optional<Placement> Region::shownPlace() const {
  bool hidden = false;
  const View* view = engine().screen().order().viewOf(node().layer(), hidden);
  if (hidden) return std::nullopt;
  return view ? view->turned() * node().placement() : node().placement();
}

Vec2 Region::toOwn(Vec2 point) const {
  return shownPlace().value_or(node().placement()).inverse().point(point).flat();
}

bool Region::covers(Vec2 point) const {
  const auto place = shownPlace();
  if (!isActive() || !place || place->isFlat()) return false;
  const Vec3 local = place->inverse().point(point);
  if (!coversAtRest(node(), local.flat())) return false;
  // Clipping is tested in the world, without the view's turn, since the panels' own placements are
  // used there.
  const Vec3 world = node().placement().point(local);
  for (const Panel* panel = this->panel(); panel; panel = panel->outer()) {
    const Vec2 inPanel = panel->node().placement().inverse().point(world).flat();
    if (panel->clips() && !panel->clipRect().contains(inPanel)) return false;
  }
  return true;
}
