/*
 * Works out points and velocities on a chain of cubic curves. Both getters let curveAt pick the
 * curve and its own t, then weigh that curve's four points; the constructor makes sure that there
 * is at least one curve.
 */
#include "engine/motion/bezier_spline.h"

#include <algorithm>

#include "engine/text/format.h"

BezierSpline::BezierSpline(std::vector<Vec2> points) : points_(std::move(points)) {
  if (points_.size() < 4) points_.assign(4, {});
  constexpr int piecesPerCurve = 20;
  const int pieces = piecesPerCurve * CurveCount();
  double length = 0;
  for (int piece = 0; piece < pieces; ++piece) {
    length += Vec3(GetPoint((piece + 1.0) / pieces) - GetPoint(static_cast<double>(piece) / pieces)).length();
  }
  totalDistance_ = toWhole<int>(roundHalfToEven(length));
}

std::pair<const Vec2*, float> BezierSpline::curveAt(double progress) const {
  // With two curves, progress 1 makes along 2; the curve is held at 1, so t is 1 and gives that
  // curve's last point.
  const double along = std::clamp(progress, 0.0, 1.0) * CurveCount();
  const int curve = std::min(toWhole<int>(along), CurveCount() - 1);
  return {&points_[static_cast<std::size_t>(3 * curve)], static_cast<float>(along - curve)};
}

Vec2 BezierSpline::GetPoint(double progress) const {
  const auto [p, t] = curveAt(progress);
  const float rest = 1 - t;
  return p[0] * (rest * rest * rest) + p[1] * (3 * rest * rest * t) + p[2] * (3 * rest * t * t) + p[3] * (t * t * t);
}

// The slope by the curve's own t; by progress it is CurveCount() times as much.
Vec2 BezierSpline::GetVelocity(double progress) const {
  const auto [p, t] = curveAt(progress);
  const float rest = 1 - t;
  return (p[1] - p[0]) * (3 * rest * rest) + (p[2] - p[1]) * (6 * rest * t) + (p[3] - p[2]) * (3 * t * t);
}
