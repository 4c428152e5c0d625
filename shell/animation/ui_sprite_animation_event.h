// A sprite animation that sends a message at the end of each pass: to all components of a node, by the name of their
// operation. Nobody has to answer.
#pragma once

#include "shell/animation/ui_sprite_animation.h"

class UISpriteAnimationEvent : public UISpriteAnimation {
public:
  UISpriteAnimationEvent() { endsFirst = false; }
  static void describe(ClassTable<UISpriteAnimationEvent>& table);

  Ref<Node> onFinished;
  std::string onFinishedMethod;
  std::string onFinishedArgs;  // empty: none

protected:
  void tellEnd() override;
};
