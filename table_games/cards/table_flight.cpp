/*
 * Moves a node along a curve between its stored home and a point taken from another node, one
 * formula serving both directions.
 */
#include "table_games/cards/table_flight.h"

#include <algorithm>

void TableFlight::describe(ClassTable<TableFlight>& table) {
  table.field("arc", &TableFlight::arc_).field("spin", &TableFlight::spin_);
}

void TableFlight::created() {
  home_ = away_ = node().position();
  stop();
}

void TableFlight::fly(const Node& other, double seconds, bool leaves) {
  away_ = node().parent()->toLocal(other.worldPosition());
  leaves_ = leaves;
  duration = seconds;
  stop();
  restart();
  play();
}

void TableFlight::rest() {
  stop();
  // With leaves_ set, a share of 0 gives out = 0: home, unturned and opaque. Were it false, the
  // same share would mean the far end.
  leaves_ = true;
  write(0);
}

// It is slow near its own place, and fast far from it.
void TableFlight::write(double share) {
  const auto time = static_cast<float>(leaves_ ? share : 1 - share);
  const float out = time * time;
  node().setPosition(home_ + (away_ - home_) * out + Vec3{0, 4 * arc_ * out * (1 - out), 0});
  node().setAngle(spin_ * out);
  node().setAlpha(std::min(1.f, 4 * (1 - out)));
}
