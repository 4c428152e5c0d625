#include "shell/animation/sprite_animation_loop.h"

#include "engine/engine.h"
#include "engine/time/clock.h"

std::span<const char* const> choiceNames(SpriteAnimationLoop::LoopType) {
  static constexpr const char* names[] = {"Loop", "PingPong"};
  return names;
}

void SpriteAnimationLoop::describe(ClassTable<SpriteAnimationLoop>& table) {
  table.field("spriteName", &SpriteAnimationLoop::prefix, &SpriteAnimationLoop::setPrefix)
      .field("fps", &SpriteAnimationLoop::rate)
      .field("type", &SpriteAnimationLoop::type)
      .operation("StartAnimation", &SpriteAnimationLoop::StartAnimation)
      .operation("StopAnimation", &SpriteAnimationLoop::StopAnimation);
}

void SpriteAnimationLoop::StartAnimation() {
  StopAnimation();
  if (prefix().empty()) return;
  show(Frame());
  setPrefix(prefix());
  idx_ = -1;
  isFront_ = true;
  passed_ = 0;
  play();
}

void SpriteAnimationLoop::step() {
  if (!isPlaying() || frames().empty()) return;
  passed_ += engine().clock().frameTime();
  if (passed_ < 1 / rate) return;
  passed_ = 0;
  idx_ = next();
  show(frames()[static_cast<std::size_t>(idx_)]);
}

int SpriteAnimationLoop::next() {
  const int last = static_cast<int>(frames().size()) - 1;
  const int place = idx_ + (isFront_ ? 1 : -1);
  if (place >= 0 && place <= last) return place;
  if (type == LoopType::Loop) return 0;
  isFront_ = !isFront_;
  return isFront_ ? 0 : last;
}
