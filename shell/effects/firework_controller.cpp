/*
 * Lets fireworks go off at random places and intervals. Each frame adds to a passed time; once
 * that reaches the current wait, one draw picks an item or a miss and another sets the next wait.
 * The chosen item tints its sprites and plays its animation from the start.
 */
#include "shell/effects/firework_controller.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/motion/frame_animation.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"

void FireworkItemController::describe(ClassTable<FireworkItemController>& table) {
  table.field("animation", &FireworkItemController::animation_);
}

void FireworkItemController::created() {
  if (!animation_) animation_ = node().get<FrameAnimation>();
}

void FireworkItemController::playAni(Colour colour) {
  // A firework in the air keeps its colour and course. The draw that hit it is spent, and nothing
  // else goes off in its stead.
  if (animation_->isPlaying()) return;
  for (const Ref<Sprite>& sprite : animation_->sprites) sprite->setColour(colour);
  animation_->restart();
  animation_->play();
}

void Firework_Controller::describe(ClassTable<Firework_Controller>& table) {
  table.field("randomRange", &Firework_Controller::randomRange)
      .field("targetRandomTime", &Firework_Controller::targetRandomTime)
      .field("items", &Firework_Controller::items)
      .field("colors", &Firework_Controller::colors)
      .field("missCount", &Firework_Controller::missCount)
      .operation("restartCounter", &Firework_Controller::restartCounter);
}

void Firework_Controller::restartCounter() { nowPassTime_ = 0; }

void Firework_Controller::step() {
  nowPassTime_ += engine().clock().frameTime();
  if (nowPassTime_ < targetRandomTime) return;
  fire();
  // What ran over the wait is dropped, not carried into the next one.
  restartCounter();
}

void Firework_Controller::fire() {
  Random& random = engine().random();
  // Numbers past the last item are misses: with 3 items and a missCount of 2, 0 to 2 pick an item,
  // and 3 or more shows nothing.
  const auto index = static_cast<std::size_t>(random.whole(0, static_cast<int>(items.size()) + missCount));
  // Drawn before the miss returns, so that a miss too is followed by a new wait.
  targetRandomTime = static_cast<float>(random.real(randomRange.from, randomRange.to));
  if (index >= items.size()) return logInfo(">> Miss");
  const auto colour = static_cast<std::size_t>(random.whole(0, static_cast<int>(colors.size())));
  items[index]->playAni(colors.empty() ? Colour() : colors[colour]);
}
