/*
 * Hands the reports of the base animation on to hooks: each override lets FrameAnimation do its
 * part first, so a listener that restarts or pauses the animation acts after it.
 */
#include "shell/animation/ui_sprite_animation.h"

void UISpriteAnimation::describe(ClassTable<UISpriteAnimation>& table) {
  table.base<FrameAnimation>()
      .operation("Play", &UISpriteAnimation::Play)
      .operation("Pause", &UISpriteAnimation::Pause)
      .operation("ResetToBeginning", &UISpriteAnimation::ResetToBeginning);
}

void UISpriteAnimation::ResetToBeginning() {
  restart();
  play();
}

void UISpriteAnimation::tellEnd() {
  FrameAnimation::tellEnd();
  onPlayFinish();
}

void UISpriteAnimation::tellPassed(int place, const std::string& picture) {
  FrameAnimation::tellPassed(place, picture);
  onChangeSprite(place, picture);
}
