/*
 * Sets a node's look whenever it is shown: in a replay 0.85 in size and moved by 92, or
 * transparent if `hides_`.
 */
#include "slot/kit/scene/replay_inset.h"

#include "slot/bar/slot_button_controller.h"
#include "slot/kit/scene/slot_game_scene_manager.h"

void ReplayInset::shown() {
  constexpr float scale = 0.85f, shift = 92;
  const auto* scene = node().getInParents<SlotGameSceneManager>();
  const bool isReplay = scene && scene->slotbtns && scene->slotbtns->isReplay;
  if (hides_) return node().setAlpha(isReplay ? 0 : 1);
  node().setScale(isReplay ? scale : 1);
  node().setX(isReplay ? shift : 0);
}
