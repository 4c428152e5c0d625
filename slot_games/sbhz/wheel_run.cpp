/*
 * Plans the whole turn in the constructor as five phases of evenly changing speed. The queries
 * work from those phases and change nothing, so they may be asked for any time and in any order.
 */
#include "slot_games/sbhz/wheel_run.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double lap = 360, initPos = 78.19;
constexpr double fullSpeed = 480, creepSpeed = 60;
constexpr double startWay = 120, leastStableWay = 300;
constexpr int brakesBehind = 3;  // segments

}  // namespace

WheelRun::WheelRun(int segments, int rouletteType) : segments_(segments) {
  const double segment = lap / segments;
  const double rest = rouletteType * segment;
  const double keepWay = segment, finalWay = segment / 2;
  const double stopWay = 2 * lap - brakesBehind * segment - keepWay;
  const double leastWay = startWay + leastStableWay + stopWay + keepWay + finalWay;
  // What the least way overshoots is made up by a longer run at full speed. With 8 segments and
  // type 2, rest is 90, the least way 1027.5 and the overshoot 295.69. So 64.31 degrees are added,
  // and 78.19 + 1091.81 = 1170, three laps and 90.
  const double beyond = std::fmod(initPos + leastWay - rest, lap);

  addWay(startWay, 0, fullSpeed);
  addWay(leastStableWay + lap - beyond, fullSpeed, fullSpeed);
  addWay(stopWay, fullSpeed, creepSpeed);
  addWay(keepWay, creepSpeed, creepSpeed);
  addWay(finalWay, creepSpeed, 0);
}

double WheelRun::seconds() const {
  double sum = 0;
  for (const Phase& phase : phases_) sum += phase.seconds;
  return sum;
}

double WheelRun::angleAt(double time) const {
  double angle = initPos;
  for (const auto& [seconds, from, to] : phases_) {
    const double spent = std::clamp(time, 0.0, seconds);
    // Time spent times the mean of first and present speed. Phases not yet reached are clamped to
    // zero seconds and add nothing.
    angle += spent * (from + std::lerp(from, to, spent / seconds)) / 2;
    time -= seconds;
  }
  return angle;
}

int WheelRun::segmentAt(double time) const {
  // Rounding changes the segment halfway between two middles; the remainder brings the last half
  // segment of a lap back to 0.
  return static_cast<int>(std::lround(angleAt(time) / lap * segments_)) % segments_;
}
