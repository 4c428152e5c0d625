/*
 * Cuts convex polygons at a list of edges, one after the other, and hands the rest back as quads.
 * `addClipEdges` turns a placed rectangle into four edges and appends them, so several rectangles
 * can share one list. `cutQuad` starts `cut`, which splits off fading strips at soft edges with
 * `side`, sends each through the remaining edges by recursion, and goes on with the unfaded inner
 * part.
 */
#include "engine/drawing/clip.h"

namespace {

using Polygon = std::vector<Mesh::Point>;

std::uint8_t scaledByte(std::uint8_t value, float share) { return static_cast<std::uint8_t>(value * share + 0.5f); }

Mesh::Point between(const Mesh::Point& a, const Mesh::Point& b, float share) {
  Mesh::Point point{mix(a.at, b.at, share), {}, mix(a.part, b.part, share)};
  for (std::size_t i = 0; i < 4; ++i) {
    point.colour[i] = static_cast<std::uint8_t>(mix<float>(a.colour[i], b.colour[i], share) + 0.5f);
  }
  return point;
}

// What lies at least `depth` inside the edge, or at most.
Polygon side(const Polygon& polygon, const ClipEdge& edge, float depth, bool inner) {
  // Walks round the outline, keeping corners on the wanted side and adding a point where a line
  // crosses the limit. Corners exactly on the limit are kept for both sides, so neighbouring
  // strips join without a gap, and they don't count as crossings, so `a - b` is never 0 below.
  // With depths -2 and 6 the new point lies at -2 / -8 = 0.25 of the way.
  Polygon kept;
  for (std::size_t i = 0; i < polygon.size(); ++i) {
    const Mesh::Point &here = polygon[i], &next = polygon[(i + 1) % polygon.size()];
    const float a = edge.depth(here.at) - depth, b = edge.depth(next.at) - depth;
    if (inner ? a >= 0 : a <= 0) kept.push_back(here);
    if ((a < 0 && b > 0) || (a > 0 && b < 0)) kept.push_back(between(here, next, a / (a - b)));
  }
  return kept;
}

void addAsQuads(const Polygon& polygon, std::vector<Mesh::Point>& into) {
  // A fan around the first corner, two triangles to a quad, which needs a convex outline. Five
  // corners give 0 1 2 3 and 0 3 4 4: the last one is repeated to fill up.
  for (std::size_t i = 1; i + 1 < polygon.size(); i += 2) {
    into.insert(into.end(), {polygon[0], polygon[i], polygon[i + 1], polygon[std::min(i + 2, polygon.size() - 1)]});
  }
}

void cut(Polygon polygon, std::span<const ClipEdge> edges, std::vector<Mesh::Point>& into) {
  for (; !edges.empty(); edges = edges.subspan(1)) {
    if (polygon.size() < 3) return;
    const ClipEdge& edge = edges.front();
    float least = INFINITY;
    for (const auto& point : polygon) least = std::min(least, edge.depth(point.at));
    // Wholly beyond the fade, so this edge changes nothing and the polygon stays in one piece.
    if (least >= edge.soft) continue;
    // In several strips: where two edges fade at once, one quad could not follow both.
    constexpr int strips = 4;
    // A hard edge, with `soft` 0, has no strips; the cut after the loop does all the work.
    for (int i = 0; i < strips && edge.soft > 0; ++i) {
      const float low = edge.soft * float(i) / strips, high = edge.soft * float(i + 1) / strips;
      Polygon fading = side(side(polygon, edge, low, true), edge, high, false);
      for (auto& point : fading) {
        const float share = std::clamp(edge.depth(point.at) / edge.soft, 0.0f, 1.0f);
        for (auto& part : point.colour) part = scaledByte(part, share);
      }
      // Only the edges after this one are left for the strip. Each of them scales the colours
      // again, so fades multiply in the corners.
      cut(std::move(fading), edges.subspan(1), into);
    }
    polygon = side(polygon, edge, edge.soft, true);
  }
  if (polygon.size() >= 3) addAsQuads(polygon, into);
}

}  // namespace

void addClipEdges(const Rect& rect, Vec2 softness, const Placement& placement, std::vector<ClipEdge>& into) {
  // The determinant of the placement. At 0 the panel is seen as a line and can't be inverted; the
  // edge added then has depth -1 everywhere, which cuts away everything.
  const float turn = placement.right.x * placement.up.y - placement.right.y * placement.up.x;
  if (turn == 0 || rect.width <= 0 || rect.height <= 0) {
    into.push_back({0, 0, -1, 0});
    return;
  }
  // How the place within the panel follows from a point outside: across = ax * x + ay * y + a, and the same for height.
  const Vec3 origin = placement.origin;
  // The inverse of the placement, so depths count in the panel's own pixels. Scaled by 2 with its
  // origin at 0, `ax` is 2 / 4 = 0.5: a point at 40 lies at 20 within the panel, and 15 deep if
  // `rect.x` is 5.
  const float ax = placement.up.y / turn, ay = -placement.up.x / turn, a = -(ax * origin.x + ay * origin.y);
  const float bx = -placement.right.y / turn, by = placement.right.x / turn, b = -(bx * origin.x + by * origin.y);
  // Opposite fades may meet in the middle but not overlap: a softness of 80 on a width of 100
  // becomes 50 on each side.
  const float softX = std::min(softness.x, rect.width / 2), softY = std::min(softness.y, rect.height / 2);
  into.push_back({ax, ay, a - rect.x, softX});
  into.push_back({-ax, -ay, rect.right() - a, softX});
  into.push_back({bx, by, b - rect.y, softY});
  into.push_back({-bx, -by, rect.top() - b, softY});
}

void cutQuad(std::span<const Mesh::Point, 4> quad, std::span<const ClipEdge> edges, std::vector<Mesh::Point>& into) {
  cut(Polygon(quad.begin(), quad.end()), edges, into);
}
