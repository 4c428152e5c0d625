#include "shell/animation/animation.h"

#include "shell/animation/ani_controller.h"
#include "shell/animation/group_animation_player.h"
#include "shell/animation/sprite_animation_controller.h"
#include "shell/animation/sprite_animation_loop.h"
#include "shell/animation/ui_sprite_animation_event.h"
#include "shell/animation/ui_sprite_animation_timer.h"

void registerAnimation() {
  registerComponent<AniController>("AniController");
  for (const char* repeating : {"star_AniController", "LobbyPageAniController"}) {
    registerComponent<AniController>(repeating, [](AniController& made) { made.repeats = true; });
  }
  registerComponent<GroupAnimationPlayer>("GroupAnimationPlayer");
  registerComponent<SpriteAnimationController>("SpriteAnimationController");
  registerComponent<SpriteAnimationLoop>("SpriteAnimationLoop");
  registerComponent<UISpriteAnimation>("UISpriteAnimation");
  registerComponent<UISpriteAnimationEvent>("UISpriteAnimationEvent");
  registerComponent<UISpriteAnimationTimer>("UISpriteAnimationTimer");
}
