// What is on the stage to be seen, from the lowest to the highest: by the sorting order and depth of the panels, then
// the depth of the nodes, then their place in the tree. Touches are given out in the reverse order. It is found anew
// only when nodes came, went or changed their order.
#pragma once

#include "engine/base/ref.h"

#include <cstdint>
#include <vector>

class Node;
class Panel;
class Region;
class View;
class Widget;

class DrawingOrder {
public:
  struct Entry {
    Region* region;
    Widget* widget;    // null for a touch area
    int panel;         // place in `panels`, or -1
    const View* view;  // null when no view has anything to do with it
    int depth;
  };
  struct PanelEntry {
    const Panel* panel;
    int outer;  // place of the next panel above it, or -1
    int lift = 0;           // with that of the panels above it
    bool touchable = true;  // it and all of those
  };

  const std::vector<Entry>& entries();
  const std::vector<PanelEntry>& panels() const { return panels_; }

  void add(View& view);
  // The active view that shows the layer. `hidden` tells that there are views for it, but none is active.
  const View* viewOf(int layer, bool& hidden) const;

private:
  void collect(const Node& node, int panel);
  void placeBound();

  std::vector<Entry> entries_;
  std::vector<PanelEntry> panels_;
  std::vector<Ref<View>> views_;
  std::uint32_t known_ = 0;
  bool found_ = false;
};
