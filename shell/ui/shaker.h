// Shakes a view: a big win, a fish that bursts.
//
// The target comes back to where it stood.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/motion/curve.h"

class Shaker : public Component {
public:
  static void describe(ClassTable<Shaker>& table);

  Ref<Node> target;
  float speed = 100;      // of the sine that moves it
  float amount = 0.03f;   // how far it goes, in world units
  float shakeSec = 0.5f;  // how long
  Curve curve;            // how strong it is over that time
  Vec3 shakingBaseV3{1, 1, 0};

  void Shake();  // starts over when it is shaking already
  void Stop();   // puts the target back at once

  void fixedStep() override;

private:
  Vec3 home_;
  double startTime_ = 0;
  float nowSpeed_ = 0;
  bool shaking_ = false;
};
