// The moving parts of the picture behind boot screen, "Auth" and loading screen. They follow the clock alone:
// wherever they are shown they show the same, so one screen takes over from another unnoticed.
#pragma once

#include "engine/layouts/component_class.h"

// Places the children of its node in a circle, or with a `length` around a board with round ends. The light on each,
// its first child, comes on in turn and fades behind. For a beginning, clips can light them one by one: `lit` is the
// share of them that are on at all, and with `steady` they burn instead of fading.
class LampRing : public Component {
public:
  static void describe(ClassTable<LampRing>& table) {
    table.field("radius", &LampRing::radius)
        .field("length", &LampRing::length)
        .field("turn", &LampRing::turn)
        .field("lit", &LampRing::lit)
        .field("steady", &LampRing::steady);
  }
  float radius = 100;
  float length = 0;  // of the two straight sides
  float turn = 3;  // seconds for all of them
  float lit = 1, steady = 0;

  void created() override;
  void lateStep() override;
};

// Floats slowly about its place.
class Floating : public Component {
public:
  static void describe(ClassTable<Floating>& table) {
    table.field("reach", &Floating::reach).field("turn", &Floating::turn);
  }
  Vec2 reach{100, 100};
  float turn = 20;  // seconds until it is back

  void created() override { place_ = node().position(); }
  void step() override;

private:
  Vec3 place_;
};
