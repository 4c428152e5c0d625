/*
 * Moves lights over fixed routes and writes their brightness into the shared lamps. The owner
 * calls Chaser::tick, waits the seconds it returns and calls again until it returns nothing; each
 * call moves the lights that have set out by one lamp.
 */
#include "slot_games/sml/lamps.h"

#include "slot_games/sml/board_settings.h"

namespace {

// Each stretch names its first and its last lamp.
Lamps::Route routeOf(std::initializer_list<std::pair<int, int>> stretches) {
  Lamps::Route route;
  for (const auto& [first, last] : stretches) {
    for (int lamp = first; lamp <= last; ++lamp) route.push_back(lamp);
  }
  return route;
}

}  // namespace

const Lamps::Route& Lamps::ring(int which) {
  static const Route upper = routeOf({{0, 23}}), lower = routeOf({{24, 47}});
  return which == 0 ? upper : lower;
}

const Lamps::Route& Lamps::longRoute() {
  // Lamps 16, 28 and 48 appear twice, which makes 52 places out of 49 lamps; place 17 is the
  // bridge.
  static const Route route = routeOf({{0, 16}, {bridge, bridge}, {28, 47}, {24, 28}, {bridge, bridge}, {16, 23}});
  return route;
}

void Lamps::showOnly(const Route& route, int lamp) {
  for (const int one : route) set(one, one == lamp);
}

void Lamps::showKept(const Route& route, bool kept, bool others) {
  for (const int one : route) set(one, (*this)[one].kept ? kept : others);
}

void Lamps::forget() {
  for (Lamp& lamp : lamps_) lamp = {.alpha = lamp.alpha};
}

void LightSelf::Move(Lamps& lamps) {
  if (lamps[lamp()].kept) lamps.keep(lamp());
  else lamps.set(lamp(), false);
  const int length = static_cast<int>(route->size());
  // A backward step adds length - 1, so place 0 of 24 leads to 23 and not below zero.
  mIDX = (mIDX + (isForward ? 1 : length - 1)) % length;
  lamps[lamp()].alpha = alpha;
  if (mIDX == 0) ++mLaps;
}

// ---- the chaser

Chaser::Chaser(Lamps& lamps, const BoardSettings& settings, int ring, int from, int stop)
    : lamps_(lamps),
      settings_(settings),
      waiting_{&Lamps::ring(ring), (from + Lamps::perRing - 1) % Lamps::perRing},
      willArrivalIDX_((stop + static_cast<int>(settings.arrivalRate.size()) + slowDownOffset) % Lamps::perRing),
      laps_(settings.laps) {
  lamps.showOnly(Lamps::ring(ring), -1);
}

std::optional<double> Chaser::tick() {
  constexpr double firstInterval = 0.1;
  const bool isFirst = lights_.empty();
  if (state_ == State::Start) speedUp();
  // A state entered by one check acts in the next within the same tick, so the three checks must
  // keep this order.
  if (state_ == State::Moving) checkSlowDown();
  if (state_ == State::Arrival) mRate_ = settings_.arrivalRate.at(static_cast<std::size_t>(step_++));
  // The head moves first: it darkens the lamp it leaves, and the follower behind then lights that
  // lamp again.
  for (LightSelf& light : lights_) light.Move(lamps_);

  if (state_ == State::Arrival && step_ == std::ssize(settings_.arrivalRate)) return std::nullopt;
  return isFirst ? firstInterval : mRate_;
}

void Chaser::speedUp() {
  if (lights_.size() < settings_.alpha.size()) lights_.push_back(waiting_);
  mRate_ = settings_.startRate.at(static_cast<std::size_t>(step_++));
  if (step_ < std::ssize(settings_.startRate)) return;
  state_ = State::Moving;
  for (std::size_t place = 0; place < lights_.size(); ++place) lights_[place].alpha = settings_.alpha[place];
}

void Chaser::checkSlowDown() {
  const LightSelf head = lights_.front();
  if (head.mIDX == 0) ++mLaps_;
  // With laps_ at 1 the head must be seen at place 0 twice; FastStop lowers that to once. For stop
  // 10 and nine intervals the slow-down begins at (10 + 9 + 6) % 24 = 1, and nine moves end on 10.
  if (mLaps_ <= laps_ || head.mIDX != willArrivalIDX_) return;
  lights_ = {head};
  lamps_.showOnly(*head.route, head.lamp());
  state_ = State::Arrival;
  step_ = 0;
}
