// Keeps a fish at the point of its path that the server's clock gives.
//
// It is set to the clock once and then walks by the frames. When it has fallen a second or more behind, it hurries at
// three times its speed. Until its first second it waits at the start, out of sight.
#pragma once

#include <cstdint>

#include "engine/motion/bezier_spline.h"

struct SplineWalker {
  const BezierSpline* spline = nullptr;  // shared by all who swim on it
  Vec2 offset;
  bool isMirror = false;                    // turned by half, as a top seat sees it
  bool reverse = false;                     // from the end to the start
  std::int64_t beginTime = 0, endTime = 0;  // seconds of the server

  bool goingForward = false;  // it moves at all
  bool goFast = false;        // it hurries, whatever the clock says
  double duringTime = 0;      // seconds of the path that lie behind it
  double offsetSpeed = 1;     // 1, or 3 while it hurries

  void setToClock(std::int64_t now) { duringTime = static_cast<double>(now - beginTime); }
  void advance(double seconds, std::int64_t now);
  bool isOver() const { return duringTime >= duration(); }

  Vec2 position() const;
  Vec2 direction() const;  // of any length

private:
  double duration() const { return static_cast<double>(endTime - beginTime); }
  double progress() const { return reverse ? 1 - duringTime / duration() : duringTime / duration(); }
};
