/*
 * Carries the waterfalls through one spin. Before the roll the old ones are cleared and their look
 * is chosen; while the reels turn, the cue "OnWild" reveals the reels that the reply named, and
 * the show step added at Install fades them. A cascade also gets its own stop plan and, in a paid
 * spin, silence until roundOver resumes the music.
 */
#include "slot_games/dc/effects.h"

#include "slot/kit/reels/wild_reels.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/dc/waterfalls.h"

void DC_Effects::describe(ClassTable<DC_Effects>& table) {
  table.field("allColumnWildController", &DC_Effects::allColumnWildController_);
}

void DC_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  const auto stand = [this] { return allColumnWildController_->stands(); };
  scene.show().addStep("closeWaterfalls", {stand, [this] { return OnCloseBeautyRuse(); }});
}

void DC_Effects::reset() { allColumnWildController_->clear(); }

void DC_Effects::changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const {
  if (isCascade(spin)) planCascade(plan, scene().settings());
}

Routine DC_Effects::beforeRoll() {
  const SpinData& spin = scene().spin();
  const bool isFree = spin.now_times > 0;
  allColumnWildController_->clear();
  allColumnWildController_->showPart("common", !isFree);
  allColumnWildController_->showPart("free", isFree);
  // Free games keep their music through a cascade; only a paid spin pauses it.
  if (!isFree && isCascade(spin)) scene().sounds().pauseMusic();
  if (isFree || isCascade(spin)) scene().sounds().playStop("wild_start");
  co_return;
}

Routine DC_Effects::whileRolling(std::string clip) {
  // The clip calls these by name at its own moments, so the names here must match its cues.
  std::vector<ShowClips::Cue> cues{{"OnWild", [this] { OnWild(); }}, {"ReturnSpeed", [this] { ReturnSpeed(); }}};
  co_await scene().clips().play(std::move(clip), std::move(cues));
}

void DC_Effects::OnWild() {
  allColumnWildController_->reveal(scene().spin().revealedReels);
  scene().sounds().playEffect("wild_open");
}

void DC_Effects::ReturnSpeed() {
  if (isCascade(scene().spin())) scene().sounds().playEffect("suspense");
}

Routine DC_Effects::OnCloseBeautyRuse() {
  allColumnWildController_->fade();
  co_return;
}

// The fanfare of a big win gives the music back; a cascade that wins less has none.
void DC_Effects::roundOver() { scene().sounds().resumeMusic(); }
