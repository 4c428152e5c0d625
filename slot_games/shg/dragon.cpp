/*
 * Sends each run of the ring either to `RingBonus` or to the dragon. The dragon's runs share
 * `dragonItemList_`, which grows by one target with each landing and is emptied when it wakes.
 */
#include "slot_games/shg/dragon.h"

#include "slot/kit/ring/ring_reply.h"
#include "slot/kit/ring/ring_run.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/show_clips.h"

void SHG_FG_Control::describe(ClassTable<SHG_FG_Control>& table) {
  table.base<RingBonus>().field("dragon_wakes", &SHG_FG_Control::dragon_wakes_).field("rider", &SHG_FG_Control::rider_);
}

// Both pictures are hidden here too, since a run that is ended halfway doesn't reach its own
// `hide`.
void SHG_FG_Control::reset() {
  RingBonus::reset();
  dragon_wakes_->hide();
  rider_->hide();
}

Routine SHG_FG_Control::runLight(const MaryData& round, int target) {
  if (!round.inDragon()) {
    co_await RingBonus::runLight(round, target);
    co_return;
  }
  // Just the dragon's first run wakes it; later ones must keep the list.
  if (round.dragonCurTime == 0) co_await wake();
  scene().round().FreeStartRoll();
  scene().sounds().playEffect("dragon_running");
  rider_->show();
  co_await light().dash(target);
  rider_->hide();
  scene().sounds().playStop("dragon_run_over");

  dragonItemList_.push_back(target);
  // The list already holds the new target: after landings on 5 and 9, both are lit.
  light().lightAlso(dragonItemList_);
  // Without a cell of that id, nothing more shines.
  if (const auto lair = cells().cellOf(scene().settings().own["dragon"].i(), 0)) light().shineAlso(*lair);
}

Routine SHG_FG_Control::wake() {
  dragonItemList_.clear();
  dragon_wakes_->show();
  scene().sounds().playEffect("dragon_wakes");
  co_await scene().clips().play("bonusDragon");
  dragon_wakes_->hide();
}

void SHG_FG_Control::closeShow() {
  RingBonus::closeShow();
  light().reset();
}
