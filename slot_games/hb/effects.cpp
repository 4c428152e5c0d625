/*
 * Reveals the grown wild reels over the plate and decides how long they stay. The step "wildGrow"
 * plays a clip whose cues reveal the reels, put the grown symbols on the plate, and then let the
 * reels burn or fade. Wild reels that remain are cleared by HBGrowClose, which is called before a
 * roll, before the free total, at a reset and when the round is over.
 */
#include "slot_games/hb/effects.h"

#include "slot/kit/reels/roll_plan.h"
#include "slot/kit/reels/wild_reels.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/hb/wild_grow.h"

#include <algorithm>

namespace {

// Compared for equality: four wild reels also get the large clip, but they fade. The first reel is
// in this count though it does not grow, so wilds on reels 0, 1 and 2 burn as well.
constexpr int burningReels = 3;

}  // namespace

void HB_Effects::describe(ClassTable<HB_Effects>& table) {
  table.field("hbAniSprAniController", &HB_Effects::hbAniSprAniController_).field("growShow", &HB_Effects::growShow_);
}

void HB_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  const auto grows = [this] { return wildGrowOf(result()) != WildGrow::None; };
  scene.show().addStep("wildGrow", {grows, [this] { return wildGrow(); }});
  scene.show().addStep("allPlate", {[this] { return !result().ap_list.empty(); }, [this] { return APWinPerform(); }});
  scene.round().reports.add(*this, [this](const RoundReport& report) {
    // The reels are also cleared as soon as the bar reaches this state, without waiting for the
    // end of the round.
    if (report.state == BarState::CAN_SKIP_TAKE) HBGrowClose();
  });
}

const SlotData& HB_Effects::result() const { return scene().spin().slotdata; }

// ---- the roll

// The last reel lands with the heavier sound, and so does the one before it after a suspense.
void HB_Effects::changePlan(std::vector<ReelStop>& plan, const SpinData& /*spin*/) const {
  const int last = scene().settings().reels - 1;
  for (ReelStop& stop : plan) {
    // With five reels, a stop with suspense is heavy on reels 3 and 4, and another one just on
    // reel 4. A stop whose sound is not the plain "reel_stop" keeps it.
    const int heavyFrom = stop.kind == StopKind::Suspense ? last - 1 : last;
    if (stop.sound == "reel_stop" && stop.cell >= heavyFrom) stop.sound = "reel_stop_heavy";
  }
}

Routine HB_Effects::beforeRoll() {
  HBGrowClose();
  co_return;
}

Routine HB_Effects::beforeFreeTotal() {
  HBGrowClose();
  co_return;
}

// ---- the show

bool HB_Effects::burns() const { return result().wild_count == burningReels; }

Routine HB_Effects::wildGrow() {
  const std::string clip = wildGrowOf(result()) == WildGrow::Large ? "wildGrowLarge" : "wildGrow";
  std::vector<ShowClips::Cue> cues{
      {"HBGrow", [this] { HBGrow(); }}, {"HBShow", [this] { HBShow(); }}, {"GrowBool", [this] { GrowBool(); }}};
  // The node must be shown before the clip moves what is inside it, and it is hidden again once
  // the clip is over.
  growShow_->show();
  co_await scene().clips().play(clip, std::move(cues));
  growShow_->hide();
}

void HB_Effects::HBGrow() {
  // The fire is put out before the reveal, and GrowBool lights it again if exactly three reels are
  // wild.
  hbAniSprAniController_->showPart("burn", false);
  hbAniSprAniController_->reveal(growingReels(result()));
  if (!burns()) scene().sounds().playStop("wild_open");
}

// From here on the plate itself has the wilds, so they remain when the reels over it fade.
void HB_Effects::HBShow() { scene().plate().show(grownPlate(scene().settings(), result())); }

void HB_Effects::GrowBool() {
  if (burns()) hbAniSprAniController_->showPart("burn", true);
  else hbAniSprAniController_->fade();
}

bool HB_Effects::standsOn(int cell) const {
  const int reel = cell % scene().settings().reels;
  // True just for a cell on a reel that grew, and while the wild reels still stand there.
  return hbAniSprAniController_->stands() && std::ranges::count(growingReels(result()), reel) > 0;
}

void HB_Effects::HBGrowClose() {
  hbAniSprAniController_->clear();
  growShow_->hide();
}

Routine HB_Effects::APWinPerform() {
  // The step's condition has made sure that there is a first entry.
  scene().highlights().showCells(result().ap_list.front());
  co_await scene().clips().play("allPlate");
}
