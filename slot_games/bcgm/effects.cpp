/*
 * Decides when BCGM's wilds and collector act within the kit's hooks. Install() hands the scene to
 * both and adds two steps to the win show, each with a condition that is asked of the current
 * spin. The wilds that fall before the first free spin are marked in the wild controller, and
 * changePlan() asks it which cells to leave out until reset() clears the marks.
 */
#include "slot_games/bcgm/effects.h"

#include "engine/text/label.h"
#include "slot/kit/reels/roll_plan.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/bcgm/collector.h"
#include "slot_games/bcgm/falling_wilds.h"
#include "slot_games/bcgm/game_data.h"

#include <algorithm>

namespace {

std::string scatterSound(int count) { return "scatter_" + std::to_string(std::min(count, 5)); }

}  // namespace

void BCGM_Effects::describe(ClassTable<BCGM_Effects>& table) {
  table.field("gamedata", &BCGM_Effects::gamedata_)
      .field("wildController", &BCGM_Effects::wildController_)
      .field("collect", &BCGM_Effects::collect_)
      .field("roundLabel", &BCGM_Effects::roundLabel_)
      .field("plateAmount", &BCGM_Effects::plateAmount_);
}

void BCGM_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  wildController_->Install(scene);
  collect_->Install(scene);
  const auto collects = [&scene] { return scene.spin().now_times > 0 && scene.spin().slotdata.scatter_count > 0; };
  const auto fills = [&scene] { return !scene.spin().slotdata.ap_list.empty(); };
  // The conditions hold the scene by reference, so it has to outlive the steps.
  scene.show().addStep("collect", {collects, [this] { return collect_->collect(); }});
  scene.show().addStep("allPlate", {fills, [this] { return APPerform(); }});
}

void BCGM_Effects::reset() {
  wildController_->Init();
  collect_->ClearObj();
  // The first set is 1 and isn't announced; beforeNextSet() raises the number before it writes it,
  // so the first further set reads 2.
  round_ = 1;
}

// ---- the roll

void BCGM_Effects::changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const {
  if (spin.now_times == 0) return;
  // Held cells leave the plan before the scatters are counted, so the sounds are numbered only
  // over cells that roll.
  std::erase_if(plan, [this](const ReelStop& stop) { return wildController_->isWildNoRoll(stop.cell); });
  int landed = 0;
  for (ReelStop& stop : plan) {
    if (spin.slotdata.scatter_pos[stop.cell] < 0) continue;
    stop.sound = scatterSound(++landed);
    // An early stop goes straight to the sound of the full count. With three scatters the normal
    // stops play scatter_1, scatter_2 and scatter_3, while early ones all play scatter_3.
    stop.earlySound = scatterSound(spin.slotdata.scatter_count);
  }
}

bool BCGM_Effects::dropMoves(int cell) const {
  const GameSettings& game = scene().settings();
  const SpinData& spin = scene().spin();
  const int reel = cell % game.reels;
  const auto& flags = spin.slotdata.scatter_flag;
  const auto before = std::count_if(flags.begin(), flags.begin() + reel, [](int flag) { return flag > 0; });
  // Reels before this one count if they have a scatter, this one and those after it count as still
  // possible. With 5 reels and 3 needed, a scatter on the fourth (reel 3) moves if one came
  // before: 1 + 5 - 3 = 3.
  return spin.now_times > 0 || before + game.reels - reel >= game.scattersNeeded;
}

// ---- the shows

// The music of the base game is silent for it too.
Routine BCGM_Effects::APPerform() {
  scene().sounds().pauseMusic();
  // Taking the front relies on the step's condition, which lets it run only when ap_list has an
  // entry.
  plateAmount_->setText(winText(scene().spin().slotdata.ap_list.front().base_win));
  co_await scene().show().allPlate();
  scene().sounds().resumeMusic();
}

Routine BCGM_Effects::beforeFirstFreeSpin() { return wildController_->StartShowWildDown(gamedata_->isWild()); }

Routine BCGM_Effects::beforeNextSet(int added) {
  roundLabel_->setText(scene().gameTexts().format("round", ++round_));
  co_await scene().clips().play("nextSet");
  co_await collect_->countOut(added);
}
