#include "shell/scenes/lamp_ring.h"

#include "engine/engine.h"
#include "engine/time/clock.h"

#include <numbers>

namespace {

// How far a movement that takes so many seconds has come, from 0 to 1.
double share(double seconds) { return std::fmod(engine().clock().realTime() / seconds, 1.0); }

Vec3 onCircle(double share, Vec2 radius) {
  const double angle = 2 * std::numbers::pi * share;
  return {radius.x * static_cast<float>(std::sin(angle)), radius.y * static_cast<float>(std::cos(angle))};
}

// From the top of the right end on, with the clock. The second half mirrors the first.
Vec3 aroundBoard(double share, float radius, float length) {
  const double bend = std::numbers::pi * radius, way = std::fmod(2 * share, 1.0) * (bend + length);
  const Vec3 place = onCircle(std::min(way / bend, 1.0) / 2, {radius, radius}) +
                     Vec3(length / 2 - static_cast<float>(std::max(way - bend, 0.0)), 0);
  return share < 0.5 ? place : place * -1;
}

}  // namespace

void LampRing::created() {
  const auto lamps = node().children();
  for (std::size_t i = 0; i < lamps.size(); ++i) {
    lamps[i]->setPosition(aroundBoard(static_cast<double>(i) / static_cast<double>(lamps.size()), radius, length));
  }
  lateStep();
}

void LampRing::lateStep() {
  const double head = share(turn);
  for (int i = 0; i < node().childCount(); ++i) {
    const Node& lamp = node().child(i);
    if (lamp.childCount() == 0) continue;
    const double place = double(i) / node().childCount();
    const double light = 0.1 + 0.9 * std::pow(1 - std::fmod(head - place + 1, 1.0), 3);
    lamp.child(0).setAlpha(place < lit ? mix(static_cast<float>(light), 1.0f, steady) : 0);
  }
}

void Floating::step() { node().setPosition(place_ + onCircle(share(turn), reach)); }
