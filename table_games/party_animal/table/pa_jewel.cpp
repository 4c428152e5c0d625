/*
 * Runs the gem through the colours, one a tick, and freezes it on the winner. Each tick moves the
 * index on and compares it with the target; on a match the gem lights up, and from then on ticks
 * only move the border light. StartChange clears the target, so StopChangeSync has to come after
 * it.
 */
#include "table_games/party_animal/table/pa_jewel.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/text/format.h"
#include "engine/time/clock.h"
#include "table_games/party_animal/session/area_grid.h"

namespace {

constexpr int borderLights = 12, glowFrames = 4;

std::string pictureOf(const char* part, int colour) {
  return std::string("roulette8003_map_roulette_center_") + part + "RGY"[colour];
}

}  // namespace

void paFourWindPrefrom::describe(ClassTable<paFourWindPrefrom>& table) {
  table.field("gem", &paFourWindPrefrom::gem_)
      .field("decoration", &paFourWindPrefrom::decoration_)
      .field("decorationGlow", &paFourWindPrefrom::decorationGlow_)
      .field("decorationLight", &paFourWindPrefrom::decorationLight_)
      .field("glowSpr", &paFourWindPrefrom::glowSpr_);
}

void paFourWindPrefrom::StartChange() {
  targetColorIDX_ = -1;
  changeIDX_ = 0;
  show(false);
  node().show();
}

void paFourWindPrefrom::show(bool isLit) {
  isLit_ = isLit;
  gem_->setPicture(pictureOf("gem", changeIDX_));
  decoration_->setPicture(pictureOf("dark", changeIDX_));
  decorationGlow_->setPicture(isLit ? pictureOf("light_big", changeIDX_) : "");
  decorationLight_->setPicture(isLit ? pictureOf("light", changeIDX_) : "");
  glowSpr_->setPicture(isLit ? pictureOf("effect", changeIDX_) + formatText("_{0:000}", patrolIDX_ % glowFrames) : "");
  // Twelve places make 30 degrees each: patrolIDX_ 3 turns the light's parent to -90.
  decorationLight_->node().parent()->setAngle(-360.0f / borderLights * static_cast<float>(patrolIDX_));
}

// The colour moves on before it is compared, so a target equal to the colour now shown is met only
// after a full round.
void paFourWindPrefrom::step() {
  if ((isLit_ ? patrolling_ : changing_).advance(engine().clock().frameTime()) == 0) return;
  if (isLit_) patrolIDX_ = (patrolIDX_ + 1) % borderLights;
  else changeIDX_ = (changeIDX_ + 1) % pa::colours;
  show(changeIDX_ == targetColorIDX_);
}
