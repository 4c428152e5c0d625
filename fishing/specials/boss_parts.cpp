/*
 * Tints a subtree as a tween runs, and draws a row of child nodes along the path a head has taken.
 * Each late step extends the trail towards the head, cuts it to the length the children need, then
 * reads their places and angles off it. Showing the node empties the trail, so the next step lays
 * a fresh one.
 */
#include "fishing/specials/boss_parts.h"

#include "engine/drawing/widget.h"
#include "fishing/common/fishing_part.h"

namespace {

void tint(const Node& node, Colour colour) {
  // Returning here also spares whatever hangs below the tagged node.
  if (node.tag() == "untinted") return;
  if (auto* widget = node.get<Widget>()) widget->setColour(colour);
  for (int i = 0; i < node.childCount(); ++i) tint(node.child(i), colour);
}

}  // namespace

void VQTweenColor::describe(ClassTable<VQTweenColor>& table) {
  table.base<Tween>().field("from", &VQTweenColor::from_).field("to", &VQTweenColor::to_);
}

void VQTweenColor::write(double share) { tint(node(), mix(from_, to_, static_cast<float>(share))); }

void FishingTrail::describe(ClassTable<FishingTrail>& table) {
  table.field("head", &FishingTrail::head_).field("spacing", &FishingTrail::spacing_);
  table.field("behind", &FishingTrail::behind_);
}

void FishingTrail::lateStep() {
  constexpr std::size_t pointsPerLink = 8;
  const float stride = std::max(spacing_, 8.0f) / pointsPerLink;
  // The last of n children reads up to index 8n + 4, so 8n + 10 points are enough, even with no
  // child.
  const std::size_t needed = pointsPerLink * static_cast<std::size_t>(node().childCount() + 1) + 2;
  const Vec2 head = head_->position().flat();
  if (trail_.empty()) trail_.push_back(head);
  while (trail_.size() < needed) trail_.push_back(trail_.back() + behind_ * stride);
  const auto ahead = [&] { return Vec3(head - trail_.front()).length(); };
  while (ahead() >= stride) trail_.push_front(mix(trail_.front(), head, stride / ahead()));
  trail_.resize(needed);

  // The head is now less than a stride past the newest point. Blending by that share lets the
  // links glide instead of jump: with spacing 60 the stride is 7.5, and a head 3 ahead gives 0.4.
  const float share = ahead() / stride;
  const auto pointAt = [&](std::size_t place) { return mix(trail_[place + 1], trail_[place], share); };
  head_->setAngle(headingOf(head - pointAt(3)));
  for (int link = 0; link < node().childCount(); ++link) {
    const std::size_t place = pointsPerLink * static_cast<std::size_t>(link + 1);
    node().child(link).setPosition(pointAt(place));
    node().child(link).setAngle(headingOf(pointAt(place - 3) - pointAt(place + 3)));
  }
}
