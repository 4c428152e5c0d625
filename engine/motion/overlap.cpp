/*
 * Finds which areas begin or cease to overlap by comparing a snapshot of all active areas with the
 * contacts remembered from earlier steps. An Area enters the shared list of Areas when shown and
 * leaves it when hidden; a step turns the list into entries with measured outlines. Each sensing
 * entry first drops contacts that are gone, then is compared with the others, and a difference is
 * told as entered or left. Handlers run in the middle of this, so entries are asked again and
 * again whether they still count.
 */
#include "engine/motion/overlap.h"

#include "engine/base/log.h"
#include "engine/engine.h"

namespace {

float dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
float length(Vec2 a) { return std::sqrt(dot(a, a)); }

// Where an area stands in the design.
struct Outline {
  Vec2 centre, right, up;  // from the middle to the middle of two sides
  float reach;             // of a circle around it all
  bool round;

  // The half sides go through the placement as directions, so turning and scaling are already in
  // them. A box of 40 by 30 that is not scaled has a reach of 25, half its diagonal. Both
  // diagonals are measured because a slanted box has unequal ones.
  explicit Outline(const Area& area) : round(area.shape == Area::Shape::Circle) {
    const Rect bounds = area.node().bounds();
    const Placement& placement = area.node().placement();
    centre = placement.point({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2}).flat();
    right = placement.direction({bounds.width / 2, 0}).flat();
    up = placement.direction({0, bounds.height / 2}).flat();
    reach = round ? length(right) : std::max(length(right + up), length(right - up));
  }
  // Half the width of the shadow on an axis. The axis must have the length 1, since a circle
  // answers with its reach whatever the axis is.
  float extent(Vec2 axis) const { return round ? reach : std::abs(dot(right, axis)) + std::abs(dot(up, axis)); }
  Vec2 nearestCorner(Vec2 point) const {
    Vec2 nearest = centre + right + up;
    for (const Vec2 corner : {centre + right - up, centre - right + up, centre - right - up}) {
      if (length(corner - point) < length(nearest - point)) nearest = corner;
    }
    return nearest;
  }
};

bool overlap(const Outline& a, const Outline& b) {
  const Vec2 way = b.centre - a.centre;
  const float reach = a.reach + b.reach;
  if (dot(way, way) > reach * reach) return false;
  if (a.round && b.round) return true;
  // They are apart if there is a direction in which they are.
  const auto apartAlong = [&](Vec2 axis) {
    // The axis may have any length: extent gets it scaled to 1 and the sum is scaled back. An axis
    // of length 0, as from a box without height, proves nothing and counts as not apart.
    const float unit = length(axis);
    return unit > 0 && std::abs(dot(way, axis)) > (a.extent(axis * (1 / unit)) + b.extent(axis * (1 / unit))) * unit;
  };
  const auto apartAcrossSides = [&](const Outline& box) {
    return !box.round && (apartAlong({-box.right.y, box.right.x}) || apartAlong({-box.up.y, box.up.x}));
  };
  if (apartAcrossSides(a) || apartAcrossSides(b)) return false;
  // The sides alone do not settle a circle near a corner. A box with half sides 20 and 5 and a
  // circle of radius 10 at (26, 14) overlap along both sides, yet the corner (20, 5) is 10.8 away,
  // so they are apart.
  if (a.round) return !apartAlong(b.nearestCorner(a.centre) - a.centre);
  if (b.round) return !apartAlong(a.nearestCorner(b.centre) - b.centre);
  return true;
}

void tell(Event<Node&>& event, const Area& area, Node& other) {
  try {
    event(other);
  } catch (const std::exception& error) {
    logError(area.node().path(), ": what follows the touch of \"", other.name(), "\" failed: ", error.what());
  }
}

}  // namespace

std::span<const char* const> choiceNames(Area::Shape) {
  static constexpr const char* names[] = {"box", "circle"};
  return names;
}

void Area::describe(ClassTable<Area>& table) { table.field("shape", &Area::shape).field("senses", &Area::senses); }

void Area::shown() {
  ++showing_;
  engine().areas().active_.push_back(this);
}

void Area::hidden() {
  // Nobody is told here. Those that sense this area find it gone in their next step.
  contacts_.clear();
  std::erase(engine().areas().active_, this);
}

// An area as it was measured at the beginning of the step. It counts no more once it was hidden or shown anew.
struct Areas::Entry {
  Area& area;
  int showing;
  Outline outline;

  explicit Entry(Area& measured) : area(measured), showing(measured.showing_), outline(measured) {}
  bool counts() const { return area.isActive() && area.showing_ == showing; }
};

void Areas::step() {
  // Those who hear of a touch may change anything, so all are measured first.
  std::vector<Entry> entries;
  entries.reserve(active_.size());
  for (Area* area : active_) entries.emplace_back(*area);
  for (const Entry& sensing : entries) {
    if (!sensing.area.senses) continue;
    // This comes before the comparisons, so that an area hidden and shown again since the last
    // step is told as left and then, if it still overlaps, as entered.
    leaveGone(sensing);
    for (const Entry& other : entries) {
      if (&other != &sensing && other.counts() && sensing.counts()) compare(sensing, other);
    }
  }
}

void Areas::leaveGone(const Entry& sensing) {
  Area& area = sensing.area;
  const auto gone = [](const Area::Contact& contact) {
    return !contact.area || !contact.area->isActive() || contact.area->showing_ != contact.showing;
  };
  // The gone contacts are taken out before anyone is told, because a handler that hides this area
  // clears contacts_ and would break a loop over it.
  std::vector<Area::Contact> left;
  std::copy_if(area.contacts_.begin(), area.contacts_.end(), std::back_inserter(left), gone);
  std::erase_if(area.contacts_, gone);
  for (const Area::Contact& contact : left) {
    // A destroyed area has no node left to report, so its contact goes without a call.
    if (contact.area && sensing.counts()) tell(area.left, area, contact.area->node());
  }
}

void Areas::compare(const Entry& sensing, const Entry& other) {
  auto& contacts = sensing.area.contacts_;
  const auto known = std::find_if(contacts.begin(), contacts.end(),
                                  [&](const Area::Contact& contact) { return contact.area == &other.area; });
  const bool touched = known != contacts.end(), touches = overlap(sensing.outline, other.outline);
  if (touched == touches) return;
  // The list is brought up to date before the call, since `known` may no longer be valid after it.
  if (touches) contacts.push_back({other.area, other.showing});
  else contacts.erase(known);
  tell(touches ? sensing.area.entered : sensing.area.left, sensing.area, other.area.node());
}
