// A component with a place in the drawing order: widgets are seen there, touch areas are touched there.
//
// It covers the bounds of its node. Regions are ordered by their panels' sorting order and depth, within a panel by
// their node's depth, then by place in the tree.
#pragma once

#include <optional>

#include "engine/nodes/node.h"

class Panel;

class Region : public Component {
public:
  // The panel that it belongs to: the nearest one at or above its node. Null outside all panels.
  Panel* panel() const;
  // Whether the point of the design lies in its bounds, where its panels and its view show it.
  bool covers(Vec2 point) const;
  // A point of the design as its node sees it.
  Vec2 toOwn(Vec2 point) const;
  // From its node to the place where its view shows it; nothing while the view hides it.
  std::optional<Placement> shownPlace() const;
};
