/*
 * Registers the components for sound and players' pictures under the names that create them.
 */
#include "shell/media/media.h"

#include "shell/media/audio_controller.h"
#include "shell/media/avatar_view.h"
#include "shell/media/bgm_manager.h"

void registerMedia() {
  registerComponent<AudioController>("AudioController");
  registerComponent<AvatarView>("AvatarView");
  registerComponent<BgmManager>("BgmManager");
}
