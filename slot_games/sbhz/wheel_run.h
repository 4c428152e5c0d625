// The way of the roulette's wheel, planned before it moves: it speeds up, runs, brakes from the third segment behind
// the awarded one, creeps into that, and comes to rest in its middle.
//
// Angles are degrees that the wheel has turned clockwise. At 0 the middle of the first segment lies under the arrow,
// and the others follow as it turns.
#pragma once

#include <vector>

class WheelRun {
public:
  WheelRun(int segments, int rouletteType);

  double seconds() const;
  double angleAt(double time) const;  // it stands still after its seconds
  int segmentAt(double time) const;

private:
  // Its speed changes evenly, in degrees a second.
  struct Phase {
    double seconds, from, to;
  };
  void addWay(double degrees, double from, double to) { phases_.push_back({2 * degrees / (from + to), from, to}); }

  int segments_;
  std::vector<Phase> phases_;
};
