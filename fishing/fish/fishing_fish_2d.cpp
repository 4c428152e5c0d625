/*
 * Dresses the shared life of a fish in one bent picture. `Setup` clears what an earlier life left
 * on the sprite, `StartSwim` starts the clip, and `moved` turns each stretch of path into tail
 * beat and bend. From `ShowDie` on, the end of one clip starts the next, until `OnSwimFinish` is
 * called.
 */
#include "fishing/fish/fishing_fish_2d.h"

#include <algorithm>
#include <numbers>

#include "engine/engine.h"
#include "engine/motion/timeline.h"
#include "engine/motion/tween.h"
#include "engine/time/random.h"
#include "fishing/common/atlas_changer.h"
#include "fishing/common/sprite_animation.h"
#include "fishing/fish/swimming_sprite.h"
#include "fishing/scene/fishing_scene_manager.h"

void FishingFish2D::describe(ClassTable<FishingFish2D>& table) {
  table.base<FishingFish>()
      .field("fishSprite", &FishingFish2D::fishSprite_)
      .field("ani", &FishingFish2D::ani_)
      .field("looks", &FishingFish2D::looks_)
      .field("atlasChanger", &FishingFish2D::atlasChanger_)
      .field("hitAnimation", &FishingFish2D::hitAnimation_);
}

void FishingFish2D::created() {
  if (ani_) ani_->onFinish = [this](const std::string& clipName) { onAnimationFinish(clipName); };
}

bool FishingFish2D::Setup(const FishRecord& record, std::int64_t timestamp) {
  // The base decides first whether it can swim; on false the looks stay as they were.
  if (!FishingFish::Setup(record, timestamp)) return false;
  die2Count_ = 0;
  if (hitAnimation_) hitAnimation_->stop();
  if (looks_) looks_->play("alive");
  fishSprite_->node().setDepth(kind.index * 2);
  fishSprite_->setColour({});
  fishSprite_->curvature = 0;
  return true;
}

void FishingFish2D::StartSwim() {
  FishingFish::StartSwim();
  if (!ani_ || !ani_->PlayName("swim")) return;
  // So that the fins of a school are not in step.
  const int pictures = static_cast<int>(ani_->frames().size());
  for (int skipped = engine().random().whole(0, pictures); skipped > 0; --skipped) ani_->advance();
}

void FishingFish2D::moved(float distance, float degreesTurned) {
  constexpr float settling = 60;   // pixels over which the spine takes on a new turn
  constexpr float exaggerated = 2;  // paths turn so widely that the true bend would hardly be seen
  // A fish that hurries has an `offsetSpeed` of 3, and so beats its tail three times as fast.
  fishSprite_->effort = static_cast<float>(splineWalker.offsetSpeed);
  // The bend is a turn per pixel, so a fish that stands keeps its old one instead of dividing by
  // nearly nothing.
  if (distance < 0.01f) return;
  const float curvature = exaggerated * degreesTurned * std::numbers::pi_v<float> / 180 / distance;
  // After 15 pixels it takes a quarter of the new bend, after 60 or more all of it, whatever the
  // frame rate cuts the way into.
  fishSprite_->curvature = mix(fishSprite_->curvature, curvature, std::min(distance / settling, 1.0f));
}

void FishingFish2D::Hit() {
  if (isDead) return;
  if (hitAnimation_) {
    hitAnimation_->restart();
    hitAnimation_->play();
  } else if (atlasChanger_) {
    atlasChanger_->flash();
  }
}

void FishingFish2D::ShowDie() {
  if (!ani_) return OnSwimFinish();
  if (looks_) looks_->play("caught");
  // Without a clip "die" nothing would ever report its end, so the end is reported here.
  if (!ani_->PlayName("die")) onAnimationFinish("die");
}

void FishingFish2D::onAnimationFinish(const std::string& clipName) {
  if (clipName == "hit") ani_->PlayName("swim");
  if (clipName != "die" && clipName != "die2") return;
  // "die" leads to the first "die2" without touching the count. The first end of "die2" finds 0
  // and plays it again, the second finds 1 and parks the fish.
  const bool goesOn = clipName == "die" || die2Count_++ == 0;
  if (!goesOn || !ani_->PlayName("die2")) OnSwimFinish();
}
