// What a boss of many parts needs beside its timeline.
#pragma once

#include <deque>

#include "engine/motion/tween.h"

// One tint over all widgets below its node, but for those with the tag "untinted".
class VQTweenColor : public Tween {
public:
  static void describe(ClassTable<VQTweenColor>& table);

protected:
  void write(double share) override;

private:
  Colour from_, to_;
};

// Lets the children of its node follow the trail of a head, evenly spaced, and turns all of them along it. The head
// counts its position from the same point as they do.
class FishingTrail : public Component {
public:
  static void describe(ClassTable<FishingTrail>& table);

  void shown() override { trail_.clear(); }
  void lateStep() override;

private:
  Ref<Node> head_;
  float spacing_ = 60;
  Vec2 behind_{1, 0};        // where the body lies until the head has left a trail
  std::deque<Vec2> trail_;  // evenly spaced; the newest point first
};
