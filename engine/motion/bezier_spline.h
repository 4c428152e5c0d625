// A path of cubic Bézier curves: 3n + 1 points make n curves, each beginning where the one before ends.
//
// Progress runs from 0 to 1, and every curve takes an equal share of it, whatever its length. So what moves along at an
// even progress keeps its speed only if the curves are equally long and their handles mirrored at each joint.
#pragma once

#include <utility>
#include <vector>

#include "engine/base/geometry.h"

class BezierSpline {
public:
  // Points that complete no curve are left out. Without any curve the path stays at 0 0.
  explicit BezierSpline(std::vector<Vec2> points);

  Vec2 GetPoint(double progress) const;
  Vec2 GetVelocity(double progress) const;
  // Each curve is measured as 20 straight pieces; the sum is rounded, halves to the even neighbour.
  int totalDistance() const { return totalDistance_; }

private:
  int CurveCount() const { return static_cast<int>(points_.size() - 1) / 3; }
  // The first of the curve's four points, and how far along that curve the progress is.
  std::pair<const Vec2*, float> curveAt(double progress) const;

  std::vector<Vec2> points_;
  int totalDistance_ = 0;
};
