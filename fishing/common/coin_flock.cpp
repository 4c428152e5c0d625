/*
 * Moves the child coins of a node through a leap with a bounce and then a flight to a target.
 * Nothing about a single coin's course is stored: each step works out every coin's place, size and
 * alpha anew from two running times and its index. `leap` resets both times, and the flight's time
 * runs only once `flyTo` has set a target.
 */
#include "fishing/common/coin_flock.h"

#include <algorithm>

#include "engine/engine.h"
#include "engine/motion/frame_animation.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"

void CoinFlock::describe(ClassTable<CoinFlock>& table) {
  table.field("spread", &CoinFlock::spread_)
      .field("height", &CoinFlock::height_)
      .field("bounce", &CoinFlock::bounce_)
      .field("flightTime", &CoinFlock::flightTime_);
}

// Must be called with a time above 0, since `move` divides by it.
void CoinFlock::leap(double seconds) {
  leapTime_ = seconds;
  leaped_ = flown_ = 0;
  target_ = nullptr;
  turn_ = static_cast<float>(engine().random().real(0, 6.3));
  for (const Node* coin : node().children()) {
    if (auto* spin = coin->get<FrameAnimation>()) spin->rate = engine().random().real(24, 48);  // soon out of step
  }
  // Puts the coins at their starting point at once, so that a reused flock doesn't show its last
  // places until the next step.
  move(false);
}

void CoinFlock::flyTo(const Node& target) { target_ = target; }

// As the seeds of a sunflower: even, and without rows.
Vec2 CoinFlock::restingPlace(int coin) const {
  constexpr float goldenAngle = 2.39996f;
  const auto place = static_cast<float>(coin);
  // The + 1 lets the last coin reach the rim: of 4 coins they lie at 0.5, 0.71, 0.87 and 1 of the
  // spread.
  const float reach = std::sqrt((place + 1) / static_cast<float>(node().childCount()));
  const float angle = turn_ + place * goldenAngle;
  return {std::cos(angle) * reach * spread_.x, std::sin(angle) * reach * spread_.y};
}

void CoinFlock::move(bool timePasses) {
  constexpr double lastLeaps = 0.25, lastFlies = 0.45;  // when the last coin starts, as shares of the time
  const double passed = timePasses ? engine().clock().frameTime() : 0;
  leaped_ += passed;
  if (target_) flown_ += passed;
  const Vec2 goal = target_ ? node().toLocal(target_->worldPosition()).flat() : Vec2{};
  for (int i = 0; i < node().childCount(); ++i) {
    // Staggers the coins. With 10 of them, coin 5 sets out at 0.45 * 5 / 10 = 0.225 of the flight
    // time and arrives at 0.225 + 0.55 = 0.775.
    const auto share = [&](double whole, double lastStarts) {
      const double start = lastStarts * i / node().childCount();
      return static_cast<float>(std::clamp((whole - start) / (1 - lastStarts), 0.0, 1.0));
    };
    const float leap = share(leaped_ / leapTime_, lastLeaps), flight = share(flown_ / flightTime_, lastFlies);
    const auto height = static_cast<float>(bounce_.at(leap));
    const Vec2 place = restingPlace(i) * (1 - std::pow(1 - leap, 3.0f)) + Vec2{0, height * height_};
    Node& coin = node().child(i);
    // Squaring the flight makes a coin start slowly and speed up. While it is 0 the goal has no
    // weight, so the zero goal without a target does no harm.
    coin.setPosition(mix(place, goal, flight * flight));
    coin.setScale(std::min(leap * 8, 1.0f) * (1 + 0.3f * height) * (1 - 0.35f * flight));
    // A coin vanishes as it arrives, while those behind it are still flying.
    coin.setAlpha(flight < 1 ? 1 : 0);
  }
}
