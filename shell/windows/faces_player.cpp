/*
 * Compares screen and parent at each step, and sets angle and scale only when one of them has
 * changed.
 */
#include "shell/windows/faces_player.h"

#include "engine/drawing/screen.h"
#include "engine/engine.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float widestBox = 690;  // leaves room for a close button on its corner

bool liesTurned(const Node& node) {
  const Vec3 right = node.placement().right;
  return std::abs(right.y) > std::abs(right.x);
}

}  // namespace

void FacesPlayer::describe(ClassTable<FacesPlayer>& table) { table.field("uprightScale", &FacesPlayer::uprightScale_); }

void FacesPlayer::followScreen() {
  // Asks the parent, because the node's own direction already includes the turn made here.
  const bool turns = engine().screen().isUpright() && !liesTurned(*node().parent());
  const float scale = turns ? fittingScale() : 1;  // the box may have taken another shape
  if (turns == isTurned_ && scale == scale_) return;
  isTurned_ = turns;
  scale_ = scale;
  node().setAngle(turns ? 90 : 0);
  node().setScale(scale);
}

float FacesPlayer::fittingScale() const {
  const Node* box = node().find("box");
  // With uprightScale 1, a box 920 wide gets 690 / 920 = 0.75.
  return box ? std::min(uprightScale_, widestBox / box->size().x) : uprightScale_;
}
