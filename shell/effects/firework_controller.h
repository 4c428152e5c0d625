// Fireworks that go off by themselves, now and then, on a screen that has something to celebrate.
#pragma once

#include "engine/motion/particles.h"

class FrameAnimation;

// One place for a firework: a sprite with an animation that plays once and hides it.
class FireworkItemController : public Component {
public:
  static void describe(ClassTable<FireworkItemController>& table);

  void playAni(Colour colour);  // does nothing while it plays
  void created() override;

private:
  Ref<FrameAnimation> animation_;
};

class Firework_Controller : public Component {
public:
  static void describe(ClassTable<Firework_Controller>& table);

  Range randomRange{0.3f, 1.2f};  // seconds from one to the next
  float targetRandomTime = 0.5f;  // until the next
  std::vector<Ref<FireworkItemController>> items;
  std::vector<Colour> colors;  // each takes one of them; white without any
  int missCount = 0;  // as if there were so many items more, which show nothing

  void restartCounter();
  void step() override;

private:
  void fire();

  double nowPassTime_ = 0;
};
