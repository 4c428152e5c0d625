/*
 * Finds the scene manager above a part on first use and keeps the pointer for later calls, and
 * turns a direction into a node's angle.
 */
#include "fishing/common/fishing_part.h"

#include <numbers>
#include <stdexcept>

#include "fishing/scene/fishing_scene_manager.h"

FishingSceneManager& FishingPart::fsm() const {
  if (!fsm_) fsm_ = node().getInParents<FishingSceneManager>();
  if (!fsm_) throw std::logic_error(node().path() + " stands outside the fishing scene");
  return *fsm_;
}

// Up is 0 degrees and angles grow anticlockwise: {1, 0}, to the right, gives -90, and {-1, 0}
// gives 90.
float headingOf(Vec2 way) { return std::atan2(-way.x, way.y) * 180 / std::numbers::pi_v<float>; }
