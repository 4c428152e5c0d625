/*
 * Numbers the nodes of a tree depth first and sorts them by name and place, so that all nodes of
 * one name below a given node stand side by side in the list.
 */
#include "engine/layouts/node_finder.h"

#include "engine/nodes/node.h"

NodeFinder::NodeFinder(Node& layout) {
  enter(layout, 0);
  std::sort(byName_.begin(), byName_.end(), [](const Entry& one, const Entry& two) {
    return one.name != two.name ? one.name < two.name : one.place < two.place;
  });
}

void NodeFinder::enter(Node& node, int level) {
  const int place = static_cast<int>(byName_.size());
  byName_.push_back({node.name(), place, level, &node});
  for (int i = 0; i < node.childCount(); ++i) enter(node.child(i), level + 1);
  // The end is not included: a node at place 2 with three nodes below it gets 3 to 6, a leaf at 2
  // the empty 3 to 3.
  spans_[&node] = {place + 1, static_cast<int>(byName_.size())};
}

Node* NodeFinder::findBelow(const Node& from, std::string_view name) const {
  const auto known = spans_.find(&from);
  if (known == spans_.end()) return from.findDescendant(name);
  const Span span = known->second;
  if (span.first == span.end) return nullptr;
  const auto isBefore = [&](const Entry& entry, int place) {
    return entry.name != name ? entry.name < name : entry.place < place;
  };
  const Entry* nearest = nullptr;
  // Starts at the first entry of this name within the span. Of equally near nodes the first in the
  // tree wins, as only a smaller level replaces it.
  for (auto at = std::lower_bound(byName_.begin(), byName_.end(), span.first, isBefore);
       at != byName_.end() && at->name == name && at->place < span.end; ++at) {
    if (!nearest || at->level < nearest->level) nearest = &*at;
  }
  return nearest ? nearest->node : nullptr;
}
