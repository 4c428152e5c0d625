/*
 * Turns seconds swum into a place and a heading on the path.
 */
#include "fishing/fish/spline_walker.h"

void SplineWalker::advance(double seconds, std::int64_t now) {
  const double lag = static_cast<double>(now - beginTime) - duringTime;
  offsetSpeed = goFast || lag >= 1 ? 3 : 1;
  duringTime += offsetSpeed * seconds;
}

Vec2 SplineWalker::position() const { return (spline->GetPoint(progress()) + offset) * (isMirror ? -1 : 1); }

// Mirroring and reversing each flip the heading; both together cancel out.
Vec2 SplineWalker::direction() const { return spline->GetVelocity(progress()) * (isMirror == reverse ? 1 : -1); }
