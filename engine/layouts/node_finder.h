// Finds nodes of a large layout by name, however many ask: its tree is walked once, not once for each reference.
// It knows the tree as it was when it was made.
#pragma once

#include <string_view>
#include <unordered_map>
#include <vector>

class Node;

class NodeFinder {
public:
  explicit NodeFinder(Node& layout);
  // The same as `from.findDescendant(name)`.
  Node* findBelow(const Node& from, std::string_view name) const;

private:
  struct Entry {
    std::string_view name;
    int place;  // in the order of the tree, where everything below a node follows it directly
    int level;
    Node* node;
  };
  struct Span {
    int first, end;  // places of what lies below
  };
  void enter(Node& node, int level);

  std::vector<Entry> byName_;
  std::unordered_map<const Node*, Span> spans_;
};
