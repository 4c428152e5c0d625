/*
 * Flies the scatters of the plate into a counter, and later counts them out as the games of the
 * next set. labelNum_ carries the number from one routine to the other: collect() raises it with
 * each landing, countOut() lowers it with each game and ends at zero. Install() has to come first,
 * as both routines reach the plate, clips and sounds through the scene.
 */
#include "slot_games/bcgm/collector.h"

#include "engine/text/label.h"
#include "slot/kit/reply/spin_data.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/settings/game_settings.h"
#include "slot/kit/show/comet.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/show_anew.h"
#include "slot/kit/show/show_clips.h"

#include <algorithm>

namespace {

// The sounds of both counts rise in eight steps.
std::string risingSound(const std::string& name, int step) { return name + std::to_string(std::min(step, 7)); }

}  // namespace

void BCGM_CollectController::describe(ClassTable<BCGM_CollectController>& table) {
  table.field("shot", &BCGM_CollectController::shot_)
      .field("flash", &BCGM_CollectController::flash_)
      .field("timeLabel", &BCGM_CollectController::timeLabel_)
      .field("addedTimes", &BCGM_CollectController::addedTimes_);
}

void BCGM_CollectController::ClearObj() {
  shot_->clear();
  flash_->hide();
  setLabelNum(0);
}

Routine BCGM_CollectController::collect() {
  const GameSettings& game = scene_->settings();
  const CellGrid grid{scene_->plate().node().size(), game.reels, game.rows};
  const std::vector<int>& scatters = scene_->spin().slotdata.scatter_pos;
  scene_->highlights().showScatters(scatters, true);
  for (int cell = 0; cell < game.cells(); ++cell) {
    // A negative entry means that the cell has no scatter.
    if (scatters[cell] < 0) continue;
    // Waiting for the flight and then for the clip keeps the scatters apart, and the number rises
    // only on landing.
    co_await shot_->fly(grid.centreOf(cell), node());
    OnFlyOver();
    co_await scene_->clips().play("collect");
  }
}

void BCGM_CollectController::OnFlyOver() {
  // The sound is chosen before the number rises: the first landing plays collect_0, and the eighth
  // and later ones collect_7.
  scene_->sounds().playStop(risingSound("collect_", labelNum_));
  setLabelNum(labelNum_ + 1);
  showAnew(*flash_);
}

Routine BCGM_CollectController::countOut(int games) {
  for (int time = 1; time <= games; ++time) {
    co_await scene_->clips().play("addTime");
    scene_->sounds().playStop(risingSound("add_time_", time - 1));
    // There may be more games than scatters counted. With 3 collected and 5 games the moon shows
    // 2, 1, 0, 0, 0 while the card goes from +1 to +5.
    setLabelNum(std::max(labelNum_ - 1, 0));
    addedTimes_->setText("+" + std::to_string(time));
    showAnew(addedTimes_->node());
  }
  // Clears what is left when fewer games than scatters were given.
  setLabelNum(0);
}

void BCGM_CollectController::setLabelNum(int number) {
  labelNum_ = number;
  timeLabel_->setText(std::to_string(number));
  showAnew(timeLabel_->node());
}
