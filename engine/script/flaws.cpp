/*
 * Looks through one snapshot of the drawing order, from the bottom to the top, and words a line
 * for each thing that looks wrong. Texts and touch areas are judged only from the topmost mask
 * upwards, missing pictures everywhere. For a text, see works out what is left of it on the
 * screen, flawOf judges it alone, and overlap compares it with the texts below it. Rectangles may
 * get a negative size on the way, which isEmpty takes for empty.
 */
#include "engine/script/flaws.h"

#include "engine/base/log.h"
#include "engine/drawing/panel.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/widgets/scroll_view.h"

#include <span>

namespace {

using Entries = std::span<const DrawingOrder::Entry>;

constexpr float smallestLetters = 14;
constexpr float slack = 3;  // pixels by which things may reach over an edge before anybody notices

// A negative `by` widens. A rectangle 4 wide, shrunk by 3, gets the width -2 and so counts as
// empty.
Rect shrunk(const Rect& rect, float by) {
  return {rect.x + by, rect.y + by, rect.width - 2 * by, rect.height - 2 * by};
}

// Where the two don't meet, a size comes out negative: 0 to 10 and 20 to 30 share a width of -10.
Rect shared(const Rect& a, const Rect& b) {
  const float left = std::max(a.x, b.x), bottom = std::max(a.y, b.y);
  return {left, bottom, std::min(a.right(), b.right()) - left, std::min(a.top(), b.top()) - bottom};
}

bool isEmpty(const Rect& rect) { return rect.width <= 0 || rect.height <= 0; }

// Two opposite corners are enough, as both rectangles are upright. With an edge at 100, something
// that ends at 102 passes and something that ends at 104 does not.
bool reachesOver(const Rect& rect, const Rect& edge) {
  const Rect room = shrunk(edge, -slack);
  return !room.contains({rect.x, rect.y}) || !room.contains({rect.right(), rect.top()});
}

Rect window() { return Rect::around({}, engine().screen().designSize()); }

bool isExcused(const Node* node) { return node && (node->tag() == "unchecked" || isExcused(node->parent())); }

// What passes has a shownPlace, so callers may then use it without asking again.
bool counts(const Region& region) {
  const auto place = region.shownPlace();
  return place && !place->isFlat() && region.node().worldAlpha() >= 0.5f && !isExcused(&region.node());
}

// A mask is something to touch, not a widget, that covers the design nearly from corner to corner.
// A scroll view of that size is none, or all that lies beneath it would go unchecked.
bool isMask(const DrawingOrder::Entry& entry) {
  const Rect design = shrunk(Rect::around({}, {1280, 720}), slack);
  const auto covers = [&](Vec2 corner) { return entry.region->covers(corner); };
  return !entry.widget && covers({design.x, design.y}) && covers({design.right(), design.top()}) &&
         !dynamic_cast<const ScrollView*>(entry.region);
}

// The topmost mask and all that lies above it.
Entries uncovered(Entries all) {
  const auto mask = std::find_if(all.rbegin(), all.rend(), isMask);
  // The mask itself is kept. With 10 entries and the mask at index 6, three lie above it, and the
  // last four are given.
  return mask == all.rend() ? all : all.last(static_cast<std::size_t>(mask - all.rbegin()) + 1);
}

struct SeenText {
  Label* label;
  std::size_t place;  // in the drawing order
  Rect rect;          // what is left of it on the screen
  bool isCut = false, isUpright = false;
};

// Needs a label that has passed counts.
SeenText see(Label& label, std::size_t place) {
  const Placement shown = *label.shownPlace();
  // Leads from the stage to the screen as this label is shown, so that the clipping edges of its
  // panels can be compared with it there.
  const Placement view = shown * label.node().placement().inverse();
  SeenText text{&label, place, boundsOf(label.textBounds(), shown)};
  // Quarter turns count as upright. The bounds of a slanted text are larger than its letters, so
  // they prove neither a cut nor an overlap.
  text.isUpright = std::min(std::abs(shown.right.x), std::abs(shown.right.y)) < 0.01f;
  bool scrolls = false;
  const auto cutTo = [&](const Rect& edge) {
    text.isCut |= !scrolls && reachesOver(text.rect, edge);
    text.rect = shared(text.rect, edge);
  };
  // From the innermost panel outwards, each edge judging what the inner ones have left. A scroll
  // view is noted before its own clipping and stays noted for all edges further out, the window's
  // too: they still take away from the text, but no longer count as a cut.
  for (const Panel* panel = label.panel(); panel; panel = panel->outer()) {
    scrolls |= panel->node().get<ScrollView>() != nullptr;
    if (panel->clips()) cutTo(boundsOf(panel->clipRect(), view * panel->node().placement()));
  }
  cutTo(window());
  return text;
}

// Empty when all is well with it.
std::string flawOf(const SeenText& text) {
  Label& label = *text.label;
  const Rect box = label.node().bounds();
  // Compared in the node's own measures, before any scaling. A box without a size sets no limit.
  if (!isEmpty(box) && reachesOver(label.textBounds(), box)) {
    return joined("spills out of its box: ", label.textSize().x, " x ", label.textSize().y, " in ", box.width, " x ",
                  box.height);
  }
  // A label that is meant to be 12 is reported only below 12, one of 20 only below 14.
  if (label.shownSize() < std::min(smallestLetters, label.size())) return joined("has shrunk to ", label.shownSize());
  return text.isCut && text.isUpright ? "is cut" : "";
}

// A picture between the two parts them, as a card that lies on another. The same text twice is a shadow or a glow.
bool overlap(const SeenText& lower, const SeenText& upper, Entries entries) {
  // Each gives way by 3, so texts may run into each other by up to 6: 0 to 100 and 95 to 200
  // shrink to 3 to 97 and 98 to 197, which don't meet.
  const Rect both = shared(shrunk(lower.rect, slack), shrunk(upper.rect, slack));
  if (isEmpty(both) || !lower.isUpright || !upper.isUpright || lower.label->text() == upper.label->text()) return false;
  // The lower text is in this range itself, but labels don't part. Only the middle of the shared
  // area is asked for.
  return std::ranges::none_of(entries.subspan(lower.place, upper.place - lower.place), [&](const auto& entry) {
    return entry.widget && !dynamic_cast<Label*>(entry.widget) && entry.widget->isVisible() &&
           entry.widget->covers(both.centre());
  });
}

std::string nameOf(const SeenText& text) { return joined(text.label->node().path(), " \"", text.label->text(), "\""); }

void checkTexts(Entries entries, std::vector<std::string>& flaws) {
  std::vector<SeenText> texts;
  for (std::size_t place = 0; place < entries.size(); ++place) {
    auto* label = dynamic_cast<Label*>(entries[place].widget);
    if (!label || label->text().empty() || !counts(*label)) continue;
    const SeenText text = see(*label, place);
    // Nothing is left to see of it, as when it is scrolled away.
    if (isEmpty(text.rect)) continue;
    if (const std::string flaw = flawOf(text); !flaw.empty()) flaws.push_back(joined(nameOf(text), " ", flaw));
    // Only texts already passed are compared, so each pair comes up once, with the lower one
    // first.
    for (const SeenText& lower : texts) {
      if (overlap(lower, text, entries)) flaws.push_back(joined(nameOf(text), " overlaps ", nameOf(lower)));
    }
    texts.push_back(text);
  }
}

void checkPictures(Entries entries, std::vector<std::string>& flaws) {
  for (const auto& entry : entries) {
    auto* sprite = dynamic_cast<Sprite*>(entry.widget);
    if (!sprite || !sprite->isVisible() || isExcused(&sprite->node())) continue;
    const Picture* picture = sprite->shownPicture();
    if (picture && engine().pictures().isTile(*picture)) {
      flaws.push_back(joined(sprite->node().path(), " lacks its picture \"", sprite->picture(), "\""));
    }
  }
}

// What a panel clips may lie outside on purpose, until it is scrolled in.
bool isClipped(const Region& region) {
  const Panel* panel = region.panel();
  while (panel && !panel->clips()) panel = panel->outer();
  return panel;
}

void checkTouchAreas(Entries entries, std::vector<std::string>& flaws) {
  for (const auto& entry : entries) {
    const Region& area = *entry.region;
    if (entry.widget || !counts(area) || isClipped(area) || isMask(entry)) continue;
    // Only the middle counts: an area may reach over the edge with less than half of itself.
    if (!window().contains(boundsOf(area.node().bounds(), *area.shownPlace()).centre())) {
      flaws.push_back(joined(area.node().path(), " lies outside the window"));
    }
  }
}

}  // namespace

std::vector<std::string> findFlaws() {
  // Held here because the checks get spans that point into it.
  const std::vector<DrawingOrder::Entry> all = engine().screen().order().entries();
  std::vector<std::string> flaws;
  checkTexts(uncovered(all), flaws);
  checkPictures(all, flaws);
  checkTouchAreas(uncovered(all), flaws);
  return flaws;
}
