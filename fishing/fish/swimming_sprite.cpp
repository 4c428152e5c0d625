/*
 * Bends a flat picture along a moving spine. `step` advances the phase of the tail beat, `spineAt`
 * gives the spine's point for a share of the body, and `addBody` lays strips of the picture across
 * it. The shadow borrows `addBody` from its fish, so it has the same shape in its own colour.
 */
#include "fishing/fish/swimming_sprite.h"

#include <algorithm>
#include <numbers>

#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"

void SwimmingSprite::describe(ClassTable<SwimmingSprite>& table) {
  table.base<Sprite>()
      .field("sway", &SwimmingSprite::sway)
      .field("wavelength", &SwimmingSprite::wavelength)
      .field("beat", &SwimmingSprite::beat)
      .field("effort", &SwimmingSprite::effort)
      .field("pale", &SwimmingSprite::pale);
}

void SwimmingSprite::shown() {
  Sprite::shown();
  // A random phase and a pace up to a tenth off keep fish of one kind from beating in step.
  phase_ = static_cast<float>(engine().random().real());
  temper_ = static_cast<float>(engine().random().real(0.9, 1.1));
}

void SwimmingSprite::step() {
  // The wave repeats after a phase of 1, so the whole part can be dropped.
  phase_ = std::fmod(phase_ + static_cast<float>(engine().clock().frameTime()) * beat * effort * temper_, 1.0f);
  changed();
}

Vec2 SwimmingSprite::spineAt(float along) const {
  const Rect body = node().bounds();
  const float y = body.top() - along * body.height;
  const float wave = std::sin(2 * std::numbers::pi_v<float> * (along / std::max(wavelength, 0.1f) - phase_));
  // The whole body bends by one radian at most: a curvature of 0.01 on a height of 200 would be 2
  // and is cut to 0.005. A sprite without sway stays straight.
  const float bend = sway == 0 ? 0 : std::clamp(curvature * body.height, -1.0f, 1.0f) / body.height;
  // The swing grows with the square of the way from the head: none there, and at the middle a
  // quarter of the tail's.
  return {body.centre().x + body.height * sway * along * along * wave - bend * y * y / 2, y};
}

void SwimmingSprite::addBody(Mesh& mesh, Colour tint, bool asLight) {
  constexpr float shortest = 9;  // pixels; a minnow in finer strips looks the same
  constexpr float stiffness = 0.6f;  // how far a strip turns with the spine; more would fold wide fins over each other
  const Picture* shape = shownPicture();
  // `spineAt` divides by the height, so a flat node is turned away first.
  if (!shape || node().size().y <= 0) return;
  // A height of 90 gives 10 strips; 30 would give 3 and gets 4, 300 is held at 12.
  const int strips = std::clamp(static_cast<int>(node().size().y / shortest), 4, 12);
  const auto edgeAt = [&](int strip) {
    const float along = static_cast<float>(strip) / static_cast<float>(strips);
    // The direction comes from a point slightly nearer the head; on a straight spine the angle is
    // 0 and the strip's edge lies level.
    const Vec2 spine = spineAt(along), ahead = spineAt(along - 0.04f) - spine;
    const float angle = stiffness * std::atan2(-ahead.x, ahead.y), v = shape->part.y + shape->part.height * along;
    const Vec2 side = Vec2{std::cos(angle), std::sin(angle)} * (node().size().x / 2);
    return std::array<Mesh::Vertex, 2>{{{spine - side, {shape->part.x, v}, tint},
                                        {spine + side, {shape->part.right(), v}, tint}}};
  };
  auto front = edgeAt(0);
  for (int strip = 1; strip <= strips; ++strip) {
    const auto back = edgeAt(strip);
    mesh.add({{back[0], back[1], front[1], front[0]}, shape->texture, asLight});
    front = back;
  }
}

void SwimmingSprite::build(Mesh& mesh) {
  addBody(mesh, colour(), glows());
  // The same shape is laid over itself in white light, which bleaches the fish without changing
  // its outline.
  if (pale > 0) addBody(mesh, {1, 1, 1, pale}, true);
}

void FishingShadowFollow::describe(ClassTable<FishingShadowFollow>& table) {
  table.base<Widget>().field("of", &FishingShadowFollow::of_).field("drop", &FishingShadowFollow::drop_);
}

void FishingShadowFollow::lateStep() {
  if (!of_) return;
  node().setWorldPosition(of_->node().worldPosition() - Vec3{0, drop_ / Node::pixelsPerUnit});
  // The fish bends even where it stands, so its shadow must be built again as well.
  changed();
}

void FishingShadowFollow::build(Mesh& mesh) {
  if (of_) of_->addBody(mesh, colour(), false);
}
