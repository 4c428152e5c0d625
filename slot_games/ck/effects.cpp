/*
 * Ties a spin's replaced reels to the stop plan, the clip and the sounds. `changePlan` and
 * `whileRolling` both read the spin's hook and `CK_GameData::replace`, so the landing order and
 * the pictures agree. The clip's cues lead `CK_ChekcNextReplace` through its steps, and
 * `reelLanded` passes landings on to it. `beforeRoll` and `reset` take the replacement off the
 * reels again.
 */
#include "slot_games/ck/effects.h"

#include "slot/bar/slot_button_controller.h"
#include "slot/kit/reels/roll_plan.h"
#include "slot/kit/reels/scatter_sounds.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/ck/character.h"
#include "slot_games/ck/replacement.h"

#include <algorithm>

namespace {

constexpr double lostWait = 0.3;  // seconds in auto-spin, also after an early stop

// The replaced reels land together. One that is left decides much, and is held until they have.
void addSpecialListen(std::vector<ReelStop>& plan, const CK_GameData::Replaced& replaced, double seconds) {
  // Read before the partition, which may put another stop in front. The plan must not be empty.
  const double first = plan.front().at;
  // Stable, so both groups keep their own order. If reels 1 to 4 of a plan 0, 1, 2, 3, 4 are
  // replaced, it becomes 1, 2, 3, 4, 0: the four land at `first`, and reel 0 waits in suspense.
  std::ranges::stable_partition(plan, [&](const ReelStop& stop) { return replaced.contains(stop.cell); });
  for (ReelStop& stop : plan) {
    // A replaced reel changes only its time. Any other stop is written anew and loses what it
    // held.
    if (replaced.contains(stop.cell)) stop.at = first;
    else stop = {.cell = stop.cell, .at = 0, .kind = StopKind::Suspense, .waits = true, .seconds = seconds};
  }
}

}  // namespace

void CK_Effects::describe(ClassTable<CK_Effects>& table) {
  table.field("replace", &CK_Effects::replace_).field("ckRole", &CK_Effects::ckRole_);
}

void CK_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  replace_->Install(scene);
  scene.show().prizesBegin.add(*this, [this] { replace_->hideScatters(); });
}

// Runs at the end of free games too, through `freeGamesEnd`.
void CK_Effects::reset() {
  replace_->StopAni();
  ckRole_->ForInit();
  showFreeFrames(false);
}

void CK_Effects::showFreeFrames(bool shown) {
  Node& lights = scene().highlights().node();
  for (int place = 0; place < lights.childCount(); ++place) {
    if (Node* frame = lights.child(place).find("freeFrame")) frame->setShown(shown);
  }
}

// ---- the roll

// Two stop sounds take turns from reel to reel.
void CK_Effects::changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const {
  const GameSettings& game = scene().settings();
  if (spin.hook == CK_GameData::ReplaceOver3) {
    addSpecialListen(plan, CK_GameData::replace(spin), game.roll.suspense.seconds);
  }
  // Comes after `addSpecialListen`, since a stop written anew there would lose its sound.
  for (ReelStop& stop : plan) stop.sound = stop.cell % 2 == 0 ? "reel_stop" : "reel_stop_low";
  addScatterSounds(plan, game, spin);
}

// The old replacement must go before `PlayAni` stores a new map, because `StopAni` finds the reels
// to clear through the old one.
Routine CK_Effects::beforeRoll() {
  replace_->StopAni();
  co_return;
}

Routine CK_Effects::whileRolling(std::string clip) {
  SlotSounds& sounds = scene().sounds();
  const bool replaceOver3 = scene().spin().hook == CK_GameData::ReplaceOver3;
  // The cues refer to locals of this routine. They stay valid because the routine waits for the
  // clip before it ends.
  std::vector<ShowClips::Cue> cues{{"ChooseStart", [&] { sounds.playEffect(replaceOver3 ? "haha" : "replace"); }}};
  if (replaceOver3) {
    cues.push_back({"IntoMask", [&] {
                      ckRole_->IntoMask();
                      sounds.pauseMusic();
                    }});
    cues.push_back({"CKOpen", [&] { ckRole_->CKOpen(); }});
    cues.push_back({"CKParticalOpen", [&] { ckRole_->CKParticalOpen(); }});
    cues.push_back({"ExitMask", [&] { ckRole_->ExitMask(); }});
  }
  cues.push_back({"PlayReplaceAni", [&] { replace_->PlayAni(CK_GameData::replace(scene().spin())); }});
  cues.push_back({"dropCurtains", [&] { replace_->dropCurtains(); }});
  cues.push_back({"SetRollStop", [&] { replace_->SetRollStop(); }});
  cues.push_back({"ReturnSpeed", [&] { replace_->ReturnSpeed(); }});
  co_await scene().clips().play(std::move(clip), std::move(cues));
  // Reached after both kinds of clip, though only the "IntoMask" cue pauses the music.
  sounds.resumeMusic();
}

void CK_Effects::reelLanded(int reel) { replace_->reelLanded(reel); }

// Ends at once outside auto-spin or with `GodSpeed`.
Routine CK_Effects::afterLoss() {
  if (scene().bar().isAuto() && !scene().bar().GodSpeed()) co_await seconds(lostWait);
}
