/*
 * Walks the tree of the stage for names and texts, and asks the engine's touches which area lies
 * topmost at a point. A node's middle joins the two halves: whatBlocks, scrollIntoView and
 * placesToTouch all judge by that one point. No result is kept between calls, so an answer holds
 * only for the stage as it is at that moment.
 */
#include "engine/script/sight.h"

#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"
#include "engine/text/label.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/touch_area.h"
#include "engine/widgets/touches.h"

namespace {

// Where a path leads from here, by way of shown nodes only: a hidden template may have the names of its copies.
Node* shownAt(Node& from, std::string_view path) {
  if (path.empty()) return &from;
  // "a/b" splits into "a" and "b". Without a slash, `slash` is the length of the path, and the min
  // on the next line keeps substr from throwing.
  const auto slash = std::min(path.find('/'), path.size());
  const auto rest = path.substr(std::min(slash + 1, path.size()));
  for (Node* child : from.children()) {
    if (!child->isActive() || child->name() != path.substr(0, slash)) continue;
    if (Node* found = shownAt(*child, rest)) return found;
  }
  return nullptr;
}

// The whole path is tried from this node before the search goes deeper, child by child, so a path
// may begin anywhere below the root.
Node* shownBelow(Node& below, const std::string& name) {
  if (Node* found = shownAt(below, name)) return found;
  for (Node* child : below.children()) {
    Node* deeper = child->isActive() ? shownBelow(*child, name) : nullptr;
    if (deeper) return deeper;
  }
  return nullptr;
}

bool isInside(const Node* node, const Node& outer) {
  while (node && node != &outer) node = node->parent();
  // The climb ends at `outer` or at null above the root. A node counts as inside itself.
  return node;
}

// Whether what stands between the places of the pattern is found in the text, in that order.
bool holds(std::string_view text, std::string_view pattern) {
  // For "Win {0} coins" this looks for "Win ", then for " coins" in what follows it. Taking the
  // first match leaves the most text for the rest, so no other match need be tried.
  const auto open = pattern.find('{'), close = pattern.find('}', open);
  if (close == pattern.npos) return text.find(pattern) != text.npos;
  const auto at = text.find(pattern.substr(0, open));
  return at != text.npos && holds(text.substr(at + open), pattern.substr(close + 1));
}

}  // namespace

Node* shownNode(const std::string& name) { return shownBelow(engine().stage().root(), name); }

bool holdsText(const Node& node, const std::string& text) {
  const Label* label = node.get<Label>();
  if (label && node.isActive() && holds(label->text(), text)) return true;
  return std::ranges::any_of(node.children(), [&](const Node* child) { return holdsText(*child, text); });
}

Image lookAt(const Rect& place) {
  Screen& screen = engine().screen();
  const Vec2 corner = screen.toWindow({place.x, place.top()}), size = Vec2{place.width, place.height} * screen.scale();
  const auto whole = [](float pixels) { return static_cast<int>(pixels); };
  return cropped(screen.capture(), whole(corner.x), whole(corner.y), whole(size.x), whole(size.y));
}

Vec2 middleOf(const Node& node) {
  const Region* region = node.get<Region>();
  const auto shown = region ? region->shownPlace() : std::nullopt;
  // The centre of the bounds is in the node's own coordinates; the place carries it into the
  // design.
  return shown.value_or(node.placement()).point(node.bounds().centre()).flat();
}

std::string whatBlocks(const Node& node) {
  const TouchArea* topmost = engine().touches().areaAt(middleOf(node));
  if (!topmost) return "nothing there can be touched";
  return isInside(&topmost->node(), node) ? "" : "\"" + topmost->node().path() + "\" lies above it";
}

void scrollIntoView(const Node& node) {
  ScrollView* view = node.getInParents<ScrollView>();
  // A node that can be touched already stays where it is, so the list doesn't move without need.
  if (!view || !view->canMove() || whatBlocks(node).empty()) return;
  // Climbs to the direct child of the content that holds the node. It ends at null for a node
  // outside the content, and then nothing scrolls.
  const Node* item = &node;
  while (item && item->parent() != view->content.get()) item = item->parent();
  if (item) view->setOffset(view->range().clamp(view->centreOf(*item)));
}

std::vector<Vec2> placesToTouch() {
  const Rect window = Rect::around({}, engine().screen().designSize());
  std::vector<Vec2> places;
  for (const auto& entry : engine().screen().order().entries()) {
    if (entry.widget) continue;
    // Only the middle counts: an area covered there is left out even if its edges are free.
    const Vec2 middle = middleOf(entry.region->node());
    if (window.contains(middle) && engine().touches().areaAt(middle) == entry.region) places.push_back(middle);
  }
  return places;
}
