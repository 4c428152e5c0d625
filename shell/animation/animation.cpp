#include "shell/animation/animation.h"

#include "shell/animation/ui_sprite_animation.h"

void registerAnimation() {
  registerComponent<UISpriteAnimation>("UISpriteAnimation");
}
