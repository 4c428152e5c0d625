/*
 * Throws coins from a node to the purse's icon. start() hands the request to the component created
 * last, and send() moves its node to the source, aims the emitter and times the hops of the icon
 * to the arrival.
 */
#include "shell/effects/gold_flight.h"

#include "engine/motion/particles.h"
#include "shell/effects/hop.h"

namespace {

constexpr double sending = 0.3;  // seconds

Ref<GoldFlight> present;

}  // namespace

void GoldFlight::describe(ClassTable<GoldFlight>& table) {
  table.field("coins", &GoldFlight::coins_).field("purse", &GoldFlight::purse_);
}

void GoldFlight::created() {
  present = this;
  sign_ = purse_->find("icon");
}

void GoldFlight::start(const Node& from, int coins) {
  if (present && present->isActive() && from.isActive()) present->send(from, coins);
}

void GoldFlight::send(const Node& from, int coins) {
  node().setWorldPosition(from.worldPosition());
  // The flight takes exactly one coin life, so a coin ends at the icon. It has to be above 0, as
  // the way is divided by it.
  const float time = coins_->life.from;
  const Vec2 way = node().toLocal(sign_->worldPosition()).flat();
  // Half of gravity times time makes up for the fall on the way. With a way of (300, 400), 1
  // second and gravity 200 this gives (300, 500): 500 up less 100 fallen is 400.
  const Vec2 velocity = way * (1 / time) + Vec2{0, coins_->gravity * time / 2};
  coins_->direction = std::atan2(velocity.y, velocity.x) * 180 / std::numbers::pi_v<float>;
  coins_->speed = {Vec3(velocity).length(), Vec3(velocity).length()};
  coins_->rate = coins / sending;
  coins_->play();
  sent_ = after(sending, [this] { coins_->stop(); }, Follow::GameTime);

  const auto arrive = [this, left = static_cast<int>(sending / hopSeconds)]() mutable {
    hop(*sign_);
    return --left <= 0;
  };
  hops_ = after(time, [this, arrive] { hops_ = every(hopSeconds, arrive, Follow::GameTime); }, Follow::GameTime);
}
