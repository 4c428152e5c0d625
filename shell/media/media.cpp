#include "shell/media/media.h"

#include "shell/media/audio_controller.h"
#include "shell/media/bgm_manager.h"

void registerMedia() {
  registerComponent<AudioController>("AudioController");
  registerComponent<BgmManager>("BgmManager");
}
