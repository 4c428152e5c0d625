#include "shell/windows/faces_player.h"

#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/motion/timeline.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr float widestBox = 690;  // leaves room for a close button on its corner

bool liesTurned(const Node& node) {
  const Vec3 right = node.placement().right;
  return std::abs(right.y) > std::abs(right.x);
}

}  // namespace

void FacesPlayer::describe(ClassTable<FacesPlayer>& table) {
  table.field("uprightScale", &FacesPlayer::uprightScale_).field("shapeClips", &FacesPlayer::shapeClips_);
}

void FacesPlayer::followScreen() {
  const bool turns = engine().screen().isUpright() && !liesTurned(*node().parent());
  if (std::exchange(isTurned_, turns) == turns) return;
  if (shapeClips_) shapeClips_->play(turns ? "portrait" : "landscape");
  node().setAngle(turns ? 90 : 0);
  node().setScale(turns ? fittingScale() : 1);
}

float FacesPlayer::fittingScale() const {
  const Node* box = node().find("box");
  return box ? std::min(uprightScale_, widestBox / box->size().x) : uprightScale_;
}
