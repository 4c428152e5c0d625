/*
 * Adds the outline of a shape to a cairo path, centred on the origin, with one function for each
 * way of building it; a kind that isn't known adds nothing. Boxes, circles, rings and stars follow
 * from the size, polygons and lines from the layer's own points. These have y upwards and are
 * flipped when they are read. Stars and point lists start with a plain line, so the pen must come
 * without a current point, or they would be joined to what is there.
 */
#include "engine/drawing/outline.h"

#include <cairo.h>

namespace {

void traceBox(cairo_t* pen, const Layer& layer, Vec2 size) {
  // The radius is at most half the shorter side: a box of 100 x 40 with radius 30 gets 20. Cairo
  // joins the four arcs by straight lines, so only the corners are given.
  const double x = size.x / 2, y = size.y / 2, radius = std::min<double>(layer.number("radius"), std::min(x, y));
  cairo_new_sub_path(pen);
  cairo_arc(pen, x - radius, radius - y, radius, -90 * degree, 0);
  cairo_arc(pen, x - radius, y - radius, radius, 0, 90 * degree);
  cairo_arc(pen, radius - x, y - radius, radius, 90 * degree, 180 * degree);
  cairo_arc(pen, radius - x, radius - y, radius, 180 * degree, 270 * degree);
  cairo_close_path(pen);
}

void traceCircle(cairo_t* pen, Vec2 size) {
  // A scale of 0 would put the pen into an error state. A ring at least half as wide as its size
  // also ends here with its inner circle, and so has no hole.
  if (size.x <= 0 || size.y <= 0) return;
  cairo_save(pen);
  cairo_scale(pen, size.x / 2, size.y / 2);
  cairo_new_sub_path(pen);
  cairo_arc(pen, 0, 0, 1, 0, 360 * degree);
  cairo_close_path(pen);
  // The path keeps its shape when the scale is undone, and a later stroke is then equally wide all
  // around an ellipse.
  cairo_restore(pen);
}

void traceRing(cairo_t* pen, const Layer& layer, Vec2 size) {
  const float width = layer.number("width", 4);
  traceCircle(pen, size);
  traceCircle(pen, {size.x - 2 * width, size.y - 2 * width});
  // Both circles run the same way, so the usual winding rule would fill the hole too. The rule
  // stays set on the pen after the call.
  cairo_set_fill_rule(pen, CAIRO_FILL_RULE_EVEN_ODD);
}

void traceStar(cairo_t* pen, const Layer& layer, Vec2 size) {
  const int corners = std::clamp(static_cast<int>(layer.number("corners", 5)), 3, 100);
  const double inner = layer.number("inner", 0.5f);
  for (int i = 0; i < 2 * corners; ++i) {
    // Even steps reach the tips, odd ones the notches between them. Five corners give ten steps of
    // 36 degrees, and the first tip points straight up.
    const double angle = i * 180 * degree / corners, reach = i % 2 ? inner : 1;
    cairo_line_to(pen, std::sin(angle) * reach * size.x / 2, -std::cos(angle) * reach * size.y / 2);
  }
  cairo_close_path(pen);
}

std::vector<Vec2> pointsOf(const Layer& layer) {
  const std::vector<float> numbers = layer.numbers("points");
  std::vector<Vec2> points;
  for (std::size_t i = 0; i + 1 < numbers.size(); i += 2) points.push_back({numbers[i], -numbers[i + 1]});
  if (layer.text("symmetric", "no") != "yes") return points;
  // Mirrors the points in reverse order, so that the outline runs on down the other side. Points
  // on the axis are not doubled: (0, 10) and (5, 0) get just (-5, 0) added.
  for (std::size_t i = points.size(); i-- > 0;) {
    if (points[i].x != 0) points.push_back({-points[i].x, points[i].y});
  }
  return points;
}

// A curve through all points. It has a corner where a point is given twice.
void traceSmoothly(cairo_t* pen, const std::vector<Vec2>& points, bool isClosed) {
  const int count = static_cast<int>(points.size());
  const auto at = [&](int i) {
    return points[static_cast<std::size_t>(isClosed ? (i + count) % count : std::clamp(i, 0, count - 1))];
  };
  // A sixth of the way between both neighbours gives the same direction on either side of a point,
  // so the curve has no kink there. Equal neighbours give no handle; this also holds at the ends
  // of an open line, where `at` repeats the last point.
  const auto handle = [&](int i) {
    return at(i) == at(i - 1) || at(i) == at(i + 1) ? Vec2{} : (at(i + 1) - at(i - 1)) * (1.0f / 6);
  };
  cairo_move_to(pen, at(0).x, at(0).y);
  for (int i = 0; i < (isClosed ? count : count - 1); ++i) {
    const Vec2 leaving = at(i) + handle(i), arriving = at(i + 1) - handle(i + 1);
    cairo_curve_to(pen, leaving.x, leaving.y, arriving.x, arriving.y, at(i + 1).x, at(i + 1).y);
  }
}

void tracePoints(cairo_t* pen, const Layer& layer) {
  const std::vector<Vec2> points = pointsOf(layer);
  const bool isSmooth = points.size() > 2 && layer.text("smooth", "no") == "yes";
  if (isSmooth) return traceSmoothly(pen, points, layer.kind() == "polygon");
  for (const Vec2 point : points) cairo_line_to(pen, point.x, point.y);
}

}  // namespace

void traceOutline(cairo_t* pen, const Layer& shape, Vec2 size) {
  const std::string& kind = shape.kind();
  if (kind == "box") traceBox(pen, shape, size);
  else if (kind == "circle") traceCircle(pen, size);
  else if (kind == "ring") traceRing(pen, shape, size);
  else if (kind == "star") traceStar(pen, shape, size);
  else if (kind == "polygon" || kind == "line") tracePoints(pen, shape);
  // A smooth polygon already ends where it began, but only closing it makes a stroke join there
  // instead of ending in two caps.
  if (kind == "polygon") cairo_close_path(pen);
}
