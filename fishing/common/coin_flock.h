// The coins or gems of one win: they leap out of a point, bounce, and then stream to another, one behind the other.
//
// The coins are the children of its node.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/motion/curve.h"

class CoinFlock : public Component {
public:
  static void describe(ClassTable<CoinFlock>& table);

  void leap(double seconds);
  // All have arrived after `flightTime`.
  void flyTo(const Node& target);

  void step() override { move(true); }

private:
  void move(bool timePasses);
  Vec2 restingPlace(int coin) const;

  Vec2 spread_{60, 40};  // half the width and height of where they come to rest
  float height_ = 60;    // of the leap
  Curve bounce_;         // the height over the time of the leap
  double flightTime_ = 0.7;

  double leapTime_ = 1, leaped_ = 0, flown_ = 0;
  float turn_ = 0;  // makes each flock lie differently
  Ref<const Node> target_;
};
