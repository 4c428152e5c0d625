/*
 * Flattens the active part of the node tree into one list, sorted from lowest to highest.
 * `entries` returns the stored list while the stage's order revision is unchanged; otherwise
 * `collect` gathers regions and panels, the panels are ranked, the entries sorted by rank and
 * depth, and `placeBound` moves bound widgets last. Entries refer to `panels_` by index, so both
 * lists belong to the same pass and `panels()` fits only after `entries()`.
 */
#include "engine/drawing/drawing_order.h"

#include "engine/drawing/panel.h"
#include "engine/drawing/view.h"
#include "engine/drawing/widget.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"

void DrawingOrder::add(View& view) { views_.emplace_back(view); }

// The first active view in the order of adding wins. Without any view for the layer the result is
// null but `hidden` stays false, so `collect` still lists the region.
const View* DrawingOrder::viewOf(int layer, bool& hidden) const {
  hidden = false;
  for (const Ref<View>& view : views_) {
    if (!view || !view->shows(layer)) continue;
    // An inactive view earlier in the list may have set `hidden` already.
    if (view->isActive()) return hidden = false, view.get();
    hidden = true;
  }
  return nullptr;
}

const std::vector<DrawingOrder::Entry>& DrawingOrder::entries() {
  const Stage& stage = engine().stage();
  if (found_ && known_ == stage.orderRevision()) return entries_;
  known_ = stage.orderRevision();
  found_ = true;
  entries_.clear();
  panels_.clear();
  std::erase_if(views_, [](const Ref<View>& view) { return !view; });
  collect(stage.root(), -1);
  // Touch areas in a panel that takes no touches serve no purpose here; widgets stay, as they are
  // still seen. `panels_` keeps its length, so the indices hold.
  std::erase_if(entries_, [this](const Entry& entry) {
    return !entry.widget && entry.panel >= 0 && !panels_[static_cast<std::size_t>(entry.panel)].touchable;
  });

  // Both were collected in the order of the tree, which stays among equals.
  std::vector<int> ranks(panels_.size() + 1);  // the first stands for widgets outside all panels
  std::vector<int> order(ranks.size());
  // `order` lists panel places, -1 first for no panel, and `ranks` is its inverse, shifted by one.
  // With two panels of depth 5 and -1, all else 0, the order becomes 1, -1, 0: the second panel
  // lies below the loose widgets, the first above. Each panel has a rank of its own, so panels on
  // the same level don't mix their widgets by depth.
  for (std::size_t i = 0; i < order.size(); ++i) order[i] = static_cast<int>(i) - 1;
  const auto level = [&](int place) {
    if (place < 0) return std::pair(0, 0);
    const PanelEntry& entry = panels_[static_cast<std::size_t>(place)];
    return std::pair(entry.panel->sortingOrder() + entry.lift, entry.panel->depth());
  };
  std::stable_sort(order.begin(), order.end(), [&](int a, int b) { return level(a) < level(b); });
  for (std::size_t i = 0; i < order.size(); ++i) ranks[static_cast<std::size_t>(order[i] + 1)] = static_cast<int>(i);
  const auto rank = [&](const Entry& entry) { return ranks[static_cast<std::size_t>(entry.panel + 1)]; };
  std::stable_sort(entries_.begin(), entries_.end(), [&](const Entry& a, const Entry& b) {
    return std::pair(rank(a), a.depth) < std::pair(rank(b), b.depth);
  });
  placeBound();
  return entries_;
}

void DrawingOrder::collect(const Node& node, int panel) {
  // An inactive node takes its whole subtree out.
  if (!node.isActive()) return;
  const auto first = entries_.size();
  for (int i = 0; i < node.componentCount(); ++i) {
    Component& component = node.component(i);
    if (!component.isActive()) continue;
    if (auto* region = dynamic_cast<Region*>(&component)) {
      bool hidden = false;
      const View* view = viewOf(node.layer(), hidden);
      if (!hidden) entries_.push_back({region, dynamic_cast<Widget*>(region), panel, view, node.depth()});
    } else if (auto* own = dynamic_cast<Panel*>(&component)) {
      // A copy, since `push_back` may move the elements. Lift adds up from panel to panel, and one
      // untouchable panel makes all panels within it untouchable.
      const PanelEntry outer = panel < 0 ? PanelEntry{} : panels_[static_cast<std::size_t>(panel)];
      panels_.push_back({own, panel, outer.lift + own->lift(), outer.touchable && own->isTouchable()});
      panel = static_cast<int>(panels_.size()) - 1;
    }
  }
  // The panel may stand behind widgets of its own node.
  for (auto i = first; i < entries_.size(); ++i) entries_[i].panel = panel;
  for (int i = 0; i < node.childCount(); ++i) collect(node.child(i), panel);
}

// Takes those that are bound to another widget out of the row and puts them beside it.
void DrawingOrder::placeBound() {
  const auto partner = [](const Entry& entry) -> const Widget* {
    if (!entry.widget) return nullptr;
    // `inFrontOf` goes before `behind`. With an inactive partner the widget keeps its sorted
    // place.
    const Ref<Widget> one = entry.widget->inFrontOf() ? entry.widget->inFrontOf() : entry.widget->behind();
    return one && one->isActive() ? one.get() : nullptr;
  };
  std::vector<Entry> bound;
  std::erase_if(entries_, [&](const Entry& entry) {
    if (partner(entry)) bound.push_back(entry);
    return partner(entry) != nullptr;
  });
  for (const Entry& entry : bound) {
    const Widget* beside = partner(entry);
    auto place = std::find_if(entries_.begin(), entries_.end(), [&](const Entry& one) { return one.widget == beside; });
    // Inserting puts an entry before `place`, which is right for `behind`; in front means one
    // further. If the partner has no entry, `place` is the end, and the widget goes on top.
    if (place != entries_.end() && entry.widget->inFrontOf()) ++place;
    entries_.insert(place, entry);
  }
}
