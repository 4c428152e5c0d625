/*
 * Adds a message to the end of each pass, sent after the base class has called its own hook, and
 * only if a node is set.
 */
#include "shell/animation/ui_sprite_animation_event.h"

void UISpriteAnimationEvent::describe(ClassTable<UISpriteAnimationEvent>& table) {
  table.base<UISpriteAnimation>()
      .field("onFinished", &UISpriteAnimationEvent::onFinished)
      .field("onFinishedMethod", &UISpriteAnimationEvent::onFinishedMethod)
      .field("onFinishedArgs", &UISpriteAnimationEvent::onFinishedArgs);
}

void UISpriteAnimationEvent::tellEnd() {
  UISpriteAnimation::tellEnd();
  if (onFinished) sendMessage(*onFinished, onFinishedMethod, onFinishedArgs.empty() ? Argument() : onFinishedArgs);
}
